// The tables of the town, read once at the launch. Look-ups answer the first row that fits, or null.
#pragma once

#include "game/config/cooking/find_row.h"
#include "game/config/tables/deco_tables.h"
#include "game/config/tables/town_life_tables.h"
#include "game/core/singletons.h"

namespace config {

class DecorationConfigManager : public Singleton<DecorationConfigManager> {
public:
    // Raises an error for a table that is missing or can't be read. Rows that were looked up before are gone.
    void InitConfigs(bool fromEditor = false);

    List<TableWorlds> WorldConfigs;
    List<TableAreas> AreaConfigList;
    List<TableStages> StageList;
    List<TableNodes> nodeConfigs;
    List<TableItem> ItemConfigList;
    List<TableSpecial> SpecialList;
    List<TableActivityAreaStage> ActivityAreaStageConfigList;

    List<TableNpc> NpcList;
    List<TableNpcPoint> NpcPointList;
    List<TableNpcBodyColor> BodyColorConfigList;
    List<TableNpcHairColor> HairColorConfigList;
    List<TableNpcMouseColor> MouseColorConfigList;
    List<TableCar> CarList;
    List<TableCarPaint> CarPaintList;
    List<TableBike> BikeList;
    List<TableBikePaint> BikePaintList;

    const TableWorlds* GetWorldConfig(int worldId) const { return FindRow(WorldConfigs, &TableWorlds::id, worldId); }
    const TableAreas* GetAreaConfig(int areaId) const { return FindRow(AreaConfigList, &TableAreas::id, areaId); }
    const TableStages* GetStageConfig(int stageId) const { return FindRow(StageList, &TableStages::id, stageId); }
    const TableNodes* GetNodeConfig(int nodeId) const { return FindRow(nodeConfigs, &TableNodes::id, nodeId); }
    const TableItem* GetItemConfig(int itemId) const { return FindRow(ItemConfigList, &TableItem::id, itemId); }
    const TableNpc* GetNpcConfig(int npcId) const { return FindRow(NpcList, &TableNpc::id, npcId); }
    const TableNpcPoint* GetNpcPointConfig(int id) const { return FindRow(NpcPointList, &TableNpcPoint::id, id); }
    // The restaurants of all areas; one that two have comes twice.
    List<int> GetAllMaps() const;

    // Where items and scenery stand. All worlds but the first share their lists.
    const List<DecoItemPosConfig>& GetItemPosConfigList(int worldId) const { return itemPositions[worldId != 1]; }
    const List<DecoItemPosConfig>& GetWorldItemConfigList(int worldId) const { return scenery[worldId != 1]; }
    const DecoItemPosConfig* GetItemPosConfig(int itemId) const;

    const TableActivityAreaStage* GetActivityAreaStageConfig(int themeId, int stageId) const;
    // The first theme of that area which has such a stage, or 0.
    int GetActivityAreaDefaultThemeId(int areaId, int stageId) const;
    // The stages that this event grants, in the table's order.
    List<const TableActivityAreaStage*> ActivityAreaStagesOf(TextView activityName) const;

private:
    void DropUnbuildableNodes();

    List<DecoItemPosConfig> itemPositions[2], scenery[2];
};

}  // namespace config
