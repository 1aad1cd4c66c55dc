// Where somebody on foot can appear. Each answers none when there is no such place, and logs it when all are taken.
#pragma once

#include <optional>

#include "game/deco/figures/paths/path_map.h"

namespace deco {

constexpr int NoSpecifiedPoint = -1;

struct SpawnPlace {
    Ref<PathSegment> segment;
    Ref<PathPoint> point;  // one of its ends
};

// The first unlocked place to stay at that is free; it is its segment's second end.
std::optional<SpawnPlace> FreePlaceToStay(const PathSegments& segments);
// The first free door on an unlocked segment.
std::optional<SpawnPlace> FreeDoor(const PathSegments& segments);
// The first end of the first unlocked segment at which strollers begin.
std::optional<SpawnPlace> WanderBegin(const PathSegments& segments);
// That point, locked or not, with the first segment from it that leads to nobody.
std::optional<SpawnPlace> PlaceAtPoint(const PathSegments& segments, int pointId);

}  // namespace deco
