/*
 * Keeps the player's side of the ranking: his score, a chain of tasks that are claimed in order,
 * and one box for his final rank. AddScore feeds two counters of the same saved record:
 * CollectionNumber, which decides the rank, and TaskCollectionNumber, which starts from 0 for each
 * task and stops at its target. Targets, boxes and rewards are cut out of the texts in the first
 * config row. ClameTaskReward moves the chain on; after the end TakeResult first credits the
 * robots with their last hours, so that ClameRankReward pays for the final rank.
 */
#include "game/events/collection_rank/collection_rank_activity_model.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::collection_rank {

constexpr int LastRankWithOwnBox = 3, LastRankWithBox = 10;

// Gives an empty row where GetCollectionRankConfig would give null, so the callers below need no
// check. The reference points into the list of the tables, so don't keep it across a new
// InitConfigs.
static const CollectionRankActivityConfig& RankingRow() {
    static const CollectionRankActivityConfig none;
    return RankingTables().CollectionRankActivityConfigs.empty()
               ? none
               : RankingTables().CollectionRankActivityConfigs.front();
}

// Tasks count from 1, entries from 0: of "10#20#30" task 2 gets "20", while tasks 0 and 4 get
// empty text, which the parsing callers turn into 0.
static Text EntryOfTask(const Text& column, TextView separator, int taskId) {
    if (column.IsEmpty()) return "";
    List<Text> entries = Split(column, separator);
    return taskId >= 1 && taskId <= entries.size() ? entries[taskId - 1] : "";
}

// Readable tables without a ranking row count as a failure too.
bool CollectionRankActivityModel::InitConfigs(TextView configJson) {
    return RankingTables().InitConfigs(configJson) && RankingTables().GetCollectionRankConfig();
}

void CollectionRankActivityModel::InitFromServerData(const ResActivity& entry) {
    ActivityEntity::InitFromServerData(entry);
    BuildRankList();
}

// Scoring needs this, claiming doesn't: what was earned can still be taken after the end.
bool CollectionRankActivityModel::IsActivityOpened() {
    return ActivityEntity::IsActivityOpened() && MeetsConditions(&RankingRow());
}

// Even a plain getter such as GetScore comes through here, so the first read may already draw the
// robots.
StorageCookCollectionRankActivity& CollectionRankActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityCollectionRank,
                    [this](auto& record) { CreateRobots(record); });
}

bool CollectionRankActivityModel::CheckCollectionType(CollectionRankCollectionType type) {
    return IsActivityOpened() && RankingRow().CollectionType == int(type);
}

void CollectionRankActivityModel::AddScore(int count) {
    if (count <= 0 || !IsActivityOpened()) return;
    StorageCookCollectionRankActivity& record = GetStorageActivityData();
    record.CollectionNumber = GetScore() + count;
    // What exceeds the target isn't carried over to the next task, and nothing counts for tasks
    // while a reward waits to be claimed. With 12 of 50 done, 50 more smiles make the task 50, not
    // 62, while the score gets all 50.
    if (GetTaskState() == TaskState::NoComplete)
        record.TaskCollectionNumber =
            std::min(GetCurrentTaskProgress() + count, GetTaskCollectionNumber(GetCurrentTaskId()));
}

void CollectionRankActivityModel::GrantText(TextView rewards) const {
    for (auto [id, count] : CommonUtils::RewardStringToData(rewards))
        CommonUtils::AddReward(id, count, {ItemChangeReason::Debug, ActivityId}, true);
}

// --- tasks -----------------------------------------------------------------------------------------------------------

int CollectionRankActivityModel::GetTaskNumber() {
    // QuestNum alone sets the length of the chain; QuestBox and QuestReward may be shorter.
    return RankingRow().QuestNum.IsEmpty() ? 0 : Split(RankingRow().QuestNum, "#").size();
}

int CollectionRankActivityModel::GetTaskCollectionNumber(int taskId) {
    return ParseInt(EntryOfTask(RankingRow().QuestNum, "#", taskId)).value_or(0);
}

Text CollectionRankActivityModel::GetTaskRewardString(int taskId) {
    return EntryOfTask(RankingRow().QuestReward, ";", taskId);
}

int CollectionRankActivityModel::GetTaskBox(int taskId) {
    return ParseInt(EntryOfTask(RankingRow().QuestBox, "#", taskId)).value_or(0);
}

auto CollectionRankActivityModel::GetTaskState() -> TaskState {
    int claimed = GetStorageActivityData().ClamedStage;
    // ClamedStage is the last claimed task, so the next number is the current one. Of 3 tasks with
    // 1 claimed, task 2 is current. The comparison also holds when a new config has fewer tasks
    // than were claimed.
    if (claimed >= GetTaskNumber()) return TaskState::ClamedAll;
    return GetCurrentTaskProgress() < GetTaskCollectionNumber(claimed + 1) ? TaskState::NoComplete
                                                                           : TaskState::CanClame;
}

int CollectionRankActivityModel::GetCurrentTaskId() {
    return GetTaskState() == TaskState::ClamedAll ? TaskIdWhenAllAreClaimed : GetStorageActivityData().ClamedStage + 1;
}

bool CollectionRankActivityModel::IsTaskRewardDue() {
    return (IsActivityOpened() || IsActivityInReward()) && GetTaskState() == TaskState::CanClame;
}

bool CollectionRankActivityModel::ClameTaskReward(int taskId) {
    // Once a task is claimed its id is no longer the current one, so a repeated call pays nothing.
    if (GetTaskState() != TaskState::CanClame || taskId != GetCurrentTaskId()) return false;
    // Bad entries of the text are skipped, so the task can't be lost half way.
    GrantText(GetTaskRewardString(taskId));
    GetStorageActivityData().ClamedStage = taskId;
    GetStorageActivityData().TaskCollectionNumber = 0;
    return true;
}

// --- the rank's reward -----------------------------------------------------------------------------------------------

int CollectionRankActivityModel::GetRankBox(int rank) {
    // Ranks 1 to 3 keep their number, 4 to 10 become 4, and 11 becomes 0. GetRankRewardString uses
    // the result as an index, so its array must keep this order.
    return rank < 1 || rank > LastRankWithBox ? 0 : std::min(rank, LastRankWithOwnBox + 1);
}

Text CollectionRankActivityModel::GetRankRewardString(int rank) {
    const CollectionRankActivityConfig& row = RankingRow();
    const Text byBox[] = {"", row.RankReward1, row.RankReward2, row.RankReward3, row.RankReward11};
    return byBox[GetRankBox(rank)];
}

// The rank rests on the robots' saved scores, so BuildRankList has to run before this.
bool CollectionRankActivityModel::IsHaveRankReward() {
    return !GetStorageActivityData().ClameRankReward && !GetRankRewardString(GetMyRank()).IsEmpty();
}

bool CollectionRankActivityModel::ClameRankReward() {
    if (!IsHaveRankReward()) return false;
    GetStorageActivityData().ClameRankReward = true;
    GrantText(GetRankRewardString(GetMyRank()));
    return true;
}

bool CollectionRankActivityModel::TakeResult() {
    if (!IsActivityInReward() || GetScore() <= 0) return false;
    // Must come before the question for a reward, as the robots' last hours can still push the
    // player down.
    BuildRankList();
    if (!IsHaveRankReward() && GetStorageActivityData().ShowedEndTip) return false;
    GetStorageActivityData().ShowedEndTip = true;
    return true;
}

}  // namespace events::collection_rank
