// Read the merge game's tables from its event's config, in three groups. Five tables are read; the other lists stay
// empty unless somebody fills them here, before the holders (table_holders.h) are built.
#pragma once

#include "game/core/singletons.h"
#include "game/merge/tables/merge_rows.h"

// clang-format off
namespace engine { class Json; }
namespace config { class ConfigDocument; }
// clang-format on

namespace merge {

// Of all three: InitConfig raises an Error for a table that doesn't fit its rows. CheckTable tells whether a config has
// every table of the group.
struct JT5CfgKD4GlobalConfigManager : Singleton<JT5CfgKD4GlobalConfigManager> {
    void InitConfig(const ConfigDocument& document);
    static bool CheckTable(const Json& table);

    List<MergeGlobalConfigNumber> GlobalConfigNumberList;
    List<MergeGlobalItem> ItemList;
    List<MergeGuide> GuideList;
    List<MergeSound> SoundList;
};

struct JT5CfgKD4GameConfigManager : Singleton<JT5CfgKD4GameConfigManager> {
    void InitConfig(const ConfigDocument& document);
    static bool CheckTable(const Json& table);

    List<MergeLine> MergeLineList;
    List<MergeItem> MergeItemList;
    List<MergeRemovedItem> RemovedItemList;
    List<MergeLevel> LevelList;
    List<MergeHgLevel> HgLevelList;
    List<MergeHamsterRequest> HamsterRequestList;
    List<MergeBoardGrid> BoardGridList;
    List<MergeHgBoardGrid> HgBoardGridList;
    List<MergeBag> BagList;
    List<MergeDecoReward> DecoRewardList;
};

struct JT5CfgKD4TaskConfigManager : Singleton<JT5CfgKD4TaskConfigManager> {
    void InitConfig(const ConfigDocument& document);
    static bool CheckTable(const Json& table);

    // As tasks, with the columns that they lack at 0.
    List<MergeTask> GetJT7HardTaskList() const;
    List<MergeTask> GetJT7HardOrderList() const;

    List<MergeTask> TaskList;
    List<MergeTaskBox> TaskBoxList;
    List<MergeFavor> FavorList;
    List<MergeHardtask> HardtaskList;
    List<MergeHardOrder> HardOrderList;
    List<MergeOrderRewardRoll> OrderRewardRollList;
    List<MergePayback> PaybackList;
};

}  // namespace merge
