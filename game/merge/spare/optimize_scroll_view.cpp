/*
 * Lays the items of a data source out in a scroll view, with cells for the places in sight. A
 * place is a running number that may lie below 0 or past the last item, and ItemAt folds it back
 * to an item. ReloadData measures the rows and has to come before anything can show; after that,
 * movements of the view lead to ShowCells, which fills cells and ends in CellsMoved, where the
 * carousel scales them. The carousel chooses a place in Select, and LateFrame glides the view
 * there.
 */
#include "game/merge/spare/optimize_scroll_view.h"

#include "engine/scene/engine.h"
#include "game/core/debug_util.h"

namespace merge {

// Added to a place to make the recycler's index and taken off again in fill, so neighbouring
// places stay neighbours across 0.
constexpr int FirstPlaceInRecycler = 1 << 28;  // which knows no negative indices
constexpr float CarouselRestsWithin = 0.001f;

void OptimizeScrollView::Created() {
    Ref<ScrollView> view = node->Get<ScrollView>();
    if (!view) return DebugUtil::LogError("scrollRect is Null !!!");
    // Both directions or neither would leave no single axis to lay the rows along, so such a view
    // becomes horizontal.
    if (view->horizontal == view->vertical) view->horizontal = true, view->vertical = false;
    if (!view->content) return DebugUtil::LogError("scrollContent is Null !!!");
    course = {view, view->horizontal ? Axis::Horizontal : Axis::Vertical};
    view->moved.Add(this, [this](Vec2) { ShowCells(false); });
}

void OptimizeScrollView::ReloadData(bool resetPos) {
    if (!course.view) return;
    // In the order of the places, which may need the count to tell.
    const int count = dataSource->NumberOfCellsInTableView();
    rows = {};
    for (int place = 0; place < count; ++place) rows.Add(0);
    // Kept apart from rows, whose count must stay whole while ItemAt folds places by it; with no
    // rows that would divide by zero.
    RowPlaces measured;
    for (int place = 0; place < count; ++place)
        measured.Add(Along(dataSource->CellSizeForIndex(ItemAt(place)), course.axis), 0, float(spacing));
    rows = std::move(measured);
    // The content ends without the last spacing, but a round keeps it: three cells of 100 with
    // spacing 10 give a content of 320 and a round of 330, so the first cell follows the last at
    // the usual gap.
    course.SetLength(std::max(rows.Length() - float(spacing), 0.f));
    if (resetPos) course.ScrollTo(0);
    ShowCells(true);
}

float OptimizeScrollView::StartOf(int place) const {
    // Taking the row off first makes the division exact, also below 0: with 3 rows, place -1 is
    // row 2 of round (-1 - 2) / 3 = -1.
    return float((place - RowOf(place)) / rows.Count()) * rows.Length() + rows[RowOf(place)].start;
}

int OptimizeScrollView::PlaceAt(float distance) const {
    // Rounded down, not towards 0: with three rows in a round of 330, distance -10 lies in round
    // -1 at 320, which is row 2 and so place -3 + 2 = -1. Without circling the round stays 0, and
    // RowAt holds the place to the rows there are.
    float rounds = dataSource->IsNeedCircle && rows.Length() > 0 ? std::floor(distance / rows.Length()) : 0;
    return int(rounds) * rows.Count() + rows.RowAt(distance - rounds * rows.Length());
}

void OptimizeScrollView::ShowCells(bool fillsAll) {
    CellRange seen;
    if (rows.Count() > 0) {
        seen = {PlaceAt(course.Scrolled()), PlaceAt(course.Scrolled() + course.ViewLength())};
        // Set before the cells are filled, so that UpdateItemAtIndex can already read the new
        // ends.
        dataSource->currentFrontIndex = ItemAt(seen.first);
        dataSource->currentBackIndex = ItemAt(seen.last);
    }
    // Places 4 to 7 need four cells, one more than their difference. Cells are added here but not
    // taken away when fewer are seen.
    while (cells.Count() <= seen.last - seen.first) {
        Ref<Node> cell = dataSource->CreateCellAtInfo()->node;
        cell->SetParent(course.view->content, Keep::Local);
        cells.Add(cell);
    }
    // Places out of sight are forgotten before the recycler fills cells for others, which enter
    // themselves in shown.
    shown.RemoveIf([&](const auto& entry) { return !seen.Contains(entry.key); });
    auto fill = [this](Ref<Node> node, int index) {
        const int place = index - FirstPlaceInRecycler;
        ScrollCell& cell = *(shown[place] = node->Get<ScrollCell>());
        cell.Idx = ItemAt(place);
        // The size comes first, because both Put and the centring across the list read it.
        node->SetSize(dataSource->CellSizeForIndex(cell.Idx));
        course.Put(*node, StartOf(place), (course.Breadth() - Along(node->Size(), course.Across())) / 2);
        dataSource->UpdateItemAtIndex(cell, cell.Idx);
    };
    cells.Show({seen.first + FirstPlaceInRecycler, seen.last + FirstPlaceInRecycler}, fillsAll, fill);
    CellsMoved();
}

// --- backwards -------------------------------------------------------------------------------------------------------

void ListView::SetVerticalFill(VerticalFillOrder order) {
    if (std::exchange(verticalFill, order) != order) ReloadData(true);
}

// With 5 items running backwards, place 0 becomes -1 and so item 4, while place 4 becomes -5 and
// so item 0.
int ListView::ItemAt(int place) const { return RowOf(verticalFill == TOP_DOWN ? place : -1 - place); }

// --- the carousel ----------------------------------------------------------------------------------------------------

void CircleListCell::SetScale(float scale) {
    if (scaleTrans) scaleTrans->SetLocalScale(scale);
}

void CircleListView::Fields(FieldList& f) {
    OptimizeScrollView::Fields(f);
    f("centerSelectTransform", centerSelectTransform);
    f("enableScale", enableScale);
    f("selectItemScale", selectItemScale);
    f("unselectItemScale", unselectItemScale);
}

void CircleListView::Created() {
    OptimizeScrollView::Created();
    if (!course.view) return;
    course.view->movement = ScrollMovement::Free;
    // While a finger drags, LateFrame must not pull the view towards the old choice; the end of
    // the drag makes a new one.
    course.view->dragBegan.Add(this, [this](const PointerEvent&) { isAdjusting = false; });
    course.view->dragEnded.Add(this, [this](const PointerEvent&) { SelectNearest(); });
}

float CircleListView::MarkerPlace() const {
    Vec3 inContent = course.view->content->FromWorld().Point(centerSelectTransform->WorldCentre());
    // Taking off the scrolled distance leaves a place in the view that doesn't change as the
    // content moves. It counts on the content's pivot lying on the corner, as SetLength leaves it.
    return (course.axis == Axis::Horizontal ? inContent.x : -inContent.y) - course.Scrolled();
}

void CircleListView::ScrollToIndex(int itemIndex) {
    // An index serves as a place of the first round. Its middle is put on the marker, so
    // SelectNearest then settles on it.
    if (itemIndex >= 0 && itemIndex < rows.Count()) course.ScrollTo(MiddleOf(itemIndex) - MarkerPlace());
    SelectNearest();
}

void CircleListView::SelectNearest() {
    if (rows.Count() == 0) return;
    const float marker = course.Scrolled() + MarkerPlace();
    // The marker can lie in the spacing behind a cell, nearer to the next: with cells of 100 and
    // spacing 50, a marker at 130 is 80 from the first middle and 70 from the second. Equal
    // distances go to the later place, and Select clamps a place outside a list that doesn't
    // circle.
    int nearest = PlaceAt(marker) - 1;
    for (int place : {nearest + 1, nearest + 2})
        if (std::abs(MiddleOf(place) - marker) <= std::abs(MiddleOf(nearest) - marker)) nearest = place;
    Select(nearest);
}

void CircleListView::Select(int place) {
    if (rows.Count() == 0) return;
    selected = GetDataSource().IsNeedCircle ? place : Clamp(place, 0, rows.Count() - 1);
    isAdjusting = true;
    // SmoothDamp carries its speed from frame to frame, so a new choice starts from rest.
    speed = 0;
    ShowCells(false);
    // One that has no cell yet is brought into view at once.
    if (!shown.contains(selected)) {
        course.ScrollTo(MiddleOf(selected) - MarkerPlace());
        ShowCells(false);
    }
    if (Ref<ScrollCell> cell = shown.Get(selected)) selectDelegate(cell->Idx, cell->node);
}

void CircleListView::LateFrame() {
    if (!isAdjusting || rows.Count() == 0) return;
    // Worked out in each frame of the glide, so that it follows a marker that moves meanwhile.
    float target = MiddleOf(selected) - MarkerPlace();
    // Unscaled time lets the glide go on while the game's clock is slowed or stopped.
    float seconds = Engine::Current().clock.unscaledFrameTime;
    course.ScrollTo(SmoothDamp(course.Scrolled(), target, speed, course.view->elasticity, seconds));
    isAdjusting = std::abs(course.Scrolled() - target) >= CarouselRestsWithin;
}

// Whole within a quarter of its length from the marker, smallest once it no longer touches that.
void CircleListView::CellsMoved() {
    if (!enableScale) return;
    const float marker = course.Scrolled() + MarkerPlace();
    for (auto [place, cell] : shown) {
        float length = rows[RowOf(place)].length;
        // For a marker and a cell of 100 each, near is 25 and far is 100. A middle 62.5 away gives
        // 0.5, so scales of 1 and 0.5 blend to 0.75.
        float near = length / 4, far = (Along(centerSelectTransform->Size(), course.axis) + length) / 2;
        float away = (std::abs(MiddleOf(place) - marker) - near) / (far - near);
        if (Ref scaled = cell->node->Get<CircleListCell>())
            scaled->SetScale(Lerp(selectItemScale, unselectItemScale, away));
    }
}

}  // namespace merge
