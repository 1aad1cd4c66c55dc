/*
 * Keeps the magic box's rules over one saved record: level, progress, current chain and bundle.
 * Wins raise Progress through AddProgress; once it meets the level's need, the upgrade waits until
 * CanUpgrade moves the record on. A purchase whose order still fits clears level and progress and
 * begins the next chain. Chain() and Bundle() look up their rows from the record on every call, so
 * a pointer taken before a change may be to the earlier row.
 */
#include "game/events/bundles/magic_box/upgrade_bundle_model.h"

#include "engine/base/record.h"
#include "game/assets/resources_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/bundles/bundle_reports.h"
#include "game/events/bundles/magic_box/magical_sale_controller.h"
#include "game/events/shared/event_purchase.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::bundles {

RECORD(UpgradeBundleActivityConfig)
RECORD(UpgradeBundleBundleConfig)

static UpgradeBundleActivityConfigManager& BoxConfig() { return UpgradeBundleActivityConfigManager::Instance(); }

// The last entry serves for all higher levels.
template <class T>
static T AtLevel(const List<T>& byLevel, int level) {
    // With needs 3, 5, level 4 reads index 1 and gives 5, and level -1 reads index 0. An empty
    // list gives T(), that is 0 or an empty text.
    return byLevel.empty() ? T() : byLevel[Clamp(level, 0, byLevel.size() - 1)];
}

// BundleChains keeps its chain and bundle ids in the model's record, so a chain begun there is at
// once the model's.
StorageCookUpgradeBundleActivity& UpgradeBundleActivityConfigManager::Storage() const {
    return MagicBox().GetStorageActivityData();
}

bool UpgradeBundleActivityModel::InitConfigs(TextView configJson) { return BoxConfig().InitConfigs(configJson); }

bool UpgradeBundleActivityModel::IsActivityOpened() {
    // Chain() can write a first chain into the record, so the base check comes first and stops a
    // closed event here.
    return ActivityEntity::IsActivityOpened() && MeetsConditions(Chain()) && Bundle();
}

StorageCookUpgradeBundleActivity& UpgradeBundleActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityUpgradeBundle);
}

const UpgradeBundleActivityConfig* UpgradeBundleActivityModel::Chain() {
    return BoxConfig().GetActivedActivityConfig();
}

const UpgradeBundleBundleConfig* UpgradeBundleActivityModel::Bundle() { return BoxConfig().GetActivedBundleConfig(); }

// --- growing ---------------------------------------------------------------------------------------------------------

List<int> UpgradeBundleActivityModel::UpgradeNeedList() {
    return IsActivityOpened() ? StringUtils::ParseToIntList(Chain()->UpgradeNeed) : List<int>();
}

void UpgradeBundleActivityModel::AddProgress() {
    if (!IsActivityOpened() || IsLastBundle()) return;
    // Not capped here: wins made before the window opens pile up above the need, and
    // GetCurrentProgress shows 7 wins of 5 as 5.
    Saved<int>& progress = GetStorageActivityData().Progress;
    progress = progress + 1;
}

int UpgradeBundleActivityModel::GetCurrentUpgradeNeedProgress() {
    return AtLevel(UpgradeNeedList(), GetStorageActivityData().Level);
}

int UpgradeBundleActivityModel::GetCurrentProgress() {
    return std::min(*GetStorageActivityData().Progress, GetCurrentUpgradeNeedProgress());
}

bool UpgradeBundleActivityModel::IsLastBundle() { return Bundle() && Bundle()->IsLastBundle(); }

bool UpgradeBundleActivityModel::IsFull() {
    List<int> needs = UpgradeNeedList();
    return IsLastBundle() && !needs.empty() && GetCurrentProgress() >= needs.back();
}

bool UpgradeBundleActivityModel::IsUpgradeReady() {
    List<int> needs = UpgradeNeedList();
    const StorageCookUpgradeBundleActivity& record = GetStorageActivityData();
    // The level needs an entry of its own here, not the clamped last one: with needs 3, 5, level 2
    // has no upgrade left although the need shown is still 5.
    return record.Level < needs.size() && record.Progress >= needs[record.Level];
}

bool UpgradeBundleActivityModel::CanUpgrade() {
    if (!IsUpgradeReady()) return false;
    StorageCookUpgradeBundleActivity& record = GetStorageActivityData();
    if (Bundle() && !IsLastBundle()) {
        record.BundleId = Bundle()->NextBundleId;
        // Asks about the new bundle, since BundleId has just changed. Progress starts again at 0
        // unless that bundle is the last, where it stays so that IsFull can hold: 5 wins against
        // needs 3, 5 still read 5/5.
        if (!IsLastBundle()) record.Progress = 0;
        ReportBoxUpgraded(*this, record.BundleId);
    }
    record.Level = record.Level + 1;
    // Marks the level as shown, so a later opening goes to idle and not to the first-time
    // animation.
    if (!record.BoxAnimationState.Contains(record.Level)) record.BoxAnimationState.Add(record.Level);
    // Sent last, when bundle, progress and level agree, since listeners read the model.
    EventDispatcher::Instance().DispatchEvent(EventEnum::MagicBoxUpgrade);
    return true;
}

// --- buying ----------------------------------------------------------------------------------------------------------

void UpgradeBundleActivityModel::Purchase() {
    if (!Chain()) return;
    ReportBoxWanted(*this, GetStorageActivityData().BundleId);
    PurchaseFor(*this, Chain()->ShopId, MonetizationIAPEventPlacement::PlacementUpgradeBundle);
}

std::optional<BundleOrder> UpgradeBundleActivityModel::OrderOf(int shopId) {
    if (!Chain() || Chain()->ShopId != shopId || !Bundle()) return std::nullopt;
    return BundleOrder{ActivityId, Bundle()->Id, Bundle()->Reward};
}

// A box that has grown since it was paid for stays: its wins were not sold.
void UpgradeBundleActivityModel::PurchasedSuccessfully(const BundleOrder& order) {
    // Closes even for an order that no longer fits; such an order changes nothing in the record.
    MagicalSaleController::CloseOpened();
    if (order.activityId != ActivityId || !Chain() || order.bundleId != GetStorageActivityData().BundleId) return;
    GetStorageActivityData().Progress = 0;
    GetStorageActivityData().Level = 0;
    // The next id is read before BeginChain overwrites the current one. A 0 lets the spending
    // group choose again.
    BoxConfig().BeginChain(Chain()->NextActivityConfigId);
    EventDispatcher::Instance().DispatchEvent(EventEnum::MagicBoxUpgrade);
}

// --- its looks -------------------------------------------------------------------------------------------------------

static void ShowBox(Ref<Image> image, const UpgradeBundleBundleConfig* bundle) {
    if (bundle) image->sprite = ResourcesManager::Instance().GetSpriteVariant(MagicBox().GetAtlas(), bundle->Icon);
}

void UpgradeBundleActivityModel::SetBoxIcon(Ref<Image> image) { ShowBox(image, Bundle()); }

int UpgradeBundleActivityModel::SetNextBoxIcon(Ref<Image> image) {
    if (!IsUpgradeReady() || !Bundle() || IsLastBundle()) return 0;
    // Shows the next box without moving the record; CanUpgrade does that later.
    ShowBox(image, BoxConfig().GetBundleConfig(Bundle()->NextBundleId));
    return AtLevel(UpgradeNeedList(), GetStorageActivityData().Level + 1);
}

bool UpgradeBundleActivityModel::CanPlayBoxAnimation() {
    StorageCookUpgradeBundleActivity& record = GetStorageActivityData();
    if (record.BoxAnimationState.Contains(record.Level)) return false;
    // Asking marks the level, so a second call at the same level answers false.
    record.BoxAnimationState.Add(record.Level);
    return true;
}

Text UpgradeBundleActivityModel::GetBoxAnimationName() {
    if (!Chain()) return "";
    return AtLevel(StringUtils::TryParse(Chain()->BoxAnimationName, ','), GetStorageActivityData().Level);
}

Text UpgradeBundleActivityModel::GetUpgradeAnimationName() {
    if (!Chain()) return "";
    // The level has already gone up: growth from 0 to 1 plays entry 0.
    return AtLevel(StringUtils::TryParse(Chain()->UpgradeAnimationName, ','), GetStorageActivityData().Level - 1);
}

// --- once a day, and for developers ----------------------------------------------------------------------------------

bool UpgradeBundleActivityModel::TryAutoOpen() {
    if (!IsActivityOpened()) return false;
    if (!OnceADay(GetStorageActivityData().AutoOpenDay) && !IsUpgradeReady()) return false;
    MagicalSaleController::Open();
    return true;
}

void UpgradeBundleActivityModel::SendShowEntryBI() {
    ReportEntryShown(CommonOpsEventType::UpgradeBundle, *this, GetStorageActivityData().SendShowEntryBIDay);
}

void UpgradeBundleActivityModel::Reset() { GetStorage<StorageActivity>().ActivityUpgradeBundle.Remove(StorageKey()); }

void UpgradeBundleActivityModel::Debug_SetUpgradeBundleActivityConfigId(int configId) {
    // Moves the chain and its first bundle; Level and Progress stay as they are.
    BoxConfig().BeginChain(configId);
}

}  // namespace events::bundles
