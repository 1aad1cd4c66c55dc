// The no-die challenge: a chain of levels in blocks, each of which ends in an egg. Starting a level gives its block up,
// and only winning it brings that back. Levels and eggs are known by their numbers, from 1.
#pragma once

#include "game/core/resource_id.h"
#include "game/events/no_die/no_die_challenge_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/competition_records.h"

namespace events::no_die {

enum class ActivityLevelState { Unlock, Normal, Passed };  // not yet reached; the next to play; won
enum class ChallengeEggState { Normal, CanOpen, Opened };

inline NoDieChallengeConfigManager& ChallengeTables() { return NoDieChallengeConfigManager::Instance(); }

class NoDieChallengeActivityModel : public ActivityEntityBaseModel<NoDieChallengeActivityModel> {
    COMPONENT(NoDieChallengeActivityModel)
public:
    bool IsActivityOpened() override;
    // Only while an egg waits.
    bool IsActivityInReward() override;
    StorageCookNoDieChallengeActivity& GetStorageActivityData();
    // An Error until a sound config has come.
    static const NoDieChallengeConfig& GetActivityConfig();

    // Levels

    static int Step() { return GetActivityConfig().CheckPointStep; }
    // The first level of its block.
    static int CheckPointOf(int levelId) { return std::max(levelId - 1, 0) / Step() * Step() + 1; }
    // The highest that is won, or 0; the first that is not, or -1.
    int GetMaxLevelId();
    int GetRecommendLevelId();
    int FlagDotIndex() { return CheckPointOf(GetRecommendLevelId()); }
    ActivityLevelState StateOfLevel(int levelId);
    // It and all before it are won.
    void FinishLevel(int levelId);
    // None from its check point on is.
    void ForceBackToCheckPoint(int levelId);

    // Eggs

    static int GetMaxEggCount() { return GetActivityConfig().LevelAmount / Step(); }
    // The one that lies on that level, or 0.
    static int EggOfLevel(int levelId) { return levelId % Step() == 0 ? levelId / Step() : 0; }
    ChallengeEggState StateOfEgg(int eggIndex);
    static Map<ResourceId, int> RewardsOfEgg(int eggIndex);
    bool HasUnCollectedReward();
    // Grants one that can be opened.
    void GetReward(int eggIndex);

    // True once a day while it is open.
    bool GetAoToOpenState();
    static void DEBUG_ClearStorageActivityData();

private:
    bool InitConfigs(TextView configJson) override;
    static bool IsPlayerFarEnough();
};

inline NoDieChallengeActivityModel& Challenge() { return NoDieChallengeActivityModel::Instance(); }

}  // namespace events::no_die
