// A town in which one look is missing until its area is done.
#pragma once

#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"

namespace deco {

// The place is paid for, and all else in its area is built. The player has won this look for it.
inline void OwnLookForLastPlace(int itemId) {
    DecoItem& look = *DecoWorld::ItemLib().at(itemId);
    for (Ref<DecoNode> node : look.Node->Area().Nodes())
        if (node != look.Node) DebugBuildNode(*node);
    look.Node->Buy();
    look.Buy();
}

}  // namespace deco
