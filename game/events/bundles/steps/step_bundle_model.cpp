/*
 * Keeps the player's place in a chain of steps and hands out what each step holds. The record
 * stores the current step, the claimed ones and those whose unlocking has been seen, and
 * GetStepBundleState derives a card's state from these three. A free step is taken on the spot and
 * a paid one goes through a purchase, but both are recorded by PurchasedSuccessfully. From there
 * MoveOnFrom goes to the next step or, after the last, to the next chain.
 */
#include "game/events/bundles/steps/step_bundle_model.h"

#include "engine/base/record.h"
#include "game/events/bundles/bundle_reports.h"
#include "game/events/bundles/steps/continuous_box_ui_controller.h"
#include "game/events/shared/event_purchase.h"
#include "game/events/shared/event_rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::bundles {

RECORD(StepBundleActivityConfig)
RECORD(StepBundleBundleConfig)

static StepBundleActivityConfigManager& StepConfig() { return StepBundleActivityConfigManager::Instance(); }

// The shared chain code works on the model's own record, so both always see the same current step.
StorageCookStepBundleActivity& StepBundleActivityConfigManager::Storage() const {
    return Steps().GetStorageActivityData();
}

bool StepBundleBundleActivityModel::InitConfigs(TextView configJson) { return StepConfig().InitConfigs(configJson); }

bool StepBundleBundleActivityModel::IsActivityOpened() {
    // Judged by the current chain, so beginning another chain can close or open the event.
    return ActivityEntity::IsActivityOpened() && MeetsConditions(StepConfig().GetActivedActivityConfig());
}

StorageCookStepBundleActivity& StepBundleBundleActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityStepBundle);
}

// --- where the player stands -----------------------------------------------------------------------------------------

List<StepBundleBundleConfig> StepBundleBundleActivityModel::ActiveSteps() {
    List<StepBundleBundleConfig> steps;
    // Without a chain the list stays empty, and the window then shows no cards.
    if (const StepBundleActivityConfig* chain = StepConfig().GetActivedActivityConfig())
        for (int id : StepConfig().BundleGroups(*chain)) steps.push_back(*StepConfig().GetBundleConfig(id));
    return steps;
}

// With step 1 claimed and 2 current, 1 is Claimed, 2 is Unlocking or Unlocked, and 3 is Locked.
StepBundleState StepBundleBundleActivityModel::GetStepBundleState(const StepBundleBundleConfig& bundleCfg) {
    const StorageCookStepBundleActivity& record = GetStorageActivityData();
    if (record.ClaimedBundles.Contains(bundleCfg.Id)) return StepBundleState::Claimed;
    if (bundleCfg.Id != record.BundleId) return StepBundleState::Locked;
    // The call speaks of the current step, which the line above has just shown this one to be.
    return TryPlayUnlockAnimation() ? StepBundleState::Unlocking : StepBundleState::Unlocked;
}

bool StepBundleBundleActivityModel::CanClaimFreeReward() {
    const StepBundleBundleConfig* step = StepConfig().GetActivedBundleConfig();
    return step && step->IsFree() && GetStepBundleState(*step) != StepBundleState::Claimed;
}

// Only asks, and plays or stores nothing; RefreshUnlockAnimationState does the marking.
bool StepBundleBundleActivityModel::TryPlayUnlockAnimation() {
    const StepBundleBundleConfig* step = StepConfig().GetActivedBundleConfig();
    return step && step->PlayUnlockAnimation && !GetStorageActivityData().UnlockAnimationState.Contains(step->Id);
}

void StepBundleBundleActivityModel::RefreshUnlockAnimationState() {
    StorageCookStepBundleActivity& record = GetStorageActivityData();
    // The same question guards the mark, so a second call doesn't add the id twice.
    if (TryPlayUnlockAnimation()) record.UnlockAnimationState.Add(record.BundleId);
}

// --- taking a step ---------------------------------------------------------------------------------------------------

void StepBundleBundleActivityModel::ClaimBunlde(const StepBundleBundleConfig& bundleCfg) {
    StepBundleState state = GetStepBundleState(bundleCfg);
    // Unlocking passes like Unlocked: the animation is for show and doesn't hold back the claim.
    if (state == StepBundleState::Claimed || state == StepBundleState::Locked) return;
    // A paid step isn't marked here; that is left to PurchasedSuccessfully.
    if (!bundleCfg.IsFree())
        return PurchaseFor(*this, bundleCfg.ShopID, MonetizationIAPEventPlacement::PlacementStepBundle);

    // Copied out first, because bundleCfg may belong to the window's list and
    // PurchasedSuccessfully closes that window. From there on only the order is used.
    BundleOrder order{ActivityId, bundleCfg.Id, bundleCfg.Reward};
    ReportFreeStepTaken(*this, order.bundleId);
    // The step is recorded as claimed before its reward is granted, so a repeated claim of it
    // finds it taken.
    PurchasedSuccessfully(order);
    RewardSet rewards = RewardSetOf(order.rewards);
    Grant(rewards, {ItemChangeReason::StepBundleReward, ToText(order.bundleId)});
    AutoOpenCommonReward(rewards);
}

std::optional<BundleOrder> StepBundleBundleActivityModel::OrderOf(int shopId) {
    const StepBundleBundleConfig* step = StepConfig().GetActivedBundleConfig();
    // Only the current paid step can be ordered. A free step is refused even if its ShopID
    // matches.
    if (!step || step->IsFree() || step->ShopID != shopId) return std::nullopt;
    return BundleOrder{ActivityId, step->Id, step->Reward};
}

void StepBundleBundleActivityModel::PurchasedSuccessfully(const BundleOrder& order) {
    ContinuousBoxUIController::CloseOpened();
    const StepBundleBundleConfig* step = StepConfig().GetActivedBundleConfig();
    // An order for another event, or for a step the player has already left, changes nothing; the
    // window is closed all the same.
    if (order.activityId != ActivityId || !step || step->Id != order.bundleId) return;
    // Must come before MoveOnFrom, which clears the claims of a chain that repeats. The other way
    // round, the last step would stay claimed in the new round.
    GetStorageActivityData().ClaimedBundles.Add(step->Id);
    MoveOnFrom(*step);
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshStepBundleUI);
}

void StepBundleBundleActivityModel::MoveOnFrom(const StepBundleBundleConfig& step) {
    StorageCookStepBundleActivity& record = GetStorageActivityData();
    if (!step.IsLastBundle()) {
        record.BundleId = step.NextBundleId;
        return;
    }
    // Fetched before BeginChain, after which the current chain would be the next one.
    const StepBundleActivityConfig* finished = StepConfig().GetActivedActivityConfig();
    if (!finished) return;
    StepConfig().BeginChain(finished->NextActivityConfigId);
    if (!finished->IsLastConfig()) return;
    // A chain with ActivityConfigId 4 and NextActivityConfigId 4 starts over with the same step
    // ids. Left in the record, they would show every step of the new round as claimed and play no
    // unlocking.
    for (int id : StepConfig().BundleGroups(*finished)) {
        record.UnlockAnimationState.Remove(id);
        record.ClaimedBundles.Remove(id);
    }
}

void StepBundleBundleActivityModel::AutoOpenCommonReward(const RewardSet& rewards) {
    ShowAndReturn(rewards, [] {
        // Asked when the rewards have been shown, not before: the last step may have led to a
        // chain whose conditions the player doesn't meet.
        if (Steps().IsActivityOpened()) ContinuousBoxUIController::Open();
    });
}

// --- once a day, and for developers ----------------------------------------------------------------------------------

bool StepBundleBundleActivityModel::TryAutoOpen() {
    // The day is asked about only for an open event, so a closed one doesn't use it up.
    if (!IsActivityOpened() || !OnceADay(GetStorageActivityData().AutoOpenDay)) return false;
    ContinuousBoxUIController::Open();
    return true;
}

void StepBundleBundleActivityModel::SendShowEntryBI() {
    ReportEntryShown(CommonOpsEventType::StepBundle, *this, GetStorageActivityData().SendShowEntryBIDay);
}

void StepBundleBundleActivityModel::Reset() { GetStorage<StorageActivity>().ActivityStepBundle.Remove(StorageKey()); }

void StepBundleBundleActivityModel::Debug_SetStepBundleActivityConfigId(int configId) {
    StepConfig().BeginChain(configId);
}

}  // namespace events::bundles
