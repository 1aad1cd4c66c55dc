// Shows in the town the building that the level pass will give. It never opens yet.
#pragma once

#include "game/rooms.h"

namespace events {

class BattlePassPreviewBuildingController {
public:
    static void Open(int /*stageId*/) {}
};

}  // namespace events
