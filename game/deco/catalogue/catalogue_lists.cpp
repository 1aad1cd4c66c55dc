/*
 * Gather turns the config tables and the built town into the lists that the catalogue shows. It
 * walks the area rows once, collecting event items from every shown area and priced items from the
 * given world alone, then groups the themes by area. The result is a snapshot that holds rows by
 * value, so a purchase or a change of world shows in it only after another Gather.
 */
#include "game/deco/catalogue/catalogue_lists.h"

#include <algorithm>

#include "game/config/decoration_config_manager.h"
#include "game/config/table_manager.h"
#include "game/deco/deco_world.h"

namespace deco {

constexpr int RankOfOwnedNode = 10000, RankOfOwnedItem = -1000;

// Higher ranks come first. At a price of 300, an item not owned on an owned node ranks 10300, an
// owned one there 9300, and one not owned on a node not owned 300.
static int CatalogueRank(const TableItem& row) {
    const DecoItem& item = *DecoWorld::ItemLib().at(row.id);
    return row.price + (item.Node->IsOwned() ? RankOfOwnedNode : 0) + (item.IsOwned() ? RankOfOwnedItem : 0);
}

static List<TableItem> ListedItemsOf(const DecoArea& area) {
    List<TableItem> rows;
    if (area.IsThemeArea()) return rows;
    for (Ref<DecoNode> node : area.Nodes())
        for (int itemId : node->Config.itemList)
            if (Ref<DecoItem> item = node->ItemDic().Get(itemId)) rows.push_back(item->Config);
    return rows;
}

CatalogueLists CatalogueLists::Gather(const DecoWorld& world) {
    const DecorationConfigManager& tables = DecorationConfigManager::Instance();
    CatalogueLists lists;
    for (const TableAreas& row : tables.AreaConfigList) {
        Ref<DecoArea> area = DecoWorld::AreaLib().Get(row.id);
        if (!row.isShowArea || !area) continue;
        List<TableItem> items = ListedItemsOf(*area);
        // This runs before the filters on world and price, so event items from other worlds and
        // those without a price are kept.
        for (const TableItem& item : items)
            if (item.source == 1 && !item.sourceParam.IsEmpty())
                lists.festivalItemDic[item.sourceParam].push_back(item);
        if (area->World->Id != world.Id) continue;
        items.RemoveIf([](const TableItem& item) { return item.price <= 0; });
        std::ranges::stable_sort(items, std::greater(), CatalogueRank);
        lists.configMaps.push_back({row.id, items});
    }
    for (const TableActivityAreaStage& stage : tables.ActivityAreaStageConfigList) {
        if (!stage.isShowArea) continue;
        List<int>& themes = lists.themeListDic[stage.areaId];
        // Several stages can name the same theme, which is listed once, where it first appears.
        if (!themes.Contains(stage.themeid)) themes.push_back(stage.themeid);
    }
    lists.festivalConfigList = TableManager::Instance().GetTable<TableFestivalTheme>();
    return lists;
}

}  // namespace deco
