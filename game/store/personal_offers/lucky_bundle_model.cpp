/*
 * Decides whether a lucky bundle is due when the player comes home, and settles its purchase.
 * Trigger walks the offers of the player's group, tests each one's rule and then its pause, and
 * opens the first that passes both. The config tables are loaded on first use and again when the
 * group's config is updated. Purchase sends the reward text along with the payment, and
 * PurchasedSuccessfully gets it back as the promise to keep.
 */
#include "game/store/personal_offers/lucky_bundle_model.h"

#include "engine/base/record.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/framework/user_data_moudule.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/personal_offers/lucky_bundle_controller.h"
#include "game/store/store_ui_model.h"

namespace store {

// The numbers are those of the table's triggerType column, 1 to 4, so the order must not change.
enum class LuckyTrigger { FewGems = 1, FewStartBoosts, FewRescueBoosts, Login };

// Adds up all the boosts listed, so plenty of one kind makes up for having none of another.
static int StockOf(std::initializer_list<ResourceId> boosts) {
    int stock = 0;
    for (ResourceId boost : boosts) stock += StoreUIModel::Instance().BoostCount(int(boost));
    return stock;
}

static bool IsShortOf(TextView what, int stock, int threshold, TextView more = "") {
    // Strictly below: with a threshold of 3, a stock of 2 is short and a stock of 3 is not.
    bool isShort = stock < threshold;
    DebugUtil::Log("幸运礼包：isTrigger = {0}, {1} = {2}, triggerTypeParam = {3}{4}", isShort, what, stock, threshold,
                   more);
    return isShort;
}

static bool IsTriggered(const TableLuckyBundleShopConfig& offer, bool fromLogin, bool levelFailed) {
    using enum ResourceId;
    // Without a lost level this is false at once, and the stock is neither counted nor logged.
    auto failedShortOf = [&](TextView what, std::initializer_list<ResourceId> boosts) {
        return levelFailed && IsShortOf(what, StockOf(boosts), offer.triggerTypeParam, ", levelFailed = True");
    };
    switch (LuckyTrigger(offer.triggerType)) {
        case LuckyTrigger::FewGems:
            // Few gems are enough by themselves; unlike the boost rules, this one doesn't need a
            // lost level.
            return IsShortOf("钻石数", UserDataMoudule::GetRes(Gem), offer.triggerTypeParam);
        case LuckyTrigger::FewStartBoosts:
            return failedShortOf("关前道具数", {SupperCook, DoubleProfit, InstantCook, AutoServe});
        case LuckyTrigger::FewRescueBoosts:
            return failedShortOf("关后道具数", {AddCustomer, AddTime, Resurgence});
        case LuckyTrigger::Login:
            return fromLogin;
    }
    // Reached by a triggerType outside the enum, so such a row is never offered.
    return false;
}

bool LuckyBundleModel::IsOpen() const {
    return CommonUtils::IsLevelBehind(
        GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::lucky_bundle_unlock_level));
}

StorageLuckyBundle& LuckyBundleModel::Storage() const { return GetStorage<StorageGlobal>().LuckyBundle; }

int LuckyBundleModel::GetUserGroupId() const {
    // A saved group of 0 counts as none, and the group manager is asked instead.
    int saved = GetStorage<StorageCommon>().RemoteGroupIdDatas.Get(UserGroupKey::LuckyBundle);
    return saved != 0 ? saved : UserGroupManager::Instance().GetUserGroupId(UserGroupKey::LuckyBundle);
}

void LuckyBundleModel::UpdateConfig() {
    const UserGroupManager& groups = UserGroupManager::Instance();
    groups.GetConfig(UserGroupKey::LuckyBundle, UserGroupTables, "luckybundleconfig", luckyBundleConfigs);
    groups.GetConfig(UserGroupKey::LuckyBundle, UserGroupTables, "luckybundleshopconfig", luckyBundleShopConfigs);
    isLoaded = true;
}

void LuckyBundleModel::OnUserGroupConfigUpdateSuccess(const Text& userGroupKey, const Text&) {
    if (userGroupKey == UserGroupKey::LuckyBundle) UpdateConfig();
}

// UpdateConfig refills this list, so neither the reference nor a pointer to one of its rows should
// be kept across a config update.
const List<TableLuckyBundleShopConfig>& LuckyBundleModel::LuckyBundleShopConfigs() {
    if (!isLoaded) UpdateConfig();
    return luckyBundleShopConfigs;
}

const TableLuckyBundleShopConfig* LuckyBundleModel::GetTriggerLuckyBundleShopConfig(int bundleId) {
    return FindRow(LuckyBundleShopConfigs(), &TableLuckyBundleShopConfig::id, bundleId);
}

List<int> LuckyBundleModel::GetActivedLuckyBundleShopConfigIds() {
    if (!isLoaded) UpdateConfig();
    const TableLuckyBundleConfig* group =
        FindRow(luckyBundleConfigs, &TableLuckyBundleConfig::userGroup, GetUserGroupId());
    List<int> ids = group ? StringUtils::ParseToIntList(group->bundleGroup) : List<int>();
    // The last in the table is tried first: a group listing 1, 2, 3 is walked as 3, 2, 1. A player
    // whose group has no row gets an empty list and so no offer.
    std::ranges::reverse(ids);
    return ids;
}

bool LuckyBundleModel::Trigger(bool fromLogin, bool levelFailed) {
    if (!IsOpen()) return false;
    int64_t now = CommonUtils::GetTimeStamp();
    DebugUtil::Log("幸运礼包：UserGroupId = {0}", GetUserGroupId());
    for (int id : GetActivedLuckyBundleShopConfigIds()) {
        const TableLuckyBundleShopConfig* offer = GetTriggerLuckyBundleShopConfig(id);
        if (!offer || !IsTriggered(*offer, fromLogin, levelFailed)) continue;
        // Each offer has its own pause, with showInterval in hours: 24 means 24 * HourMs since it
        // last opened. An offer still in its pause is passed over and the next one gets its
        // chance.
        if (float(now - Storage().CDStartTimeDict.Get(id)) < offer->showInterval * HourMs) {
            DebugUtil::Log("幸运礼包间隔时间不满足：取到的配置ID = {0}, fromLogin = {1}", id, fromLogin);
            continue;
        }
        DebugUtil::Log("幸运礼包间隔时间满足：取到的配置ID = {0}, fromLogin = {1}", id, fromLogin);
        // If the window doesn't open, the search ends and nothing is recorded, so an offer the
        // player never saw doesn't start its pause.
        if (!LuckyBundleController::Open(*offer)) return false;
        Storage().CDStartTimeDict.Set(id, now);
        IsShowingWindow = true;
        return true;
    }
    return false;
}

// The reward text travels with the payment and comes back to PurchasedSuccessfully as promised.
void LuckyBundleModel::Purchase(const TableLuckyBundleShopConfig& offer) {
    StoreUIModel::Instance().Purchase(offer.shopId, {MonetizationIAPEventPlacement::PlacementLuckyBundle},
                                      RewardSource::Other, offer.reward);
}

std::optional<RewardSet> LuckyBundleModel::PurchasedSuccessfully(int shopId, const Text& promised) {
    // Looked up by shopId, not by the offer's id, since the payment knows only the shop's row. The
    // row may be gone by now, which matters only when no promise came along.
    const auto* offer = FindRow(LuckyBundleShopConfigs(), &TableLuckyBundleShopConfig::shopId, shopId);
    if (promised.IsEmpty() && !offer) return std::nullopt;
    LuckyBundleController::Close();
    // The promise wins over the table: if the row's reward changed during the payment, the player
    // still gets what he was shown.
    return RewardSetOf(promised.IsEmpty() ? offer->reward : promised);
}

// Skips the level, the rule and the pause, and records nothing. Open still refuses when an offer
// has been made since the last level.
void LuckyBundleModel::Debug_OpenLuckyBundle() {
    if (const auto* offer = GetTriggerLuckyBundleShopConfig(DebugLuckyBundleId)) LuckyBundleController::Open(*offer);
}

// Clears the saved state, the pauses among it; IsShowingWindow is a field of the model and stays
// as it is.
void LuckyBundleModel::Reset() { ClearSaved(Storage()); }

}  // namespace store
