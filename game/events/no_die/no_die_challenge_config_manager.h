// The config of the no-die challenge: its settings and eggs, and its levels with their customers and kitchens.
#pragma once

#include "engine/base/map.h"
#include "game/config/cooking/level_rows.h"
#include "game/core/singletons.h"

namespace events::no_die {

struct NoDieChallengeConfig {
    List<int> OpenType;
    List<int> OpenTypeParam;
    int CheckPointStep{};  // levels in a block
    int LevelAmount{};
    int PlayerMinLevel{};
    int EnergyRefillTime{};  // seconds
    int MaxUserEnergy{};
    int EnergyRefillAmount{};
    int EnergyGemPrice{};  // for all that are missing
};

// What a level of the challenge has in place of the restaurant's own.
struct NoDieChallengeLevelConfig {
    int ActivityLevelId{};  // its place in the chain, from 1
    int OverlappedDefaultPatience{};
    FailedType LevelFailType{};
    config::LevelPassType LevelPassType{};
    int LevelPassValue{};
    int Timeout{};
    int UnlockStatusLevelId{};  // the restaurant's level

    CopyConfig LaidOver(CopyConfig restaurantsRow) const;
};

struct NoDieChallengeMilestoneConfig {
    int Id{};  // the block that it ends, from 1
    Text MilestoneReward;
    int RewardBox{};  // the number of its picture
};

class NoDieChallengeConfigManager : public Singleton<NoDieChallengeConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);

    // All answer null for what no row has.
    const NoDieChallengeConfig* GetActivityConfig() const;
    const NoDieChallengeLevelConfig* GetLevelConfig(int activityLevelId) const;
    const TimelineConfig* GetTimeLineConfigByActivityLevelId(int activityLevelId) const;
    const Map<Text, int>* GetUpgradeConfigByActivityLevelId(int activityLevelId) const;
    const NoDieChallengeMilestoneConfig* GetMilestoneConfigByMilestoneId(int milestoneId) const;
    // That which ends the level's block.
    const NoDieChallengeMilestoneConfig* GetMilestoneConfigByLevelId(int levelId) const;

    List<NoDieChallengeConfig> ChallengeActivityConfigs;
    List<NoDieChallengeLevelConfig> ChallengeLevelConfigs;
    List<TimelineConfig> TimelineConfigs;
    List<Map<Text, int>> ActivityUpgradeConfigs;  // the levels of the upgrades, by their ids
    List<NoDieChallengeMilestoneConfig> NoDieChallengeMilestones;
};

}  // namespace events::no_die
