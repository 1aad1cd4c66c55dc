// The progress in a merge event, which carries a whole save of the merge game. Times and days: storage_activity.h.
#pragma once

#include "game/save/merge/storage_kd4_game.h"
#include "game/save/merge/storage_kd4_home.h"

namespace save {

struct StorageCookMergeActivity {
    StorageKD4Home Home;
    StorageKD4Game Merge;
    Saved<bool> IsFirstOpenHelp;
    Saved<bool> IsFree;  // the free box was opened
    Saved<int> SendShowEntryBIDay;
    Saved<int> BuyBundleCount;
    Saved<bool> IsCheckEnd;
    Saved<int64_t> EndTime;
};

}  // namespace save
