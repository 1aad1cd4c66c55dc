// The board side of the merge game's save. Times are seconds of the server's clock.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

// One cell, bag slot or reward.
struct StorageMergeItem {
    Saved<int> Id;     // -1 in an empty cell
    Saved<int> State;  // -1 closed box, 1 open, 2 bubble, 3 waiting for activation
    Saved<int> UnlockState;
    Saved<uint64_t> ProductTime;     // of the last output
    Saved<uint64_t> TimProductTime;  // likewise, of a timed producer
    Saved<int> ProductCount;
    Saved<int> TimeProductCount;
    Saved<uint64_t> OpenTime;     // when the bubble came
    SavedList<int> ProductItems;  // made by a timed producer and not yet taken
    Saved<int> StoreMax;          // outputs left until it cools down
    Saved<int> TimeStoreMax;
    Saved<uint64_t> InCdTime;  // when it began to cool down
    Saved<int> BubbleType;
    Saved<uint64_t> ActiveTime;  // when its activation began
    Saved<bool> IsPause;
    Saved<int> PauseCDTime;              // seconds left of the paused countdown
    SavedMap<int, int> DropIntervalDic;  // by output
    Saved<int> PlayRvNum;                // videos watched to speed it up
    Saved<int> ProductWheel;
};

struct StorageMergeBoard {
    Saved<int> Width;
    Saved<int> Height;
    SavedList<StorageMergeItem> Items;  // one for each cell
    SavedList<StorageMergeItem> Bags;
    Saved<int> BagCapacity;
    SavedList<StorageMergeItem> Rewards;  // waiting to be placed
    SavedMap<int, int> MergeCounts;       // by item
    Saved<int> MergeCount;
    Saved<int> FinishTaskCount;
    Saved<int> DecoCount;
    SavedMap<int, int> LineProducts;  // by merge line: outputs
    SavedList<StorageMergeItem> VipBags;
    Saved<int> TodayBubbleCount;
    Saved<uint64_t> LastProductBubbleTime;
    SavedMap<int, int> TodayBubbleInfo;  // by item
};

// The gallery.
struct StorageMergeUnlockItem {
    SavedList<int> UnlockIds;
    SavedList<int> UnlockLines;
    SavedList<int> GalleryAwarded;
};

// One main task or order. What begins with Org is as it was configured, before tuning.
struct StorageTaskItem {
    SavedList<bool> FinishedState;  // for each demanded item: delivered
    Saved<Text> OnlyId{""};         // "M_" or "O_" and a number
    Saved<int> Id;
    Saved<int> HeadIndex;  // its portrait
    SavedList<int> OrgItemIds;
    SavedList<int> OrgItemNums;
    SavedList<int> ItemIds;
    SavedList<int> ItemNums;
    Saved<int> OrgRewardType;
    Saved<int> OrgStarNum;
    Saved<int> RewardTpe;
    Saved<int> StarNum;
    Saved<bool> IsHard;
    Saved<int> TaskType;  // 0 main task, 1 order
    Saved<int> RewardCoins;
};

// Tasks are tuned in runs, of difficulty and of production: each has a place, a length and one flag for each task.
struct StorageTaskGroup {
    Saved<int> TaskIndex;
    Saved<int> HardTaskIndex;
    Saved<int64_t> MainTaskOnlyId;  // the number of the next main task
    Saved<int> TaskBoxIndex;
    Saved<int> TaskBoxId;
    Saved<int> TaskStarNum;
    Saved<int> CurCreateTaskCount;
    SavedList<StorageTaskItem> CompletedTasks;
    SavedList<StorageTaskItem> CurTasks;
    Saved<int64_t> OrderTaskOnlyId;  // the number of the next order
    Saved<int64_t> OrderTaskRefreshTime;
    SavedList<int> OrderTaskDifficulty;
    Saved<int> CurCreateOrderTaskCount;
    Saved<bool> IsInitOrderTask;
    SavedList<StorageTaskItem> DelOrderTasks;
    SavedList<StorageTaskItem> CompletedOrderTasks;
    SavedList<StorageTaskItem> CurOrderTasks;
    Saved<int> DiffIndex;
    Saved<int> DiffNum;
    SavedList<int> DiffChangeList;   // 1 changes the demanded items
    SavedList<int> DiffReplaceList;  // 1 replaces them
    Saved<int> ProductIndex;
    Saved<int> ProductNum;
    SavedList<int> ProductChangelist;  // 1 raises the stars
};

// No feature uses these two.
struct StorageMergeDailyTask {
    Saved<int> Id;
    Saved<int> TaskID;
    Saved<int> Demonds;
    Saved<int> DemondsCount;
    Saved<uint64_t> OperateTime;
    Saved<int> Progress;
    Saved<int> Awards;
    Saved<int> AwardsCount;
    Saved<bool> IsComplete;
};

struct StorageHappyGo {
    Saved<int> Exp;
    Saved<int64_t> StartTime;
    Saved<bool> IsGetReward;
    Saved<bool> IsFirstPlayGame;
    Saved<int> RequestId;
    Saved<int> RequestIndex;
    SavedList<int> CompleteRequestIds;
};

struct StorageKD4Game {
    SavedMap<int, StorageMergeBoard> MergeBoards;  // the game plays on board 0
    SavedMap<int, StorageMergeDailyTask> MergeDailyTask;
    StorageMergeUnlockItem MergeUnlockItem;
    StorageTaskGroup TaskGroups;
    Saved<int64_t> DailyTaskRefreshTime;
    Saved<bool> DailyTaskIsAllFinish;
    Saved<int> CompleteTaskCount;
    Saved<int> BuildUseCount;
    StorageHappyGo HappyGo;
};

}  // namespace save
