// For events whose prizes are buildings.
#pragma once

#include "game/deco/deco_item.h"
#include "game/deco/deco_node.h"
#include "game/deco/deco_world.h"

namespace events {

inline bool StandsInTown(int buildingId) {
    Ref<DecoItem> building = DecoWorld::ItemLib().at(buildingId);
    return building->Node->CurrentItem() == building;
}

}  // namespace events
