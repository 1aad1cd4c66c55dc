/*
 * Turns a cell's place into a scroll position, horizontally from its laid-out rectangle and
 * vertically from its index alone. Both ways limit the result to what the content can scroll.
 */
#include "game/ui/scroll_utils.h"

#include "engine/base/numbers.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"

namespace CommonUtils {

constexpr float ScrollFramesASecond = 60;

float CalculateHorizontalNormalizedPosition(Ref<ScrollView> view, Ref<Node> target, float alignment) {
    float viewWidth = view->node->Width(), hiddenWidth = view->content->Width() - viewWidth;
    // Content that fits has nothing to scroll, and dividing by the hidden width would fail.
    if (hiddenWidth <= 0) return 0;
    Rect rect = target->LocalRect();
    Vec3 inWorld = target->ToWorld().Point({rect.x + alignment * rect.width, rect.Centre().y});
    // With a view of 400 and content of 1000, a point at 500 gives (500 - 200) / 600 = 0.5.
    return Clamp01((view->content->FromWorld().Point(inWorld).x - viewWidth / 2) / hiddenWidth);
}

void HorizontallyAlign(Ref<ScrollView> view, Ref<Node> target, float alignment) {
    LayOutNow(view->node);  // the cells may have come in this very frame
    view->SetPosition(Axis::Horizontal, CalculateHorizontalNormalizedPosition(view, target, alignment));
}

void ScrollVertically2Index(int index, int cellCount, Ref<ScrollView> view, Ref<Node> content, float viewportHeight,
                            int columns, int scrollFrames) {
    if (columns < 1) return;
    Ref<GridLayout> grid = content->Get<GridLayout>();
    float cellHeight = grid->cellSize->y, rowHeight = cellHeight + grid->spacing->y;
    int rows = (cellCount + columns - 1) / columns;
    // The last rows can't reach the top. Ten cells in 3 columns make 4 rows; if 2 fit, index 9 in
    // row 3 is scrolled to row 2.
    int row = std::min(index / columns, std::max(rows - ToInt(viewportHeight / cellHeight), 0));

    float contentHeight = content->Height() > 1 ? content->Height() : rows * rowHeight;  // not laid out yet
    float offset = std::min(row * rowHeight, std::max(contentHeight - viewportHeight, 0.0f));

    // Ends the view's own movement before the content is placed.
    view->Stop();
    if (scrollFrames > 0) {
        MoveAnchoredYTo(content, offset, scrollFrames / ScrollFramesASecond);
    } else {
        content->SetAnchoredPosition({content->AnchoredPosition().x, offset});
    }
}

}  // namespace CommonUtils
