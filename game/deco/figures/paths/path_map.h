// The paths of a world, one net for each kind of figure. A template lists their segments by the names of the children
// of "PathPoints": the two ends, then perhaps one or two control points.
//
//     <node name="PathMap">
//       <PathMap people="11 12, 12 13 c1" cars="1 2 c2 c3"/>
//       <node name="PathPoints">
//         <node name="11" at="2 -1"><PathPoint/></node>
//         <node name="c1" at="3 0"/>
//
// People use theirs both ways, bikes go there and back; cars and strollers only go from the first end to the second.
#pragma once

#include <deque>

#include "game/deco/figures/paths/path_segment.h"

namespace deco {

using PathSegments = List<Ref<PathSegment>>;

class PathMap : public Component {
    COMPONENT(PathMap)
public:
    // Those whose two ends have rows, and are among the points if some are given.
    PathSegments GetValidSegmentForNpc(const List<int>& validPointIdList);
    PathSegments GetValidSegmentForWander(const List<int>& validPointIdList);
    PathSegments GetValidSegmentForCar();
    PathSegments GetValidSegmentForBike();
    // Those on which a car may go on from that one.
    PathSegments GetConnectFlowSegmentForCar(const PathSegment& segment);

    // Where a journey along the segment is at this fraction; (0, 0) without one. Only a curve goes on beyond 1.
    static Vec2 GetBezierPoint(Ref<PathSegment> segment, float percent, bool reverseDirection);
    static Vec2 GetBezierPoint3(Vec2 begin, Vec2 end, Vec2 cp1, Vec2 cp2, float percent);
    static Vec2 GetBezierPoint2(Vec2 begin, Vec2 end, Vec2 control, float percent);
    static Vec2 GetLerpPoint(Vec2 begin, Vec2 end, float percent) { return Lerp(begin, end, percent); }
    // Goes on in steps of about 0.01 units, at least one, until it has come that far or to the end.
    static Vec2 GetBezierPointWithDistance(Ref<PathSegment> segment, Vec2 currentPos, float& currentJurneyPercent,
                                           float distance, bool reverseDirection);

    void Fields(FieldList& f) override;

private:
    struct Net {
        Text written;
        std::deque<PathSegment> segments;            // read at first use
        std::unordered_map<int, List<int>> leaving;  // places of those that begin at the point with this id
    };

    PathSegments SegmentsWithRows(Net& net);
    PathSegments SegmentsAmong(Net& net, const List<int>& pointIds);
    void Read(Net& net);

    Net segmentList, segmentListForCar, segmentListForBike, segmentListForWander;
};

}  // namespace deco
