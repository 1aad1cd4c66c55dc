// What the home town is told when it is entered. Of a level's results it carries only the box yet.
#pragma once

#include "engine/base/map.h"
#include "game/core/resource_id.h"
#include "game/framework/fsm_state.h"

namespace deco {

struct FsmParamDecoration : FsmParam {
    int MapId = 0;                                     // of the level that the player is leaving
    Map<ResourceId, int> LevelCompletedBoxRewardDict;  // granted, but still to fly to the bars
};

}  // namespace deco
