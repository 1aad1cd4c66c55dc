// What the merge game's lists share: where their rows lie, measured from the corner at which the first one stands.
#pragma once

#include "engine/ui/scroll_view.h"
#include "game/ui/lists/cell_range.h"

namespace merge {

// Rows of any lengths, one behind the other.
class RowPlaces {
public:
    struct Row {
        float start = 0, length = 0;
        float before = 0;  // the margin in front of it
    };

    void Add(float length, float marginBefore = 0, float marginAfter = 0);
    int Count() const { return rows.size(); }
    const Row& operator[](int row) const { return rows[row]; }
    // With the last margin.
    float Length() const { return end; }
    // The last that begins at that distance or before it; 0 where none does.
    int RowAt(float distance) const;
    // Empty without rows.
    CellRange Between(float from, float to) const { return CellRange{RowAt(from), RowAt(to)}.Within(Count()); }

private:
    List<Row> rows;
    float end = 0;
};

// A scroll view, seen from that corner: (0, 1) is the top left one.
struct ListCourse {
    Ref<ScrollView> view;
    Axis axis = Axis::Vertical;
    Vec2 corner{0, 1};

    float ViewLength() const { return Along(view->Viewport()->Size(), axis); }
    float Breadth() const { return Along(view->Viewport()->Size(), Across()); }
    Axis Across() const { return axis == Axis::Vertical ? Axis::Horizontal : Axis::Vertical; }

    // Hangs the content on the corner, so that it grows at its far end.
    void SetLength(float length) const;
    float Scrolled() const { return -Along(view->content->AnchoredPosition() * Inwards(), axis); }
    void ScrollTo(float distance) const;
    // A size or a place from its two parts.
    Vec2 Compose(float along, float across) const;
    // The cell's nearest corner comes to that place.
    void Put(Node& cell, float along, float across) const;

private:
    Vec2 Inwards() const { return {1 - 2 * corner.x, 1 - 2 * corner.y}; }
};

}  // namespace merge
