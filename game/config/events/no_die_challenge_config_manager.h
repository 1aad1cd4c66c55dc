// The config of the no-die challenge: its levels, their customers and their kitchens. It reads none yet.
#pragma once

#include "engine/base/map.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/level_rows.h"
#include "game/core/singletons.h"

namespace config {

// What a level of the challenge has in place of the restaurant's own.
struct NoDieChallengeLevelConfig {
    int ActivityLevelId{};
    int OverlappedDefaultPatience{};
    FailedType LevelFailType{};
    config::LevelPassType LevelPassType{};
    int LevelPassValue{};
    int Timeout{};
};

class NoDieChallengeConfigManager : public Singleton<NoDieChallengeConfigManager> {
public:
    // Both answer null for an unknown level.
    const TimelineConfig* GetTimeLineConfigByActivityLevelId(int activityLevelId) const {
        return FindRow(TimelineConfigs, &TimelineConfig::LevelId, activityLevelId);
    }
    const Map<Text, int>* GetUpgradeConfigByActivityLevelId(int activityLevelId) const {
        for (const Map<Text, int>& upgrades : ActivityUpgradeConfigs)
            if (upgrades.Get("activityLevelId") == activityLevelId) return &upgrades;
        return nullptr;
    }

    List<NoDieChallengeLevelConfig> ChallengeLevelConfigs;
    List<TimelineConfig> TimelineConfigs;
    List<Map<Text, int>> ActivityUpgradeConfigs;  // the levels of the upgrades, by their ids
};

}  // namespace config
