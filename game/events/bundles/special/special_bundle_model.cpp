/*
 * Picks the bundle a player is offered and moves that offer along as bundles are bought. The
 * config manager holds the rows read from the JSON and matches the player to a spending group, and
 * the model keeps the outcome in a stored record. ActivedBundleId in that record is the offer:
 * Purchase hands its shop id to the store, and PurchasedSuccessfully writes the next id and the
 * time that CanPurchase waits on. An offer exists only once a group has been matched, which
 * happens inside IsActivityOpened.
 */
#include "game/events/bundles/special/special_bundle_model.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/config/time_conversions.h"
#include "game/events/bundles/bundle_reports.h"
#include "game/events/bundles/special/special_bundle_controller.h"
#include "game/guide/ui_guide_portrait_controller.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace events::bundles {

RECORD(SpecialBundleActivityConfig)

static SpecialBundleActivityConfigManager& SpecialConfig() { return SpecialBundleActivityConfigManager::Instance(); }

// --- the config ------------------------------------------------------------------------------------------------------

bool SpecialBundleActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& document) {
        // The tuple on the right is complete before either list is assigned. Assigned one by one,
        // an exception while reading the groups would leave new bundles beside old groups.
        std::tie(SpecialBundleActivityConfigs, SpecialBundleUserGroupConfigs) =
            std::tuple(document.Rows<SpecialBundleActivityConfig>(ConfigConst::C_ActivityTableName),
                       document.Rows<SpecialBundleUserGroupConfig>("usergroup"));
    });
}

// Writes as well as reads: a player without a usable group has both the group and the first bundle
// stored here.
const SpecialBundleUserGroupConfig* SpecialBundleActivityConfigManager::GetUserGroupConfig() {
    if (SpecialBundleUserGroupConfigs.empty()) return nullptr;
    StorageCookSpecialBundleActivity& record = SpecialBundle().GetStorageActivityData();
    const auto* group = FirstRowOf(SpecialBundleUserGroupConfigs, &SpecialBundleUserGroupConfig::Id, *record.UserGroup);
    // A stored 0 means no group yet, even if a row had the Id 0.
    if (group && record.UserGroup != 0) return group;
    group = MatchSpendingGroup(SpecialBundleUserGroupConfigs);
    record.UserGroup = group->Id;
    // A player whose group has left the config loses his place in the chain and starts at the new
    // group's first bundle. PurchaseTime is untouched, so the wait after his last purchase still
    // holds.
    record.ActivedBundleId = group->BundleId;
    return group;
}

const SpecialBundleActivityConfig* SpecialBundleActivityConfigManager::GetActivityConfig(int bundleId) const {
    return FirstRowOf(SpecialBundleActivityConfigs, &SpecialBundleActivityConfig::Id, bundleId);
}

// The first bundle of the group, not the one on offer, so the opening conditions stay the same
// however far the player has come.
const SpecialBundleActivityConfig* SpecialBundleActivityConfigManager::GetInitialActivityConfig() {
    const SpecialBundleUserGroupConfig* group = GetUserGroupConfig();
    return group ? GetActivityConfig(group->BundleId) : nullptr;
}

// --- the model -------------------------------------------------------------------------------------------------------

bool SpecialBundleAtivityModel::InitConfigs(TextView configJson) { return SpecialConfig().InitConfigs(configJson); }

// The base check stands first: while it fails, no group is matched and nothing is written to the
// record.
bool SpecialBundleAtivityModel::IsActivityOpened() {
    return ActivityEntity::IsActivityOpened() && MeetsConditions(SpecialConfig().GetInitialActivityConfig());
}

StorageCookSpecialBundleActivity& SpecialBundleAtivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivitySpecialBundle);
}

// Null is also how a chain ends, when the last NextBundleId names no row. CanPurchase and Purchase
// then both refuse.
const SpecialBundleActivityConfig* SpecialBundleAtivityModel::GetActivedActivityConfig() {
    return SpecialConfig().GetActivityConfig(GetStorageActivityData().ActivedBundleId);
}

const SpecialBundleActivityConfig* SpecialBundleAtivityModel::GetPurchasedActivityConfig() {
    return SpecialConfig().GetActivityConfig(GetStorageActivityData().PurchasedBundleId);
}

bool SpecialBundleAtivityModel::CanPurchase() {
    // A purchase at 15:00 blocks the next one until 0:00 of the following day, not for 24 hours.
    return IsActivityOpened() && GetActivedActivityConfig() &&
           CommonUtils::GetTimeStamp() >=
               CommonUtils::GetTimeStamp(CommonUtils::WaitingSince(GetStorageActivityData().PurchaseTime), 1);
}

void SpecialBundleAtivityModel::Purchase() {
    // A closed event and a finished chain both come out as null here. The daily wait is not part
    // of this test; CanPurchase judges it.
    if (const SpecialBundleActivityConfig* bundle = IsActivityOpened() ? GetActivedActivityConfig() : nullptr)
        StoreUIModel::Instance().Purchase(bundle->ShopId, {MonetizationIAPEventPlacement::PlacementSaleSegmentation},
                                          RewardSource::Other);
}

std::optional<BundleOrder> SpecialBundleAtivityModel::OrderOf(int shopId) {
    const SpecialBundleActivityConfig* bundle = GetActivedActivityConfig();
    // Rows may share a shop id, so the bundle on offer goes first: with 3 and 7 on the same id and
    // 7 on offer, the order is for 7, where a plain search of the table could give 3. The search
    // remains for an id that the current offer doesn't have.
    if (!bundle || bundle->ShopId != shopId)
        bundle = FirstRowOf(SpecialConfig().SpecialBundleActivityConfigs, &SpecialBundleActivityConfig::ShopId, shopId);
    return bundle ? std::optional(BundleOrder{ActivityId, bundle->Id, bundle->ItemList}) : std::nullopt;
}

void SpecialBundleAtivityModel::PurchasedSuccessfully(const BundleOrder& order) {
    SpecialBundleController::CloseOpened();
    const SpecialBundleActivityConfig* bundle = GetActivedActivityConfig();
    // Once the record has moved to another bundle, the same order arriving again stops here and is
    // not counted twice.
    if (order.activityId != ActivityId || !bundle || bundle->Id != order.bundleId) return;
    StorageCookSpecialBundleActivity& record = GetStorageActivityData();
    record.BundleData.Set(bundle->Id, record.BundleData.Get(bundle->Id) + 1);
    // The row belongs to the config, not to the record, so its Id can still be read after this.
    // Buying 5, whose next is 6, leaves 6 on offer and 5 as bought last.
    record.ActivedBundleId = bundle->NextBundleId;
    record.PurchasedBundleId = bundle->Id;
    record.PurchaseTime = CommonUtils::GetTimeStamp();
}

bool SpecialBundleAtivityModel::TryAutoOpen() {
    // OnceADay is asked last, so a closed event or an open guide portrait doesn't touch the day's
    // opening.
    if (!IsActivityOpened() || OpenedWindow<UIGuidePortraitController>() ||
        !OnceADay(GetStorageActivityData().AutoOpenDay))
        return false;
    SpecialBundleController::Open();
    return true;
}

void SpecialBundleAtivityModel::SendShowEntryBI() {
    ReportEntryShown(CommonOpsEventType::Sale, *this, GetStorageActivityData().SendShowEntryBIDay);
}

// Drops the group, the place in the chain, the purchase time and the once-a-day marks together, as
// they share one record.
void SpecialBundleAtivityModel::Reset() { GetStorage<StorageActivity>().ActivitySpecialBundle.Remove(StorageKey()); }

}  // namespace events::bundles
