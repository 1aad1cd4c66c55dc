// What the merge game asks of the player. Main tasks come one at a time, in groups of ten, and are chosen by his stars;
// orders are dealt anew each day. Both are saved in the event's record, and known by their OnlyId: a reference to one
// holds only until it is completed.
#pragma once

#include "game/merge/model/merge_manager.h"

namespace merge {

class TaskModuleManager : public Singleton<TaskModuleManager> {
public:
    static constexpr int TaskGroupMaxCount = 10;
    enum TaskType { MainTask, OrderTask };
    using TaskList = SavedList<StorageTaskItem>;
    using NewTasks = List<Text>;  // the OnlyIds of those that have taken a task's place

    // Set by the list of cards while that is open: a task without a card wants nothing yet.
    Function<bool(const Text& onlyId)> HasCard;
    // For the developer: orders come after so many tasks, from 1 on; cards show more, and these tasks are done without
    // their items.
    int debug_OrderTaskOpenLevel = -1;
    bool OpenDebugModule = false;
    List<Text> debugCompleteTaskIds;

    static StorageTaskGroup& Record();

    // --- main tasks (main_tasks.cpp) ---

    // After the tables have changed. There is a task afterwards, unless all are done.
    void Init();
    // Null when the group is full, or the table empty.
    StorageTaskItem* CreateTask();
    StorageTaskItem& AddTask(const MergeTask& config, bool isHard);
    // A portrait that no open main task has, as long as there is one.
    int RandomHeadIndex();
    // One that has none is given one.
    static Text GetOnlyId(StorageTaskItem& task);

    TaskList& CurTaskList() { return Record().CurTasks; }
    TaskList& CurOrderTaskList() { return Record().CurOrderTasks; }
    StorageTaskItem* GetCurTaskStorage() { return CurTaskList().empty() ? nullptr : &CurTaskList()[0]; }
    // An open task or order.
    StorageTaskItem* GetTaskItem(const Text& onlyId);
    int CompleteTaskNum() { return Record().CompletedTasks.size(); }
    bool IsCompleteTask(int id);
    bool IsCompleteAllTask();
    int GetCurMaxTaskID();
    static const MergeTask* GetTaskConfig(int taskId);
    static bool IsHardTask(int id);
    List<StorageTaskItem*> GetHardTask();

    // What has not been handed in yet; nothing for null.
    static ItemCounts GetTaskDemands(const StorageTaskItem* task);
    bool IsTaskNeedItem(int id, bool isMain);
    // It, or something further up its line.
    bool IsTaskNeedInLineItem(int id);
    static int GetRewardType(const StorageTaskItem* task);
    static int GetRewardNum(const StorageTaskItem* task);

    // --- completing (task_completion.cpp) ---

    // One entry has been delivered, and with `creatTask` it was the last. Its item must still lie on the board.
    void FinishCurTask(StorageTaskItem* task, bool creatTask, int itemIndex);
    // All at once, from a card: the stars are credited, the items leave the board. None, and nothing changes, unless
    // the board has all of them. `beforeTaking` is told the cells, while their items are still there.
    std::optional<NewTasks> HandIn(const Text& onlyId, const Function<void(const List<int>&)>& beforeTaking);
    // Only the books.
    NewTasks CompleteTask(StorageTaskItem& task);
    bool IsDebugCompleteTask(const Text& onlyId) const;

    // --- orders (order_tasks.cpp) ---

    // Deals the day's first two, when midnight UTC has passed or with `isForce`.
    void InitOrderTask(bool isForce);
    bool IsCanRefreshOrderTask();
    // The task that unlocks them has just been done.
    bool IsFirstOpenOrderTask();
    // All of today's.
    bool IsCompleteOrderTask();
    // Null after the tenth of the day, or when the tables have none.
    StorageTaskItem* CreateOrderTask();
    NewTasks DeleteOrderTask(StorageTaskItem& task) { return CompleteOrderTask(task, true); }
    // Until the next are dealt.
    int SecondsToNextOrders();
    Text GetLeftTime();  // "01:02:05"; windows show Utils::ClockText

private:
    static StorageTaskItem& AddTo(TaskList& list, const MergeTask& config, TaskType type, int headIndex);
    static void MoveTask(StorageTaskItem& task, TaskList& from, TaskList& to);
    // The first group whose number reaches so many stars, or else that of the highest.
    static List<const MergeTask*> GroupFor(int stars);
    int StarCount();
    bool IsShown(StorageTaskItem& task) const { return !HasCard || HasCard(GetOnlyId(task)); }

    NewTasks CompleteMainTask(StorageTaskItem& task);
    static void CreateTaskBox();

    void RefreshOrderTask();
    StorageTaskItem* CreateNormalOrderTask();
    StorageTaskItem* CreateFrankOrderTask();
    StorageTaskItem* CreateHardOrderTask();
    const MergeOrderRewardRoll* GetRewardRoll();
    NewTasks CompleteOrderTask(StorageTaskItem& task, bool isDelete);
};

inline TaskModuleManager& TaskModule() { return TaskModuleManager::Instance(); }

}  // namespace merge
