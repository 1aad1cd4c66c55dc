/*
 * Compares an item's present level with the next and stores each pair of values with a flag that
 * says whether it applies. Refresh reads the level from TheItemModel and does not refresh that
 * model, so the caller has to do so first. At the top level both sides of a pair are equal.
 */
#include "game/progress/upgrades/upgrade_detail_model.h"

#include "game/config/cooking/find_row.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/core/debug_util.h"

namespace progress {

UpgradeDetailModel::UpgradeDetailModel(std::shared_ptr<UpgradeShopItemModel> item) : TheItemModel(std::move(item)) {
    Refresh();
}

void UpgradeDetailModel::Refresh() {
    const MapConfigSet& map = *MapConfigManager::Instance().MapConfigDict.at(TheItemModel->Mapid);
    int now = TheItemModel->Level, next = std::min(now + 1, UpgradeConfig::MaxLevel);
    ComparePrices(map, now, next);
    CompareTimes(map, now, next);
    ComparePlaces(map, now, next);
}

void UpgradeDetailModel::ComparePrices(const MapConfigSet& map, int now, int next) {
    const List<int>& foodIds = TheItemModel->StaticData->FoodIds;
    if (foodIds.empty()) return;
    // The first dish of the row stands for all of them.
    const FoodConfig* food = map.GetFoodConfigByFoodId(foodIds.front());
    UpCoin = food;
    if (!food) return DebugUtil::LogError("### Food Error: ###{0}", foodIds.front());
    CoinFrom = food->Price[now];
    CoinTo = food->Price[next];
}

void UpgradeDetailModel::CompareTimes(const MapConfigSet& map, int now, int next) {
    for (int areaId : TheItemModel->StaticData->AreaIds) {
        const CookRegionConfig* cooker = FindRow(map.CookRegionConfigs(), &CookRegionConfig::AreaId, areaId);
        // Areas without a cooker are passed over, and the first one that has a cooker decides.
        if (!cooker) continue;
        UpTime = true;
        TimeFrom = cooker->PhaseTime1[now];
        TimeTo = cooker->PhaseTime1[next];
        return;
    }
}

void UpgradeDetailModel::ComparePlaces(const MapConfigSet& map, int now, int next) {
    // The loop adds to these, so a second Refresh would otherwise count on from the first.
    TrenchFrom = TrenchTo = 0;
    for (int areaId : TheItemModel->StaticData->AreaIds) {
        const UnlockRegionConfig* place = map.GetUnlockRegionConfigByAreaId(areaId);
        if (!place) continue;
        UpTrench = true;
        // Places with Level 0, 1 and 2 give 1 at level 0 and 2 at level 1.
        TrenchFrom += now >= place->Level;
        TrenchTo += next >= place->Level;
    }
}

}  // namespace progress
