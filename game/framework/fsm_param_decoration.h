// What the home is told when it is entered. ClientMgr keeps the last one as EnterWorldParm.
#pragma once

#include "engine/base/map.h"
#include "game/core/resource_id.h"
#include "game/framework/fsm_state.h"

namespace framework {

struct FsmParamDecoration : FsmParam {
    explicit FsmParamDecoration(bool fromLogin = false) : FromLogin(fromLogin) {}

    bool FromLogin;
    bool FirstBindRewardPendingFacebook = false, FirstBindRewardPendingApple = false;
    int WorldId = 0;       // of the restaurants
    int DecoWorldId = -1;  // the town to show; -1 for the saved one

    // The level that the player is leaving, or -1; whether it was won, and what it gave.
    int MapId = -1, FromCookingLevel = -1;
    bool Success = false, IsNewKeyLevel = false;
    int RewardCoins = 0, RewardDiamond = 0, RewardFragment = 0, RewardStar = 0;
    int RewardCompletedLevelId = -1;
    Map<ResourceId, int> LevelCompletedBoxRewardDict;  // granted, but still to fly to the bars
    bool ClickUpgradeWhenCookingFailed = false;

    // For the restaurants' manager.
    bool RecommendLevel = false, Navigate = false, OpenFoodCookerWindow = false, IsCompletedReunlockLevel = false;
};

}  // namespace framework
