// What is kept about the store's offers and sales, and the jobs that time them. Times are milliseconds: the unsigned
// ones of the server's clock, the signed ones of the device's.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// One timed sale bundle.
struct StorageCookSale {
    SavedNow<int> BuyCount;
    Saved<int64_t> LastPopTime;
    Saved<bool> IsIgnoreOpenType;  // its conditions were met once and are not tested again
};

// One sale of one store item.
struct StorageStoreSaleItem {
    Saved<int> BuyCount;
    Saved<bool> IsClaimCard;
    Saved<bool> IsIgnoreOpenType;  // its conditions were met once and are not tested again
    Saved<int> SpinRewardId;       // drawn and not yet granted, or 0
};

struct StorageStoreSale {
    SavedMap<Text, StorageStoreSaleItem> BuyInfo;  // by the sale's id
};

struct StorageSpecialSale {
    SavedNow<int> Probability;  // grows with every check until the sale opens
    SavedNow<int> Mode;         // 0 closed, 1 shown, 2 purchased
    SavedNow<uint64_t> StartTime;
    SavedNow<bool> IsOpenedPopup;
    SavedNow<int> Group;  // while the popup is open, else 0
};

struct StorageStarterPack {
    SavedNow<int> UserGroup;  // as it was when the pack opened
    SavedNow<bool> IsOpened;
    SavedNow<uint64_t> StartTime;
    SavedList<int> PurchasedShopIds;
    SavedNow<uint64_t> LastPopupTime;
    SavedNow<int> PopupTimes;  // on the day of LastPopupTime
    SavedNow<bool> IsOpenedPopup;
};

struct StorageLevelFailedBundle {
    Saved<int64_t> PurchaseTime;
    SavedMap<int, int> PurchaseCountDict;  // by store item
};

struct StorageLuckyBundle {
    SavedMap<int, int64_t> CDStartTimeDict;  // by bundle: when it last came up
};

struct StorageNewChef {
    SavedMap<int, bool> NewChefBuyState;  // by store item
    SavedNow<int64_t> NewChefPopWindowTime;
    SavedNow<int64_t> NewChefEndTime;
};

// The days on which the window of premium decorations was opened.
struct StoragePremiumItem {
    SavedMap<int, bool> OpenDic;  // by year * 1000 + day of the year
};

struct StorageJob {
    SavedNow<int> JobType;
    SavedNow<uint64_t> StartTime;
    SavedNow<uint64_t> EndTime;
    SavedNow<uint64_t> RemainingTime;  // stays 0
};

}  // namespace save
