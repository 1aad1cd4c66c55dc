/*
 * Answers what can be upgraded in a restaurant, what is recommended and how far upgrades have
 * come. The config holds one row per upgrade and level, while the save holds the reached level
 * under the upgrade's id as text. NextUpgradeRows joins the two and filters by the player's
 * progress; the affordable list and the recommendation both start from it and step back to the
 * current row through UpgradeRowBefore.
 */
#include "game/progress/upgrade_queries.h"

#include "engine/base/numbers.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace CommonUtils {

// An area is looked up among cookers, then food spots, then plates, and the first hit decides. A
// plate can hold several foods and only its first counts; one with none gives no answer.
static std::optional<int> FoodOfArea(const MapConfigSet& map, int areaId) {
    if (auto* cooker = FindRow(map.CookRegionConfigs(), &CookRegionConfig::AreaId, areaId))
        return cooker->SupplyMaterial;
    if (auto* spot = FindRow(map.FoodRegionConfigs(), &FoodRegionConfig::AreaId, areaId)) return spot->SupplyMaterial;
    auto* plate = FindRow(map.PlateRegionConfigs(), &PlateRegionConfig::AreaId, areaId);
    if (plate && !plate->SupplyMaterials.empty()) return plate->SupplyMaterials.front();
    return std::nullopt;
}

// Goes from the most direct source to the least: the row's own level, its first food, then the
// food of its first area. Where nothing can be found the upgrade counts as open from the first
// level.
int GetUnlockLevelId(const UpgradeConfig& upgrade, int mapId) {
    if (upgrade.UnlockLevelId > 0) return upgrade.UnlockLevelId;
    if (!upgrade.FoodIds.empty()) return GetUnlockLevelIdByFoodId(upgrade.FoodIds.front(), mapId);
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    if (!map || upgrade.AreaIds.empty()) return FirstLevelId;
    std::optional<int> food = FoodOfArea(*map, upgrade.AreaIds.front());
    return food ? GetUnlockLevelIdByFoodId(*food, mapId) : FirstLevelId;
}

// Of each upgrade the row of its next level, where the player has come far enough for it.
static List<const UpgradeConfig*> NextUpgradeRows(int mapId) {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    if (!map) return {};
    const StorageCook& cook = GetStorage<StorageCook>();
    const StorageCookUpgradeData* saved = cook.FindMap(mapId);
    return RowsWhere(map->UpgradeConfigs(), [&](const UpgradeConfig& row) {
        // A restaurant without saved data counts as level 0, so its rows of level 1 come next. A
        // saved level of 2 picks the row of level 3, and an upgrade with no higher row drops out.
        int level = saved ? saved->UpgradeLevels.Get(ToText(row.Id)) : 0;
        return row.Level == level + 1 && cook.MaxLevel >= GetUnlockLevelId(row, mapId);
    });
}

static const UpgradeConfig* UpgradeRowBefore(const UpgradeConfig& next, int mapId) {
    for (const UpgradeConfig* row : MapConfigManager::Instance().GetUpgradeConfigs(mapId, next.Id))
        if (row->Level == next.Level - 1) return row;
    return nullptr;
}

List<int> GetCanLevelUpCookers(int mapId) {
    int coins = framework::UserDataMoudule::GetRes(ResourceId::Coin);
    List<int> ids;
    for (const UpgradeConfig* next : NextUpgradeRows(mapId)) {
        // A step costs what the row that it starts from says, which is what the shop takes.
        const UpgradeConfig* current = UpgradeRowBefore(*next, mapId);
        // Each upgrade is held against all the coins by itself, so the listed ones need not be
        // affordable together. Without a current row the price comes from the next one.
        if ((current ? current : next)->Cash <= coins) ids.push_back(next->Id);
    }
    return ids;
}

int GetRecommendCookerId(int mapId) {
    if (!GetStorage<StorageCook>().FindMap(mapId)) return 0;
    // The smaller pair wins: the lower RecommendLevel first, then the higher priority, which is
    // why that is negated. Level 10 with priority 5 gives (10, -5) and beats (10, -3), while level
    // 12 loses to both.
    auto rank = [](const UpgradeConfig& row) { return std::pair(row.RecommendLevel, -row.RecommendPriority); };
    const UpgradeConfig* best = nullptr;
    for (const UpgradeConfig* next : NextUpgradeRows(mapId)) {
        const UpgradeConfig* current = UpgradeRowBefore(*next, mapId);
        // The recommendation is read from the current row, so an upgrade that has none is passed
        // over.
        if (!current || !IsLevelReached(current->RecommendLevel)) continue;
        // The strict comparison keeps the earlier row when two rank the same.
        if (!best || rank(*current) < rank(*best)) best = current;
    }
    // 0 stands for no recommendation, as it does above for a restaurant without saved data. Coins
    // play no part in the choice.
    return best ? best->Id : 0;
}

UpgradeTotals GetUpgradeTotalLevelInMap(int mapId) {
    UpgradeTotals totals;
    const StorageCookUpgradeData* saved = GetStorage<StorageCook>().FindMap(mapId);
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    if (!saved || !map) return totals;
    for (const auto& [id, level] : saved->UpgradeLevels) {
        // The search is by id alone, so it may return the row of any level; that is enough, as the
        // row only tells dishes from cookers. Saved ids without a row are left out of the totals.
        const UpgradeConfig* row = FindRow(map->UpgradeConfigs(), &UpgradeConfig::Id, ParseInt(id));
        if (row && level >= 1) (row->IsFood() ? totals.dishes : totals.cookers) += level;
    }
    return totals;
}

}  // namespace CommonUtils
