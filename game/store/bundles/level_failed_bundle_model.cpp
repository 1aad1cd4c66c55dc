/*
 * Chooses the bundle for a player who has lost a level, sells it and records the purchase. CanShow
 * stores its choice in Config, which Purchase needs, so it has to run first. PurchasedSuccessfully
 * also works without it and finds the row by its product. The saved PurchaseTime starts the rest
 * that CanShow observes.
 */
#include "game/store/bundles/level_failed_bundle_model.h"

#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/config/table_manager.h"
#include "game/config/time_conversions.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/product_kinds.h"
#include "game/store/store_ui_model.h"

namespace store {

static StorageLevelFailedBundle& FailedBundleRecord() { return GetStorage<StorageGlobal>().LevelFailedBundle; }

// Loaded once into a constant list, so Config may keep pointing at a row.
List<TableLevelFailedBundle> LevelFailedBundleModel::LoadRows() {
    return TableManager::Instance().GetTable<TableLevelFailedBundle>();
}

bool LevelFailedBundleModel::IsUnlock() const {
    return CommonUtils::IsLevelBehind(
        GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::level_fail_bundle_unlock_level));
}

const TableLevelFailedBundle* LevelFailedBundleModel::GetConfig() const {
    const StorageCommon& player = GetStorage<StorageCommon>();
    // 999 cents still fall under LT, 1000 under GE.
    int group = player.RevenueUSDCents >= Limit ? GE : LT;
    // A payment that lies in the future, as after a change of the clock, counts as made just now.
    int64_t sincePayment = std::max<int64_t>(CommonUtils::GetTimeStamp() - int64_t(player.LastRevenueTime), 0);
    // The first row that fits wins. One with a lastPayTime of 0 hides the rows of its type after
    // it, so longer waits must come first in the table.
    for (const TableLevelFailedBundle& row : rows)
        if (row.type == group && sincePayment >= row.lastPayTime * DayMs) return &row;
    return nullptr;
}

bool LevelFailedBundleModel::CanShow() {
    if (!IsUnlock()) return false;
    // Replaced even if the bundle still rests, but left alone while it is locked.
    Config = GetConfig();
    int64_t bought = CommonUtils::WaitingSince(FailedBundleRecord().PurchaseTime);
    // cd is in hours; a bought of 0 means no rest to wait for.
    return Config && (bought == 0 || float(CommonUtils::GetTimeStamp() - bought) >= Config->cd * float(HourMs));
}

void LevelFailedBundleModel::Purchase() {
    if (!Config) return;
    const TableShop* product = GameConfigManager::Instance().GetShopConfig(Config->shopId);
    StoreUIModel::Instance().Purchase(Config->shopId, {MonetizationIAPEventPlacement::PlacementLevelFailedBundle,
                                                       product ? ToText(product->price) : ""});
}

std::optional<Map<ResourceId, int>> LevelFailedBundleModel::PurchasedSuccessfully(int shopId) {
    // Several rows may sell one product: then the one that was offered holds.
    const TableLevelFailedBundle* row =
        Config && Config->shopId == shopId ? Config : FindRow(rows, &TableLevelFailedBundle::shopId, shopId);
    if (!row) return std::nullopt;
    StorageLevelFailedBundle& saved = FailedBundleRecord();
    // Saved before Purchased() is called, so a listener that asks CanShow already meets the rest.
    saved.PurchaseTime = CommonUtils::GetTimeStamp();
    saved.PurchaseCountDict.Set(shopId, saved.PurchaseCountDict.Get(shopId) + 1);

    RewardSet contents = RewardSetOf(row->itemlist);
    // Runs before the contents are returned, so listeners are called before the store can grant
    // them.
    Purchased();
    return contents;
}

// Ends the rest and forgets the counts; Config keeps its row.
void LevelFailedBundleModel::Reset() { ClearSaved(FailedBundleRecord()); }

}  // namespace store
