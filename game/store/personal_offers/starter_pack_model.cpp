/*
 * Keeps the starter packs' offer in one saved record: the player's group, the start, the popups
 * shown and the shop ids bought. CheckIfCanOpen comes first in both popup checks and in
 * PurchaseStarterPack, because it also fills the group and start that the others read. The window
 * takes its rows from GetStarterPacks and sends clicks to PurchaseStarterPack. Once paid,
 * PurchasedSuccessfully adds the shop id, and the offer closes when the group has no row left to
 * buy.
 */
#include "game/store/personal_offers/starter_pack_model.h"

#include "engine/base/record.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/live/activity_entity.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/personal_offers/offer_reports.h"
#include "game/store/personal_offers/starter_windows.h"
#include "game/store/store_ui_model.h"

namespace store {

static StorageStarterPack& StarterRecord() { return GetStorage<StorageGlobal>().StarterPack; }

static int64_t StarterSetting(TextView key) { return GlobalConfigManager::Instance().GetGlobalNumberConfig(key); }

bool StarterPackModel::CheckIfCanOpen() {
    if (!CommonUtils::IsLevelBehind(StarterSetting(GlobalNumberConfigKey::beginnerbundle_unlocklevel))) return false;
    StorageStarterPack& record = StarterRecord();
    if (!record.IsOpened) {
        // The ad group is copied once, so a later change to it doesn't swap the packs on offer.
        record.UserGroup = *GetStorage<StorageGlobal>().Ad.UserGroup;
        record.IsOpened = true;
        record.StartTime = ActivityEntity::ServerTime();
    }
    // A group without rows gives false, just like one whose packs have all been bought.
    return std::ranges::any_of(GameConfigManager::Instance().StarterPackConfigs, [&](const TableStarterPack& row) {
        return row.user_group == record.UserGroup && !IsPurchasedThisStarterPack(row);
    });
}

bool StarterPackModel::CheckIfPurchasedAndExpiredState() const {
    // Goes by the number of ids alone, and time plays no part. An id is added once, so paying
    // twice for one pack doesn't count as two.
    return StarterRecord().IsOpened && StarterRecord().PurchasedShopIds.size() > 1;
}

bool StarterPackModel::CheckIfCanShowBeginnerBundlePopup() {
    // Shares no limit with the other popup: this one comes once for a record, and neither the
    // daily count nor the interval touches it.
    if (!CheckIfCanOpen() || StarterRecord().IsOpenedPopup) return false;
    StarterRecord().IsOpenedPopup = true;
    BeginnerBundleController::Open();
    return true;
}

bool StarterPackModel::CheckIfCanShowBeginnerBundlePopupWhenQvFailured() {
    StorageStarterPack& record = StarterRecord();
    // Any pack bought ends these reminders, though the offer itself may go on with the other one.
    if (!CheckIfCanOpen() || !record.PurchasedShopIds.empty()) return false;
    int64_t now = ActivityEntity::ServerTime(), last = *record.LastPopupTime;
    // The count has to be reset before the limit is tested, or an old full count would refuse the
    // first popup of the new period.
    if (last == 0 || CommonUtils::GetTimeStamp(last, 0) != CommonUtils::GetTimeStamp(now, 0)) record.PopupTimes = 0;
    bool isTooSoon = now - last < StarterSetting(GlobalNumberConfigKey::beginnerbundle_popup_interval) * SecondMs;
    bool isTooOften = record.PopupTimes >= StarterSetting(GlobalNumberConfigKey::beginnerbundle_popup_times);
    // Both limits are skipped if this popup has never been shown. Otherwise both must allow it:
    // with an interval of 600 seconds and 3 times, a call 599 seconds after the last is refused
    // even when the count has just gone back to 0.
    if (last != 0 && (isTooSoon || isTooOften)) return false;
    // Time and count are saved only for a popup that opens, so refused calls don't put off the
    // next one.
    record.LastPopupTime = now;
    record.PopupTimes = record.PopupTimes + 1;
    BeginnerBundleController::Open();
    return true;
}

List<TableStarterPack> StarterPackModel::GetStarterPacks() const {
    return GetStarterPack_Debug(StarterRecord().UserGroup);
}

List<TableStarterPack> StarterPackModel::GetStarterPack_Debug(int group) {
    List<TableStarterPack> rows;
    for (const TableStarterPack& row : GameConfigManager::Instance().StarterPackConfigs)
        if (row.user_group == group) rows.push_back(row);
    return rows;
}

bool StarterPackModel::IsPurchasedThisStarterPack(const TableStarterPack& row) const {
    return StarterRecord().PurchasedShopIds.Contains(row.shopId);
}

uint64_t StarterPackModel::GetStarterPackLeftTime() const {
    return ActivityEntity::TimeUntil(StarterRecord().StartTime +
                                     StarterSetting(GlobalNumberConfigKey::beginnerbundle_duration) * HourMs);
}

void StarterPackModel::PurchaseStarterPack(int shopId) {
    // Guards against a window that still shows a pack bought in the meantime.
    if (!CheckIfCanOpen() || StarterRecord().PurchasedShopIds.Contains(shopId)) return;
    StoreUIModel::Instance().Purchase(shopId,
                                      {MonetizationIAPEventPlacement::PlacementStarterPack,
                                       ToText(CommonUtils::GetCurrentLevelId()), ToText(GetStarterPackLeftTime())},
                                      RewardSource::Other);
}

std::optional<RewardSet> StarterPackModel::PurchasedSuccessfully(const TableShop& shopConfig) {
    const TableStarterPack* pack =
        FindRow(GameConfigManager::Instance().StarterPackConfigs, &TableStarterPack::shopId, shopConfig.id);
    // None leaves the record untouched, so the payment can stay owed.
    if (!pack) return std::nullopt;
    BeginnerBundleController::Close();
    // A second payment for the same pack is neither added nor reported again, but its items are
    // still answered below, since the player has paid for them.
    if (!IsPurchasedThisStarterPack(*pack)) {
        StarterRecord().PurchasedShopIds.Add(shopConfig.id);
        ReportStarterPackBought(shopConfig.product_id);
    }
    return RewardSetOf(pack->itemlist);
}

void StarterPackModel::ResetStarterPack() { ClearSaved(StarterRecord()); }

}  // namespace store
