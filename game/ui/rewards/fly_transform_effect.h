// Flies its node along a curve to a target, which may move meanwhile:
//
//     dish->GetOrAdd<FlyTransformEffect>()->InitData(plate, control, guest, 0.4f, 0, [dish] { dish->Destroy(); });
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "game/ui/rewards/flight_curve.h"

namespace ui {

class FlyTransformEffect : public Component {
    COMPONENT(FlyTransformEffect)
public:
    // Once the time is up, the action runs in every frame: it is to destroy, hide or recycle the node. A target that
    // goes leaves the flight to end where it was last seen.
    void InitData(Ref<Node> source, Vec2 controlPos, Ref<Node> target, float time, float delay,
                  Function<void()> action);

    // The same as a tween, to a fixed point and with a bend that is drawn.
    static void DoBezier(Ref<Node> node, Vec3 srcPos, Vec3 destPos, float time, Function<void()> action);
    // So many steps along such a curve, less the origin and points that repeat.
    static List<Vec3> GenerateBezierPoints(Vec3 start, Vec3 end, int pointCount);
    static Vec3 GenerateTurningPoint(Vec3 firstPoint, Vec3 secondPoint);
    // On the curve of any number of control points.
    static Vec3 GetLerpPoint(List<Vec3> sourcePoints, float delta);

    void Frame() override;

private:
    void Finish();

    FlightCurve curve;
    Ref<Node> target;
    float seconds = 0, delay = 0, flown = 0;
    Function<void()> onFinish;
};

}  // namespace ui
