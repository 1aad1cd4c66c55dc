/*
 * Reads the town's tables from JSON text assets into the lists that the header declares, and
 * answers the look-ups that need more than a search by id. InitConfigs fills the lists in a fixed
 * order and then weeds out nodes that could not be built. The look-ups walk those lists from the
 * front and hand out pointers into them, so they find nothing before InitConfigs has run.
 */
#include "game/config/decoration_config_manager.h"

#include "engine/assets/assets.h"
#include "engine/base/error.h"
#include "game/config/table_manager.h"
#include "game/core/debug_util.h"

namespace config {

// The value in a node's type column that makes its itemList a choice for the player.
constexpr int NodeTypeWithChoice = 1;

template <class Row>
static void ReadTownTable(TextView name, List<Row>& rows) {
    // The name "item" gives the path Configs/GlobalAndDecoration/item.
    Text path = Format("Configs/GlobalAndDecoration/{0}", name);
    Ref<TextAsset> text = Assets::Current().Load<TextAsset>(path);
    // Stops the whole launch step: lists read before this one keep their new rows, later ones stay
    // as they were.
    if (!text) throw Error("the town's table is missing: " + path);
    rows = TableManager::DeSerialize<Row>(text->content);
    // The rows have been built from the content by now, so the asset is no longer needed.
    Assets::Current().Unload(text);
}

void DecorationConfigManager::InitConfigs(bool /*fromEditor*/) {
    ReadTownTable("item", ItemConfigList);
    ReadTownTable("special", SpecialList);
    ReadTownTable("nodes", nodeConfigs);
    ReadTownTable("worlds", WorldConfigs);
    ReadTownTable("areas", AreaConfigList);
    ReadTownTable("stages", StageList);
    ReadTownTable("npc", NpcList);
    ReadTownTable("npcpoint", NpcPointList);
    ReadTownTable("car", CarList);
    ReadTownTable("carpaint", CarPaintList);
    ReadTownTable("npcbodycolor", BodyColorConfigList);
    ReadTownTable("npchaircolor", HairColorConfigList);
    ReadTownTable("npcmousecolor", MouseColorConfigList);
    // Index 0 takes the files that end in 1 and serves world 1; index 1 takes those that end in 2
    // and serves the other worlds. The getters in the header pick the index with worldId != 1.
    ReadTownTable("itemposconfig1", itemPositions[0]);
    ReadTownTable("worlditemconfig1", scenery[0]);
    ReadTownTable("itemposconfig2", itemPositions[1]);
    ReadTownTable("worlditemconfig2", scenery[1]);
    ReadTownTable("bike", BikeList);
    ReadTownTable("activityareastage", ActivityAreaStageConfigList);
    ReadTownTable("bikepaint", BikePaintList);
    // Has to follow the reading of "nodes", which replaces the list and would bring the dropped
    // rows back.
    DropUnbuildableNodes();
}

// A choice among one item never opens, so such a node would hold up its area for ever.
void DecorationConfigManager::DropUnbuildableNodes() {
    nodeConfigs.RemoveIf([](const TableNodes& row) {
        // Only a choice of exactly one item goes. A node of another type with one item stays, and
        // so does a choice of two.
        if (row.type != NodeTypeWithChoice || row.itemList.size() != 1) return false;
        DebugUtil::LogError("Node {0} offers a choice of one item, and is left out", row.id);
        return true;
    });
}

List<int> DecorationConfigManager::GetAllMaps() const {
    List<int> maps;
    // Joins the lists in table order: areas with the maps 1, 2 and 2, 3 give 1, 2, 2, 3.
    for (const TableAreas& area : AreaConfigList) maps.insert(maps.end(), area.mapIds.begin(), area.mapIds.end());
    return maps;
}

const DecoItemPosConfig* DecorationConfigManager::GetItemPosConfig(int itemId) const {
    // The itemId column of these rows is text, so the number is turned into text once and compared
    // as such.
    Text wanted = ToText(itemId);
    // The first world's list is searched first, so its row wins if an item stands in both.
    for (const List<DecoItemPosConfig>& rows : itemPositions)
        for (const DecoItemPosConfig& row : rows)
            if (row.itemId == wanted) return &row;
    return nullptr;
}

const TableActivityAreaStage* DecorationConfigManager::GetActivityAreaStageConfig(int themeId, int stageId) const {
    for (const TableActivityAreaStage& row : ActivityAreaStageConfigList)
        if (row.themeid == themeId && row.stageid == stageId) return &row;
    return nullptr;
}

int DecorationConfigManager::GetActivityAreaDefaultThemeId(int areaId, int stageId) const {
    for (const TableActivityAreaStage& row : ActivityAreaStageConfigList)
        if (row.areaId == areaId && row.stageid == stageId) return row.themeid;
    // Zero stands for no theme, so a row with the theme id 0 could not be told from a miss.
    return 0;
}

List<const TableActivityAreaStage*> DecorationConfigManager::ActivityAreaStagesOf(TextView activityName) const {
    // Holds pointers into ActivityAreaStageConfigList rather than copies, so the result must not
    // be kept past another InitConfigs.
    List<const TableActivityAreaStage*> stages;
    for (const TableActivityAreaStage& row : ActivityAreaStageConfigList)
        if (row.activityName == activityName) stages.push_back(&row);
    return stages;
}

}  // namespace config
