// Rows of four small offers that are tuned by documents of their own.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// An item of the offer for new chefs. Duration and IsOpen count in the first row.
struct NewChefConfig {
    int ShopItemId{};
    int LowLimit{};  // gems are drawn from here up to, but without, UpLimit; if equal, the item's own amount holds
    int UpLimit{};
    int Duration{};  // seconds from the first showing
    int IsOpen{};
};

// The bundle that is offered when a level runs short of guests.
struct MoreguestBundleConfig {
    int Id{};
    Text Name;
    int ShopItemId{};
    int OriginalItem{};  // the boost that it belongs to
    List<int> OpenType;
    List<int> OpenTypeParam;
    int IsOpen{};
    float Price{};
    Text CurPrice;
    List<int> RewardItemList;  // 0 is the day's random reward
    List<int> RewardItemCountList;
    List<int> RandomItemList;
    List<int> RandomItemCountList;  // factors on the count of the random slot
    List<int> RandomItemWeightList;
};

// The bundle of lives; the first row counts.
struct BuyEnergyBundleConfig {
    int Id{};
    int ShopItemId{};
    int MaxBuyCount{};  // in a local day
    List<int> OpenType;
    List<int> OpenTypeParam;
    int IsOpen{};
    Text Discount;
    float Price{};
    Text CurPrice;
    List<int> RewardItemList;
    List<int> RewardItemCountList;
};

// A cell of the prize wheel of a store sale.
struct StoreSaleBuyGetSpinSpinConfig {
    int Id{};
    int Type{};  // the resource that is given
    int Position{};
    int Value{};  // how much of it
    int Weight{};
};

}  // namespace config
