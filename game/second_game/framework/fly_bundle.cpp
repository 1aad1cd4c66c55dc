/*
 * Pops up icons one by one and carries each along a curve to a target. The bundle spawns them from
 * its own steps, and an icon goes through phases: grow, wait, fly, wait, leave its parent; without
 * a scale show it flies at once. Enter restarts the phase clock and notes the scale that the new
 * phase starts from. An icon's OnFinish reports its landing to the bundle, and that of the last
 * one finishes the bundle.
 */
#include "game/second_game/framework/fly_bundle.h"

#include "engine/assets/template.h"
#include "engine/base/random.h"
#include "game/second_game/framework/ui_view.h"

namespace second_game {

constexpr float IconShowSeconds = 0.3f;

// --- the path --------------------------------------------------------------------------------------------------------

Vec3 FlyPath::PerpendicularVectorLeft(Vec2 ab) {
    // A length near 0 gives the zero vector instead of a division by it, and the control point
    // then stays at the start.
    float length = ab.Length();
    return length > 0.00001f ? Vec3(ab.y / length, -ab.x / length, 0) : Vec3();
}

Vec3 FlyPath::GetAutoControlPoint(Vec2 a, Vec2 b, bool forceLeft, bool forceRight) {
    Vec2 ab = b - a;
    // Going left, the left side is up; going right, the right side is. From (0, 0) to (300, 0) the
    // point is (100, 60).
    Vec3 side = forceLeft || (!forceRight && a.x > b.x) ? PerpendicularVectorLeft(ab) : PerpendicularVectorRight(ab);
    Vec2 along = a + ab * 0.33333334f;
    return Vec3(along.x, along.y, 0) + side * (ab.Length() * 0.2f);
}

Vec3 FlyPath::ScaleAt(Vec3 from, float target, float elapsed, float duration) {
    Vec3 goal(target, target, target);
    if (duration <= 0) return goal;
    float left = 1 - std::min(elapsed, duration) / duration;
    // Fast at first, then slower: half of the duration covers 1 - 0.25, three quarters of the way.
    return from + (goal - from) * (1 - left * left);
}

Vec3 FlyPath::CalculateBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
    float u = 1 - t;
    return p0 * (u * u * u) + p1 * (3 * u * u * t) + p2 * (3 * u * t * t) + p2 * (t * t * t);
}

// --- one icon --------------------------------------------------------------------------------------------------------

void UIFlyObj::OnOpen(const UIData& openData) {
    data = openData.Get<Data>();
    UIElement::OnOpen(openData);
}

void UIFlyObj::OnOpenFinish() {
    if (!data.HasScaleShow) return TakeOff(0);
    // Must come before Enter, which reads it back as the scale to grow from.
    node->SetLocalScale(data.startScale);
    Enter(Phase::Show);
}

void UIFlyObj::Enter(Phase next) {
    phase = next;
    elapsed = 0;
    fromScale = node->LocalScale();
}

void UIFlyObj::FixedUpdate(float deltaTime) {
    elapsed += deltaTime;
    if (phase == Phase::Show) {
        node->SetLocalScale(FlyPath::ScaleAt(fromScale, data.targetScale, elapsed, IconShowSeconds));
        if (elapsed >= IconShowSeconds) Enter(Phase::WaitingToStart);
    } else if (phase == Phase::Fly) {
        Fly();
    } else if (phase == Phase::WaitingToRemove && elapsed >= data.delayRemoveTime) {
        RemoveFromParent();
    }
    // Stands outside the chain above, so an icon without a start delay takes off in the very step
    // that ends its show.
    if (phase == Phase::WaitingToStart && elapsed >= data.delayStartTime)
        TakeOff(IconShowSeconds + data.delayStartTime);
    UIElement::FixedUpdate(deltaTime);
}

// With a clip "loop" it lands just before a whole number of its cycles is over.
void UIFlyObj::TakeOff(float timePassedBefore) {
    constexpr float Pace = 0.05f, ShortestLoop = 0.1f, Early = 0.07f;
    Vec2 start = data.startPos.XY(), end = data.target->TargetPos().XY();
    duration = (start - end).Length() * Brenvik::UIManager::Instance().WidthCanvasScale() / data.Speed / Pace /
               data.speedScale;
    // With a loop of 1 second, 0.35 passed and 1.2 to fly, 1.55 is rounded up to 2 cycles, and the
    // flight takes 2 - 0.35 - 0.07 = 1.58.
    if (float loop = GetAnimTime("loop"); loop > ShortestLoop)
        duration = loop * std::ceil((duration + timePassedBefore) / loop) - timePassedBefore - Early;
    controlPos = FlyPath::GetAutoControlPoint(start, end);
    controlPos.z = data.startPos.z;
    Enter(Phase::Fly);
}

void UIFlyObj::Fly() {
    node->SetLocalScale(FlyPath::ScaleAt(fromScale, data.targetScale, elapsed, duration));
    // Exactly 1 at the end, so the icon lands on the target even if that has moved. A duration of
    // 0 or less lands in the first step.
    float share = elapsed < duration ? Clamp01(Easing{data.easeType}.At(elapsed / duration)) : 1;
    node->SetPosition(FlyPath::CalculateBezierPoint(share, data.startPos, controlPos, data.target->TargetPos()));
    if (elapsed < duration) return;
    // The phase changes before the callbacks, so a landing is reported once.
    Enter(Phase::WaitingToRemove);
    data.target->PlayFeedback();
    OnFinish();
}

// --- the bundle ------------------------------------------------------------------------------------------------------

void UIFlyBundle::OnOpen(const UIData& openData) {
    data = openData.Get<Data>();
    UIElement::OnOpen(openData);
}

void UIFlyBundle::FixedUpdate(float deltaTime) {
    constexpr float RestBeforeFlight = 0.05f;
    UIElement::FixedUpdate(deltaTime);
    if (spawned >= data.count || IsClosing()) return;
    sinceSpawn += deltaTime;
    if (sinceSpawn < SpawnInterval) return;
    // The surplus is dropped: in steps of 0.04 an icon comes every 0.12.
    sinceSpawn = 0;
    ++spawned;
    AddFlyItem(spawned, spawned == data.count, RestBeforeFlight);
}

void UIFlyBundle::AddFlyItem(int index, bool lastone, float delayTime) {
    constexpr float Scatter = 30;
    Ref<Node> copy = data.templateObject->Create(node);
    data.onInit(copy);
    // Keeps the copy unseen until its opening is over and startScale is set.
    copy->SetLocalScale(0);
    copy->SetLocalPosition({SharedRandom().Float(-Scatter, Scatter), SharedRandom().Float(-Scatter, Scatter), 0});
    UIFlyObj::Data flight{.target = data.target,
                          .Speed = data.Speed,
                          .delayRemoveTime = data.delayRemoveTime,
                          .delayStartTime = delayTime,
                          .startScale = data.startScale,
                          .targetScale = data.targetScale,
                          .startPos = node->Position()};
    BindElement<UIFlyObj>(copy, flight)->OnFinish = [=, this] {
        if (lastone) Finish();
        OnStep(index);
    };
}

void UIFlyBundle::OnRemove() {
    Finish();
    UIElement::OnRemove();
}

}  // namespace second_game
