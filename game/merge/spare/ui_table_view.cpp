/*
 * Turns the lengths and margins of a data source into row places, and fetches cells as their rows
 * come into view. ReloadData empties the table, measures it and shows the first cells; after that
 * each scroll goes through OnScroll to ShowCells, which unloads what has left and loads what has
 * come. Unloaded cells are destroyed or wait under cellsPool, in queues by class name, until
 * TakeCell hands them out again. `loaded` goes by cell index but `rows` by row, and both must
 * agree with `count` before ShowCells runs.
 */
#include "game/merge/spare/ui_table_view.h"

namespace merge {

using LifeCycle = UITableViewCellLifeCycle;

void UITableView::Fields(FieldList& f) {
    f("direction", direction, {"topToBottom", "rightToLeft"});
    f("ignoreCellLifeCycle", ignoreCellLifeCycle);
}

void UITableView::Created() {
    if (scrollRect()->content->Get<ContentFit>()) throw Error("A table sizes its content itself: take the fit away");
    cellsPool = Node::Create("ReusableCells", node);
    scrollRect()->moved.Add(this, &UITableView::OnScroll);
}

ListCourse UITableView::Course() const {
    if (direction == UITableViewDirection::TopToBottom) return {scrollRect()};
    return {scrollRect(), Axis::Horizontal, {1, 1}};
}

// A change reloads at once, so dataSource must be set by then or AskCount throws.
void UITableView::SetDirection(UITableViewDirection value) {
    if (std::exchange(direction, value) != value) ReloadData();
}

void UITableView::SetIgnoreCellLifeCycle(bool value) {
    if (std::exchange(ignoreCellLifeCycle, value) != value) ReloadData();
}

// --- the data --------------------------------------------------------------------------------------------------------

int UITableView::AskCount() {
    if (!dataSource) throw Error("DataSource can not be null!");
    return dataSource->NumberOfCellsInTableView(*this);
}

// A last row that isn't full counts as a row: 7 cells at 3 a row make 3 rows. The sources get the
// row number, not a cell index, and negative answers count as 0.
void UITableView::Measure(int cells) {
    count = cells;
    rows = {};
    for (int row = 0; row * perRow < count; ++row) {
        float upper = marginDataSource ? marginDataSource->ScalarForUpperMarginInTableView(*this, row) : 0;
        float lower = marginDataSource ? marginDataSource->ScalarForLowerMarginInTableView(*this, row) : 0;
        float length = dataSource->ScalarForCellInTableView(*this, row);
        rows.Add(std::max(length, 0.f), std::max(upper, 0.f), std::max(lower, 0.f));
    }
    Course().SetLength(rows.Length());
}

// The count, the start index and the grid's row size are checked before anything is unloaded, so a
// refusal leaves the shown cells alone. With no cells even a start index of 0 is refused.
void UITableView::ReloadData(std::optional<int> startIndex) {
    int cells = AskCount();
    if (startIndex && *startIndex < 0) throw Error("Start index must be more than zero.");
    if (startIndex && *startIndex >= cells) throw Error("Start index must be less than quantity of cell.");
    if (auto* grid = dynamic_cast<IUIGridViewDataSource*>(dataSource)) {
        int wanted = grid->NumberOfCellsAtRowOrColumnInGrid(*this);
        if (wanted < 1) throw Error("Number of cells at row or column can not be less than 1!");
        perRow = wanted;
        alignment = grid->AlignmentOfCellsAtRowOrColumnInGrid(*this);
    }
    // Comes before Measure, so that the delegate hears of the old cells while the old count still
    // holds.
    UnloadAll();
    Measure(cells);
    if (count == 0) return;
    startIndex ? ScrollToCellAtIndex(*startIndex) : ShowCells(false);
    // Takes the present edges as known, so that the next scroll tells only of changes from here.
    reached = EdgesNow();
}

void UITableView::RearrangeData() {
    if (AskCount() != count) throw Error("Rearrange can not be called if count is changed");
    AppendData();
}

// New rows go behind the old ones and the scrolled distance isn't touched. Loaded cells are laid
// out again, as lengths may differ and a last row may have filled up.
void UITableView::AppendData() {
    int cells = AskCount();
    if (cells < count) throw Error("AppendData() can not be called if number of cells is decreased");
    Measure(cells);
    ShowCells(true);
}

void UITableView::PrependData() {
    int added = AskCount() - count;
    if (added < 0) throw Error("PrependData() can not be called if number of cells is decreased.");
    // The cells move into a fresh map, because in place a shift by 1 would put cell 3 over cell 4
    // before that one had moved.
    for (auto [index, cell] : std::exchange(loaded, {})) loaded[index + added] = cell;
    // The distance to the far end is what stays the same. At 200 of a length of 1000 it is 800;
    // when 300 is added in front, the table scrolls to 1300 - 800 = 500.
    float fromEnd = rows.Length() - Course().Scrolled();
    Measure(count + added);
    Course().ScrollTo(rows.Length() - fromEnd);
    ShowCells(true);
}

void UITableView::UnloadData() {
    AskCount();
    UnloadAll();
    Measure(0);
}

// --- cells -----------------------------------------------------------------------------------------------------------

Ref<Node> UITableView::TakeCell(Ref<UITableViewCell> pattern, LifeCycle lifeCycle, bool isAutoResize) {
    Text identifier = pattern->Type().name;
    // Looking up the queue also creates it, and Unload relies on that for cells it parks. Cells to
    // be destroyed skip the lookup and never need a queue. A parked cell keeps the life cycle and
    // resizing it was made with, whatever is asked now.
    if (lifeCycle != LifeCycle::DestroyWhenDisappeared && !reusableCellQueues[identifier].empty()) {
        Ref<Node> parked = reusableCellQueues[identifier].front()->node;
        reusableCellQueues[identifier].RemoveAt(0);
        return parked;
    }
    Ref<UITableViewCell> cell = pattern->node->CopyInto(cellsPool)->Get<UITableViewCell>();
    cell->reuseIdentifier = identifier;
    cell->lifeCycle = lifeCycle;
    cell->isAutoResize = isAutoResize;
    return cell->node;
}

// The queues are emptied but their keys stay, or Unload would throw for cells of these classes
// that are still loaded.
void UITableView::DestroyCachedReusableCells() {
    for (auto& [identifier, queue] : reusableCellQueues)
        for (Ref<UITableViewCell> cell : std::exchange(queue, {})) cell->node->Destroy();
}

void UITableView::ShowCells(bool rearranges) {
    float from = Course().Scrolled();
    CellRange seen =
        ignoreCellLifeCycle ? CellRange{0, rows.Count()} : rows.Between(from, from + Course().ViewLength());
    // From rows to cells, both ends included: at 3 a row, rows 2 to 4 become cells 6 to 14, cut to
    // the cells there are.
    seen = CellRange{seen.first * perRow, (seen.last + 1) * perRow - 1}.Within(count);
    List<int> gone;
    for (auto [index, cell] : loaded) {
        // A RecycleWhenReloaded cell stays loaded once it has been seen, until UnloadAll takes it.
        if (!seen.Contains(index) && cell->lifeCycle != LifeCycle::RecycleWhenReloaded)
            gone.push_back(index);
        else if (rearranges)
            LayOut(index);
    }
    // Done after the loop, since Unload erases from the map the loop walks through.
    for (int index : gone) Unload(index);

    for (int index = seen.first; index <= seen.last; ++index) {
        if (loaded.contains(index)) continue;
        Ref<UITableViewCell> cell = dataSource->CellAtIndexInTableView(*this, index);
        // Must come before LayOut, which finds the cell through `loaded`. The cell turns active
        // only when it is in place, and the delegate hears of it last.
        loaded[index] = cell;
        cell->node->SetParent(scrollRect()->content, Keep::Local);
        LayOut(index);
        cell->node->SetActive(true);
        if (delegate) delegate->CellAtIndexInTableViewWillAppear(*this, index);
    }
}

void UITableView::LayOut(int index) {
    const ListCourse course = Course();
    // How many cells the last row lacks; 0 for full rows. With 7 cells at 3 a row, row 2 lacks 2.
    const int row = index / perRow, missing = std::max((row + 1) * perRow - count, 0);
    const float breadth = course.Breadth() / float(perRow);
    // Rows fill from the left, columns from the top.
    bool keepsToStart = alignment == (course.axis == Axis::Vertical ? UIGridViewAlignment::LeftOrBottom
                                                                    : UIGridViewAlignment::RightOrTop);
    // Places left free before the row's first cell. When 2 are missing, that is 1 for Center, 0 at
    // the start side and 2 at the other.
    float skipped = alignment == UIGridViewAlignment::Center ? float(missing) / 2 : keepsToStart ? 0 : float(missing);
    UITableViewCell& cell = *loaded[index];
    if (cell.isAutoResize) cell.node->SetSize(course.Compose(rows[row].length, breadth));
    course.Put(*cell.node, rows[row].start, (float(index % perRow) + skipped) * breadth);
}

// The delegate is told first, while the index still leads to its cell.
void UITableView::Unload(int index) {
    if (delegate) delegate->CellAtIndexInTableViewDidDisappear(*this, index);
    Ref<UITableViewCell> cell = loaded[index];
    loaded.erase(index);
    if (cell->lifeCycle == LifeCycle::DestroyWhenDisappeared) return cell->node->Destroy();
    if (!reusableCellQueues.contains(cell->reuseIdentifier)) throw Error("Queue is not existing.");
    reusableCellQueues[cell->reuseIdentifier].push_back(cell);
    cell->node->SetActive(false);
    cell->node->SetParent(cellsPool, Keep::Local);
}

void UITableView::UnloadAll() {
    while (!loaded.empty()) Unload(loaded.back().key);
}

Ref<UITableViewCell> UITableView::LoadedAt(int index) const {
    if (index < 0 || index >= count) throw Error("Index is less than 0 or more than count of cells.");
    return loaded.Get(index);
}

List<Ref<UITableViewCell>> UITableView::GetAllLoadedCells() const {
    List<Ref<UITableViewCell>> cells;
    for (auto [index, cell] : loaded) cells.push_back(cell);
    return cells;
}

void UITableView::RefreshAllLoadedCells() {
    if (!delegate) return;
    for (auto [index, cell] : loaded) delegate->CellAtIndexInTableViewWillAppear(*this, index);
}

// --- scrolling -------------------------------------------------------------------------------------------------------

float UITableView::DistanceOf(int index, bool withUpperMargin) const {
    const RowPlaces::Row& row = rows[index / perRow];
    return std::max(std::min(row.start - (withUpperMargin ? row.before : 0), Scrollable()), 0.f);
}

// Here 1 is the table's start and 0 its end, so 150 of 600 gives 0.75. A table that fits the view
// gives 1, and the other axis keeps its present position.
Vec2 UITableView::GetNormalizedPositionOfCellAtIndex(int index, bool withUpperMargin) const {
    Vec2 position = scrollRect()->Position();
    Along(position, Course().axis) = Scrollable() > 0 ? 1 - DistanceOf(index, withUpperMargin) / Scrollable() : 1;
    return position;
}

void UITableView::ScrollToCellAtIndex(int index, float time, bool withUpperMargin,
                                      Function<void()> onScrollingFinished) {
    if (index < 0 || index >= count) throw Error("Index must be less than cells' number and more than zero.");
    if (time < 0) throw Error("Time must be equal to or more than zero.");
    // An earlier sweep would otherwise go on pulling the table to its own goal.
    autoScroll.Kill();
    auto moveTo = [this](float distance) {
        // Cells are brought up to date with each step of the sweep, not just at its end.
        Course().ScrollTo(distance);
        ShowCells(false);
    };
    if (time == 0) return moveTo(DistanceOf(index, withUpperMargin));
    autoScroll = SweepTo(this, Course().Scrolled(), DistanceOf(index, withUpperMargin), time, moveTo)
                     .Ease(Ease::Linear)
                     .OnComplete(this, onScrollingFinished);
}

// Both edges count as reached when the table fits the view. Without a listener neither does.
UITableView::Edges UITableView::EdgesNow() {
    if (!reachable) return {};
    float tolerance = reachable->TableViewReachableEdgeTolerance(*this), scrolled = Course().Scrolled();
    return {scrolled<tolerance, scrolled> Scrollable() - tolerance};
}

void UITableView::OnScroll(Vec2) {
    if (count == 0) return;
    ShowCells(false);
    if (!reachable) return;
    // The new state is stored before the calls go out, so a listener that scrolls the table is
    // compared with the present edges.
    Edges before = std::exchange(reached, EdgesNow());
    if (before.first != reached.first)
        before.first ? reachable->TableViewLeftTopmostOrRightmost(*this)
                     : reachable->TableViewReachedTopmostOrRightmost(*this);
    if (before.last != reached.last)
        before.last ? reachable->TableViewLeftBottommostOrLeftmost(*this)
                    : reachable->TableViewReachedBottommostOrLeftmost(*this);
}

}  // namespace merge
