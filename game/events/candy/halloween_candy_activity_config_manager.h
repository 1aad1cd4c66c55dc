// The config of the candy event: customers in costume bring candies, which fill a jar in stages.
#pragma once

#include "game/config/events/activity_config_interface.h"
#include "game/core/singletons.h"

namespace events::candy {

struct HalloweenCandyActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    Text FinalReward;  // entries with "#" between
};

struct HalloweenCandyStageConfig {
    int Id{};
    int NeedCandy{};
    Text Reward;  // entries with "#" between
    int Water{};  // its share of the jar
};

struct HalloweenCandyLevelProbabilityConfig {
    int Id{};
    Text LevelRange;
    float Probability{};
    float TimeCoefficient{};
    Text SugarExpectation;

    // The two texts as lists. A piece that is no number raises an error.
    List<int> LevelIDRange() const;
    List<int> Expectation() const;
};

class HalloweenCandyActivityConfigManager : public Singleton<HalloweenCandyActivityConfigManager>,
                                            public ActivityConfigInterface {
public:
    // Refuses a config whose ranges are no numbers, which would otherwise keep levels from starting.
    bool InitConfigs(TextView configJson);

    // Stages count from 1. These two raise an error where there is no such stage.
    const HalloweenCandyStageConfig& GetStageConfig(int stageIndex) const {
        return HalloweenCandyStateConfigs[stageIndex - 1];
    }
    int GetHighestScore() const { return HalloweenCandyStateConfigs.back().NeedCandy; }
    // What the jar holds.
    int GetWaterLimit() const;
    // From the first row whose range has the level.
    std::optional<ActivityLevelProbabilityConfig> GetActivityLevelProbabilityConfig(int levelId) const override;

    List<HalloweenCandyActivityConfig> HalloweenCandyActivityConfigs;
    List<HalloweenCandyStageConfig> HalloweenCandyStateConfigs;
    List<HalloweenCandyLevelProbabilityConfig> HalloweenCandyLevelProbabilityConfigs;

private:
    List<ActivityLevelProbabilityConfig> chances;
};

}  // namespace events::candy
