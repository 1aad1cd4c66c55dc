/*
 * Moves a follower along the curved segments of the town's paths. Pass gathers time and calls the
 * subclass's Update, from which updateMoving can advance along the current segment; at its end the
 * follower stops, or moveNext draws another segment. Time and frame count are cleared only after
 * Update, as updateMoving needs the count.
 */
#include "game/deco/figures/deco_movable.h"

#include "game/core/collections/random_choice.h"

namespace deco {

constexpr float UnitsASecondAtSpeed1 = 0.25f;

void PathFollower::Pass(float deltaTime) {
    ++framesToCatchUp;
    secondsToCatchUp += deltaTime;
    if (!graphic.CountsAsVisible() && secondsToCatchUp < DecoMovableGraphic::VisibleCheckSeconds) return;
    Update(secondsToCatchUp);
    framesToCatchUp = 0;
    secondsToCatchUp = 0;
}

void PathFollower::StartOn(Ref<PathSegment> segment, Ref<PathPoint> point) {
    currentSegment = segment;
    reverseDirection = point == segment->p2;
    currentJurney = 0;
    graphic.SetPosition(point->Position().XY());
}

void PathFollower::updateMoving(float deltaTime) {
    if (!currentSegment || !currentSegment->HasEnds()) return;
    Vec2 from = graphic.Position(), to = from;
    // The gathered time is split back into its frames: 0.1 seconds over 6 frames at speed 1 gives
    // 6 steps of about 0.0042, or 0.025 units in all. Outside Pass the count is 0 and no step is
    // taken.
    float distanceOfAFrame = deltaTime / float(framesToCatchUp) * UnitsASecondAtSpeed1 * moveSpeed;
    // One that waits at a curve's end for a way on would follow the curve beyond it.
    for (int frame = 0; frame < framesToCatchUp && currentJurney < 1; ++frame)
        to = PathMap::GetBezierPointWithDistance(currentSegment, to, currentJurney, distanceOfAFrame, reverseDirection);
    if (Vec2 way = to - from; way != Vec2()) {
        graphic.SetPosition(to);
        if (graphic.SetDirection(Dot(graphic.Front(), way) < 0, Dot(graphic.Up(), way) > 0)) graphic.PlayMoving();
    }
    if (currentJurney < 1) return;

    if (Ref<PathPoint> end = EndPoint(); StopsAt(*end)) {
        ReachTargetPoint(end);
        performPointAction(end->pointType);
    } else if (!moveNext(false)) {
        onMoveNextFailed();
    }
}

bool PathFollower::StopsAt(const PathPoint& point) const {
    int draw = SharedRandom().IntBelow(0, 100), weight = point.PointConfig()->stayWeight;
    // The test for a weight above 0 is needed because a draw of 0 would otherwise stop it at a
    // point of weight 0.
    return weight > 0 && draw <= weight && point.StayAvailable();
}

bool PathFollower::moveNext(bool exceptionRequiredForce) {
    Ref<PathSegment> previous = currentSegment;
    bool hasChosen = false;
    Guarded("choosing a way through the town",
            [&] { hasChosen = selectNextSegment(EndPoint(), BeginPoint(), exceptionRequiredForce); });
    // The segment and the progress on it are still the old ones, so a later updateMoving can try
    // again from the same end.
    if (!hasChosen) return false;
    currentJurney = 0;
    EndPoint()->Order();
    OnLeaveSeg(previous);
    OnMoveToNewSeg();
    return true;
}

bool PathFollower::selectNextSegment(Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint,
                                     bool exceptionRequiredForce) {
    PathSegments ways;
    for (Ref<PathSegment> segment : segmentList)
        if (movableTest(*segment, beginPoint, exceptPoint)) ways.push_back(segment);
    // The second try allows the way back; its flag is true, so it can't call itself again.
    if (ways.empty()) return !exceptionRequiredForce && selectNextSegment(beginPoint, nullptr, true);
    currentSegment = IListExtensions::Random(ways);
    reverseDirection = beginPoint == currentSegment->p2;
    return true;
}

}  // namespace deco
