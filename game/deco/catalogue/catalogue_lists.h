// What the catalogue lists, gathered from the tables and the town as it is now.
#pragma once

#include "engine/base/map.h"
#include "game/config/tables/deco_tables.h"

namespace deco {

class DecoWorld;

struct CatalogueLists {
    struct AreaEntry {
        int areaId;
        List<TableItem> items;  // what has a price there, the most tempting first; nothing in a theme area
    };

    static CatalogueLists Gather(const DecoWorld& world);

    List<AreaEntry> configMaps;  // of that world alone
    List<TableFestivalTheme> festivalConfigList;
    Map<Text, List<TableItem>> festivalItemDic;  // by their event, of all worlds
    Map<int, List<int>> themeListDic;            // by area
};

}  // namespace deco
