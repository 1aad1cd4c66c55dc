// What the merge game keeps about advertising and its paid extension. Times are milliseconds of the device's clock.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// One placement, on the day of its last play.
struct StorageAdPlayRecord {
    Saved<int> PlayCount;
    Saved<int64_t> LastPlayTime;
    Saved<int> CurrentPlayCount;  // since the last reward
    Saved<int> SuccessGetRewardCount;
};

struct StorageKD4AdData {
    SavedNow<int> UserGroup;
    SavedNow<int> SubUserGroup;
    Saved<double> CostAmount;
    Saved<Text> CostCurrency{""};
    Saved<Text> CostType{""};
    Saved<int64_t> NoADEndTime;                                  // no interstitials until then
    Saved<int64_t> LoginTime;                                    // the first of the day
    SavedMap<Text, StorageAdPlayRecord> AdPlayRecords;           // by placement
    SavedMap<Text, StorageAdPlayRecord> InterstitalPlayRecords;  // by placement
    Saved<int64_t> InterstitalDayTimestamp;                      // their day ends at 03:00 of the next
    Saved<int> PlayedInterstitalToday;
    Saved<int> MisteryGiftCount;
    SavedMap<Text, int> AdVideoWatchCount;
    SavedMap<Text, int64_t> AdVideoWatchTime;
    Saved<int64_t> AdResetTime;
    Saved<int> AdSettingWatchCount;
    SavedMap<int, int> RvTotalWatchCount;
    SavedMap<int, int> InterstitialTotalWatchCount;
    Saved<int64_t> RVShopOpenTime;
    SavedList<int> CurRVShopGotRecord;
    Saved<int64_t> LastRVShopPopupTime;
    Saved<int> CurRVShopListIndex;
    Saved<int> CurRVShopListID;
    SavedMap<Text, int> AdRewardIndex;  // by cooling key: the reward to give next
};

struct StorageConsumeExtendRecord {
    Saved<int> PlayCount;  // on the day of the last use
    Saved<int64_t> LastPlayTime;
};

struct StorageConsumeExtend {
    SavedMap<Text, StorageConsumeExtendRecord> ConsumeRecords;  // by placement
};

}  // namespace save
