/*
 * Moves a node along a curve, frame by frame or as a tween. `InitData` sets up the first way and
 * may be called again for another flight; `Frame` then uses up the delay, advances the node and,
 * once the time is up, calls `Finish`. `DoBezier` needs no component: it turns a drawn curve into
 * points and lets a tween follow them.
 */
#include "game/ui/rewards/fly_transform_effect.h"

#include "engine/base/numbers.h"
#include "engine/motion/tween.h"
#include "engine/scene/engine.h"

namespace ui {

constexpr float PathPointsPerSecond = 20;

void FlyTransformEffect::InitData(Ref<Node> source, Vec2 controlPos, Ref<Node> newTarget, float time, float newDelay,
                                  Function<void()> action) {
    target = newTarget;
    // The target has to exist here; only later may it go. The source is read just this once.
    curve = {source->Position().XY(), controlPos, target->Position().XY()};
    seconds = time;
    delay = newDelay;
    flown = 0;
    onFinish = std::move(action);
    // Puts the node at the start at once, so that it doesn't wait out the delay elsewhere.
    curve.Place(*node, 0);
}

void FlyTransformEffect::Frame() {
    if (delay > 0) {
        delay -= Engine::Current().clock.frameTime;
        return;
    }
    // Tested before advancing, so the node is placed at the end for one frame before the action
    // runs. It also keeps a time of zero from reaching the division below.
    if (flown >= seconds) return Finish();

    flown += Engine::Current().clock.frameTime;
    if (target) curve.to = target->Position().XY();
    curve.Place(*node, flown / seconds);
}

void FlyTransformEffect::Finish() {
    // The action may begin another flight, and so replace itself.
    Function<void()> action = onFinish;
    action();
    PauseTweens(node);
}

void FlyTransformEffect::DoBezier(Ref<Node> node, Vec3 srcPos, Vec3 destPos, float time, Function<void()> action) {
    // Rounded up: 0.33 seconds make 7 steps, and so at most 8 points.
    List<Vec3> points = GenerateBezierPoints(srcPos, destPos, ToInt(std::ceil(time * PathPointsPerSecond)));
    MoveAlong(node, {points.begin(), points.end()}, time).OnComplete(node, std::move(action));
}

List<Vec3> FlyTransformEffect::GenerateBezierPoints(Vec3 start, Vec3 end, int pointCount) {
    List<Vec3> controls{start, GenerateTurningPoint(start, end), end};
    List<Vec3> points;
    for (int step = 0; step <= pointCount; ++step) {
        // With no steps the only point is the end.
        Vec3 point = GetLerpPoint(controls, pointCount > 0 ? float(step) / pointCount : 1);
        if (point != Vec3() && (points.empty() || point != points.back())) points.push_back(point);
    }
    return points;
}

Vec3 FlyTransformEffect::GenerateTurningPoint(Vec3 firstPoint, Vec3 secondPoint) {
    Vec2 control = FlightCurve::Drawn(firstPoint.XY(), secondPoint.XY()).control;
    // The bend keeps the depth of the first point.
    return {control.x, control.y, firstPoint.z};
}

Vec3 FlyTransformEffect::GetLerpPoint(List<Vec3> points, float delta) {
    // Each round blends neighbours and leaves one point fewer, until one remains: 0, 10, 10 at 0.5
    // become 5, 10 and then 7.5. The list is a copy, so it can be overwritten.
    for (int left = int(points.size()) - 1; left > 0; --left)
        for (int i = 0; i < left; ++i) points[i] = Lerp(points[i], points[i + 1], delta);
    return points.empty() ? Vec3() : points[0];
}

}  // namespace ui
