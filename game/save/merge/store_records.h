// What the merge game keeps about its shop and offers. Only the groups of configs are set; the rest is here because
// every save has its keys.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

struct StorageKD4Shop {
    Saved<double> LastPurchase;
    SavedList<int> PurchasedSpecialList;
    Saved<bool> GotNoAds;  // no interstitials then
    SavedList<int> PurchasedShopItemList;
};

// Three holders share this type: the StoreItems map and the StoreDailyItems list of
// StorageKD4Home, and the Items of a flash sale. A member added here appears in all of them.
struct StorageKD4StoreItem {
    Saved<int64_t> BuyTime;
    Saved<int> BuyCount;
    Saved<int> ItemId;
    Saved<int> PriceAdd;
    Saved<int> RvWatched;
    Saved<int> Site;
};

// StorageHGFlashSale is this same type, so a change here alters both FlashSale and HgFlashSale in
// StorageKD4Home.
struct StorageFlashSale {
    Saved<uint64_t> RefreshTime;
    Saved<uint64_t> Diamongs_refresh_time;
    Saved<int> RefreshCount_diamonds;
    Saved<uint64_t> Rv_refresh_time;
    Saved<int> RefreshCount_Rv;
    SavedList<StorageKD4StoreItem> Items;
    Saved<int> RefreshCount;
    Saved<int> ForceRefresh;
    Saved<int> TotalRefreshCount;
    // The two flash sales are separate objects, so each keeps its own group.
    Saved<int> CurConfigGroup;
};
using StorageHGFlashSale = StorageFlashSale;

// StorageIceBreakPack and StorageMaterialPack repeat these five members but are types of their
// own, so a member added here does not reach them.
struct StorageBeginnerPack {
    Saved<int> PopTimes;
    Saved<int64_t> LastPopUpTime;
    Saved<bool> IsFinish;
    Saved<int64_t> StartTime;
    SavedList<int> GotShopItem;
};

struct StorageIceBreakPack {
    Saved<int> PopTimes;
    Saved<int64_t> LastPopUpTime;
    Saved<bool> IsFinish;
    Saved<int64_t> StartTime;
    SavedList<int> GotShopItem;
    Saved<int> CurConfigGroup;
};

// Serves the blend pack too, through the alias below: two objects with one layout, so the last
// member exists in both.
struct StorageMaterialPack {
    Saved<int> PopTimes;
    Saved<int64_t> LastPopUpTime;
    Saved<bool> IsFinish;
    Saved<int64_t> StartTime;
    SavedList<int> GotShopItem;
    Saved<int> CurrentTaskRecouseID;
};
using StorageBlendPack = StorageMaterialPack;

// StorageKD4Home holds this by value, so there is room for one card.
struct StorageMasterCard {
    Saved<int> MasterCardId;
    Saved<int64_t> EndTime;
    Saved<int> AddBagNum;
    Saved<int> LeftRewardCount;
    Saved<int64_t> GetRewardTime;
    Saved<int> LeftPayDoubleCount;
    Saved<bool> IsRecharge7;
    Saved<bool> IsRecharge30;
    Saved<bool> IsPopupRenewal;
};

struct StorageGiftBagLink {
    SavedMap<Text, int> GiftBagLinkIds;
    SavedMap<Text, int> GiftBagLinkiIndexs;
};

struct StorageBuyResource {
    Saved<int> BuyResourcesId;
    SavedMap<int, int64_t> PopupResTime;
    SavedMap<int, bool> IsCloseResView;
    SavedMap<int, int> BuyResIndex;
};

}  // namespace save
