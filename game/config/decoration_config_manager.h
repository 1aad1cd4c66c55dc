// The tables of the town. Look-ups answer null where there is no such row. It holds only worlds, areas,
// stages, nodes and items yet: no stages of live events.
#pragma once

#include "engine/base/map.h"
#include "game/config/cooking/find_row.h"
#include "game/config/table_manager.h"
#include "game/config/tables/deco_tables.h"

namespace live {
enum class EActivityType;
}

namespace config {

class DecorationConfigManager : public Singleton<DecorationConfigManager> {
public:
    const List<TableWorlds> WorldConfigs = TableManager::Instance().GetTable<TableWorlds>();
    const Map<live::EActivityType, List<TableActivityAreaStage>> ActivityAreaStageConfigDict;

    void InitConfigs(bool /*forceLoad*/) {}

    const TableWorlds* GetWorldConfig(int worldId) const { return FindRow(WorldConfigs, &TableWorlds::id, worldId); }
    const TableAreas* GetAreaConfig(int areaId) const { return FindRow(areas, &TableAreas::id, areaId); }
    const TableStages* GetStageConfig(int stageId) const { return FindRow(stages, &TableStages::id, stageId); }
    const TableNodes* GetNodeConfig(int nodeId) const { return FindRow(nodes, &TableNodes::id, nodeId); }
    const TableItem* GetItemConfig(int itemId) const { return FindRow(items, &TableItem::id, itemId); }

private:
    List<TableAreas> areas = TableManager::Instance().GetTable<TableAreas>();
    List<TableStages> stages = TableManager::Instance().GetTable<TableStages>();
    List<TableNodes> nodes = TableManager::Instance().GetTable<TableNodes>();
    List<TableItem> items = TableManager::Instance().GetTable<TableItem>();
};

}  // namespace config
