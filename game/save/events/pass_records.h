// The progress in passes and missions. Times and days: storage_activity.h.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// The free or the premium reward of a level that was reached.
struct StorageCookBattlePassRewardData {
    Saved<int> Level;
    Saved<int> State;  // 0 locked, 1 reached and not yet presented, 2 claimable, 3 claimed
    Saved<Text> Rewards;
    Saved<int> RewardType;  // 0 and 3 items, 1 the decoration stage, 2 Rewards is a single id
    Saved<int> StageId;
    Saved<int> UpgradeNeedEventCoin;
    Saved<Text> StageIcon;
};

struct StorageCookBattlePassActivity {
    Saved<int> TypeNum;            // its skin, 1 to 12
    Saved<int> Level;              // the highest that was presented
    Saved<int> LastLevelProgress;  // the bar as it was last shown, in percent
    Saved<int> TotalEventCoin;     // earned
    Saved<int> EventCoin;          // earned and not yet spent on levels
    Saved<int> AutoOpenAnnouncementDay;
    Saved<int> AutoOpenBundleDay;
    Saved<bool> IsActivedTicket;
    Saved<bool> IsPlayActivedTicketAnimation;
    Saved<bool> IsFirstOpenHelp;
    Saved<bool> IsAutoOpenForceLevelUp;
    Saved<bool> IsSkipWillOpenAnnouncement;
    Saved<bool> IsSkipWillEndAnnouncement;
    Saved<bool> IsAddEnergy;  // a ticket with the energy perk was bought
    Saved<int64_t> EndTime;
    Saved<int> ThemeId;
    SavedList<int> BundleIds;                                        // the shop ids bought
    SavedList<int> ShowLevels;                                       // those whose popup was shown
    SavedMap<int, StorageCookBattlePassRewardData> NormalRewards;    // by level
    SavedMap<int, StorageCookBattlePassRewardData> PurchaseRewards;  // by level
};

struct StorageCookEasterDayRewardData {
    Saved<int> Level;
    Saved<int> State;  // as in the battle pass
    Saved<Text> Rewards;
    Saved<int> RewardType;
    Saved<int> UpgradeNeed;  // finished levels, in total
};

struct StorageCookEasterDayActivity {
    Saved<int> FinishedLevelNum;
    Saved<int> Level;
    Saved<int> LastLevelProgress;  // the bar as it was last shown, in percent
    Saved<int> AutoOpenAnnouncementDay;
    Saved<bool> IsPurchased;
    Saved<bool> IsPlayPurchasedAnimation;
    Saved<bool> IsAutoOpenForceLevelUp;
    Saved<bool> IsFirstOpenHelp;
    Saved<int> SendShowEntryBIDay;
    SavedMap<int, StorageCookEasterDayRewardData> NormalRewards;    // by level
    SavedMap<int, StorageCookEasterDayRewardData> PurchaseRewards;  // by level
};

// A chain of levels to be won in a row.
struct StorageCookContinuousPassActivity {
    Saved<int> SendShowEntryBIDay;
    Saved<int> AutoOpenNoticeDay;
    SavedNow<int> LevelIndex;  // wins in a row; 0 while a level is played, so that leaving it ends the run
    SavedNow<bool> IsFirstOpen;
    SavedNow<bool> IsClaimedReward;
};

enum class DailyLoginMissionDayState { Lock, Unlock, IsGotten };

// Its days are the mission's own, from 1.
struct StorageCookDailyLoginMissionActivity {
    SavedMap<int, int> DailyMissionCompleteDic;  // by day
    Saved<int64_t> FirstDayTimestamp;            // the midnight for which CurrentDay was worked out
    SavedMap<int, DailyLoginMissionDayState> DayStateDic;
    Saved<int> SendShowEntryBIDay;       // a day of the mission, too
    Saved<Text> ActivityId;              // another event starts the record anew
    Saved<int64_t> CurrentDayTimestamp;  // the midnight of the last daily check
    Saved<int> CurrentDay;
};

}  // namespace save
