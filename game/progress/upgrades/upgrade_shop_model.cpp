/*
 * Groups a restaurant's config rows into items, then answers questions about the whole set by
 * filtering or ranking them. The member queries go by the items' fields, so the items must be
 * refreshed after a change of the save, or a query picks from old states. The two static checks
 * build no items and look up the tables and the save at each call.
 */
#include "game/progress/upgrades/upgrade_shop_model.h"

#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/progress/upgrade_queries.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

// The items point into `configs`, so that list must outlive the model and stay unmoved.
UpgradeShopModel::UpgradeShopModel(const List<UpgradeConfig>& configs, int mapid) : MapId(mapid) {
    // Stops before a group that is cut short: of 7 rows, 0 to 2 and 3 to 5 become items and the
    // last is left out.
    for (int first = 0; first + UpgradeConfig::MaxLevel < configs.size(); first += UpgradeConfig::MaxLevel + 1) {
        List<const UpgradeConfig*> rows = {&configs[first], &configs[first + 1], &configs[first + 2]};
        ShopItemList.push_back(std::make_shared<UpgradeShopItemModel>(rows, mapid));
    }
    // Stable, so that items of equal priority keep the order of the table.
    std::ranges::stable_sort(ShopItemList, {}, [](const auto& item) { return item->StaticData->ShowPriority; });
}

// The result shares its items with ShopItemList, and includes those in state WillUnlock.
UpgradeShopModel::Items UpgradeShopModel::OnOffer(bool isFood) const {
    Items items;
    for (const auto& item : ShopItemList)
        if (item->StaticData->IsFood() == isFood && item->ItemState != UpgradeShopItemState::Locked)
            items.push_back(item);
    return items;
}

UpgradeShopModel::UpgradeShopToggleState UpgradeShopModel::GetUpgradeShopToggleState(bool isFood) const {
    using enum UpgradeShopToggleState;
    // A running timer wins over a possible upgrade.
    return CanShowUpgrading(isFood) ? Upgrading : CanShowLevelUp(isFood) ? CanUpgrade : Normal;
}

bool UpgradeShopModel::CanShowUpgrading(bool isFood) const {
    return std::ranges::any_of(OnOffer(isFood), [](const auto& item) { return item->CanShowUpgrading(); });
}

// Passes true because OnOffer also holds items that are not unpacked yet.
bool UpgradeShopModel::CanShowLevelUp(bool isFood) const {
    return std::ranges::any_of(OnOffer(isFood), [](const auto& item) { return item->CanShowLevelUp(true); });
}

UpgradeShopModel::Items UpgradeShopModel::FindShowRecommendItems() const {
    std::optional<int> best;
    for (const auto& item : ShopItemList) {
        if (item->ItemState != UpgradeShopItemState::Unlock || item->RecommendPriority == 0) continue;
        if (!best || item->RecommendPriority < *best) best = item->RecommendPriority;
    }
    Items items;
    // Compares the priority alone, whatever the item's state. When nothing qualified, `best` is
    // empty and equals no number, so the list stays empty.
    for (const auto& item : ShopItemList)
        if (item->RecommendPriority == best) items.push_back(item);
    return items;
}

int UpgradeShopModel::FindRecommendUpgradeConfigId(UpgradeConfigType type, int recommendLevel) const {
    // The smaller pair wins: the lowest level first, then, through the minus sign, the highest
    // priority. At level 5, priority 3 gives (5, -3) and beats priority 1 with (5, -1).
    auto rank = [](const UpgradeConfig& row) { return std::pair(row.RecommendLevel, -row.RecommendPriority); };
    const UpgradeConfig* best = nullptr;
    for (const auto& item : OnOffer(type == UpgradeConfigType::Food)) {
        const UpgradeConfig& row = *item->StaticData;
        if (item->IsMaxLevel() || row.RecommendLevel > recommendLevel) continue;
        if (CommonUtils::IsLevelReached(row.RecommendLevel) && (!best || rank(row) < rank(*best))) best = &row;
    }
    return best ? best->Id : -1;
}

bool UpgradeShopModel::IsAll3Star(int mapid) {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapid);
    if (!map) return true;
    const StorageCookUpgradeData* kitchen = GetStorage<StorageCook>().FindMap(mapid);
    // A known restaurant without a save entry is not complete.
    return kitchen && std::ranges::all_of(map->UpgradeConfigs(), [kitchen](const UpgradeConfig& row) {
               return kitchen->UpgradeLevels.Get(ToText(row.Id)) == UpgradeConfig::MaxLevel;
           });
}

bool UpgradeShopModel::HasNewItem(int mapid) {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapid);
    if (!map) return false;
    const StorageCook& cook = GetStorage<StorageCook>();
    const StorageCookUpgradeData* kitchen = cook.FindMap(mapid);
    return std::ranges::any_of(map->UpgradeConfigs(), [&](const UpgradeConfig& row) {
        if (CommonUtils::GetUnlockLevelId(row, mapid) > cook.MaxLevel) return false;
        // Without a save entry nothing was unpacked, so one item within reach is enough.
        return !kitchen || !kitchen->NewUpgradeIntroduce.Get(ToText(row.Id));
    });
}

}  // namespace progress
