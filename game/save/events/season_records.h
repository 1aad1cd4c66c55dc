// The progress in seasonal events. Times and days: storage_activity.h.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

enum class ChristmasTaskState { None = 0, Lock = 1, Running = 4, Available = 5, IsGot = 6 };

struct StorageCookChristmasActivity {
    Saved<int64_t> EndTime;
    Saved<bool> IsCheckEndTime;
    SavedMap<int, ChristmasTaskState> TaskStateDic{{.writeNowWhenAssigned = true}};
    SavedList<int> FinishTaskList{{.writeNowWhenAssigned = true}};
    SavedMap<int, int> TaskCompleteNumberDic{{.writeNowWhenAssigned = true}};  // by task: its progress
    SavedNow<int> AutoOpenDay;
    SavedNow<int> PassCountInActivity;  // levels won
    SavedNow<Text> ActivityConfig{""};  // kept, so that rewards can be paid after the end
    SavedNow<int64_t> DayTimeStamp;     // the midnight of the day on which the entry was last reported
};

struct StorageCookHalloweenActivity {
    Saved<int> AutoOpenBundleDay;
    Saved<int> AutoOpenAnnouncementDay;
    Saved<bool> IsPurchasedBundle;
    Saved<int> SendShowEntryBIDay;
    SavedList<int> ClaimedList;
};

struct StorageCookHalloweenCandyActivity {
    SavedMap<Text, bool> ClaimedStage;  // by the stage's id in digits
    Saved<bool> ClaimedFinalReward;
    Saved<bool> OpenedWindow;
    Saved<int> CandyCount;
};

// The claims of one ticket offer, in spring or in summer.
struct StorageCookSpringDayTicketData {
    Saved<int> TicketId;
    Saved<int> ClaimCount;
    Saved<int64_t> ClaimTime;  // the device's
};

struct StorageCookSpringDayActivity {
    SavedMap<int, StorageCookSpringDayTicketData> TicketData;
    SavedMap<int, int> RewardStatusDic;  // 1 for each item received
    Saved<uint64_t> EndTime;
    Saved<int64_t> UnlimitTicketEndUTCTimeInSeconds;
    SavedNow<bool> InitialTickets;  // were granted
};

struct StorageCookSummerDayActivity {
    SavedMap<int, StorageCookSpringDayTicketData> TicketData;
    Saved<int64_t> UnlimitTicketEndUTCTimeInSeconds;
    SavedNow<bool> InitialTickets;  // were granted
    Saved<bool> IsPurchasedCoinBundle;
    Saved<bool> IsFirstOpenCoinWindow;
    SavedMap<int, int> LevelResults;  // by level: the most stars
    SavedList<int> ClaimedList;
    SavedNow<int> CurrentMapLevel;
    Saved<float> DayTimeStamp;  // the midnight of the day on which the entry was last reported
};

// No feature uses it, but a save that has one keeps it.
struct StorageCookThanksGivingActivity {
    SavedMap<int, bool> ClaimedStage;
    Saved<bool> ClaimedFinalReward;
    Saved<bool> OpenedWindow;
    Saved<int> Leaves;
};

}  // namespace save
