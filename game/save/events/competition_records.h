// The progress in competitions and challenges. Times and days: storage_activity.h.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

struct StorageCookCollectionRankActivityRobot {
    SavedNow<int> UserId;
    SavedNow<int> BehaviorId;
    SavedNow<uint64_t> LastAddScoreTimeStamp;  // the whole hour up to which it has scored
    Saved<int> AddScoreOneDay;                 // today
    Saved<int> Score;
};

struct StorageCookCollectionRankActivity {
    Saved<int> ClamedStage;           // tasks claimed, which happens in order
    Saved<int> CollectionNumber;      // the player's score
    Saved<int> TaskCollectionNumber;  // towards the current task
    Saved<bool> ClameRankReward;
    SavedMap<Text, StorageCookCollectionRankActivityRobot> Robots;  // by UserId in digits
    Saved<bool> ShowedEndTip;
};

// One racer.
struct StorageCookExpressCompete2021PlayerData {
    Saved<Text> PlayerName{""};
    Saved<int> NpcID;  // 0 the player, 1 to 4 the robots
    Saved<bool> Isme;
    Saved<Text> HeadIconID{""};  // the player's social id, or a robot's icon
    Saved<bool> Gender;
    Saved<uint64_t> Score;
    Saved<uint64_t> ShowScore;
    Saved<int64_t> LastAddScoreTime;
    SavedList<uint64_t> AddScoreTimes;  // when a robot scores next, by the server's clock
};

// The race against four robots.
struct StorageCookExpressCompete2021Activity {
    Saved<int> SendShowEntryBIDay;
    Saved<bool> IsFirstOpenHelp;
    Saved<uint64_t> StartTime;  // the server's; 0 until the race is first opened
    Saved<bool> IsFirstOpenNotice;
    Saved<bool> IsGaming;
    Saved<int> GuideStep;
    Saved<Text> InvolvedInActivityID{""};  // the race that the player has joined
    SavedList<StorageCookExpressCompete2021PlayerData> PlayerList{{.writeNow = true}};  // the player first
    Saved<uint64_t> TotalScore;
    Saved<int> Rank;
    Saved<bool> GetRankReward;  // was claimed; the robots then stop
    SavedList<int> GetScoreRewardIDs{{.writeNow = true}};
    Saved<int> EnterGameTimes;
    Saved<int> EffectPlayTime;
    SavedMap<int, int> LevelRecord;  // by level: times entered
    Saved<int64_t> LastPopNoticeUITimestamp;
};

struct StorageCookLevelRushActivity {
    Saved<int> SendShowEntryBIDay;
    Saved<int> State;  // the stage reached
    Saved<int> Progress;
    SavedList<int> ClaimedList;
};

struct StorageCookWinStreakActivity {
    Saved<uint32_t> WinLevelContinuousAmount;
};

struct StorageCookComboMasterActivity {
    Saved<uint32_t> SpoonCount;
    SavedList<int> ChestIdList;  // claimed
};

struct StorageCookNoDieChallengeActivity {
    SavedMap<Text, bool> LevelResult;   // by the level's id in digits: won
    SavedMap<Text, bool> RewardResult;  // by "milestone1Reward" and so on: claimed
    Saved<int64_t> LastDisplayEntryWindowTime;
    SavedNow<int> Energy;
    Saved<int64_t> UnlimitEnergyEndUTCTimeInSeconds;
    Saved<int64_t> LastAddEnergyTime;  // the device's; 0 while no refill runs
};

// No feature uses these two, but a save that has them keeps them.
struct StorageCookEndlessDailyReward {
    SavedMap<Text, bool> DailyRewardClaim;
};

struct StorageCookEndlessActivity {
    SavedMap<Text, StorageCookEndlessDailyReward> RewardClaimDetail;
    SavedMap<Text, int> MaxScoreDetail;
    Saved<int64_t> LastEnterTime;
    Saved<int> FreeGameCount;
    Saved<int64_t> LastAddFreeTimestamp;
    Saved<int64_t> LastOldManTimestamp;
    Saved<int> OldManCount;
    Saved<bool> IsGetFinalReward;
    Saved<int> RankDataCache;
};

}  // namespace save
