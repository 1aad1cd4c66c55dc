/*
 * Searches the segments in list order for a spot to put a walker down, and takes the first that
 * fits. Nothing is reserved here: the caller has to claim the point, as a stroller does with
 * WanderReach. A search that fails gives nullopt, which callers must test before using the place.
 */
#include "game/deco/figures/people/spawn_places.h"

#include "game/core/debug_util.h"

namespace deco {

static bool AreEndsUnlocked(const PathSegment& segment) { return segment.p1->unlocked && segment.p2->unlocked; }

std::optional<SpawnPlace> FreePlaceToStay(const PathSegments& segments) {
    bool hasPlaces = false;
    for (Ref<PathSegment> segment : segments) {
        // Only the second end is looked at. Locked ends and end points are passed over before
        // hasPlaces is set, so a map without a usable place gives none silently.
        if (!segment->p2->unlocked || segment->p2->isEndPoint()) continue;
        if (segment->p2->StayAvailable()) return SpawnPlace{segment, segment->p2};
        hasPlaces = true;
    }
    if (hasPlaces) DebugUtil::Log("npc 随机出生点未寻到");
    return std::nullopt;
}

std::optional<SpawnPlace> FreeDoor(const PathSegments& segments) {
    auto isFreeDoor = [](Ref<PathPoint> point) { return point->isBornPoint() && point->StayAvailable(); };
    bool hasDoors = false;
    for (Ref<PathSegment> segment : segments) {
        if (!segment->HasEndOf(PointType::InOutRestaurant) || !AreEndsUnlocked(*segment)) continue;
        if (isFreeDoor(segment->p1) || isFreeDoor(segment->p2))
            return SpawnPlace{segment, segment->GetBegin(segment->p2->isBornPoint())};
        hasDoors = true;
    }
    if (hasDoors) DebugUtil::Log("npc 出生点未寻到");
    return std::nullopt;
}

std::optional<SpawnPlace> WanderBegin(const PathSegments& segments) {
    bool hasBegins = false;
    for (Ref<PathSegment> segment : segments) {
        if (!(segment->p1->isWanderBegin() || segment->p2->isWanderBegin()) || !AreEndsUnlocked(*segment)) continue;
        // Strollers walk a segment from p1 to p2 only, so p1 is the end to set them down on.
        if (segment->p1->IsWanderPoint()) return SpawnPlace{segment, segment->p1};
        hasBegins = true;
    }
    if (hasBegins) DebugUtil::Log("wander 出生点未寻到");
    return std::nullopt;
}

// Room is tested at the far end, not at the point itself. With point 7 on the segments 7-8 and 7-9
// and no room at 8, the first is passed over and the second is returned with point 7.
std::optional<SpawnPlace> PlaceAtPoint(const PathSegments& segments, int pointId) {
    for (Ref<PathSegment> segment : segments)
        for (Ref<PathPoint> point : {segment->p1, segment->p2})
            if (point->PointConfig()->id == pointId && segment->OtherEnd(point)->StayAvailable())
                return SpawnPlace{segment, point};
    DebugUtil::Log("npc 出生点未寻到");
    return std::nullopt;
}

}  // namespace deco
