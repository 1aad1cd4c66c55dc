// The configs of the two roulettes.
#pragma once

#include "game/config/spending_groups.h"
#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace events::roulette {

// --- the wheel that is spun for coins --------------------------------------------------------------------------------

enum class RouletteDrawType { Diamond, Boost };

struct RouletteDrawActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    Text ActionCost;  // by the spins made so far, the free one included; the last repeats
    int LevelProduction{};
    int AdAdd{};
    Text RewardId;  // the slots
    int Type{};     // a RouletteDrawType
    int ResouceId{};

    List<int> CostList() const;
};

struct RouletteDrawActivityRewardConfig {
    int Id{};
    Text Rewards;  // its tiers, parted by "|"
    Text Weight;   // by the spins since the last big reward; the last repeats
    bool IsBigReward{};
    Text Icon;  // on a wheel of gems, one for each tier

    List<int> WeightList() const;
    // The items of all tiers.
    List<UIItemData> RewardList() const;
};

class RouletteDrawActivityConfigManager : public Singleton<RouletteDrawActivityConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    const RouletteDrawActivityConfig* GetActivityConfig() const;

    List<RouletteDrawActivityConfig> RouletteDrawActivityConfigs;
    List<RouletteDrawActivityRewardConfig> RouletteDrawActivityRewardConfigs;
};

// --- the wheel that is spun for wins ---------------------------------------------------------------------------------

// A variant of the event.
struct RouletteDrawNewActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int ActivityConfigId{};  // as the groups name it
    int Progress{};          // wins for a free spin
    Text BaseReward;
    Text AdvanceReward;
    int ShopId{};

    List<int> BaseRewardList() const;
    List<int> AdvanceRewardList() const;
};

struct RouletteDrawNewActivityRewardConfig {
    int Id{};
    Text Rewards;
    int Weight{};
    Text Icon;

    UIItemData RewardData() const { return UIItemData::Parse(Rewards); }
};

using RouletteDrawNewUserGroupConfig = StepBundleUserGroupConfig;

class RouletteDrawNewActivityConfigManager : public Singleton<RouletteDrawNewActivityConfigManager> {
public:
    bool InitConfigs(TextView configJson);

    List<RouletteDrawNewActivityConfig> RouletteDrawActivityConfigs;
    List<RouletteDrawNewActivityRewardConfig> RouletteDrawActivityRewardConfigs;
    List<RouletteDrawNewUserGroupConfig> UserGroupConfigs;
};

}  // namespace events::roulette
