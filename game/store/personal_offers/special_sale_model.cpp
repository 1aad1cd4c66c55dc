/*
 * Runs a timed sale on one saved record, whose StartTime gives both the end of the sale and the
 * end of the rest after it. CheckIfCanOpen begins a sale, after a draw if asked.
 * CheckIfCanShowSpecialSalePopup then fixes the player's group and opens the window, whose rows
 * are chosen by that group. A buy click goes through PurchaseSpecialSale to the store, and
 * PurchasedSuccessfully later ends the sale and answers the rewards. Changes of mode go through
 * ChangeMode, which keeps time, group and chance in step.
 */
#include "game/store/personal_offers/special_sale_model.h"

#include "engine/base/random.h"
#include "engine/base/record.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/utils/string_utils.h"
#include "game/live/activity_entity.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/personal_offers/offer_reports.h"
#include "game/store/personal_offers/starter_pack_model.h"
#include "game/store/personal_offers/starter_windows.h"
#include "game/store/store_ui_model.h"

namespace store {

static StorageSpecialSale& SpecialSaleRecord() { return GetStorage<StorageGlobal>().SpecialSale; }

static int SpecialSaleSetting(TextView key) { return GlobalConfigManager::Instance().GetGlobalNumberConfig(key); }

static int64_t SpecialSaleLengthMs() {
    return SpecialSaleSetting(GlobalNumberConfigKey::specialshop_duration) * HourMs;
}

// "[3,30]", with both ends.
static bool IsWithinDays(const Text& range, int days) {
    // The first and last characters are cut off whatever they are, which leaves "3,30" and the
    // ends 3 and 30. A text that doesn't give exactly two numbers fits no player.
    TextView inside = range.View();
    if (inside.size() < 2) return false;
    List<int> ends = StringUtils::ParseToIntList(Text(inside.substr(1, inside.size() - 2)));
    return ends.size() == 2 && ends[0] <= days && days <= ends[1];
}

bool SpecialSaleModel::CheckIfCanOpen(bool needAddProbability) {
    if (!StarterPackModel::Instance().CheckIfPurchasedAndExpiredState() ||
        !CommonUtils::IsLevelBehind(SpecialSaleSetting(GlobalNumberConfigKey::specialshop_unlocklevel)))
        return false;
    // The draw comes before the look at the time, so it can also refuse while a sale is running.
    // IsDrawn lets the call pass once the popup has been opened and the chance isn't 0.
    if (needAddProbability && !IsDrawn()) return false;
    // Anything but 0 means that the last sale is running or resting, and GoesOn tells which. With
    // 24 hours of sale and 48 of rest from hour 100, a sale not bought goes on until 124, rests
    // until 172, and then the next begins below.
    if (GetSpecialSaleLeftIntervalTime() != 0) return GoesOn();
    ChangeMode(SpecialSaleMode::Show);
    return true;
}

bool SpecialSaleModel::IsDrawn() {
    StorageSpecialSale& record = SpecialSaleRecord();
    int draw = SharedRandom().IntBelow(1, 101);
    // A chance of 0 misses whatever is drawn. With a step of 20, the first call misses and leaves
    // 20; the second passes on a draw of 1 to 20, and otherwise leaves 40.
    if (record.Probability != 0 && (draw <= record.Probability || record.IsOpenedPopup)) return true;
    record.Probability = record.Probability + SpecialSaleSetting(GlobalNumberConfigKey::specialshop_probability);
    return false;
}

bool SpecialSaleModel::GoesOn() {
    if (GetSpecialSaleLeftTime() != 0) return SpecialSaleRecord().Mode != int(SpecialSaleMode::Purchased);
    // No timer ends a sale. The mode becomes Closed when somebody asks after the time has run out.
    ChangeMode(SpecialSaleMode::Closed);
    return false;
}

void SpecialSaleModel::ChangeMode(SpecialSaleMode mode) {
    StorageSpecialSale& record = SpecialSaleRecord();
    record.Mode = int(mode);
    if (mode == SpecialSaleMode::Show) {
        record.StartTime = ActivityEntity::ServerTime();
        return;
    }
    // Reached by Closed and Purchased: the next sale chooses its group anew, and its chance builds
    // up from 0.
    record.Group = 0;
    record.Probability = 0;
    if (mode == SpecialSaleMode::Purchased)
        record.StartTime = std::max<int64_t>(int64_t(*record.StartTime) - SpecialSaleLengthMs(), 0);
}

uint64_t SpecialSaleModel::GetSpecialSaleLeftTime() const {
    return ActivityEntity::TimeUntil(SpecialSaleRecord().StartTime + SpecialSaleLengthMs());
}

uint64_t SpecialSaleModel::GetSpecialSaleLeftIntervalTime() const {
    return ActivityEntity::TimeUntil(SpecialSaleRecord().StartTime + SpecialSaleLengthMs() +
                                     SpecialSaleSetting(GlobalNumberConfigKey::specialshop_interval) * HourMs);
}

Text SpecialSaleModel::GetSpecialSaleLeftTimeString() const {
    uint64_t left = GetSpecialSaleLeftTime();
    return left == 0 ? Text("") : CommonUtils::FormatLongToTimeStr(left, false);
}

int SpecialSaleModel::GetDaysWithoutPayment() {
    int64_t since = int64_t(ActivityEntity::ServerTime()) - int64_t(*GetStorage<StorageCommon>().LastRevenueTime);
    // A last payment that lies ahead of the server's time counts as 0 days.
    return int(std::max<int64_t>(since / DayMs, 0));
}

const TableSpecialSaleGroup* SpecialSaleModel::GetSpecialSaleGroupConfig() {
    int64_t paid = *GetStorage<StorageCommon>().RevenueUSDCents;
    for (const TableSpecialSaleGroup& group : GameConfigManager::Instance().SpecialSaleGroups)
        if (group.iap_amount_min <= paid / 100 && paid / 100 < group.iap_amount_max &&
            IsWithinDays(group.iap_interval_range, GetDaysWithoutPayment()))
            return &group;
    return nullptr;
}

List<TableSpecialSaleConfig> SpecialSaleModel::GetSpecialSaleConfigs() const {
    return GetSpecialSaleConfigs_Debug(SpecialSaleRecord().Group);
}

List<TableSpecialSaleConfig> SpecialSaleModel::GetSpecialSaleConfigs_Debug(int group) {
    List<TableSpecialSaleConfig> rows;
    for (const TableSpecialSaleConfig& row : GameConfigManager::Instance().SpecialSaleConfigs)
        if (row.item_group == group) rows.push_back(row);
    return rows;
}

bool SpecialSaleModel::CheckIfCanShowIcon() { return SpecialSaleRecord().IsOpenedPopup && GoesOn(); }

bool SpecialSaleModel::CheckIfCanShowSpecialSalePopup(bool canShow) {
    // IsOpenedPopup stays set until a call with false clears it, so repeated calls with true open
    // one window.
    if (canShow && SpecialSaleRecord().IsOpenedPopup) return false;
    // This must come before Open, which picks the window's rows by the group saved here.
    RefreshOpenedPopupState(canShow);
    if (canShow) SpecialSaleController::Open();
    return canShow;
}

void SpecialSaleModel::RefreshOpenedPopupState(bool opened) {
    const TableSpecialSaleGroup* group = opened ? GetSpecialSaleGroupConfig() : nullptr;
    SpecialSaleRecord().IsOpenedPopup = opened;
    // Group is 0 when no row fits the player, as well as when the popup state is cleared.
    SpecialSaleRecord().Group = group ? group->group : 0;
}

void SpecialSaleModel::PurchaseSpecialSale(int shopId) {
    // Asked without a draw, so a click isn't refused by chance. The check can itself begin a new
    // sale if the rest has run out while the window was open.
    if (!CheckIfCanOpen(false)) return;
    StoreUIModel::Instance().Purchase(shopId,
                                      {MonetizationIAPEventPlacement::PlacementSaleSegmentation,
                                       ToText(CommonUtils::GetCurrentLevelId()), ToText(GetSpecialSaleLeftTime())},
                                      RewardSource::Other);
}

std::optional<RewardSet> SpecialSaleModel::PurchasedSuccessfully(const TableShop& shopConfig) {
    const TableSpecialSaleConfig* bundle =
        FindRow(GameConfigManager::Instance().SpecialSaleConfigs, &TableSpecialSaleConfig::shopId, shopConfig.id);
    // Answered before anything changes, so a product that isn't in this table leaves the sale as
    // it was.
    if (!bundle) return std::nullopt;
    SpecialSaleController::Close();
    ChangeMode(SpecialSaleMode::Purchased);
    ReportStarterPackBought(shopConfig.product_id);
    return RewardSetOf(bundle->itemlist);
}

void SpecialSaleModel::ResetSpecialSale() { ClearSaved(SpecialSaleRecord()); }

}  // namespace store
