// The config of the battle pass: its levels with their free and paid rewards, its tickets and bundles.
#pragma once

#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace events::pass {

struct BattlePassActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int EventCoin{};  // for each win
    int ShopId{};
    float PrewarmTime{};  // hours for which it is announced
    int ThemeId{};        // the decoration whose stages it gives
    float WillEndTime{};  // hours for which its end is announced
    int MaxUserEnergy{};  // with the energy perk
    int EventCoinId{};
    Text ShowLevel;

    // Those that a popup announces.
    List<int> Levels() const;
};

struct BattlePassActivityLevelConfig {
    int Id{};
    int UpgradeNeedEventCoin{};
    Text NormalRewards;
    int NormalRewardType{};  // a BattlePassRewardType
    Text PurchaseRewards;
    int PurchaseRewardType{};
    int ActivityAreaStageId{};
    Text ActivityAreaStageIcon;
    Text BoxIcon;
};

struct BattlePassTicketConfig {
    int Id{};
    int ShopId{};
    int EventCoin{};  // comes with it
    bool IsAddEnergy{};
    bool IsShowLevelShopId{};  // offered in the windows that show the rewards
};

struct BattlePassBundleConfig {
    int Id{};
    int ShopId{};
    Text Rewards;
    Text Discount;

    List<UIItemData> RewardList() const;
};

class BattlePassConfigManager : public Singleton<BattlePassConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);

    // Each is the first row that fits, or null.
    const BattlePassActivityConfig* GetBattlePassActivityConfig() const;
    const BattlePassActivityLevelConfig* GetLevelConfig(int level) const;
    const BattlePassTicketConfig* GetTicketConfig(int shopId) const;
    const BattlePassBundleConfig* GetBundleConfig(int shopId) const;
    const BattlePassTicketConfig* GetShowLevelConfig() const;

    List<BattlePassActivityConfig> BattlePassConfigs;
    List<BattlePassActivityLevelConfig> BattlePassLevelConfigs;
    List<BattlePassTicketConfig> BattlePassTicketConfigs;
    List<BattlePassBundleConfig> BattlePassBundleConfigs;
};

}  // namespace events::pass
