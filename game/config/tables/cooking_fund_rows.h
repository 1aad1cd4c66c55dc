// Rows of the cooking fund: a track of rewards for each restaurant, which won levels move along.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

struct CFNormalConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int ScoreRatio{};  // what a won level adds
    int OpenTime{};    // seconds in which won levels add score
    int ClaimTime{};   // further seconds in which rewards can still be claimed
};

// Score that is sold for gems. In title and icon "%s" stands for the id of the restaurant.
struct CFSaleScoreConfig {
    int Id{};
    int Score{};
    int DiamondCost{};
    Text Title;
    Text BigIcon;
};

struct CFStageRewardsConfig {
    int Id{};
    List<int> RewardItemList1;  // for holders of the gold ticket
    List<int> RewardItemCountList1;
    List<int> RewardItemList2;  // for everybody
    List<int> RewardItemCountList2;
    int UnlockScore{};
};

// The fund of one restaurant.
struct CFTabConfig {
    int Id{};
    int BindCookingId{};  // the map
    Text GoldName;
    Text NormalName;
    int ShopItemId{};  // the gold ticket
    float Price{};
    Text CurPrice;
    Text RewardConfigName;                      // in lower case, the member of the document that has the stages
    List<CFStageRewardsConfig> RewardsConfigs;  // in the order of their scores; the holder fills them in
    Text GoldShopTitle;
    Text GoldShopText;
    Text TipText;
    Text SmallIcon;
};

}  // namespace config
