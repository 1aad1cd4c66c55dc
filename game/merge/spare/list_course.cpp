/*
 * Turns distances along a list, counted from its first row, into anchored positions for a scroll
 * view's content and cells. The sign follows the corner, so callers count upwards whichever way
 * the list runs.
 */
#include "game/merge/spare/list_course.h"

namespace merge {

void RowPlaces::Add(float length, float marginBefore, float marginAfter) {
    rows.push_back({end + marginBefore, length, marginBefore});
    end += marginBefore + length + marginAfter;
}

int RowPlaces::RowAt(float distance) const {
    // The row before the first one that starts beyond the distance: with starts 0, 100 and 200, a
    // distance of 150 gives 2 - 1 = 1.
    return std::max(int(std::ranges::upper_bound(rows, distance, {}, &Row::start) - rows.begin()) - 1, 0);
}

Vec2 ListCourse::Compose(float along, float across) const {
    return axis == Axis::Horizontal ? Vec2{along, across} : Vec2{across, along};
}

void ListCourse::SetLength(float length) const {
    Node& content = *view->content;
    bool wasHung = content.AnchorMin() == corner && content.AnchorMax() == corner && content.Pivot() == corner;
    content.SetAnchors(corner, corner);
    content.SetPivot(corner);
    content.SetSizeDelta(Compose(length, Breadth()));
    if (!wasHung) ScrollTo(0);
}

void ListCourse::ScrollTo(float distance) const {
    view->Stop();
    view->content->SetAnchoredPosition(Compose(-distance, 0) * Inwards());
}

void ListCourse::Put(Node& cell, float along, float across) const {
    Vec2 size = cell.Size();
    cell.SetAnchors(corner, corner);
    cell.SetSizeDelta(size);
    // The position places the pivot, hence its offset from the corner: for corner (0, 1), a
    // centred pivot moves a 100 x 40 cell by (50, -20).
    cell.SetAnchoredPosition(Compose(along, across) * Inwards() + (cell.Pivot() - corner) * size);
}

}  // namespace merge
