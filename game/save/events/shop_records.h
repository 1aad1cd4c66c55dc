// The progress in events that sell bundles or decorations, and on the dice board. Times and days: storage_activity.h.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

struct StorageCookSpecialBundleActivity {
    Saved<int64_t> PurchaseTime;    // the device's
    Saved<int> UserGroup;           // 0 until one is chosen
    Saved<int> ActivedBundleId;     // on offer
    Saved<int> PurchasedBundleId;   // bought last
    SavedMap<int, int> BundleData;  // by bundle: times bought
    Saved<int> SendShowEntryBIDay;
    Saved<int> AutoOpenDay;
};

struct StorageCookStepBundleActivity {
    Saved<int> ActivityConfigId;
    Saved<int> BundleId;  // the current step
    Saved<int> AutoOpenDay;
    Saved<int> SendShowEntryBIDay;
    SavedList<int> ClaimedBundles;
    SavedList<int> UnlockAnimationState;  // the bundles whose animation was played
};

// A box that grows with every few wins.
struct StorageCookUpgradeBundleActivity {
    Saved<int> Level;
    Saved<int> ActivityConfigId;
    Saved<int> Progress;  // wins towards the next level
    Saved<int> BundleId;
    Saved<int> AutoOpenDay;
    Saved<int> SendShowEntryBIDay;
    SavedList<int> BoxAnimationState;  // the levels whose animation was played
};

struct StorageCookDecorationShopActivity {
    Saved<bool> IsPurchased;
    Saved<int> SendShowEntryBIDay;
    Saved<int> AutoOpenDay;
    SavedMap<int, int> ThemeStatusDict;  // by theme: 1 owned, 0 not
};

struct StorageCookExclusiveDecorationActivityTaskData {
    Saved<int> TaskId;
    Saved<int> State;     // 0 locked, 1 ready to unlock, 2 its animation played, 3 counting, 4 done, 5 claimed
    Saved<int> ResCount;  // the red gems that it pays where BuildingId is 0
    Saved<int> TaskType;
    Saved<int> TaskProgress;
    Saved<int> BuildingId;
    Saved<bool> CanAutoOpen;
    Saved<bool> LoadResIcon;  // no decoration was left to draw
    Saved<bool> IsAutoOpened;
};

struct StorageCookExclusiveDecorationActivity {
    Saved<int> Level;                                                              // of the current task, from 0
    SavedMap<int, StorageCookExclusiveDecorationActivityTaskData> TaskStatusDict;  // by level
    Saved<int> SendShowEntryBIDay;
    Saved<int64_t> EndTime;
    Saved<bool> IsCheckEndTime;
};

// The dice board.
struct StorageCookFoodAdventureActivity {
    Saved<int> SendShowEntryBIDay;
    Saved<int> Lap;
    Saved<int> Position;  // steps since the start, never wrapped
    Saved<bool> IsFree;   // the free roll was used
    Saved<bool> IsCheckEnd;
    Saved<bool> IsFirstOpenHelp;
    Saved<int64_t> EndTime;
    SavedList<int> ClaimedLapList;
    SavedList<int> PurchasedList;  // shop ids
};

}  // namespace save
