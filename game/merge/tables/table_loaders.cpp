/*
 * Pulls the merge tables out of a config document by name and keeps them as lists of typed rows
 * for the holders to copy. Each InitConfig replaces only the lists that it reads. CheckTable works
 * on the raw JSON and needs no loaded rows. Hard tasks and hard orders are turned into ordinary
 * tasks on request, so that the holders deal with one type.
 */
#include "game/merge/tables/table_loaders.h"

#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/record.h"
#include "game/config/config_document.h"
#include "game/core/utils/string_utils.h"

namespace merge {

// The row types that the InitConfig methods below ask the document for.
RECORD(MergeBoardGrid)
RECORD(MergeGuide)
RECORD(MergeItem)
RECORD(MergeLine)
RECORD(MergeSound)
RECORD(MergeTask)

List<core::UIItemData> MergeTask::Rewards() const { return StringUtils::StringToRewardDatas(rewardList); }

// Reads the same column as Rewards, here as one number. PaysItems tells which of the two readings
// applies to a task.
int MergeTask::BuildingId() const {
    if (std::optional<int> building = ParseInt(rewardList)) return *building;
    throw Error(Format("The merge task {0} names no building: \"{1}\"", id, rewardList));
}

// Compares names only: a table that is present but has no rows still counts.
static bool HasAllTables(const Json& table, std::initializer_list<TextView> keys) {
    return std::ranges::all_of(keys, [&](TextView key) {
        for (const Json& member : table)
            if (member.Name() == key) return true;
        return false;
    });
}

void JT5CfgKD4GlobalConfigManager::InitConfig(const ConfigDocument& document) {
    GuideList = document.Rows<MergeGuide>("mergeguide");
    SoundList = document.Rows<MergeSound>("mergesound");
}

bool JT5CfgKD4GlobalConfigManager::CheckTable(const Json& table) {
    return HasAllTables(table, {"mergeglobalconfignumber", "mergeglobalitem", "mergeguide", "mergesound"});
}

void JT5CfgKD4GameConfigManager::InitConfig(const ConfigDocument& document) {
    MergeLineList = document.Rows<MergeLine>("mergeline");
    MergeItemList = document.Rows<MergeItem>("mergeitem");
    BoardGridList = document.Rows<MergeBoardGrid>("mergeboardgrid");
}

// Also names tables that InitConfig doesn't read; a config that lacks one of those fails the check
// too.
bool JT5CfgKD4GameConfigManager::CheckTable(const Json& table) {
    return HasAllTables(
        table, {"mergeline", "mergeitem", "mergeremoveditem", "mergelevel", "mergehglevel", "mergehamsterrequest",
                "mergeboardgrid", "mergehgboardgrid", "mergebag", "mergedecoreward"});
}

void JT5CfgKD4TaskConfigManager::InitConfig(const ConfigDocument& document) {
    TaskList = document.Rows<MergeTask>("mergetask");
}

bool JT5CfgKD4TaskConfigManager::CheckTable(const Json& table) {
    return HasAllTables(table, {"mergetask", "mergetaskbox", "mergefavor", "mergehardtask", "mergehardorder",
                                "mergeorderrewardroll", "mergepayback"});
}

// Copies the five columns that both hard row types share; the caller adds the one that differs.
// rewardTypeNew stays 0, so PaysItems is false for these tasks.
template <class Row>
static MergeTask TaskOfRow(const Row& row) {
    MergeTask task;
    task.id = row.id;
    task.item_id = row.item_id;
    task.item_num = row.item_num;
    task.rewardType = row.rewardType;
    task.rewardNum = row.rewardNum;
    return task;
}

List<MergeTask> JT5CfgKD4TaskConfigManager::GetJT7HardTaskList() const {
    List<MergeTask> tasks;
    for (const MergeHardtask& row : HardtaskList) tasks.emplace_back(TaskOfRow(row)).difficult_tag = row.difficult_tag;
    return tasks;
}

List<MergeTask> JT5CfgKD4TaskConfigManager::GetJT7HardOrderList() const {
    List<MergeTask> tasks;
    for (const MergeHardOrder& row : HardOrderList) tasks.emplace_back(TaskOfRow(row)).star_num = row.star_num;
    return tasks;
}

}  // namespace merge
