/*
 * Runs the Christmas event as a chain of tasks: it counts what the player does, unlocks one task
 * after another and pays the rewards. Game events reach Count(), which feeds the current task
 * only; SetCount() stores the number and ConfirmState() derives the state from it.
 * UpdateCurrentTaskItemData() walks the chain and sets currentTaskId, which must be done before
 * that serves as an index. Rewards are gathered in Prizes and then granted and shown together,
 * also for events that ended unclaimed.
 */
#include "game/events/christmas/christmas_activity_model.h"

#include "game/config/events/event_config.h"
#include "game/config/time_conversions.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/christmas/christmas_main_controller.h"
#include "game/events/christmas/christmas_notices.h"
#include "game/events/christmas/christmas_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::christmas {

using enum ChristmasTaskState;

void ChristmasActivityModel::InitFromServerData(const ResActivity& entry) {
    // Compared before the base call takes over the new entry. With 0, the first walk through
    // another event's chain does not pass for a change of task.
    if (entry.activityId != ActivityId) currentTaskId = 0;
    ActivityEntity::InitFromServerData(entry);
    // Storage() sets the end only when it makes a record, so an existing one is brought up to date
    // here.
    Storage().EndTime = EndTime;
    // The exchange gives back the old value, so the listeners are added on the first call only. A
    // second set would count each order twice.
    if (!std::exchange(isListening, true)) RegisterEvent();
    UpdateCurrentTaskItemData();
}

bool ChristmasActivityModel::IsActivityOpened() {
    return ActivityEntity::IsActivityOpened() && MeetsConditions(ChristmasConfigManager::Instance().ActivityConfig());
}

StorageCookChristmasActivity& ChristmasActivityModel::Storage() {
    return RecordIn(GetStorage<StorageActivity>().ActivityChristmas, [this](auto& made) { made.EndTime = EndTime; });
}

// --- tasks -----------------------------------------------------------------------------------------------------------

ChristmasTaskItemData ChristmasActivityModel::TaskItemData(int id) {
    // Ids count from 1 and must follow the order of the rows.
    const ChristmasTaskConfig& row = Tasks()[id - 1];
    StorageCookChristmasActivity& record = Storage();
    // Such a task reads the wins of the whole event, so wins from before it was unlocked count as
    // well.
    bool countsAllWins = ChristmasTaskType(row.TaskType) == ChristmasTaskType::PassCountInActivity;
    return {row, record.TaskStateDic.Get(id),
            countsAllWins ? *record.PassCountInActivity : record.TaskCompleteNumberDic.Get(id)};
}

// One that was Available stays so, also when its streak breaks.
void ChristmasActivityModel::ConfirmState(int id) {
    StorageCookChristmasActivity& record = Storage();
    ChristmasTaskItemData task = TaskItemData(id);
    ChristmasTaskState state = Running;
    // The task before need only be fulfilled, not claimed, to unlock this one. Since its stored
    // state is read, tasks have to be confirmed in the order of their ids.
    if (id > 1 && record.TaskStateDic.Get(id - 1) < Available)
        state = Lock;
    else if (record.FinishTaskList.Contains(id))
        state = IsGot;
    else if (task.TaskState == Available || task.Progress() >= 1)
        state = Available;
    // Leaving here also keeps a fulfilled task from being reported at each call.
    if (state == task.TaskState) return;
    record.TaskStateDic.Set(id, state);
    if (state == Available) ReportTaskFulfilled(id);
}

// The last unlocked task becomes the current one. If task 1 is claimed, 2 waits to be claimed, 3
// runs and 4 is locked, that is 3.
void ChristmasActivityModel::UpdateCurrentTaskItemData() {
    int before = currentTaskId;
    for (const ChristmasTaskConfig& row : Tasks()) {
        ConfirmState(row.Id);
        if (Storage().TaskStateDic.Get(row.Id) != Lock) currentTaskId = row.Id;
    }
    if (before != 0 && before != currentTaskId) isTaskChange = true;
}

void ChristmasActivityModel::UpdateAndSendRefreshEvent() {
    UpdateCurrentTaskItemData();
    EventDispatcher::Instance().DispatchEvent(EventEnum::Christmas2021_Refresh);
}

bool ChristmasActivityModel::IsRewardExist() {
    return std::ranges::any_of(
        Tasks(), [this](const ChristmasTaskConfig& row) { return Storage().TaskStateDic.Get(row.Id) == Available; });
}

List<int> ChristmasActivityModel::BuildingList() {
    List<int> buildings;
    for (const ChristmasTaskConfig& row : Tasks())
        for (int buildingId : row.ItemIdList()) buildings.push_back(buildingId);
    return buildings;
}

// --- counting --------------------------------------------------------------------------------------------------------

void ChristmasActivityModel::RegisterEvent() {
    EventDispatcher::Instance().AddEventListener(this, &ChristmasActivityModel::OnLevelResult);
    EventDispatcher::Instance().AddEventListener(this, &ChristmasActivityModel::OnLikeReceived);
    GameEventDispatcher& level = GameEventDispatcher::Instance();
    level.AddListener(GameEventConst::C_OrderFinish, this,
                      [this](Ref<Customer>) { Count(ChristmasTaskType::OrderFinish, 1); });
    level.AddListener(GameEventConst::C_ProvideFood, this,
                      [this](int, Ref<Customer>) { Count(ChristmasTaskType::ProvideFood, 1); });
}

void ChristmasActivityModel::OnLevelResult(const LevelResultEvent& result) {
    if (!IsActivityOpened()) return;
    // Takes the whole streak back: a count of 3 gets -3 and is 0 again. Count() drops this unless
    // the current task is a running WinStreak.
    if (!result.IsSuccess) return Count(ChristmasTaskType::WinStreak, -CurrentTaskItemData().TaskCompleteNumber);
    // Must come before Count(), as ConfirmState() reads this total for a PassCountInActivity task
    // and would otherwise be one win behind.
    Storage().PassCountInActivity = Storage().PassCountInActivity + 1;
    // The current task has one type, so at most one of the three calls counts.
    for (auto type :
         {ChristmasTaskType::PassCount, ChristmasTaskType::PassCountInActivity, ChristmasTaskType::WinStreak})
        Count(type, 1);
}

void ChristmasActivityModel::OnLikeReceived(const LikeReceivedEvent& likes) {
    Count(ChristmasTaskType::Like, likes.LikeCount);
}

void ChristmasActivityModel::Count(ChristmasTaskType type, int count) {
    if (!IsActivityOpened() || ChristmasTaskType(Tasks()[currentTaskId - 1].TaskType) != type) return;
    ChristmasTaskItemData task = CurrentTaskItemData();
    // Once a task is fulfilled its number stands still.
    if (task.TaskState == Running) SetCount(currentTaskId, Storage().TaskCompleteNumberDic.Get(currentTaskId) + count);
}

// Confirms this task alone. The next one unlocks when UpdateCurrentTaskItemData() walks the chain
// again.
void ChristmasActivityModel::SetCount(int id, int count) {
    Storage().TaskCompleteNumberDic.Set(id, count);
    ConfirmState(id);
}

// --- rewards ---------------------------------------------------------------------------------------------------------

namespace {

// Collects the rewards of one or more tasks, so that a single window can show them. Taking marks
// the tasks in the record but grants nothing; GrantAndShow() has to follow, once.
struct Prizes {
    RewardSet items;
    List<int> buildings;

    void Take(const ChristmasTaskConfig& task, StorageCookChristmasActivity& record) {
        record.TaskStateDic.Set(task.Id, IsGot);
        // ConfirmState() derives IsGot from this list, so the state set above would not last
        // without it.
        if (!record.FinishTaskList.Contains(task.Id)) record.FinishTaskList.Add(task.Id);
        // Equal items add up: 2 and 3 of the same id are granted and shown as 5.
        for (auto [id, count] : RewardSetOf(task.Reward)) items[id] += count;
        if (task.Style() != ChristmasTaskConfig::RewardStyle::Building) return;
        for (int buildingId : task.ItemIdList()) buildings.push_back(buildingId);
    }
    void TakeAll(const List<ChristmasTaskConfig>& tasks, StorageCookChristmasActivity& record) {
        for (const ChristmasTaskConfig& task : tasks)
            if (record.TaskStateDic.Get(task.Id) == Available) Take(task, record);
    }

    void GrantAndShow(const Text& data1) const {
        for (auto [id, count] : items)
            CommonUtils::AddReward(id, count, {ItemChangeReason::ReturnReward, data1}, false);
        for (int buildingId : buildings) TownPrizes::UnlockDecoBuilding(buildingId);
        // Holds its own copy of the buildings, because the Prizes are a local of the caller and
        // may be gone when this runs.
        auto present = [shown = buildings] { TownPrizes::Present(shown); };
        // With items, the buildings wait for the reward window; without, they are presented right
        // away.
        items.empty() ? present() : CommonGetRewardController::Open(items, RewardSource::Other, {}, true, present);
    }
};

}  // namespace

void ChristmasActivityModel::Claim(int id) {
    ChristmasTaskItemData task = TaskItemData(id);
    if (task.TaskState != Available) return;
    ReportTaskClaimed(id);
    Prizes prizes;
    prizes.Take(task.TaskConfig, Storage());
    prizes.GrantAndShow(ToText(id));
    UpdateAndSendRefreshEvent();
}

// Pays what was fulfilled but not claimed in ended events, and returns whether there was anything.
// Several records end up in one window.
bool ChristmasActivityModel::TryAutoClaim() {
    Prizes prizes;
    for (StorageCookChristmasActivity* record : EndedRecordsIn(GetStorage<StorageActivity>().ActivityChristmas)) {
        if (record->IsCheckEndTime) continue;
        // Read from the config kept in the record, since the loaded one may belong to a later
        // event. A record without tasks is passed over unmarked and looked at again next time.
        List<ChristmasTaskConfig> tasks = ChristmasConfigManager::TasksOf(*record->ActivityConfig);
        if (tasks.empty()) continue;
        prizes.TakeAll(tasks, *record);
        record->ActivityConfig = Text("");
        // Keeps the record from being paid again at the next call.
        record->IsCheckEndTime = true;
    }
    prizes.GrantAndShow("");
    return !prizes.items.empty() || !prizes.buildings.empty();
}

// --- at home ---------------------------------------------------------------------------------------------------------

bool ChristmasActivityModel::TryAutoOpenMain() {
    if (!IsActivityOpened() || Storage().FinishTaskList.size() == Tasks().size()) return false;
    // The first call of a day goes to the notice. Later ones open the main window only if the
    // current task has changed, and the exchange below lets each change do so once.
    if (OnceADay(Storage().AutoOpenDay)) return bool(ChristmasNoticeController::Open());
    UpdateCurrentTaskItemData();
    if (std::exchange(isTaskChange, false)) ChristmasMainController::Open();
    return false;
}

void ChristmasActivityModel::InitUIModels() {
    int64_t today = CommonUtils::GetZeroTimeStamp();
    // The stored day also holds if the clock is set back: an earlier day reports nothing.
    if (today <= Storage().DayTimeStamp) return;
    Storage().DayTimeStamp = today;
    ReportEntryShown();
}

// --- for the developers ----------------------------------------------------------------------------------------------

void ChristmasActivityModel::Reset() {
    // Copied first, because the config goes with the removed record and has to be put into the
    // fresh one that Storage() makes.
    Text config = Storage().ActivityConfig;
    GetStorage<StorageActivity>().ActivityChristmas.Remove(StorageKey());
    Storage().ActivityConfig = config;
    UpdateAndSendRefreshEvent();
}

void ChristmasActivityModel::SetCurrentNumber(int number) {
    if (!IsActivityOpened()) return;
    ChristmasTaskItemData task = CurrentTaskItemData();
    // Progress of this type comes from the event's total, so raising the task's own number alone
    // would change nothing.
    if (ChristmasTaskType(task.TaskConfig.TaskType) == ChristmasTaskType::PassCountInActivity)
        Storage().PassCountInActivity = task.TaskCompleteNumber + number;
    SetCount(currentTaskId, task.TaskCompleteNumber + number);
    UpdateAndSendRefreshEvent();
}

void ChristmasActivityModel::SetCurrentTaskDone() {
    if (!IsActivityOpened()) return;
    ChristmasTaskItemData task = CurrentTaskItemData();
    // Passes the difference, as SetCurrentNumber() adds: with 4 of 10 done, it adds 6.
    SetCurrentNumber(task.TaskConfig.RequiredNumber() - task.TaskCompleteNumber);
}

void ChristmasActivityModel::GetAllAvailableReward() {
    Prizes prizes;
    prizes.TakeAll(Tasks(), Storage());
    prizes.GrantAndShow("");
    UpdateAndSendRefreshEvent();
}

void ChristmasActivityModel::GetAllAvailableRewardOnActivityEnd(bool isSimulate) {
    if (GetActivityLeftTime() > 0 && !isSimulate) return;
    // Must precede Reset(), which drops the states that tell what can be claimed.
    GetAllAvailableReward();
    Reset();
}

}  // namespace events::christmas
