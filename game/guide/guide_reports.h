// What analytics are told of the guides.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace guide {

// The event that a table names, as "GAME_EVENT_FTE_NODE_1"; nothing for an empty name.
void ReportNamedEvent(const Text& name);
// The player has found the upgrades by himself.
void ReportUpgradeGuideNeedless();

}  // namespace guide
