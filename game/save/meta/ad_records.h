// What is kept about advertising. Times are milliseconds of the device's clock.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// Today's showings. The maps are by placement.
struct StorageAd {
    SavedNow<int> UserGroup;
    SavedNow<int> UserGroupSaveDay;  // of the year
    SavedMap<int, uint64_t> VideoPlayTimeDic{{.writeNow = true}};
    SavedMap<int, int> VideoPlayCountDic{{.writeNow = true}};
    SavedMap<int, uint64_t> IntersitialPlayTimeDic{{.writeNow = true}};
    SavedMap<int, int> IntersitialPlayCountDic{{.writeNow = true}};
    SavedNow<int> LastResetDay;  // of the year
    SavedNow<uint64_t> GlobalPlayTimeIntersitial;
    SavedNow<int> GlobalPlayCountIntersitial;
};

// The offer to remove advertising.
struct StorageRemoveAd {
    SavedNow<int> ShowRemoveAdDays;  // the local day number on which it last opened by itself
    SavedNow<int> ShowRemoveAdCount;
};

struct StorageMysteriousGiftAd {
    Saved<int64_t> CdStarttime;  // when the offer was last shown
};

// The promotion of one other application.
struct StorageCookPromotion {
    Saved<int> WatchCount;
    Saved<int64_t> LastEnergyWatchTime;
    Saved<int64_t> LastWatchTime;
};

}  // namespace save
