// The progress in events of saving and of chance. Times and days: storage_activity.h.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// One piggy.
struct StorageCookPiggyBankData {
    Saved<bool> IsGetPiggy;  // its gems were taken
    Saved<int> Diamond;
    Saved<bool> IsAutoPopWhenFull;
    Saved<int> PiggyId;
};

// Serves both kinds of piggy bank.
struct StorageCookPiggyBankActivity {
    Saved<int> UserGroup;  // 0 until one is chosen
    Saved<int> MaxDeep;    // the length of the chain of paid piggies
    Saved<int> Deep;       // the place in it; 0 on the free piggy
    Saved<int> PiggyId;
    SavedMap<int, StorageCookPiggyBankData> AllPiggyBankData;  // by piggy
    Saved<int> FullCount;
    Saved<int> RewardCount;
};

struct StorageCookMysteryBoxActivity {
    Saved<uint32_t> WinLevelContinuousAmount;
    SavedNow<int> ActivedBoostId;  // or 0
};

struct StorageCookRouletteDrawRewardUpgradeData {
    SavedMap<int, bool> UpgradeStage;  // by tier reached: its animation was played
};

struct StorageCookRouletteDrawActivity {
    Saved<int> Type;
    Saved<int> PlaySpinCount;
    Saved<int> PlaySpinWeightIndex;  // spins since the last big reward
    Saved<bool> IsFreeSpin;          // was used
    SavedMap<int, int> RewardStage;  // by reward: times won
    SavedMap<int, StorageCookRouletteDrawRewardUpgradeData> RewardUpgradeData;
    Saved<int> SendShowEntryBIDay;
    Saved<int> SpinAnimationIndex;  // the slot on which the wheel stopped
};

struct StorageCookRouletteDrawNewActivity {
    Saved<int> ActivityConfigId;
    Saved<int> Progress;  // wins towards the next spin
    Saved<int> State;     // 0 locked, 1 free, 2 animating, 3 purchase
    Saved<int> PlaySpinCount;
    SavedMap<int, int> RewardStage;  // by reward: times won
    SavedMap<int, StorageCookRouletteDrawRewardUpgradeData> RewardUpgradeData;
    Saved<int> SendShowEntryBIDay;
    Saved<int> SpinAnimationIndex;  // the slot on which the wheel stopped
};

struct StorageCookMagicHatActivity {
    SavedNow<int> WinCount;
    SavedNow<int64_t> DayTimeStamp;  // the midnight of the day on which the entry was last reported
    SavedNow<bool> IsConvertAnimation1Played;
    SavedNow<bool> IsConvertAnimation2Played;
};

}  // namespace save
