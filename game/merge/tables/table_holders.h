// The merge game's tables, ready to be asked. Each holder takes its own copy of what the loaders have read. Two rows
// with one id raise an Error, which leaves that table as it was. What is unknown is null, empty or 0.
#pragma once

#include "game/core/singletons.h"
#include "game/merge/tables/merge_rows.h"

namespace merge {

using ItemRows = List<const MergeItem*>;

class GameConfigManager : public Singleton<GameConfigManager> {
public:
    void InitConfigs();

    const MergeItem* GetItemConfig(int id) const { return mergeItemDir.Get(id); }
    const MergeLine* GetMergeLine(int id) const { return mergeLineDir.Get(id); }
    // By level.
    ItemRows GetMergeInLineItems(int inLine) const { return mergeInLineDir.Get(inLine); }
    // The special items of the lines that are related to it, by price.
    ItemRows GetMergeResources(int resourceLine) const { return mergeSourceItems.Get(resourceLine); }
    // Its own line, then each other once for every value that they share; empty for a line that relates to none.
    List<int> GetMergeReLine(const MergeItem* mergeConfig) const;

    List<MergeItem> MergeItemList;
    List<MergeRemovedItem> RemovedItemList;
    List<MergeLine> MergeLineList;
    List<MergeBoardGrid> BoardGridList;
    List<MergeLevel> LevelList;
    List<MergeBag> BagList;

private:
    void GroupItems();
    ItemRows SpecialItemsOf(const List<int>& lines) const;

    Map<int, const MergeItem*> mergeItemDir;
    Map<int, const MergeLine*> mergeLineDir;
    Map<int, ItemRows> mergeInLineDir, mergeSourceItems;
};

inline const MergeItem* ItemRow(int id) { return GameConfigManager::Instance().GetItemConfig(id); }

class GlobalConfigManager : public Singleton<GlobalConfigManager> {
public:
    void InitConfigs();

    Text GetGlobal_Config_Number_Value(TextView key) const { return settings.Get(key, ""); }
    // 0 for what is no whole number.
    static int GetNumValue(TextView key);
    const MergeGlobalItem* GetTableItem(int id) const { return tableItemConfigMapping.Get(id); }
    const List<MergeGuide>& GetTableGuides() const { return tableGuides; }
    Text GetSoundPath(int soundId) const;
    // Behind its path, if it has one.
    Text GetSoundName(int soundId) const;

private:
    Map<Text, Text> settings;
    List<MergeGlobalItem> tableItemConfigs;
    Map<int, const MergeGlobalItem*> tableItemConfigMapping;
    List<MergeGuide> tableGuides;
    List<MergeSound> tableSounds;
    Map<int, const MergeSound*> tableSoundsDic;
};

class TaskConfigManager : public Singleton<TaskConfigManager> {
public:
    void InitConfig();

    // A task, or else the first hard task of that id.
    const MergeTask* GetTableTaskConfig(int id) const;
    const MergeTaskBox* GetTaskBoxByIndex(int index) const;
    const MergeTaskBox* GetTaskBoxById(int id) const { return dicTaskBoxs.Get(id); }
    // The first band in the table whose bound lies above the value; the very first where none does.
    List<const MergeOrderRewardRoll*> GetOrderRewardRolls(int value) const;

    List<MergeTask> TaskList, HerdtaskList, TableHardOrders;
    List<MergeTaskBox> TaskBox;
    List<MergeOrderRewardRoll> TableOrderRewardRolls;

private:
    Map<int, const MergeTask*> dicTableTasks;
    Map<int, const MergeTaskBox*> dicTaskBoxs;
    Map<int, const MergeOrderRewardRoll*> dicOrderRewardRolls;
};

}  // namespace merge
