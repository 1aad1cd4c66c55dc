/*
 * Works out the nearest corner of the area from the signs of the bubble's position, then places
 * the label on the line from that corner through the bubble.
 */
#include "game/ui/spare/bubble_label_info.h"

#include <numbers>

namespace ui {

static BubbleArea QuarterOfArea(Vec3 at) {
    if (at.x < 0 && at.y > 0) return BubbleArea::LeftTop;
    if (at.x > 0 && at.y > 0) return BubbleArea::RightTop;
    return at.x < 0 && at.y < 0 ? BubbleArea::LeftBottom : BubbleArea::RightBottom;
}

BubbleLabelInfo::BubbleLabelInfo(Ref<Node> bubble, Ref<Node> rootArea) {
    using enum ui::BubbleArea;
    Vec3 at = rootArea->FromWorld().Point(bubble->Position());
    BubbleArea = QuarterOfArea(at);
    bool left = BubbleArea == LeftTop || BubbleArea == LeftBottom;
    bool top = BubbleArea == LeftTop || BubbleArea == RightTop;
    Vec2 side{left ? -1.0f : 1.0f, top ? 1.0f : -1.0f}, half = rootArea->Size() / 2;
    CornerPos = Vec3(half * side);

    float distance = (at - CornerPos).Length();
    Vec2 inside = half - Vec2{std::abs(at.x), std::abs(at.y)};
    // Inside the area, this is the way from the corner to the bubble, stretched to length L. A way
    // of (300, -400) is 500 long and gives (180, -240). On the corner itself there is no
    // direction, so nothing is set.
    if (distance > 0) LabelPos = Vec3(inside * side * (-L / distance));

    Vec3 direction = (at - CornerPos).Normalised();
    // Rounding could push the value just past 1, where acos has no result.
    float turn = std::acos(Clamp(top ? -direction.y : direction.x, -1.0f, 1.0f)) * 180 / std::numbers::pi_v<float>;
    Angle = top ? (left ? turn : 360 - turn) : (left ? 180 - turn : 180 + turn);
}

}  // namespace ui
