/*
 * Runs a chain of tasks whose whole state lives in the saved record. A step's task is drawn as
 * Ready, passes through Unlocking to Counting when the player unveils it, becomes Done when its
 * target is met, and Claimed when it is paid, which draws the next step's task. Level results,
 * orders, dishes and likes feed the count, and Refresh decides when it is enough. Changes that
 * open windows must show are announced with RefreshUI. Events that ended with a prize unclaimed
 * are settled later by TryAutoClaim.
 */
#include "game/events/exclusive_decoration/exclusive_decoration_activity_model.h"

#include "engine/base/random.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/exclusive_decoration/exclusive_decoration_reports.h"
#include "game/events/exclusive_decoration/exclusive_prizes.h"
#include "game/events/exclusive_decoration/exclusive_windows.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::exclusive_decoration {

using Model = ExclusiveDecorationActivityModel;

static auto& Records() { return GetStorage<StorageActivity>().ActivityExclusiveDecoration; }
static void SetState(TaskData& task, TaskState state) { task.State = int(state); }
static void TellWindows() { EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUI); }

// --- config and record -----------------------------------------------------------------------------------------------

const ExclusiveDecorationAcitivityConfig* Model::ActivityConfig() {
    return ExclusiveDecorationConfigManager::Instance().GetActivityConfig();
}

const ExclusiveDecorationTaskConfig* Model::GetTaskConfig(int taskId) {
    return ExclusiveDecorationConfigManager::Instance().GetTaskConfig(taskId);
}

// Accepts a config without an activity row, but otherwise wants a frame and a red gem count for
// each step, and a known task with a target above 0 for each candidate. "101,102#201" has two
// steps, so it needs at least two counts and valid rows for 101, 102 and 201. InitTaskData and the
// progress bar rely on this when they index and divide.
bool Model::InitConfigs(TextView configJson) {
    if (!ExclusiveDecorationConfigManager::Instance().InitConfigs(configJson)) return false;
    if (!ActivityConfig()) return true;
    Map<int, List<int>> steps = ActivityConfig()->TaskDict();
    auto isKnown = [](int taskId) { return GetTaskConfig(taskId) && GetTaskConfig(taskId)->Target() > 0; };
    return steps.size() <= std::min(MostSteps, ActivityConfig()->ResCountList.size()) &&
           std::ranges::all_of(steps, [&](const auto& step) { return std::ranges::all_of(step.value, isKnown); });
}

// Unlocking is saved, so a game that ended during the animation would come back with a step that
// no longer answers a tap. Putting it back to Ready lets the player unlock it again.
void Model::InitFromServerData(const ResActivity& entry) {
    ActivityEntity::InitFromServerData(entry);
    if (Records().contains(StorageKey())) ForgetAnimation();
}

StorageCookExclusiveDecorationActivity& Model::GetStorageActivityData() {
    StorageCookExclusiveDecorationActivity& record = RecordIn(Records(), InitTaskData);
    // Copied at each access, so the record follows a changed end time. IsFreeTrial goes by this
    // saved value, also for records of other events.
    record.EndTime = EndTime;
    return record;
}

TaskData* Model::GetTaskData() {
    StorageCookExclusiveDecorationActivity& record = GetStorageActivityData();
    return record.TaskStatusDict.Find(record.Level);
}

// Draws the task of the record's step, and makes it ready.
void Model::InitTaskData(StorageCookExclusiveDecorationActivity& record) {
    if (!ActivityConfig()) return;
    Map<int, List<int>> steps = ActivityConfig()->TaskDict();
    // Later steps get their entries too, though only the present one is drawn, because the gallery
    // shows a frame for each entry.
    for (int step : steps.Keys())
        if (!record.TaskStatusDict.contains(step)) record.TaskStatusDict.Add(step);
    List<int> candidates = steps.Get(record.Level);
    // Covers a step without tasks as well as a level that the config doesn't have. Past this point
    // the level is one of the steps, so its entry was added above and Find can't fail.
    if (candidates.empty()) return;
    TaskData& task = *record.TaskStatusDict.Find(record.Level);
    task.TaskId = candidates[SharedRandom().IntBelow(0, candidates.size())];
    task.TaskType = GetTaskConfig(task.TaskId)->TaskType;
    // Within range, since steps are numbered from 0 and InitConfigs wants at least as many counts
    // as steps. The count is copied to the task, so a later config doesn't change what this one
    // pays.
    task.ResCount = ActivityConfig()->ResCountList[record.Level];
    SetState(task, TaskState::Ready);
}

// --- counting --------------------------------------------------------------------------------------------------------

void Model::InitImmediately() {
    // Orders and dishes count one by one, likes by the number in the event. Every listener may
    // fire at any time, as Count drops what the present task doesn't ask for.
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(this, &Model::OnLevelResult);
    bus.AddEventListener(this, [this](const LikeReceivedEvent& likes) { Count(TaskKind::Likes, likes.LikeCount); });
    GameEventDispatcher& level = GameEventDispatcher::Instance();
    level.AddListener(GameEventConst::C_OrderFinish, this, [this](Ref<Customer>) { Count(TaskKind::Orders, 1); });
    level.AddListener(GameEventConst::C_ProvideFood, this, [this](int, Ref<Customer>) { Count(TaskKind::Dishes, 1); });
}

// Done and Claimed tasks are answered too, so their progress may still move. That is harmless to
// their state, which Refresh changes only up to Counting.
TaskData* Model::CountingTask() {
    TaskData* task = IsActivityOpened() ? GetTaskData() : nullptr;
    return task && StateOf(*task) >= TaskState::Counting ? task : nullptr;
}

void Model::Count(TaskKind kind, int amount) {
    TaskData* task = CountingTask();
    if (!task || task->TaskType != int(kind)) return;
    task->TaskProgress = task->TaskProgress + amount;
    // 0 stands for no level. Targets are above 0, so it can't be taken for the level that a task
    // names.
    Refresh(0);
}

void Model::OnLevelResult(const LevelResultEvent& result) {
    using enum TaskKind;
    TaskData* task = CountingTask();
    if (!task) return;
    TaskKind kind = TaskKind(*task->TaskType);
    bool countsWins = kind == Wins || kind == WinsOrLevel || kind == MoreWins || kind == WinsInARow;
    if (result.IsSuccess && countsWins) task->TaskProgress = task->TaskProgress + 1;
    // A loss breaks the row: win, win, loss, win leaves the progress at 1, 2, 0 and 1.
    if (!result.IsSuccess && kind == WinsInARow) task->TaskProgress = 0;
    Refresh(result.LevelId);
}

// Marks the task Done once its target is met, and tells the windows even if only the progress has
// moved. The test of the state keeps a Claimed task from becoming Done again and being paid twice.
// CanAutoOpen lets TryAutoOpen show the gallery at home.
void Model::Refresh(int levelId) {
    TaskData* task = GetTaskData();
    const ExclusiveDecorationTaskConfig* row = task ? GetTaskConfig(task->TaskId) : nullptr;
    if (!row) return;
    bool isThatLevel = task->TaskType == int(TaskKind::WinsOrLevel) && levelId == row->Target();
    if ((isThatLevel || task->TaskProgress >= row->Target()) && StateOf(*task) <= TaskState::Counting) {
        SetState(*task, TaskState::Done);
        task->CanAutoOpen = true;
    }
    TellWindows();
}

// --- unlocking and claiming ------------------------------------------------------------------------------------------

bool Model::CanShowRedPoint() {
    TaskData* task = GetTaskData();
    return task && (StateOf(*task) == TaskState::Ready || StateOf(*task) == TaskState::Done);
}

void Model::PlayAnimation() {
    if (TaskData* task = GetTaskData()) SetState(*task, TaskState::Unlocking);
}

// Touches nothing but Unlocking, so a call after the unlock has gone through can't set a counting
// task back.
void Model::ForgetAnimation() {
    TaskData* task = GetTaskData();
    if (task && StateOf(*task) == TaskState::Unlocking) SetState(*task, TaskState::Ready);
}

// Starts the count and settles the prize in the same go. With a look to be had, BuildingId names
// it, and IsFreeTrial lends it from then on; with none, LoadResIcon marks the task as paying red
// gems.
void Model::Unlock() {
    int step = GetStorageActivityData().Level;
    ReportUnlocked(step + 1);
    TaskData* task = GetTaskData();
    if (!task) return;
    SetState(*task, TaskState::Counting);
    List<int> candidates = PrizesToBeHad(step == 0);
    if (candidates.empty()) {
        task->LoadResIcon = true;
    } else {
        task->BuildingId = candidates[SharedRandom().IntBelow(0, candidates.size())];
        DebugUtil::Log("专属装扮活动----此时随机到的是已解锁未拥有的高级装扮,BuildingId = {0}", *task->BuildingId);
    }
    StorageManager::Instance().SaveToLocal();  // or a kill would buy another draw
    TellWindows();
}

// A BuildingId of 0 means that no look was drawn, so the task pays its red gems. Counts add up
// over several tasks: two that pay 10 and 20 come to 30.
static void TakePrize(TaskData& task, Prizes& prizes) {
    SetState(task, TaskState::Claimed);
    if (task.BuildingId != 0) return prizes.buildings.push_back(task.BuildingId);
    prizes.rewards[ResourceId::RedGem] += task.ResCount;
}

void Model::Claim() {
    StorageCookExclusiveDecorationActivity& record = GetStorageActivityData();
    TaskData* task = GetTaskData();
    // A second claim finds the task Claimed, or the next one Ready, and so pays nothing.
    if (!task || StateOf(*task) != TaskState::Done) return;
    ReportClaimed(record.Level + 1);
    Prizes prizes;
    TakePrize(*task, prizes);
    ClaimReward(prizes);
    // The last step stays the present one after it is claimed. With three steps the level goes 0,
    // 1, 2 and no further, so the gallery still has a task to show.
    if (record.Level < ActivityConfig()->TaskDict().size() - 1) {
        record.Level = record.Level + 1;
        InitTaskData(record);
    }
    TellWindows();
}

// --- at home ---------------------------------------------------------------------------------------------------------

bool Model::TryAutoOpen() {
    TaskData* task = IsActivityOpened() ? GetTaskData() : nullptr;
    if (!task) return false;
    bool isJustDone = task->CanAutoOpen && !task->IsAutoOpened;
    if (isJustDone) task->IsAutoOpened = true;
    if (!isJustDone && StateOf(*task) != TaskState::Ready) return false;
    ExclusiveDressUpController::Open();
    return true;
}

// Gathers the prizes of all ended records, so that they are shown together. IsCheckEndTime is set
// even where nothing was due, which keeps a record from being gone through again.
bool Model::TryAutoClaim() {
    Prizes prizes;
    for (StorageCookExclusiveDecorationActivity* record : EndedRecordsIn(Records())) {
        if (record->IsCheckEndTime) continue;
        for (auto& [step, task] : record->TaskStatusDict)
            if (StateOf(task) == TaskState::Done) TakePrize(task, prizes);
        record->IsCheckEndTime = true;
    }
    return ClaimReward(prizes);
}

void Model::SendShowEntryBI() {
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown();
}

// A look is lent from its unlock until it is claimed or its event ends, so a Done task still
// lends. All records are searched, not just that of the running event.
bool Model::IsFreeTrial(int buildingId) {
    for (auto& [key, record] : Records()) {
        if (uint64_t(*record.EndTime) <= ServerTime()) continue;
        for (auto& [step, task] : record.TaskStatusDict)
            if (task.BuildingId == buildingId && StateOf(task) != TaskState::Claimed) return true;
    }
    return false;
}

// --- for developers --------------------------------------------------------------------------------------------------

void Model::SetTaskProgress(int progress) {
    // The Refresh that follows can finish the task at once if the new progress reaches the target.
    if (TaskData* task = GetTaskData()) task->TaskProgress = progress;
    Refresh(0);
}

void Model::SetTaskId(int taskId) {
    TaskData* task = GetTaskData();
    if (!task || !GetTaskConfig(taskId)) return;
    task->TaskId = taskId;
    // The type is saved beside the id, and counting goes by the saved one, so both must change
    // together. The progress is kept, and may already satisfy the new task.
    task->TaskType = GetTaskConfig(taskId)->TaskType;
    Refresh(0);
}

void Model::Reset() { Records().Remove(StorageKey()); }

}  // namespace events::exclusive_decoration
