// The paths of those who move about in the town. Its points are opened and closed, but nothing joins them yet.
#pragma once

#include "game/config/tables/town_life_tables.h"
#include "game/deco/deco_world.h"

namespace deco {

// Its node is named by its id.
class PathPoint : public Component {
    COMPONENT(PathPoint)
public:
    TableNpcPoint PointConfig;
    bool unlocked = false;
};

class PathMap : public Component {
    COMPONENT(PathMap)
};

// Unknown ids are passed over.
inline void SetPathPointsUnlocked(const List<int>& pointIds, bool unlocked) {
    for (int id : pointIds)
        if (Ref<PathPoint> point = DecoWorld::PathPointLib().Get(id)) point->unlocked = unlocked;
}

}  // namespace deco
