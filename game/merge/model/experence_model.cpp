/*
 * Level and experience live in the merge save. Adding experience changes only the total; LevelUp
 * compares that total with the row of the present level and raises the level by one. UnlockManager
 * reads a threshold from the global table and holds it against the level or against finished
 * tasks.
 */
#include "game/merge/model/experence_model.h"

#include "game/config/events/event_config.h"
#include "game/merge/common/merge_events.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/tables/table_holders.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

// A save that holds 0 reads as level 1.
int ExperenceModel::GetLevel() { return std::max(1, *MergeHome().Level); }
void ExperenceModel::SetLevel(int level) { MergeHome().Level = std::max(1, level); }
int ExperenceModel::GetExp() { return MergeHome().Exp; }
void ExperenceModel::AddExp(int exp) { MergeHome().Exp += exp; }

// Counts rows, so levels are taken to run from 1 without gaps: with 10 rows, 10 is the top.
bool ExperenceModel::IsMaxLevel() { return GetLevel() >= GameConfigManager::Instance().LevelList.size(); }

const MergeLevel* ExperenceModel::GetCurrentLevelConfig() {
    return FirstRowOf(GameConfigManager::Instance().LevelList, &MergeLevel::lv, GetLevel());
}

int ExperenceModel::GetCurrentLevelTotalExp() {
    const MergeLevel* row = GetCurrentLevelConfig();
    // A level without a row gives -1 too, which IsCanLevelUp takes as a no.
    return row && !IsMaxLevel() ? row->xp : -1;
}

bool ExperenceModel::IsCanLevelUp() {
    int needed = GetCurrentLevelTotalExp();
    return needed >= 0 && GetExp() >= needed;
}

void ExperenceModel::LevelUp() {
    if (!IsCanLevelUp()) return;
    SetLevel(GetLevel() + 1);
    Bus().DispatchEvent(MergeEvent::DO_REFRESH_EXPERENCE);
}

// With xp 100 and 250 in the first two rows and 260 earned, level 1 goes to 2 and then 3, with a
// refresh for each. At the top the needed total is -1, which ends the loop.
void ExperenceModel::AutoLevelUp() {
    while (IsCanLevelUp()) LevelUp();
}

int UnlockManager::GetUnlockParam(MergeUnlockType type) {
    int forced = TaskModule().debug_OrderTaskOpenLevel;
    if (type == MergeUnlockType::OrderTask && forced >= 1) return forced;
    // Indexed by the enum's value, so the order here must follow MergeUnlockType.
    constexpr TextView keys[] = {"shop_unlock",       "Bubble_unlock",     "package_unlock",    "customer_gift_unlock",
                                 "balloon_unlock",    "item_sell_unlock",  "daily_task_unlock", "task_list_unlock",
                                 "LikeUsUnlockLevel", "RateUsUnlockLevel", "order_task_unlock", "gift_bag_link_unlock"};
    return size_t(type) < std::size(keys) ? GlobalConfigManager::GetNumValue(keys[size_t(type)]) : 0;
}

// The same number is read in three ways: 8 means task 8 for the bag, 8 finished tasks for orders,
// level 8 for balloons.
bool UnlockManager::IsOpen(MergeUnlockType type) {
    int threshold = GetUnlockParam(type);
    switch (type) {
        case MergeUnlockType::GameStore:
        case MergeUnlockType::Bag:
            return TaskModule().IsCompleteTask(threshold);
        case MergeUnlockType::DailyTask:
        case MergeUnlockType::OrderTask:
            return TaskModule().CompleteTaskNum() >= threshold;
        default:
            return ExperenceModel::GetLevel() >= threshold;
    }
}

}  // namespace merge
