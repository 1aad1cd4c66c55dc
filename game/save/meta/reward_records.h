// What is kept about calendars and rewards that come once. Days are local day numbers: the local midnight in
// milliseconds over the length of a day.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

struct StorageDailyBonus {
    Saved<int> LastLoginDay;
    Saved<int> ConsecutiveLoginDays;  // a missed day does not reset it
    Saved<int> LastClaimDailyBonusDay;
};

struct StorageBeginnerSignIn {
    SavedNow<int> ClaimLastDay;
    Saved<int> LastLoginDay;
    Saved<int> TotalLoginDays;
    SavedList<int> ClaimedSiginInRewardStages;
    SavedNow<bool> IsOpened;
};

struct StorageBeginnerHelp {
    SavedNow<uint64_t> StartTime;  // the server's milliseconds
    SavedList<int> ClaimedRewardStages;
    SavedNow<bool> IsOpenedPopup;
};

// The event for a player who comes back.
struct StorageBackReward {
    SavedNow<int64_t> StartTime;  // the device's milliseconds
    SavedNow<int> StartDay;
    SavedNow<int> StartLevelIdx;  // its level targets count from here
    Saved<int> AutoOpenDay;
    Saved<int> LastLoginDay;
    Saved<int> ConsecutiveLoginDays;
    SavedList<int> ClaimedHelpRewardStages;
    SavedList<int> ClaimedSiginInRewardStages;
    SavedList<int> PurchasedBundles;
    SavedNow<bool> IsOpened;
};

// The welcome after a long absence.
struct StorageUserReturn {
    Saved<uint64_t> UserReturnLastLoginDay;    // no day, but the device's milliseconds
    SavedMap<Text, bool> UserReturnRewardDic;  // by version code: granted
};

// The reward for updating the application. The maps are by version code.
struct StorageUpgradeReward {
    Saved<bool> PendingUpgradeReward;
    SavedMap<int, bool> RewardReceivedDic;
    SavedMap<int, bool> AutoOpenDic;
    SavedMap<int, bool> NewUserCheckOnce;
};

struct StorageNewWorld {
    SavedNow<bool> DidAutoShowNotice;
};

// No feature uses these two, but every save has their keys.
struct StorageDailyTask {
    SavedNow<int> Id;
    SavedNow<int> Process;
    SavedNow<bool> IsClamedNowTaskRedard;
    SavedNow<bool> IsPlayNowTaskAnim;
    SavedNow<bool> IsOpenTips;
    SavedNow<int> TodayCompeleteCount;
    SavedNow<int64_t> LastCreateDailyTaskTime;
    SavedNow<bool> IsClamedFinalRedard;
    SavedNow<bool> IsFinishOneTask;
};

struct StorageTaskModel {
    SavedNow<int> FinishTaskLineNum;
    SavedMap<int, int> TaskDict;
    StorageDailyTask DailyTask;
};

}  // namespace save
