// The root of the save that holds what the player owns: currencies, items and lives.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"
#include "game/save/storage_safe_count.h"

namespace save {

struct StorageCurrency {
    SavedNow<bool> RemoveAd;
    SavedMap<int, StorageSafeCount> UserResourceDic{
        {.writeNow = true}};  // by resource id; without an entry the amount is 0
    SavedMap<int, int64_t> UnlimitBuffEndUTCTimeInSecondsDict{{.writeNow = true}};  // by resource id
    SavedNow<int> Energy;                                                           // lives
    Saved<int64_t> LastAddEnergyTime;  // when the running refill began, milliseconds
    Saved<int64_t> UnlimitEnergyEndUTCTimeInSeconds;
};

}  // namespace save
