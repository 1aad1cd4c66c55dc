/*
 * Reads the tables of the figure into maps by id, and what depends on gender into one GenderTables
 * for each. InitConfig fills them and has to come before the look-ups, which only search; the
 * shop's lists are gathered from the maps at each call. Sprites come from one atlas, whose
 * unloading also empties DollCache.
 */
#include "game/avatar/doll/doll_config_manager.h"

#include <algorithm>

#include "engine/base/strings.h"
#include "game/assets/resources_manager.h"
#include "game/avatar/doll/doll_cache.h"
#include "game/config/table_manager.h"
#include "game/core/debug_util.h"

namespace avatar {

template <class Row>
static Map<int, Row> DollRowsById(TextView what) {
    Map<int, Row> rows;
    for (const Row& row : TableManager::Instance().GetTable<Row>())
        if (!rows.Add(row.id, row)) DebugUtil::LogError("The doll has two {0} with the id {1}", what, row.id);
    return rows;
}

void DollConfigManager::InitConfig() {
    partConfigs = DollRowsById<TableBodySlotConfig>("parts");
    cells = DollRowsById<TableCorrespondConfig>("cells");
    shopConfigDic = DollRowsById<TableShopSetUpconfig>("pages");
    dressShopDic = DollRowsById<TableDressShopConfig>("items");
    // These two are filled row by row below, so a second InitConfig would otherwise keep old rows
    // and double the lists; the maps above are replaced whole.
    genders.clear();
    skeletonCfgs.clear();

    const TableManager& tables = TableManager::Instance();
    // Turns parts into suits: part 7 of type 3 with the set "Normal" becomes suits["Normal"][3] =
    // 7 for its gender. Needs partConfigs to be read first.
    for (const auto& [id, part] : partConfigs)
        if (!part.set.IsEmpty()) genders[part.gender].suits[part.set][part.type] = id;
    for (const auto& row : tables.GetTable<TableColourConfig>()) AddToColor(row);
    for (const auto& row : tables.GetTable<TableSetConfig>()) genders[row.gender].suitConfigs[row.id] = row;
    for (const auto& row : tables.GetTable<TableConflictConfig>()) genders[row.gender].conflicts[row.id] = row;
    for (const auto& row : tables.GetTable<TableSkeletonConfig>()) skeletonCfgs[row.id] = row;
    for (const auto& row : tables.GetTable<TableExtensionConfig>()) genders[row.gender].extensions.push_back(row);
}

void DollConfigManager::AddToColor(const TableColourConfig& row) {
    GenderTables& tables = genders[row.gender];
    tables.colorGroup[row.type].push_back(row);
    // If several rows of a type are marked, the last one read is the default.
    if (row.defaultColor > 0) tables.defaultColor[row.type] = row;
    tables.colors[row.id] = row;
}

const TableSetConfig* DollConfigManager::GetSuitConfig(int gender, TextView nameInAnyCase) const {
    // Both sides are lower-cased, so "normal" finds "Normal", whereas GetSuit wants the exact
    // name.
    for (const auto& [id, suit] : Of(gender).suitConfigs)
        if (ToLower(suit.setName) == ToLower(nameInAnyCase)) return &suit;
    return nullptr;
}

List<ShopType> DollConfigManager::GetShopType() const {
    List<ShopType> shops;
    for (const auto& [id, page] : shopConfigDic)
        if (!shops.Contains(ShopType(page.shopType))) shops.push_back(ShopType(page.shopType));
    std::ranges::sort(shops);
    return shops;
}

List<TableShopSetUpconfig> DollConfigManager::GetSubShopConfigList(ShopType shopType) const {
    List<TableShopSetUpconfig> pages;
    for (const auto& [id, page] : shopConfigDic)
        if (page.shopType == int(shopType)) pages.push_back(page);
    std::ranges::sort(pages, {}, &TableShopSetUpconfig::id);
    return pages;
}

const TableShopSetUpconfig* DollConfigManager::GetSubShopConfig(ShopType shopType, SubShopType subShop) const {
    // A page's number is its row id: Suit is 8, so Cloth is 10, and row 10 is given only if it
    // belongs to the shop asked for.
    const TableShopSetUpconfig* page = shopConfigDic.Find(int(subShop));
    return page && page->shopType == int(shopType) ? page : nullptr;
}

List<const TableDressShopConfig*> DollConfigManager::GetSubShopConfigList(SubShopType page) const {
    // The pointers lead into dressShopDic and hold until InitConfig replaces it.
    List<const TableDressShopConfig*> items;
    for (const auto& [id, item] : dressShopDic)
        if (item.subType == int(page)) items.push_back(&item);
    return items;
}

Ref<Sprite> DollConfigManager::GetSprite(TextView image) const {
    return ResourcesManager::Instance().GetSpriteVariant(spriteAtlas, image);
}

void DollConfigManager::UnloadCachedSpriteInResourceManager() {
    // Goes first, as the cached regions were made from this atlas's sprites; the sweep of unused
    // assets comes last, when both have let go.
    DollCache::Instance().ClearSpriteCache();
    ResourcesManager::Instance().UnloadSpriteAtlasByName(spriteAtlas);
    Assets::Current().UnloadUnused();
}

}  // namespace avatar
