// A way from one path point to another: straight, or bent by one or two control points. Only x and y count.
#pragma once

#include "game/deco/figures/paths/path_point.h"

namespace deco {

class PathSegment : public Object {
public:
    PathSegment(Ref<PathPoint> p1, Ref<PathPoint> p2, Ref<Node> cp1 = nullptr, Ref<Node> cp2 = nullptr)
        : p1(p1), p2(p2), cp1(cp1), cp2(cp2) {}

    const Ref<PathPoint> p1, p2;
    const Ref<Node> cp1, cp2;

    bool HasEnds() const { return p1 && p2; }
    Ref<PathPoint> GetBegin(bool reverse) const { return reverse ? p2 : p1; }
    Ref<PathPoint> GetEnd(bool reverse) const { return reverse ? p1 : p2; }
    // None when that point is no end of it.
    Ref<PathPoint> OtherEnd(Ref<PathPoint> point) const { return point == p1 ? p2 : point == p2 ? p1 : nullptr; }
    bool HasEndOf(PointType type) const { return p1->pointType == type || p2->pointType == type; }
    // Whether it leads from that point, either way, to one of this type.
    bool ContainsBeginTarget(Ref<PathPoint> begin, PointType targetType) const;
    // Whether it begins where that one ends.
    bool ConnectFlow(const PathSegment& segment) const { return p1 && segment.p2 == p1; }
    // Along its control points, so a curve is a little shorter.
    float Distance() const;

    void AddCar(Ref<DecoCar> car);
    void CarLeave(Ref<DecoCar> car);
    // Whether a car that entered it before this one is close.
    bool CheckDistanceToSlowDown(Ref<DecoCar> car) const;

private:
    mutable float distance = 0;
    List<Ref<DecoCar>> carList;  // as they entered
};

}  // namespace deco
