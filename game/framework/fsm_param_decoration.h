// What the home town is told when it is entered. Of a level's rewards it carries only the box yet.
#pragma once

#include "engine/base/map.h"
#include "game/core/resource_id.h"
#include "game/framework/fsm_state.h"

namespace framework {

struct FsmParamDecoration : FsmParam {
    bool FromLogin = false;
    bool FirstBindRewardPendingFacebook = false, FirstBindRewardPendingApple = false;
    // The level that the player is leaving, and whether it was won.
    int WorldId = 0, MapId = 0, FromCookingLevel = 0;
    bool Success = false;
    int RewardCoins = 0, RewardDiamond = 0, RewardFragment = 0, RewardStar = 0;
    int RewardCompletedLevelId = -1;
    Map<ResourceId, int> LevelCompletedBoxRewardDict;  // granted, but still to fly to the bars
};

}  // namespace framework
