// The two ways to complete a task, item by item or all at once, and the books that follow both.
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/merge/common/setting_manager.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/model/merge_user_data.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

// Outside a development build the list of ids has no effect.
bool TaskModuleManager::IsDebugCompleteTask(const Text& onlyId) const {
    return Engine::Current().isDevelopment && debugCompleteTaskIds.Contains(onlyId);
}

void TaskModuleManager::FinishCurTask(StorageTaskItem* task, bool creatTask, int itemIndex) {
    Bus().DispatchEvent(EventEnum::RefreshUI);
    if (!task) return;
    // Asked before the flag below is set: the demands leave out what has been handed in, so
    // afterwards this entry would no longer be among them.
    bool isOnBoard = !BoardModel().GetTaskCompleteItemIndex(GetTaskDemands(task)).empty();
    task->FinishedState.Set(itemIndex, true);
    if (!isOnBoard && !IsDebugCompleteTask(GetOnlyId(*task))) return;
    // `task` may be gone after this, and the lines below don't touch it.
    if (creatTask) CompleteTask(*task);
    Bus().DispatchEvent(EventEnum::TASKBOX_PLAYANIM);
    ShakeManager::ShakeLight();
    Bus().DispatchEvent(EventEnum::TASK_REFRESH);
}

std::optional<TaskModuleManager::NewTasks> TaskModuleManager::HandIn(
    const Text& onlyId, const Function<void(const List<int>&)>& beforeTaking) {
    StorageTaskItem* task = GetTaskItem(onlyId);
    if (!task) return std::nullopt;
    ItemCounts demands = GetTaskDemands(task);
    // A task with nothing left to demand doesn't count as met, so a card can't complete it this
    // way.
    bool isMet = !demands.empty() && BoardModel().IsEnoughCount(demands);
    if (!isMet && !IsDebugCompleteTask(onlyId)) return std::nullopt;

    // The reward is read here because CompleteTask moves the task out of its list.
    if (GetRewardType(task) == int(ResourceType::DecoCoin)) MergeHome().TotalDecoCoin += GetRewardNum(task);
    beforeTaking(isMet ? BoardModel().GetTaskCompleteItemIndex(demands) : List<int>());
    // Before the next order is made, which may ask for something that lies on the board.
    BoardModel().Consume(demands);
    NewTasks following = CompleteTask(*task);
    Bus().DispatchEvent(EventEnum::TASK_REFRESH);
    return following;
}

// --- the books -------------------------------------------------------------------------------------------------------

void TaskModuleManager::MoveTask(StorageTaskItem& task, TaskList& from, TaskList& to) {
    // The place is looked up while the entry is still whole, before its contents are moved away.
    // After RemoveAt, `task` no longer refers to the task that was passed in.
    int index = from.IndexOf(task);
    to.Add(std::move(task));
    from.RemoveAt(index);
}

TaskModuleManager::NewTasks TaskModuleManager::CompleteTask(StorageTaskItem& task) {
    if (task.TaskType == MainTask) return CompleteMainTask(task);
    // A task of any other type stays where it is, and nothing follows it.
    return task.TaskType == OrderTask ? CompleteOrderTask(task, false) : NewTasks();
}

TaskModuleManager::NewTasks TaskModuleManager::CompleteMainTask(StorageTaskItem& task) {
    MoveTask(task, CurTaskList(), Record().CompletedTasks);
    Bus().DispatchEventImmediately(EventEnum::TASKBOX_REFRESH);
    // Once ten have been created, no more come until the open ones are gone. The last of them
    // resets the count and starts the next group, from which the task below is then made.
    if (Record().CurCreateTaskCount >= TaskGroupMaxCount) {
        if (!CurTaskList().empty()) return {};
        Record().CurCreateTaskCount = 0;
        CreateTaskBox();
    }
    StorageTaskItem* next = IsCompleteAllTask() ? nullptr : CreateTask();
    return next ? NewTasks{*next->OnlyId} : NewTasks();
}

void TaskModuleManager::CreateTaskBox() {
    StorageTaskGroup& record = Record();
    record.TaskBoxId = -1;
    // An index of -1 or 0 becomes 1. The last row repeats: with five rows, 4 stays 4.
    record.TaskBoxIndex =
        std::min(std::max(*record.TaskBoxIndex, 0) + 1, TaskConfigManager::Instance().TaskBox.size() - 1);
}

}  // namespace merge
