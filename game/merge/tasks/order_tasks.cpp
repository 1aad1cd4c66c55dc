// The orders of the day: two at first, one more for each that goes, ten in all.
#include "game/core/collections/random_choice.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/common/common_utils.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

// A main task's row with a rolled reward; one item that lies on the board; a row of the hard orders.
enum OrderKind { NormalOrder, FrankOrder, HardOrder };
// With the usual limit of 10, an item of level 9 can still be asked for and one of level 10
// cannot, since the test for it is strict.
constexpr int OrdersAtDawn = 2, UsualFrankLevelLimit = 10;

static bool IsUnLockOrderTask() { return UnlockManager::IsOpen(UnlockManager::MergeUnlockType::OrderTask); }

// --- the day ---------------------------------------------------------------------------------------------------------

// The next midnight at the latest: a later one was noted while the clock was ahead.
static int64_t NextOrdersAt(StorageTaskGroup& record) {
    if (record.OrderTaskRefreshTime > Utils::GetTomorrowTimestamp())
        record.OrderTaskRefreshTime = Utils::GetTomorrowTimestamp();
    return record.OrderTaskRefreshTime;
}

bool TaskModuleManager::IsCanRefreshOrderTask() {
    // Strictly earlier, so nothing is due in the very second of the noted time. A noted time of 0
    // lies before any present time, which is how InitOrderTask forces a deal.
    return IsUnLockOrderTask() && NextOrdersAt(Record()) < KD4::CommonUtils::GetTimeStampSecond();
}

bool TaskModuleManager::IsFirstOpenOrderTask() {
    // Equal, not at least: one more completed main task and this is false again. InitOrderTask
    // ends it too, by setting IsInitOrderTask.
    return !Record().IsInitOrderTask &&
           CompleteTaskNum() == UnlockManager::GetUnlockParam(UnlockManager::MergeUnlockType::OrderTask);
}

bool TaskModuleManager::IsCompleteOrderTask() {
    // Both tests are needed. The count reaches ten when the tenth order is dealt, while that order
    // is still open, and the list may also be empty before the day's deal.
    return IsUnLockOrderTask() && Record().CurCreateOrderTaskCount >= TaskGroupMaxCount && CurOrderTaskList().empty();
}

int TaskModuleManager::SecondsToNextOrders() {
    // The clamp comes before the cast to int, so a time that has passed gives 0 and not a negative
    // number.
    return int(std::max<int64_t>(NextOrdersAt(Record()) - KD4::CommonUtils::GetTimeStampSecond(), 0));
}

Text TaskModuleManager::GetLeftTime() { return KD4::CommonUtils::DisplayTimeStr(SecondsToNextOrders()); }

void TaskModuleManager::InitOrderTask(bool isForce) {
    // This only gets past the clock. Orders that are still locked stay so, even when forced.
    if (isForce) Record().OrderTaskRefreshTime = 0;
    if (!IsCanRefreshOrderTask()) return;
    Record().IsInitOrderTask = true;
    // Must come before the orders are made: CreateOrderTask reads the count and the kinds that are
    // set here. After a full day the count would still be ten, and no order would follow.
    RefreshOrderTask();
    for (int i = 0; i < OrdersAtDawn; ++i) CreateOrderTask();
    Bus().DispatchEventImmediately(EventEnum::ORDERTASK_REFRESH);
}

// Orders still open from the day before are dropped, without a place among the completed or the
// deleted ones.
void TaskModuleManager::RefreshOrderTask() {
    StorageTaskGroup& record = Record();
    record.OrderTaskRefreshTime = Utils::GetTomorrowTimestamp();
    record.CurCreateOrderTaskCount = 0;
    if (!record.OrderTaskDifficulty.empty()) record.OrderTaskDifficulty.Clear();
    if (!record.CurOrderTasks.empty()) record.CurOrderTasks.Clear();
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    // The list of kinds then stays empty, and CreateOrderTask takes each order for a normal one.
    if (!common) return;
    List<int> kinds;
    // The config gives a number of orders for each kind, by its place in OrderKind: {7, 2, 1}
    // becomes seven 0s, two 1s and one 2, which are then shuffled.
    for (int kind = 0; kind < common->OrderDifficultyRoll.size(); ++kind)
        for (int i = 0; i < common->OrderDifficultyRoll[kind]; ++i) kinds.push_back(kind);
    IListExtensions::Shuffle(kinds);
    record.OrderTaskDifficulty.AddRange(kinds);
}

TaskModuleManager::NewTasks TaskModuleManager::CompleteOrderTask(StorageTaskItem& task, bool isDelete) {
    // `task` refers into the open list, so it must not be used after this line.
    MoveTask(task, CurOrderTaskList(), isDelete ? Record().DelOrderTasks : Record().CompletedOrderTasks);
    StorageTaskItem* next = CreateOrderTask();
    return next ? NewTasks{*next->OnlyId} : NewTasks();
}

// --- one order -------------------------------------------------------------------------------------------------------

StorageTaskItem* TaskModuleManager::CreateOrderTask() {
    StorageTaskGroup& record = Record();
    int made = record.CurCreateOrderTaskCount;
    if (made >= TaskGroupMaxCount) return nullptr;
    // `made` is also the place of the new order in the day, from 0. Places past the end of the
    // drawn kinds are normal orders.
    int kind = made < record.OrderTaskDifficulty.size() ? record.OrderTaskDifficulty[made] : NormalOrder;
    StorageTaskItem* order = kind == HardOrder    ? CreateHardOrderTask()
                             : kind == FrankOrder ? CreateFrankOrderTask()
                                                  : nullptr;
    // Also the way out for a frank or hard order that could not be made. Its place in the day is
    // used up all the same.
    if (!order) order = CreateNormalOrderTask();
    // A failed attempt isn't counted, so the next call tries the same place again.
    if (order) ++record.CurCreateOrderTaskCount;
    return order;
}

const MergeOrderRewardRoll* TaskModuleManager::GetRewardRoll() {
    return ExtendMethods::RandomPickOne(TaskConfigManager::Instance().GetOrderRewardRolls(StarCount()));
}

static MergeTask Paying(MergeTask order, const MergeOrderRewardRoll* roll) {
    // `order` is a copy, so the table's row keeps its own reward. Without a roll that reward is
    // what the order pays.
    if (roll) std::tie(order.rewardType, order.rewardNum) = std::tie(roll->reward_id, roll->reward_num);
    return order;
}

StorageTaskItem* TaskModuleManager::CreateNormalOrderTask() {
    const MergeTask* row = ExtendMethods::RandomPickOne(GroupFor(StarCount()));
    if (row) return &AddTo(CurOrderTaskList(), Paying(*row, GetRewardRoll()), OrderTask, RandomHeadIndex());
    DebugUtil::LogWarning("CreateOrderTask  普通订单任务列表有误 \t statNum: {0}", StarCount());
    return nullptr;
}

StorageTaskItem* TaskModuleManager::CreateFrankOrderTask() {
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    int levelLimit = common ? common->CoolOrderMax : UsualFrankLevelLimit;
    List<int> candidates;
    for (int index = 0; index < BoardModel().GetBoardCount(); ++index) {
        // An item is noted once for each open cell it lies on, so one that lies on three cells has
        // three entries in the draw.
        const MergeItem* item = BoardModel().IsOpen(index) ? BoardModel().RowAt(index) : nullptr;
        if (item && item->level < levelLimit && !item->IsResource() && item->order_possible)
            candidates.push_back(item->id);
    }
    // A normal order can do without a roll, but here the roll also gives the order its id.
    const MergeOrderRewardRoll* roll = candidates.empty() ? nullptr : GetRewardRoll();
    if (!roll) return nullptr;
    MergeTask order;
    order.id = roll->id;
    order.item_id = {ExtendMethods::RandomPickOne(candidates)};
    order.item_num = {1};
    return &AddTo(CurOrderTaskList(), Paying(order, roll), OrderTask, RandomHeadIndex());
}

StorageTaskItem* TaskModuleManager::CreateHardOrderTask() {
    Map<int, List<const MergeTask*>> groups;
    for (const MergeTask& row : TaskConfigManager::Instance().TableHardOrders) groups[row.star_num].push_back(&row);
    if (groups.empty()) return nullptr;
    // With groups for 10, 20 and 30 stars in that order, 15 stars lead to the group of 20 and 30
    // stars to that of 30. For 45 none is found, and the last group serves.
    auto first = std::ranges::find_if(groups, [stars = StarCount()](auto& group) { return group.key >= stars; });
    const MergeTask* row = ExtendMethods::RandomPickOne(first != groups.end() ? first->value : groups.back().value);
    // A hard order pays what its own row says; no reward is rolled.
    return &AddTo(CurOrderTaskList(), *row, OrderTask, RandomHeadIndex());
}

}  // namespace merge
