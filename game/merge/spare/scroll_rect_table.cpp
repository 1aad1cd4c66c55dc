/*
 * Shows a table with m_Unit cells to a row, with nodes for the rows in sight. SetData assumes the
 * template's depth for the rows; Render then fills those that are seen, corrects their depths from
 * the real cells and lays them out. Cells pass between renders and pool, and onRender and
 * onRelease tell the owner. SetData has to come first, and scrolling or NearIndex leads back to
 * Render. OnScroll also limits how far the content is pulled past its ends and tells the owner of
 * it.
 */
#include "game/merge/spare/scroll_rect_table.h"

namespace merge {

constexpr float ShortOfNextRow = 0.001f, MostElastic = 0.5f;

void ScrollRectTable::Fields(FieldList& f) {
    f("item", m_Item);
    f("unit", m_Unit);
    f("elastic", m_Elastic);
    f("spacing", m_Spacing);
    f("axis", m_Axis, {"horizontal", "vertical"});
    f("corner", m_Corner, {"leftTop", "leftBottom", "rightTop", "rightBottom"});
    f("center", m_Center);
    f("anchor", m_Anchor);
    f("align", m_Align);
    f("fixed", m_Fixed);
    f("maxRenderNumber", maxRenderNumber);
}

void ScrollRectTable::Created() {
    course.view = node->GetAbove<ScrollView>();
    course.view->moved.Add(this, &ScrollRectTable::OnScroll);
    course.view->dragEnded.Add(this, &ScrollRectTable::OnEndDrag);
}

void ScrollRectTable::SetData(int size) {
    // Cells go back under their old indices before the count changes, and Render then asks the
    // owner to fill them anew.
    Clear();
    count = std::max(size, 0);
    m_Unit = std::max(m_Unit, 1);
    course.axis = m_Axis;
    // In the order that Fields lists, the right corners come last and the top ones have even
    // numbers: rightTop is 2 and gives (1, 1).
    course.corner = {float(m_Corner >= Corner::RightTop), float(int(m_Corner) % 2 == 0)};
    // Rounded up, so 10 cells at 3 to a row make 4 rows.
    depths = List<float>((count + m_Unit - 1) / m_Unit, Along(ExtentOf(m_Item), m_Axis));
    Measure();
    // Keeps the place in the list, unless the new table is too short for it.
    course.ScrollTo(Clamp(course.Scrolled(), 0.f, Scrollable()));
    Render();
}

void ScrollRectTable::Measure() {
    rows = {};
    for (float depth : depths) rows.Add(depth);
    course.SetLength(rows.Length());
}

// --- cells -----------------------------------------------------------------------------------------------------------

void ScrollRectTable::Release(int index) {
    // The cell is out of renders before onRelease hears of it, and switched off only after that.
    Ref<Node> cell = renders[index];
    renders.erase(index);
    onRelease(index, cell);
    cell->SetActive(false);
    pool.push_back(cell);
}

void ScrollRectTable::Clear() {
    while (!renders.empty()) Release(renders.back().key);
}

void ScrollRectTable::Render() {
    // A row that turns out longer or shorter moves those behind it, and changes which are seen.
    for (bool hasChanged = true; std::exchange(hasChanged, false);) {
        CellRange seen = rows.Between(course.Scrolled(), course.Scrolled() + course.ViewLength());
        // Gathered first, because Release erases from the map that the loop walks through.
        List<int> gone;
        for (auto [index, cell] : renders)
            if (!seen.Contains(index / m_Unit)) gone.push_back(index);
        for (int index : gone) Release(index);
        // Stops at the first row whose depth has changed, as the rows behind it have moved and the
        // seen range may be another. Cells already filled stay for the next pass if still in
        // sight, and the layout waits until the depths hold.
        for (int row = seen.first; row <= seen.last && !hasChanged; ++row) hasChanged = FillRow(row);
        if (hasChanged) continue;
        for (int row = seen.first; row <= seen.last; ++row) LayOutRow(row);
    }
}

// True when that has changed its depth.
bool ScrollRectTable::FillRow(int row) {
    float depth = 0;
    for (int index = row * m_Unit; index < std::min((row + 1) * m_Unit, count); ++index) {
        if (!renders.contains(index)) {
            // At the limit the row keeps its old depth, since a part of its cells could give too
            // small a one.
            if (renders.size() >= maxRenderNumber) return false;
            if (pool.empty()) pool.push_back(m_Item->CopyInto(node));
            Ref<Node> cell = renders[index] = pool.back();
            pool.pop_back();
            cell->SetActive(true);
            // Called before the depth is measured below, because the owner's content may change
            // the cell's size.
            onRender(index, cell);
        }
        depth = std::max(depth, Along(ExtentOf(renders[index]), m_Axis));
    }
    if (std::exchange(depths[row], depth) == depth) return false;
    Measure();
    return true;
}

void ScrollRectTable::LayOutRow(int row) {
    const int first = row * m_Unit;
    float filled = 0;
    // Ends at the first cell that isn't there, as in a short last row or one cut off by
    // maxRenderNumber.
    for (int index = first; index < first + m_Unit && renders.contains(index); ++index)
        filled += Along(ExtentOf(renders[index]), course.Across());
    // Two cells of 100 in a breadth of 400 start at 100.
    float across = m_Center ? (course.Breadth() - filled) / 2 : 0;
    for (int index = first; index < first + m_Unit && renders.contains(index); ++index) {
        Vec2 extent = ExtentOf(renders[index]);
        // In a row of 100, a cell of 60 starts 20 in when m_Align is 0.5, and 40 in at 1.
        float along = rows[row].start + Clamp01(m_Align) * (rows[row].length - Along(extent, m_Axis));
        course.Put(*renders[index], along + Along(m_Spacing, m_Axis) / 2,
                   across + Along(m_Spacing, course.Across()) / 2);
        across += Along(extent, course.Across());
    }
}

// --- places ----------------------------------------------------------------------------------------------------------

float ScrollRectTable::IndexAt(float distance) const {
    if (count == 0) return 0;
    int row = rows.RowAt(distance);
    float within = rows[row].length > 0 ? (distance - rows[row].start) / rows[row].length : 0;
    // Halfway through row 2, at 3 cells to a row, gives 6 + 1.5 = 7.5. The upper limit keeps the
    // end of a row from reading as the next one.
    return float(row * m_Unit) + Clamp(within * float(m_Unit), 0.f, float(m_Unit) - ShortOfNextRow);
}

void ScrollRectTable::SetIndex(float index) {
    // Makes Render ask onRender again for the cells in sight, which NearIndex alone doesn't do for
    // those that stay.
    Clear();
    NearIndex(index);
}

void ScrollRectTable::NearIndex(float index) {
    if (count == 0) return;
    float inRows = Clamp(index, 0.f, float(rows.Count() * m_Unit) - ShortOfNextRow) / float(m_Unit);
    // In a large table the small amount taken off above is lost in a float, as at 100000 cells,
    // and the row would be one too many.
    int row = std::min(int(inRows), rows.Count() - 1);
    // The first time the rows around it have yet to show their true depths.
    for (int pass = 0; pass < 2; ++pass) {
        // An m_Anchor of 0.5 in a view of 400 takes off 200, which brings the index to the middle
        // of the view.
        float distance = rows[row].start + (inRows - float(row)) * rows[row].length - m_Anchor * course.ViewLength();
        course.ScrollTo(Clamp(distance, 0.f, Scrollable()));
        Render();
    }
}

// --- pulling ---------------------------------------------------------------------------------------------------------

void ScrollRectTable::OnScroll(Vec2) {
    const float limit = Clamp(m_Elastic, 0.f, MostElastic) * course.ViewLength(), scrolled = course.Scrolled();
    // A fixed table with nothing to scroll doesn't give at all, yet limit still serves below to
    // notice a pull.
    const float slack = m_Fixed && Scrollable() == 0 ? 0 : limit;
    if (float allowed = Clamp(scrolled, -slack, Scrollable() + slack); allowed != scrolled) course.ScrollTo(allowed);
    Render();
    if (!dragging()) return;
    // Judged by the distance before it was held back: in a view of 400 with m_Elastic 0.2 the
    // limit is 80, so -95 is held at -80 and counts as Front.
    pulled = scrolled <= -limit ? Pulled::Front : scrolled >= Scrollable() + limit ? Pulled::Back : Pulled::Neither;
    // An end is told once in a drag, but pulled keeps changing, so OnEndDrag goes by where the
    // content was last pulled, and a pull taken back counts as Neither.
    if (pulled == Pulled::Neither || toldInThisDrag.Contains(pulled)) return;
    toldInThisDrag.push_back(pulled);
    pulled == Pulled::Front ? onDragFront() : onDragBack();
}

void ScrollRectTable::OnEndDrag(const PointerEvent&) {
    toldInThisDrag.clear();
    // Reset before the callbacks, so that whatever they start finds no old pull.
    Pulled end = std::exchange(pulled, Pulled::Neither);
    if (end == Pulled::Front) onEndDragFront();
    if (end == Pulled::Back) onEndDragBack();
}

}  // namespace merge
