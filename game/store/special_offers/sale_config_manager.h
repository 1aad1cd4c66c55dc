// Reads the configuration of a server's sale bundle, and lays out the chain of sales for this player's payments.
#pragma once

#include <optional>

#include "engine/base/list.h"
#include "game/rooms.h"

namespace net {
struct BundleResActivity;
}

namespace store {

struct ServerSaleConfig {
    int Id{};
    int ShopItemId{};
    int MaxBuyCount{};  // in a chain, that of its list
    List<int> OpenType, OpenTypeParam;
    int Discount{};  // percent
    float Price{};
    Text CurPrice;  // until the platform's store has told one
    List<int> RewardItemList, RewardItemCountList;
};

struct ServerSaleItemPicConfig {
    int Id{};
    int ItemId{};
    Text RewardItemPic;
};

struct ServerSaleUIConfig {
    int ItemCount{};  // with 2, sales are offered in pairs
    Text Name;
    Text ShowUI;        // the window's path
    Text MainUIButton;  // below Prefabs/UI/Cooking/
    Text Atlas;
    List<ServerSaleItemPicConfig> Icons;
};

// One sale, ready for the windows.
struct SaleConfig {
    Text ServerActivityBundleId;
    Text ActivityBundleId;  // the sale's own id: the bundle's, "_" and its place in the chain
    uint64_t StartTime = 0, EndTime = 0;
    bool ManualEnd = false;
    ServerSaleConfig row;
    ServerSaleUIConfig look;
    List<Text> RewardItemPic;  // for each reward

    int GetMaxSellCount() const { return row.MaxBuyCount; }
};

// A text of a sale in six languages.
struct SaleI18nConfig {
    Text Key, Cn, En, De, Fr, Kr, Jp;

    // "cn", "en" …; empty for any other.
    Text GetI18nString(TextView language) const;
};

class SaleConfigManager {
public:
    // In the order in which they are offered, without their own ids. Empty for a bundle that can't be read. The
    // player's group is chosen once for a bundle, and saved.
    static List<SaleConfig> InitServerConfigs(const BundleResActivity& ba);
};

}  // namespace store
