// The base of all that moves through the town. It follows its segment; at the end it stops as often as the point's row
// says, and else goes on along any segment that its kind allows.
#pragma once

#include "game/core/singletons.h"
#include "game/deco/figures/deco_movable_graphic.h"
#include "game/deco/figures/paths/path_map.h"

namespace deco {

// All of DecoMovable that is the same for every graphic.
class PathFollower {
public:
    enum class LiveStatus { In, Living, Out };  // just come, out and about, on its way to leave

    bool IsLiving() const { return liveStatus == LiveStatus::Living; }
    // Once a frame. What isn't seen comes as far, but only ten times a second.
    void Pass(float deltaTime);

protected:
    virtual void Update(float deltaTime) = 0;

    explicit PathFollower(DecoMovableGraphic& graphic) : graphic(graphic) {}
    ~PathFollower() = default;

    // Where it stops: first the one, then the other.
    virtual void ReachTargetPoint(Ref<PathPoint> /*point*/) {}
    virtual void performPointAction(PointType /*pointType*/) {}
    virtual void OnMoveToNewSeg() {}
    virtual void OnLeaveSeg(Ref<PathSegment> /*segment*/) {}
    virtual void onMoveNextFailed() {}
    // Whether it may take that segment from `beginPoint` without coming to `exceptPoint`, which may be none.
    virtual bool movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) = 0;

    // Puts it on that point, about to go along the segment.
    void StartOn(Ref<PathSegment> segment, Ref<PathPoint> point);
    void updateMoving(float deltaTime);
    // From the end of its segment. It turns back only where nothing else is allowed, and with the flag never.
    bool moveNext(bool exceptionRequiredForce);
    Ref<PathPoint> BeginPoint() const { return currentSegment->GetBegin(reverseDirection); }
    Ref<PathPoint> EndPoint() const { return currentSegment->GetEnd(reverseDirection); }

    Ref<deco::PathMap> pathMap;
    PathSegments segmentList;  // those that it may use
    Ref<PathSegment> currentSegment;
    bool reverseDirection = false;
    float currentJurney = 0;  // 0 at the segment's begin, at least 1 at its end
    LiveStatus liveStatus = LiveStatus::In;
    float moveSpeed = 1;

private:
    bool StopsAt(const PathPoint& point) const;
    bool selectNextSegment(Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint, bool exceptionRequiredForce);

    DecoMovableGraphic& graphic;
    int framesToCatchUp = 0;
    float secondsToCatchUp = 0;
};

template <class T>
class DecoMovable : public DecoGraphicHost<T>, public PathFollower {
    struct Counter : Singleton<Counter> {
        int next = 0;
    };

public:
    const int InstancceId = Counter::Instance().next++;  // among those of its kind

protected:
    template <class Host>
    explicit DecoMovable(Host& host) : DecoGraphicHost<T>(host), PathFollower(this->Graphic) {}
};

}  // namespace deco
