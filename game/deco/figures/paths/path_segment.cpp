/*
 * Measures a segment, and lets a car on it find out whether one ahead is near, from the order in
 * which they entered.
 */
#include "game/deco/figures/paths/path_segment.h"

#include "game/deco/figures/traffic/deco_car.h"

namespace deco {

constexpr float SafeCarDistance = 3;

bool PathSegment::ContainsBeginTarget(Ref<PathPoint> begin, PointType targetType) const {
    Ref<PathPoint> target = OtherEnd(begin);
    return target && target->pointType == targetType;
}

float PathSegment::Distance() const {
    // Zero stands for not yet measured; once summed, the length no longer follows points that
    // move.
    if (distance != 0) return distance;
    Vec2 from = p1->Position().XY();
    for (Ref<Node> corner : {cp1, cp2, Ref<Node>(p2->node)}) {
        if (!corner) continue;
        Vec2 to = corner->Position().XY();
        distance += (to - std::exchange(from, to)).Length();
    }
    return distance;
}

void PathSegment::AddCar(Ref<DecoCar> car) {
    carList.RemoveIf([](Ref<DecoCar> other) { return !other; });
    carList.push_back(car);
}

void PathSegment::CarLeave(Ref<DecoCar> car) { carList.Remove(car); }

bool PathSegment::CheckDistanceToSlowDown(Ref<DecoCar> car) const {
    for (Ref<DecoCar> other : carList) {
        // The list is in order of entry, so those after the car itself are behind it and don't
        // slow it down.
        if (other == car) break;
        if (other && car->Distance(*other) < SafeCarDistance) return true;
    }
    return false;
}

}  // namespace deco
