// Brings a horizontal scroll view to rest on one of several pages, which lie evenly between its ends.
#pragma once

#include "engine/ui/scroll_view.h"
#include "game/rooms.h"

namespace ui {

class PageTurner {
public:
    static constexpr float UsualSmoothing = 4;  // arrives in the fifth frame; from 20 on, in the first

    explicit PageTurner(int page) : page(page) {}

    int pageCount = 0;
    int Page() const { return page; }
    bool IsMoving() const { return moving; }

    void BeginDrag(const ScrollView& view);
    // The neighbour after a long drag, the same page after a short one.
    int PageAfterDrag(const ScrollView& view) const;
    // Heads for a page, or for the nearest one that there is. True when that is another one.
    bool GoTo(int wanted, float newSmoothing = UsualSmoothing);
    // One frame's way, however long the frame is. True when it has just arrived.
    bool Step(ScrollView& view);

private:
    int page;
    int steps = 0;
    float smoothing = UsualSmoothing;
    float dragStart = 0;
    bool dragging = false, moving = false;
};

}  // namespace ui
