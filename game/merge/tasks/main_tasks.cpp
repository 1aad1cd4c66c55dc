// Choosing and making main tasks, and what can be asked about them.
#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/model/merge_user_data.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/merge/tasks/task_tuning.h"
#include "game/ui/global.h"

namespace merge {

// A reference to the holder's own list, so row pointers taken from it last only until the next
// config.
static const List<MergeTask>& TaskRows() { return TaskConfigManager::Instance().TaskList; }

StorageTaskGroup& TaskModuleManager::Record() { return MergeGame().TaskGroups; }

void TaskModuleManager::Init() {
    if (!TaskRows().empty()) {
        // A record still at 0 starts with the group of the table's first row.
        if (Record().TaskStarNum == 0) Record().TaskStarNum = TaskRows().front().star_num;
        // Has to come before CreateTask, whose choice of group starts from this number.
        MergeHome().TotalDecoCoin = *Record().TaskStarNum;
    }
    if (CurTaskList().empty() && !IsCompleteAllTask()) CreateTask();
    InitOrderTask(false);
}

// --- making ----------------------------------------------------------------------------------------------------------

int TaskModuleManager::StarCount() {
    // Counts the stars that open tasks will still pay as if they were already earned. With 7 in
    // hand and open tasks worth 2 and 1, the next task is chosen for 10.
    int stars = MergeHome().TotalDecoCoin;
    for (const StorageTaskItem& task : CurTaskList())
        if (GetRewardType(&task) == int(ResourceType::DecoCoin)) stars += GetRewardNum(&task);
    return stars;
}

// Takes the first row that asks for at least so many stars, or the highest group when none does,
// then gathers that group from the whole table. With groups 5, 10 and 20, 7 stars give group 10
// and 25 give group 20. Empty only for an empty table.
List<const MergeTask*> TaskModuleManager::GroupFor(int stars) {
    if (TaskRows().empty()) return {};
    auto first = std::ranges::find_if(TaskRows(), [&](const MergeTask& row) { return row.star_num >= stars; });
    if (first == TaskRows().end()) first = std::ranges::max_element(TaskRows(), {}, &MergeTask::star_num);
    List<const MergeTask*> group;
    for (const MergeTask& row : TaskRows())
        if (row.star_num == first->star_num) group.push_back(&row);
    return group;
}

StorageTaskItem* TaskModuleManager::CreateTask() {
    StorageTaskGroup& record = Record();
    List<const MergeTask*> group = GroupFor(StarCount());
    // The group is recorded and HardTaskIndex reset even when the limit below then stops the new
    // task.
    if (!group.empty()) record.TaskStarNum = group.front()->star_num;
    record.HardTaskIndex = 0;
    if (group.empty() || record.CurCreateTaskCount >= TaskGroupMaxCount) {
        DebugUtil::LogWarning(group.empty() ? "CreateTask 任务列表有误 {0}\t statNum: {1}"
                                            : "CreateTask 已经到达组上限 暂时不创建任务 {0}\t statNum: {1}",
                              *record.CurCreateTaskCount, *record.TaskStarNum);
        return nullptr;
    }
    // A group is first handed out in table order, then at random. With three rows, TaskIndex 0, 1
    // and 2 give each row once; it then stays at 3 and every further task is a random pick.
    bool isInOrder = record.TaskIndex < group.size();
    const MergeTask* row = isInOrder ? group[*record.TaskIndex] : ExtendMethods::RandomPickOne(group);
    if (isInOrder) ++record.TaskIndex;
    ++record.CurCreateTaskCount;
    return &AddTask(*row, false);
}

// Fills a new saved task from its row. Items, star number and reward type are stored twice: the
// Org fields keep the row's values, while AddTask may change the others.
StorageTaskItem& TaskModuleManager::AddTo(TaskList& list, const MergeTask& config, TaskType type, int headIndex) {
    StorageTaskItem& task = list.Add();
    // Must be set before GetOnlyId, which picks the prefix and the counter by it.
    task.TaskType = type;
    GetOnlyId(task);
    task.Id = config.id;
    task.HeadIndex = headIndex;
    task.OrgItemIds.AddRange(config.item_id);
    task.ItemIds.AddRange(config.item_id);
    task.OrgItemNums.AddRange(config.item_num);
    task.ItemNums.AddRange(config.item_num);
    // One flag for each item; GetTaskDemands looks no further than this list reaches.
    task.FinishedState.AddRange(List<bool>(config.item_id.size(), false));
    task.OrgStarNum = task.StarNum = config.rewardNum;
    task.OrgRewardType = task.RewardTpe = config.rewardType;
    task.RewardCoins = config.rewardCoins;
    return task;
}

StorageTaskItem& TaskModuleManager::AddTask(const MergeTask& config, bool isHard) {
    // The head is chosen before AddTo adds the task, so the new task doesn't count among the heads
    // in use.
    StorageTaskItem& task = AddTo(CurTaskList(), config, MainTask, RandomHeadIndex());
    task.IsHard = isHard;
    // Tuning swaps item ids position by position, and the numbers wanted stay as they are. The
    // result must therefore not be longer than the row's item list.
    List<int> tuned = MergeDifficultyManager::DifficultyLogic(config.item_id);
    for (int i = 0; i < tuned.size(); ++i) task.ItemIds.Set(i, tuned[i]);
    task.StarNum = MergeProductionManager::ProductionLogic(config.rewardNum);
    DebugUtil::Log("Merge----AddTask = {0}", config.id);
    return task;
}

// Prefers a head that no open main task shows; order tasks aren't looked at. With heads 1 to 5 and
// tasks on 2 and 4, it picks from 1, 3 and 5. Once all are taken, heads repeat.
int TaskModuleManager::RandomHeadIndex() {
    List<int> free;
    for (int head = 1; head <= GlobalData::headSkeletonNum; ++head) free.push_back(head);
    for (const StorageTaskItem& task : CurTaskList()) free.Remove(task.HeadIndex);
    return free.empty() ? SharedRandom().IntUpTo(1, GlobalData::headSkeletonNum) : ExtendMethods::RandomPickOne(free);
}

// Writes as well as reads: a main or order task without an id gets one on the first call and keeps
// it. With the main counter at 7 the task becomes "M_7" and the counter 8. Orders count
// separately, so "O_7" may exist too. Other types come back unchanged.
Text TaskModuleManager::GetOnlyId(StorageTaskItem& task) {
    bool lacksOne = task.OnlyId->IsEmpty() || *task.OnlyId == "none";
    if (lacksOne && (task.TaskType == MainTask || task.TaskType == OrderTask)) {
        Saved<int64_t>& next = task.TaskType == MainTask ? Record().MainTaskOnlyId : Record().OrderTaskOnlyId;
        task.OnlyId = Format(task.TaskType == MainTask ? "M_{0}" : "O_{0}", *next);
        ++next;
    }
    return task.OnlyId;
}

// --- asking ----------------------------------------------------------------------------------------------------------

StorageTaskItem* TaskModuleManager::GetTaskItem(const Text& onlyId) {
    // Going through GetOnlyId gives an id to any task met on the way that still lacks one.
    for (TaskList* list : {&CurTaskList(), &CurOrderTaskList()})
        for (StorageTaskItem& task : *list)
            if (GetOnlyId(task) == onlyId) return &task;
    return nullptr;
}

// Goes by the row's id, so a row that was handed out several times counts as complete after the
// first.
bool TaskModuleManager::IsCompleteTask(int id) {
    return std::ranges::any_of(Record().CompletedTasks, [&](const StorageTaskItem& task) { return task.Id == id; });
}

// Compares a count with the number of rows, not the ids. An empty table counts as complete, which
// keeps Init from creating a task.
bool TaskModuleManager::IsCompleteAllTask() { return CompleteTaskNum() >= TaskRows().size(); }

int TaskModuleManager::GetCurMaxTaskID() {
    int highest = -1;
    for (const StorageTaskItem& task : CurTaskList()) highest = std::max(highest, *task.Id);
    return highest;
}

// Searches the main task table only, while IsHardTask also finds rows of the hard task table.
const MergeTask* TaskModuleManager::GetTaskConfig(int taskId) { return FirstRowOf(TaskRows(), &MergeTask::id, taskId); }

// Decided by the row's tag, not by the IsHard flag saved with the task.
bool TaskModuleManager::IsHardTask(int id) {
    const MergeTask* row = TaskConfigManager::Instance().GetTableTaskConfig(id);
    return row && row->difficult_tag == 1;
}

List<StorageTaskItem*> TaskModuleManager::GetHardTask() {
    List<StorageTaskItem*> hard;
    for (StorageTaskItem& task : CurTaskList())
        if (IsHardTask(task.Id)) hard.push_back(&task);
    return hard;
}

// Adds up what is still unfinished, by item. Items [101, 102, 101] with numbers [2, 1] and only
// the second finished give 3 of item 101, because a missing number counts as 1.
ItemCounts TaskModuleManager::GetTaskDemands(const StorageTaskItem* task) {
    ItemCounts demands;
    if (!task) return demands;
    for (int i = 0; i < std::min(task->ItemIds.size(), task->FinishedState.size()); ++i)
        if (!task->FinishedState[i]) demands[task->ItemIds[i]] += i < task->ItemNums.size() ? task->ItemNums[i] : 1;
    return demands;
}

bool TaskModuleManager::IsTaskNeedItem(int id, bool isMain) {
    // The id must be listed, still unfinished and in a task that is shown. The cheap look at
    // ItemIds comes first and saves building the demands for most tasks.
    for (StorageTaskItem& task : isMain ? CurTaskList() : CurOrderTaskList())
        if (task.ItemIds.Contains(id) && GetTaskDemands(&task).contains(id) && IsShown(task)) return true;
    return false;
}

bool TaskModuleManager::IsTaskNeedInLineItem(int id) {
    const MergeItem* item = ItemRow(id);
    if (!item) return false;
    // An item of level 3 counts for a task that wants level 3 or 5 of its line, but not level 2,
    // since merging only leads upwards. Items that the task has already finished count here too.
    auto isAbove = [&](int wantedId) {
        const MergeItem* wanted = ItemRow(wantedId);
        return wanted && wanted->in_line == item->in_line && wanted->level >= item->level;
    };
    for (StorageTaskItem& task : CurTaskList())
        if (IsShown(task) && std::ranges::any_of(task.ItemIds, isAbove)) return true;
    return false;
}

// A reward type below 1 stands for stars, so StarCount includes such tasks.
int TaskModuleManager::GetRewardType(const StorageTaskItem* task) {
    if (!task) return -1;
    return task->RewardTpe < 1 ? int(ResourceType::DecoCoin) : *task->RewardTpe;
}

// A task pays at least 1, even with a saved StarNum of 0; only a null task gives 0.
int TaskModuleManager::GetRewardNum(const StorageTaskItem* task) { return task ? std::max(1, *task->StarNum) : 0; }

}  // namespace merge
