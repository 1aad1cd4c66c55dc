/*
 * Turns the written lists of segments into nets, picks the segments that a kind of figure may use
 * and computes points along them. Fields takes in only the text; the first query for a net parses
 * it through Read, and later ones find the text empty and use the stored segments. The queries
 * hand out references into the nets, which hold because a deque doesn't move its elements when it
 * grows at the end. The curve functions keep no state: the percent and position of a journey
 * belong to the caller.
 */
#include "game/deco/figures/paths/path_map.h"

#include <set>

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/core/debug_util.h"

namespace deco {

constexpr float PathStepLength = 0.01f, LeastPathStep = 0.0005f;

void PathMap::Fields(FieldList& f) {
    f("people", segmentList.written);
    f("cars", segmentListForCar.written);
    f("bikes", segmentListForBike.written);
    f("wanderers", segmentListForWander.written);
}

// --- the nets --------------------------------------------------------------------------------------------------------

void PathMap::Read(Net& net) {
    if (net.written.IsEmpty()) return;
    std::unordered_map<Text, Ref<Node>> places;
    for (Ref<Node> place : node->Find("PathPoints")->Children()) places.emplace(place->Name(), place);
    auto pointOn = [](Ref<Node> place) { return place ? place->Get<PathPoint>() : nullptr; };

    for (const Text& entry : Split(std::exchange(net.written, {}), ",")) {
        List<Ref<Node>> named;
        // An unknown name puts a null into places, which the test for nullptr below turns down.
        for (const Text& name : Split(entry, " ", EmptyPieces::Drop)) named.push_back(places[name]);
        bool isWhole = named.size() >= 2 && named.size() <= 4 && !named.Contains(nullptr);
        if (!isWhole || !pointOn(named[0]) || !pointOn(named[1])) {
            DebugUtil::LogError("The path map has no segment \"{0}\"", entry);
            continue;
        }
        // Fills up with nulls: "12 13 c1" becomes 12, 13, c1 and no second control point.
        named.resize(4);
        // Must come before the segment is added, as the size is then the place it will get.
        net.leaving[ParseInt(named[0]->Name()).value_or(0)].push_back(int(net.segments.size()));
        net.segments.emplace_back(pointOn(named[0]), pointOn(named[1]), named[2], named[3]);
    }
}

// Asked at each query and not in Read, since the points may get their rows after the net was read.
static bool HasRows(const PathSegment& segment) {
    return segment.HasEnds() && segment.p1->PointConfig() && segment.p2->PointConfig();
}

PathSegments PathMap::SegmentsWithRows(Net& net) {
    Read(net);
    PathSegments valid;
    for (PathSegment& segment : net.segments)
        if (HasRows(segment)) valid.push_back(&segment);
    return valid;
}

// However large the town is, people ask only for the paths of their own area.
PathSegments PathMap::SegmentsAmong(Net& net, const List<int>& pointIds) {
    Read(net);
    // A set, so that an id given twice brings its segments once, and in the order they were
    // written.
    std::set<int> places;
    for (int id : pointIds)
        if (auto found = net.leaving.find(id); found != net.leaving.end())
            places.insert(found->second.begin(), found->second.end());
    PathSegments valid;
    for (int place : places) {
        PathSegment& segment = net.segments[place];
        // The first end was matched by the lookup in leaving, so only the second is left to test.
        if (HasRows(segment) && pointIds.Contains(segment.p2->PointConfig()->id)) valid.push_back(&segment);
    }
    return valid;
}

PathSegments PathMap::GetValidSegmentForNpc(const List<int>& validPointIdList) {
    return SegmentsAmong(segmentList, validPointIdList);
}

PathSegments PathMap::GetValidSegmentForWander(const List<int>& validPointIdList) {
    return SegmentsAmong(segmentListForWander, validPointIdList);
}

PathSegments PathMap::GetValidSegmentForCar() { return SegmentsWithRows(segmentListForCar); }

PathSegments PathMap::GetValidSegmentForBike() { return SegmentsWithRows(segmentListForBike); }

PathSegments PathMap::GetConnectFlowSegmentForCar(const PathSegment& segment) {
    PathSegments following = GetValidSegmentForCar();
    following.RemoveIf([&](Ref<PathSegment> other) { return !other->ConnectFlow(segment); });
    return following;
}

// --- curves ----------------------------------------------------------------------------------------------------------

Vec2 PathMap::GetBezierPoint3(Vec2 begin, Vec2 end, Vec2 cp1, Vec2 cp2, float percent) {
    // At percent 1 the terms add up to a + b + c + begin, which is end.
    Vec2 c = (cp1 - begin) * 3, b = (cp2 - cp1) * 3 - c, a = end - begin - c - b;
    return a * (percent * percent * percent) + b * (percent * percent) + c * percent + begin;
}

Vec2 PathMap::GetBezierPoint2(Vec2 begin, Vec2 end, Vec2 control, float percent) {
    // From (0, 0) to (2, 0) with the control (1, 2), 0.5 gives (0.5, 1) and (1.5, 1), and halfway
    // between them (1, 1).
    Vec2 from = begin + (control - begin) * percent, to = control + (end - control) * percent;
    return from + (to - from) * percent;
}

Vec2 PathMap::GetBezierPoint(Ref<PathSegment> segment, float percent, bool reverseDirection) {
    if (!segment || !segment->HasEnds()) return {};
    Vec2 begin = segment->GetBegin(reverseDirection)->Position().XY();
    Vec2 end = segment->GetEnd(reverseDirection)->Position().XY();
    Ref<Node> first = segment->cp1, second = segment->cp2;
    // The control points are swapped with the ends, or the way back would follow another curve.
    if (reverseDirection) std::swap(first, second);
    if (first && second) return GetBezierPoint3(begin, end, first->Position().XY(), second->Position().XY(), percent);
    if (!first && !second) return GetLerpPoint(begin, end, percent);
    return GetBezierPoint2(begin, end, (first ? first : second)->Position().XY(), percent);
}

Vec2 PathMap::GetBezierPointWithDistance(Ref<PathSegment> segment, Vec2 currentPos, float& currentJurneyPercent,
                                         float distance, bool reverseDirection) {
    if (!segment || !segment->HasEnds()) return {};
    // A segment of length 2 goes in steps of 0.01 / 2 = 0.005; beyond length 20 LeastPathStep
    // takes over, and a step covers more than 0.01 units.
    float step = std::max(PathStepLength / std::max(segment->Distance(), PathStepLength), LeastPathStep);
    float covered = 0;
    do {
        // The caller's own percent moves on, perhaps a little past 1, while the new position comes
        // back only as the result.
        currentJurneyPercent += step;
        Vec2 next = GetBezierPoint(segment, currentJurneyPercent, reverseDirection);
        covered += (next - std::exchange(currentPos, next)).Length();
    } while (covered < distance && currentJurneyPercent < 1);
    return currentPos;
}

}  // namespace deco
