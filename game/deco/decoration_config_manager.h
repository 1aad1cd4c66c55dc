// The tables of the town. Look-ups answer null where there is no such row. It holds only stages, nodes and items yet.
#pragma once

#include "game/config/cooking/find_row.h"
#include "game/config/table_manager.h"
#include "game/config/tables/deco_tables.h"

namespace deco {

class DecorationConfigManager : public Singleton<DecorationConfigManager> {
public:
    const TableStages* GetStageConfig(int stageId) const { return FindRow(stages, &TableStages::id, stageId); }
    const TableNodes* GetNodeConfig(int nodeId) const { return FindRow(nodes, &TableNodes::id, nodeId); }
    const TableItem* GetItemConfig(int itemId) const { return FindRow(items, &TableItem::id, itemId); }

private:
    List<TableStages> stages = TableManager::Instance().GetTable<TableStages>();
    List<TableNodes> nodes = TableManager::Instance().GetTable<TableNodes>();
    List<TableItem> items = TableManager::Instance().GetTable<TableItem>();
};

}  // namespace deco
