/*
 * Draws a dimmed screen with a hole by feeding centre, size and edge to a material, and sorts
 * presses by their distance from that centre. The ChangeTarget calls place the hole and activate
 * the node. Frame then eases the drawn radius towards the target radius, while the press test uses
 * the target radius from the start. Created has to run first, as it finds the nodes and the
 * material that the rest use.
 */
#include "game/guide/guide_mask.h"

#include "engine/scene/engine.h"
#include "game/guide/guide_widgets.h"
#include "game/ui/layout_utils.h"

namespace guide {

constexpr float HoleEasingSeconds = 0.2f, HoleOpensLarger = 1.5f;
constexpr float EdgeAroundElement = 20, EdgeOfPlainCircle = 5;

// A step of a critically damped spring, which never passes its goal.
static float EaseRadius(float from, float to, float& velocity, float seconds) {
    // With 0.2 seconds omega is 10. In a frame of 1/60 second, a resting hole that goes from 150
    // to 100 gets to about 149.4 and its velocity to about -71, so it starts gently.
    float omega = 2 / HoleEasingSeconds, x = omega * seconds;
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    float pull = (velocity + omega * (from - to)) * seconds;
    velocity = (velocity - omega * pull) * decay;
    float next = to + (from - to + pull) * decay;
    // The last hundredth would keep the screen drawing for seconds.
    if ((to > from) != (next > to) && std::abs(next - to) > 0.01f) return next;
    // Reached on arrival or overshoot. Returning the goal itself lets Frame compare the two radii
    // for equality and stop.
    velocity = 0;
    return to;
}

void GuideMask::Created() {
    image = node->Find("Mask")->Get<Graphic>();
    circle = node->Find("Circle");
    hole = node->Find("Hole");
    material = image->OwnMaterial();
    // Kept because SetTransparent overwrites the colour and needs this one to bring the dimming
    // back.
    originColor = image->colour;
}

void GuideMask::SetTransparent(bool isTransparent) { image->colour = isTransparent ? Colour{1, 1, 1, 0} : originColor; }

Vec2 GuideMask::PointOf(const Node& target) const { return CommonUtils::WorldToCanvasPos(node, target.WorldCentre()); }

void GuideMask::MoveHole(Vec2 point) {
    center = point;
    circle->SetLocalPosition(point);
    hole->SetLocalPosition(point);
    material->SetVector("_Center", {point.x, point.y, 0, 0});
}

void GuideMask::OpenHole(float radius, float gradient) {
    targetRadius = radius;
    currentRadius = HoleOpensLarger * radius;
    material->SetFloat("_Silder", currentRadius);
    material->SetFloat("_Gradient", gradient);
    material->SetFloat("_Rect", 0);
    Show();
}

void GuideMask::ChangeTarget(const Node& target) {
    MoveHole(PointOf(target));
    SetTransparent(false);
    Show();
}

void GuideMask::ChangeTarget(const Node& target, float radiusOffset, float radiusScale, bool isTransparent) {
    // A target of 120 by 80 with offset 10 and scale 0.5 gets a radius of 10 + 120 * 0.5 = 70, and
    // its hole opens at 105.
    float radius = radiusOffset + std::max(target.Width(), target.Height()) * radiusScale;
    ChangeTarget(PointOf(target), radius, EdgeAroundElement, isTransparent);
}

void GuideMask::ChangeTarget(Vec2 uiPoint, float radius, float gradient, bool isTransparent) {
    if (!isTransparent || radius > 0) PlayGuideSound();  // one that only holds the player's fingers still is silent
    MoveHole(uiPoint);
    SetTransparent(isTransparent);
    circle->SetSize({2 * radius, 2 * radius});
    OpenHole(radius, gradient);
}

void GuideMask::ChangeTarget(const Node& maskRT, bool isRect, Vec2 rectSize) {
    MoveHole(CommonUtils::WorldToCanvasPos(node, maskRT.Position()));
    OpenHole(std::max(rectSize.x, rectSize.y), isRect ? 0 : EdgeOfPlainCircle);
    // Has to follow OpenHole, which sets _Rect back to 0.
    material->SetFloat("_Rect", isRect);
    material->SetVector("_Extend", {rectSize.x, rectSize.y, 0, 0});
    SetCircleVisible(false);
}

void GuideMask::FlattenHole(float height) {
    material->SetFloat("_Rect", 1);
    material->SetVector("_Extend", {targetRadius, height / 2, 0, 0});
}

void GuideMask::Frame() {
    if (currentRadius == targetRadius) return;
    currentRadius = EaseRadius(currentRadius, targetRadius, velocity, Engine::Current().clock.frameTime);
    material->SetFloat("_Silder", currentRadius);
}

bool GuideMask::IsTouchMask(Vec2 screenPoint, Vec2& localpos) const {
    localpos = {};
    if (targetRadius <= 0) return false;
    localpos = CommonUtils::ScreenToCanvasPos(node->Parent(), screenPoint);
    // A press 120 away from the centre of a hole of 100 is outside, even while the hole is still
    // drawn larger.
    return (localpos - center).Length() <= targetRadius;
}

void GuideMask::OnDown(const PointerEvent& press) {
    Vec2 point;
    bool isWithin = IsTouchMask(press.position, point);
    OnTouchMaskEvent(isWithin ? GameGuideTouchMaskEnum::Within : GameGuideTouchMaskEnum::Outside, point);
}

}  // namespace guide
