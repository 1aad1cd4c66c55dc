// Scrolling a list so that one of its cells is seen.
#pragma once

#include "engine/base/list.h"
#include "engine/ui/scroll_view.h"
#include "game/rooms.h"

namespace CommonUtils {

// The position, 0 to 1, at which a point of the target is in the middle of the view: its left edge for an alignment of
// 0, its right edge for 1. The content's pivot is on its left edge.
float CalculateHorizontalNormalizedPosition(Ref<ScrollView> view, Ref<Node> target, float alignment);
void HorizontallyAlign(Ref<ScrollView> view, Ref<Node> target, float alignment);

// Brings the row of a grid's cell to the top, as far as the content reaches, over so many sixtieths of a second.
void ScrollVertically2Index(int index, int cellCount, Ref<ScrollView> view, Ref<Node> content, float viewportHeight,
                            int columns, int scrollFrames);

// The same for the first visible cell that is the target. Without one nothing moves.
template <class Cell, class IsVisible, class IsTarget>
void ScrollVertically2Cell(const List<Cell>& cells, const Cell& target, IsVisible isVisible, IsTarget isTarget,
                           Ref<ScrollView> view, Ref<Node> content, float viewportHeight, int columns,
                           int scrollFrames) {
    int index = -1, count = 0;
    for (const Cell& cell : cells) {
        if (!isVisible(cell)) continue;
        if (index < 0 && isTarget(cell, target)) index = count;
        ++count;
    }
    if (index >= 0) ScrollVertically2Index(index, count, view, content, viewportHeight, columns, scrollFrames);
}

}  // namespace CommonUtils
