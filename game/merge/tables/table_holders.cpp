/*
 * Copies the loaded merge tables into three holders and builds lookups over them by id, by line
 * and by setting key. InitConfigs and InitConfig read the loaders' singletons, so those lists must
 * be filled first. The id maps and the item groups hold pointers into the holders' own lists, so a
 * list and its lookups have to change together. InitTable does that for the maps, GroupItems for
 * the groups.
 */
#include "game/merge/tables/table_holders.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/config/events/event_config.h"
#include "game/merge/tables/table_loaders.h"

namespace merge {

// Indexes the fresh rows completely before it touches the old ones, so a repeated id leaves both
// `rows` and `index` alone.
template <class Row>
static void InitTable(TextView name, List<Row> fresh, List<Row>& rows, Map<int, const Row*>& index) {
    Map<int, const Row*> byId;
    for (const Row& row : fresh)
        if (!byId.Add(row.id, &row)) throw Error(Format("The table {0} has the id {1} twice", name, row.id));
    // The index points into the storage of `fresh`, which the swap hands to `rows`; copying the
    // rows instead would leave pointers to a list that dies on return. The old rows now die with
    // `fresh`.
    rows.swap(fresh);
    index.swap(byId);
}

// --- items and lines -------------------------------------------------------------------------------------------------

void GameConfigManager::InitConfigs() {
    const JT5CfgKD4GameConfigManager& loaded = JT5CfgKD4GameConfigManager::Instance();
    RemovedItemList = loaded.RemovedItemList;
    BoardGridList = loaded.BoardGridList;
    LevelList = loaded.LevelList;
    BagList = loaded.BagList;
    // The groups point to items, so nothing may fail between those two steps.
    InitTable("mergeline", loaded.MergeLineList, MergeLineList, mergeLineDir);
    InitTable("mergeitem", loaded.MergeItemList, MergeItemList, mergeItemDir);
    GroupItems();
}

// Needs both tables in place: the related lines come from the lines, their special items from the
// items.
void GameConfigManager::GroupItems() {
    mergeInLineDir.clear();
    mergeSourceItems.clear();
    for (const MergeItem& item : MergeItemList) {
        mergeInLineDir[item.in_line].push_back(&item);
        // The sources depend on the line alone, so its first item settles them for the rest. An
        // empty result is stored too.
        if (!mergeSourceItems.contains(item.in_line))
            mergeSourceItems[item.in_line] = SpecialItemsOf(GetMergeReLine(&item));
    }
    // Stable, so items of equal level stay in table order.
    for (auto& [line, items] : mergeInLineDir) std::ranges::stable_sort(items, {}, &MergeItem::level);
    for (auto& [line, items] : mergeSourceItems) std::ranges::stable_sort(items, {}, &MergeItem::price);
}

// Every id in `lines` must have a row, as GetMergeReLine guarantees. Output ids without an item
// are skipped, and a line given twice adds its items twice.
ItemRows GameConfigManager::SpecialItemsOf(const List<int>& lines) const {
    ItemRows special;
    for (int line : lines)
        for (int id : GetMergeLine(line)->output)
            if (const MergeItem* item = GetItemConfig(id); item && item->isSpecial) special.push_back(item);
    return special;
}

List<int> GameConfigManager::GetMergeReLine(const MergeItem* mergeConfig) const {
    const MergeLine* own = mergeConfig ? GetMergeLine(mergeConfig->in_line) : nullptr;
    if (!own || own->re_line.empty()) return {};
    List<int> related = {own->id};
    for (const MergeLine& other : MergeLineList)
        for (int value : own->re_line)
            if (&other != own && other.re_line.Contains(value)) related.push_back(other.id);
    return related;
}

// --- settings, guides and sounds -------------------------------------------------------------------------------------

void GlobalConfigManager::InitConfigs() {
    const JT5CfgKD4GlobalConfigManager& loaded = JT5CfgKD4GlobalConfigManager::Instance();
    InitTable("mergeglobalitem", loaded.ItemList, tableItemConfigs, tableItemConfigMapping);
    // Filled apart from `settings`, so that a missing or repeated key raises before the old
    // settings are lost.
    Map<Text, Text> byKey;
    for (const MergeGlobalConfigNumber& setting : loaded.GlobalConfigNumberList)
        if (setting.key.IsNone() || !byKey.Add(setting.key, setting.value))
            throw Error(Format("The merge setting {0} has no key of its own", setting.id));
    settings = std::move(byKey);
    tableGuides = loaded.GuideList;
    InitTable("mergesound", loaded.SoundList, tableSounds, tableSoundsDic);
}

int GlobalConfigManager::GetNumValue(TextView key) {
    return ParseInt(Trim(Instance().GetGlobal_Config_Number_Value(key))).value_or(0);
}

Text GlobalConfigManager::GetSoundPath(int soundId) const {
    const MergeSound* sound = tableSoundsDic.Get(soundId);
    return sound ? sound->sound_path : Text();
}

Text GlobalConfigManager::GetSoundName(int soundId) const {
    const MergeSound* sound = tableSoundsDic.Get(soundId);
    if (!sound) return {};
    // Path "sfx" and name "pop" give "sfx/pop"; an empty path or "none" gives just "pop".
    bool hasPath = !sound->sound_path.IsEmpty() && sound->sound_path != "none";
    return hasPath ? sound->sound_path + "/" + sound->sound_name : sound->sound_name;
}

// --- tasks -----------------------------------------------------------------------------------------------------------

void TaskConfigManager::InitConfig() {
    const JT5CfgKD4TaskConfigManager& loaded = JT5CfgKD4TaskConfigManager::Instance();
    // Hard tasks and hard orders get no index and no check for repeated ids.
    HerdtaskList = loaded.GetJT7HardTaskList();
    TableHardOrders = loaded.GetJT7HardOrderList();
    InitTable("mergetask", loaded.TaskList, TaskList, dicTableTasks);
    InitTable("mergetaskbox", loaded.TaskBoxList, TaskBox, dicTaskBoxs);
    InitTable("mergeorderrewardroll", loaded.OrderRewardRollList, TableOrderRewardRolls, dicOrderRewardRolls);
}

const MergeTask* TaskConfigManager::GetTableTaskConfig(int id) const {
    const MergeTask* task = dicTableTasks.Get(id);
    return task ? task : FirstRowOf(HerdtaskList, &MergeTask::id, id);
}

// The index is the box's position in the table, from 0, not its id.
const MergeTaskBox* TaskConfigManager::GetTaskBoxByIndex(int index) const {
    return index >= 0 && index < TaskBox.size() ? &TaskBox[index] : nullptr;
}

List<const MergeOrderRewardRoll*> TaskConfigManager::GetOrderRewardRolls(int value) const {
    if (TableOrderRewardRolls.empty()) return {};
    // Goes by table order, not by the nearest bound. With the bounds 10, 10, 20, a value of 10
    // gets the band of 20, and 25 falls back to the band of 10.
    auto above = std::ranges::find_if(TableOrderRewardRolls, [&](auto& roll) { return roll.task_value > value; });
    int bound = (above != TableOrderRewardRolls.end() ? *above : TableOrderRewardRolls.front()).task_value;
    List<const MergeOrderRewardRoll*> band;
    for (const MergeOrderRewardRoll& roll : TableOrderRewardRolls)
        if (roll.task_value == bound) band.push_back(&roll);
    return band;
}

}  // namespace merge
