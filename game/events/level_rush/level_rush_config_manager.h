// The config of the level rush, in which every win is a step towards reward boxes.
#pragma once

#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace events::level_rush {

struct LevelRushActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int Progress{};  // for each win
    int MaxProgress{};
};

struct LevelRushActivityReward {
    int Id{};
    int NeedProgress{};
    int State{};  // the stage that it belongs to
    int BoxState{};
    Text Rewards;

    List<UIItemData> RewardList() const;
};

class LevelRushConfigManager : public Singleton<LevelRushConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    // The first row, or null.
    const LevelRushActivityConfig* GetLevelRushActivityConfig() const;

    List<LevelRushActivityConfig> LevelRushActivityConfigs;
    List<LevelRushActivityReward> LevelRushActivityRewardConfigs;
};

}  // namespace events::level_rush
