// The config of Halloween: wins pay event coins, which buy decorations in the event's shop.
#pragma once

#include "game/core/singletons.h"

namespace events::halloween {

struct HalloweenAcitivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    Text LevelEventCoin;  // the least and the most for a win, with "," between
    int PreviewArea{};
    float WillEndTime{};
    int CoinBundle{};
    int BuyCost{};
    int BuyCnt{};
};

struct HalloweenShopConfig {
    int Id{};
    int RewardItemId{};  // a decoration
    int ClaimCost{};     // event coins
};

struct HalloweenRewardConfig {
    int Id{};
    int NeedProgress{};  // decorations bought
    Text Rewards;
    int BoxIcon{};
};

struct HalloweenBundleConfig {
    int Id{};
    int ShopId{};
    Text Rewards;
    int RewardItemId{};  // a decoration
    Text Discount;
};

class HalloweenAcitivityConfigManager : public Singleton<HalloweenAcitivityConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    // The first row, or null.
    const HalloweenAcitivityConfig* GetActivityConfig() const;

    List<HalloweenAcitivityConfig> HalloweenAcitivityConfigs;
    List<HalloweenShopConfig> HalloweenShopConfigs;
    List<HalloweenRewardConfig> HalloweenRewardConfigs;
    List<HalloweenBundleConfig> HalloweenBundleConfigs;
};

}  // namespace events::halloween
