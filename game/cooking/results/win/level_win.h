// A won level's way into the save: what it pays, the restaurant's box, a challenge's experience. All of it happens in
// one call, before anything is shown, so a game that dies finds all of it or nothing.
#pragma once

#include "game/cooking/level/level_collection.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/net/messages/item_changes.h"

namespace cooking {

// The restaurant's way to its next box, in won sub-levels. All is 0 for a win that brings none nearer.
struct LevelBoxRewardModel {
    Map<ResourceId, int> RewardDict;  // granted already; empty unless this win has reached the box
    int RewardIndex = 0;
    int LastFinishedLevelNum = 0, CurrentFinishedLevelNum = 0, TargetFinishedLevelNum = 0;

    bool CanClaimRewads() const { return !RewardDict.empty(); }
};

struct ChallengeStanding {
    int level = 0, exp = 0, totalExp = 0;
};

class LevelWin {
public:
    // Works out what it pays, and changes nothing.
    explicit LevelWin(LevelCollection& level);

    int RewardCoinsBeforeVideo;
    bool IsCompletedReunlockLevel;
    ResourceId KeyKind;
    int Keys = 0, Gems = 0;  // for a level's first win only; gems only by SaveCompletedResult
    int Stars = 0;           // likewise; no level pays any
    LevelBoxRewardModel Box;
    ChallengeStanding Before, After;

    // One of the two, once. The second is that of the level completed window: with gems, without box and most events.
    void SaveResult();
    void SaveCompletedResult();

    FsmParamDecoration HomeParam(bool recommendLevel) const;

private:
    void RaiseChallengeExperience();
    void AddBoxReward();
    void AddLevelWinRewards();
    void AddCoinsAndKeys(ResourceId keyKind);
    ItemChangeReasonArgs Reason() const { return {ItemChangeReason::PassLevel, ToText(level->LevelId)}; }

    Ref<LevelCollection> level;
    bool isFirstWin;
};

}  // namespace cooking
