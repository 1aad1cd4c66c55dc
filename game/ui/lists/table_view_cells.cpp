// Where the cells of a table lie, and which of them are there. A distance counts from the content's start, the way the
// table runs. Scrolling costs two binary searches and the cells that come and go, however long the table is.
#include "game/ui/lists/table_view.h"

namespace ui {

constexpr int TableBufferCells = 1;  // at each end

Internal_TableView::Internal_TableView(TableView& proxy, Delegates delegates, bool centralized)
    : proxy(proxy), view(proxy.ScrollRect()), delegates(std::move(delegates)), centralized(centralized) {
    // Moves can arrive from here on, before the first reload has laid anything out; OnMove ignores
    // them while there are no places.
    view->moved.Add(this, &Internal_TableView::OnMove);
    view->dragBegan.Add(this, &Internal_TableView::OnBeginDrag);
    view->dragEnded.Add(this, &Internal_TableView::OnEndDrag);
}

void Internal_TableView::OnRelease() {
    delegates = {};
    Vanish();
}

// --- distances -------------------------------------------------------------------------------------------------------

Axis Internal_TableView::ScrollAxis() const { return view->vertical ? Axis::Vertical : Axis::Horizontal; }

float Internal_TableView::ViewLength() const { return Along(proxy.node->Size(), ScrollAxis()); }

// Content moves up in a vertical table and left in a horizontal one, so an x of -300 is a distance
// of 300. ContentPlaceAt is the reverse.
float Internal_TableView::Scrolled() const {
    Vec2 place = view->content->AnchoredPosition();
    return view->vertical ? place.y : -place.x;
}

Vec2 Internal_TableView::ContentPlaceAt(float distance) const {
    Vec2 place = view->content->AnchoredPosition();
    return view->vertical ? Vec2{place.x, distance} : Vec2{-distance, place.y};
}

// Content 1000 long in a viewport of 300 allows 0 to 700; content that fits allows only 0.
float Internal_TableView::Reachable(float distance) const {
    float overflow = Along(view->content->Size() - view->Viewport()->Size(), ScrollAxis());
    return Clamp(distance, 0.0f, std::max(overflow, 0.0f));
}

// The nearest one, before the first cell and beyond the last.
int Internal_TableView::IndexAt(float distance) const {
    // Finds the first place that starts beyond the distance and steps back by one. With starts 0,
    // 100 and 200, a distance of 150 gives 1, -20 gives 0 and 900 gives 2. The starts must ascend,
    // as LayOut makes them when no size is negative.
    const Place* next = std::upper_bound(places.begin(), places.end(), distance,
                                         [](float wanted, const Place& place) { return wanted < place.start; });
    return std::max(static_cast<int>(next - places.begin()) - 1, 0);
}

CellRange Internal_TableView::CellsInSight() const { return {IndexAt(Scrolled()), IndexAt(Scrolled() + ViewLength())}; }

// With rows 100 high, a view 250 high that is scrolled to 520 sees rows 5 to 7 and wants 4 to 8.
CellRange Internal_TableView::WantedRange() const {
    return CellsInSight().Grown(TableBufferCells).Within(places.size());
}

// The index at the view's start, when this one is in its middle.
int Internal_TableView::CentredIndex(int index) const {
    // Half a view is counted in cells of the range at the present scroll, buffers included: with 4
    // to 8, index 20 gives 20 - 2 = 18. There must be at least one place.
    CellRange range = WantedRange();
    return Clamp(index - (range.last - range.first) / 2, 0, places.size() - 1);
}

float Internal_TableView::DistanceOfIndex(int index) const {
    const Place& place = places[Clamp(index, 0, places.size() - 1)];
    // The first row of a centred list starts below 0; taking its start away puts index 0 at
    // distance 0 there too.
    return view->vertical ? place.start - places[0].start : Reachable(place.Middle() - places[0].start);
}

// --- reloading -------------------------------------------------------------------------------------------------------

void Internal_TableView::ReAllocateCellList() { places.reserve(delegates.numberOfCells(*this)); }

void Internal_TableView::ReloadData(TableReloadType reloadType, int startIndex, bool indexAtCenter, bool clearCell) {
    if (!delegates.numberOfCells) return;
    // With `placed` empty, the ShowRange below finds nothing to take back, so the old cells do not
    // reach the free lists and cannot be dequeued after the owner destroys them.
    if (clearCell) {
        groups.clear();
        groupOfIdentifier.clear();
        placed = {};
    }
    // Must come before LayOut, which clears the places: each cell is found through its old place
    // and goes to the free list of that place's group.
    ShowRange({});
    LayOut();
    PlaceContent(reloadType, startIndex, indexAtCenter);
    // Only now do the new places and the new scroll position both stand, and the range depends on
    // both.
    ShowRange(WantedRange());
    pages.pageCount = places.size();
    UpdateFloatingData();
    Decorate();
}

void Internal_TableView::LayOut() {
    int count = delegates.numberOfCells(*this);
    places.clear();
    places.reserve(count);
    float end = view->vertical ? 0 : proxy.AppendWidthAdStart;
    for (int index = 0; index < count; ++index) {
        // Sizes 50, 70 and 30 give starts 0, 50 and 120 and an end of 150.
        places.push_back({end, delegates.sizeOfIndex(*this, index), GroupOf(index)});
        end += places.back().size;
    }
    // The content becomes as long as the view, so a centred list has nothing to scroll.
    if (view->vertical && centralized && end < ViewLength()) Centre(end = ViewLength());

    Vec2 size = view->content->SizeDelta();
    if (view->vertical) size.y = end;
    // The content is anchored to both sides, so this is what it has beyond its parent's width:
    // cells that end at 1000 in a view of 300 give 700.
    if (!view->vertical) size.x = std::max(end - ViewLength(), 0.0f) + proxy.AppendWidthAdEnd;
    view->content->SetSizeDelta(size);
}

// All count as high as the last one.
void Internal_TableView::Centre(float length) {
    // Three rows of 100 in a length of 500 start at 100, 200 and 300.
    for (int index = 0; index < places.size(); ++index) {
        float size = places[index].size = places.back().size;
        places[index].start = (length - size * places.size()) / 2 + index * size;
    }
}

// Numbers outlast a reload unless it clears the cells, so cells freed before LayOut are found
// again under the same identifier.
int Internal_TableView::GroupOf(int index) {
    Text identifier = delegates.identifierOfIndex(*this, index);
    if (const int* known = groupOfIdentifier.Find(identifier)) return *known;
    groups.emplace_back();
    return groupOfIdentifier[identifier] = groups.size() - 1;
}

void Internal_TableView::PlaceContent(TableReloadType reloadType, int startIndex, bool indexAtCenter) {
    float distance = Scrolled();
    // The first cell begins a whole view's length away, and an elastic view draws it in. For a
    // clamped one this becomes 0 below.
    if (reloadType == TableReloadType::Start) distance = -ViewLength();
    if (reloadType == TableReloadType::ScrollTo && !places.empty())
        distance = DistanceOfIndex(indexAtCenter ? CentredIndex(startIndex) : startIndex);
    // A clamped view would take it back before the frame ends, and have no move to report.
    if (view->movement == ScrollMovement::Clamped) distance = Reachable(distance);
    // Old speed would carry the content off its new place; with Keep the scrolling may go on
    // through the reload.
    if (reloadType != TableReloadType::Keep) view->Stop();
    view->content->SetAnchoredPosition(ContentPlaceAt(distance));
}

// --- cells -----------------------------------------------------------------------------------------------------------

Ref<TableViewCell> Internal_TableView::GetCell(int index) const { return Has(index) ? places[index].cell : nullptr; }

List<Ref<TableViewCell>> Internal_TableView::GetVisibleCells() const {
    List<Ref<TableViewCell>> cells;
    // These include the buffer cells just out of sight.
    for (int index = placed.first; index <= placed.last; ++index)
        if (Ref<TableViewCell> cell = GetCell(index)) cells.push_back(cell);
    return cells;
}

Ref<TableViewCell> Internal_TableView::DequeueReusabelCell(int index) {
    if (!Has(index)) return nullptr;
    List<Ref<TableViewCell>>& free = groups[places[index].group].freeCells;
    while (!free.empty()) {
        Ref<TableViewCell> cell = free.back();
        free.pop_back();
        // A free cell may have been destroyed meanwhile, or be about to be; such a one is dropped
        // and the next is tried.
        if (cell && !cell->node->IsDoomed()) return cell;
    }
    return nullptr;
}

void Internal_TableView::OnMove(Vec2) {
    if (places.empty()) return;
    ShowRange(WantedRange());
    Decorate();
    for (int index = placed.first; index <= placed.last; ++index)
        if (Ref<TableViewCell> cell = GetCell(index)) delegates.onCellMove(cell, index);
}

// Those that leave go first, so that those that come can have their cells.
void Internal_TableView::ShowRange(CellRange wanted) {
    // The new range is stored first, so owner callbacks that ask for the visible cells go by it.
    // From 4 to 8 to 5 to 9, cell 4 leaves and 9 comes, and 9 can take the freed cell if both are
    // of one group.
    CellRange before = std::exchange(placed, wanted);
    for (int index = before.first; index <= before.last; ++index)
        if (!wanted.Contains(index)) RemoveCellAtIndex(index);
    for (int index = wanted.first; index <= wanted.last; ++index)
        if (!before.Contains(index)) AddCellAtIndex(index);
}

void Internal_TableView::AddCellAtIndex(int index) {
    if (!Has(index) || places[index].cell) return;
    // The owner must return a cell here, since it is used without a check.
    Ref<TableViewCell> cell = delegates.transformOfIndex(*this, index);
    // Stored before onInitCell, so that GetCell already finds it there; it is shown last, once it
    // has been filled.
    places[index].cell = cell;
    Hang(*cell->node, view->content, places[index].Middle());
    delegates.onInitCell(cell, index);
    cell->node->SetActive(true);
}

void Internal_TableView::RemoveCellAtIndex(int index) {
    Ref<TableViewCell> cell = GetCell(index);
    if (!cell) return;
    places[index].cell = nullptr;
    groups[places[index].group].freeCells.push_back(cell);
    cell->node->SetActive(false);
}

// Rows span their parent's width.
void Internal_TableView::Hang(Node& cell, Ref<Node> parent, float middle) const {
    cell.SetParent(parent, Keep::Local);
    cell.SetLocalScale(1);
    // With the pivot in the middle, the anchored position is the cell's middle, whatever its
    // length.
    cell.SetPivot({0.5f, 0.5f});
    if (view->vertical) {
        cell.SetAnchors({0, 1}, {1, 1});
        // Anchored to both sides, a width delta of 0 means the parent's full width, while the
        // height stays the cell's own.
        cell.SetSizeDelta({0, cell.SizeDelta().y});
        // Upwards is positive, so a row whose middle is 150 down the list goes to -150.
        cell.SetAnchoredPosition3D({0, -middle, 0});
    } else {
        cell.SetAnchors({0, 0.5f}, {0, 0.5f});
        cell.SetAnchoredPosition3D({middle, 0, 0});
    }
}

}  // namespace ui
