/*
 * Runs the second roulette as a cycle kept in the saved State. Wins fill Progress until the state
 * is Free; SpinForFree draws from the base wheel and sets Animating; in Purchase a paid spin draws
 * from the better wheel and sets Locked. OnSpin picks its wheel by the state at that moment, so
 * both callers change the state only after it. The variant behind both wheels is chosen once by
 * spending group and kept in the record.
 */
#include "game/events/roulette/roulette_draw_new_activity_model.h"

#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/events/roulette/roulette_reports.h"
#include "game/events/shared/event_purchase.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::roulette {

static RouletteDrawNewActivityConfigManager& NewConfigs() { return RouletteDrawNewActivityConfigManager::Instance(); }

StorageCookRouletteDrawNewActivity& RouletteDrawNewActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityRouletteDrawNew);
}

void RouletteDrawNewActivityModel::Reset() {
    GetStorage<StorageActivity>().ActivityRouletteDrawNew.Remove(StorageKey());
}

void RouletteDrawNewActivityModel::SendShowEntryBI() {
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown(*this);
}

int RouletteDrawNewActivityModel::GetActivityConfigId() {
    Saved<int>& chosen = GetStorageActivityData().ActivityConfigId;
    // 0 stands for not yet chosen. The choice is saved, so later spending doesn't move the player
    // to another variant.
    if (chosen == 0) {
        const RouletteDrawNewUserGroupConfig& group = *MatchSpendingGroup(NewConfigs().UserGroupConfigs);
        DebugUtil::Log("GetUserGroupConfig id = {0}", group.Id);
        chosen = group.ActivityConfigId;
    }
    return chosen;
}

const RouletteDrawNewActivityConfig* RouletteDrawNewActivityModel::GetActivedActivityConfig() {
    const List<RouletteDrawNewActivityConfig>& variants = NewConfigs().RouletteDrawActivityConfigs;
    // Comes before GetActivityConfigId, so that no group is matched, and no choice saved, before a
    // config is loaded.
    if (variants.empty()) return nullptr;
    return FirstRowOf(variants, &RouletteDrawNewActivityConfig::ActivityConfigId, GetActivityConfigId());
}

// --- wins ------------------------------------------------------------------------------------------------------------

int RouletteDrawNewActivityModel::GetTotalProgress() {
    const RouletteDrawNewActivityConfig* variant = GetActivedActivityConfig();
    // Without a variant, 1 keeps IsFull from being true at a progress of 0.
    return variant ? variant->Progress : 1;
}

void RouletteDrawNewActivityModel::AddProgress() {
    // With a total of 3 the third win sets Free; further wins count for nothing until a spin puts
    // Progress back to 0.
    if (!IsActivityOpened() || IsFull()) return;
    GetStorageActivityData().Progress = GetCurrentProgress() + 1;
    if (IsFull()) Refresh(RouletteDrawState::Free);
}

// --- spinning --------------------------------------------------------------------------------------------------------

auto RouletteDrawNewActivityModel::SlotsOf(bool isAdvanced) -> List<const Slot*> {
    const RouletteDrawNewActivityConfig* variant = GetActivedActivityConfig();
    if (!variant) return {};
    return SlotsNamed(isAdvanced ? variant->AdvanceRewardList() : variant->BaseRewardList(),
                      NewConfigs().RouletteDrawActivityRewardConfigs);
}

auto RouletteDrawNewActivityModel::GetCurrentRewardConfigs(bool isUIModel) -> List<const Slot*> {
    List<const Slot*> slots = SlotsOf(GetRouletteDrawState() == RouletteDrawState::Purchase);
    return isUIModel ? InDisplayOrder(slots, GetStorageActivityData().SpinAnimationIndex) : slots;
}

Spin RouletteDrawNewActivityModel::DrawFrom(const List<const Slot*>& slots) {
    List<int> weights;
    for (const Slot* slot : slots) weights.push_back(slot->Weight);
    int won = SlotReaching(weights, DrawNumber());
    Spin spin{won, slots[won]->Id, RewardSetOf(slots[won]->Rewards)};
    Pay(spin, slots[won]->Rewards);
    return spin;
}

std::optional<Spin> RouletteDrawNewActivityModel::OnSpin() {
    if (!IsActivityOpened()) return std::nullopt;
    StorageCookRouletteDrawNewActivity& record = GetStorageActivityData();
    Spin spin = DrawFrom(GetCurrentRewardConfigs(false));
    // DrawFrom answers the slot's index in the config's order; here it is swapped for the place on
    // screen, and won keeps the index. Slot 1 after slot 6 gives (1 - 6 + 8) % 8 = 3.
    // SpinAnimationIndex must still hold the old slot at this point.
    int won = std::exchange(spin.position, DisplayPosition(spin.position, record.SpinAnimationIndex, SlotsOnAWheel));
    record.SpinAnimationIndex = won;
    record.PlaySpinCount = record.PlaySpinCount + 1;
    record.RewardStage.Set(spin.slotId, record.RewardStage.Get(spin.slotId) + 1);
    record.Progress = 0;
    return spin;
}

std::optional<Spin> RouletteDrawNewActivityModel::SpinForFree() {
    std::optional<Spin> spin = CanSpin() ? OnSpin() : std::nullopt;
    if (!spin) return std::nullopt;
    // The state changes before the save, so a save that holds this spin no longer offers it.
    Refresh(RouletteDrawState::Animating);
    StorageManager::Instance().SaveToLocal();
    return spin;
}

// --- the spin for money ----------------------------------------------------------------------------------------------

void RouletteDrawNewActivityModel::Purchase() {
    if (const RouletteDrawNewActivityConfig* variant = GetActivedActivityConfig())
        PurchaseFor(*this, variant->ShopId, MonetizationIAPEventPlacement::PlacementRouletteDrawNew);
}

// "101,50:30;101,80:25": each slot's reward and weight.
Text RouletteDrawNewActivityModel::NoteForPayment() {
    Text note = "";
    // SlotsOf(true) gives the better wheel whatever the state is. The text ends in ";", which is
    // fine for PurchasedSuccessfully, as it skips entries without two halves.
    for (const Slot* slot : SlotsOf(true)) note = Format("{0}{1}:{2};", note, slot->Rewards, slot->Weight);
    return note;
}

std::optional<Spin> RouletteDrawNewActivityModel::PurchasedSuccessfully(const Text& note) {
    if (IsActivityOpened() && GetRouletteDrawState() == RouletteDrawState::Purchase) {
        std::optional<Spin> spin = OnSpin();
        Refresh(RouletteDrawState::Locked);
        return spin;
    }
    List<Slot> noted;
    // The noted wheel is drawn from without touching the record. "101,50:30;101,80:25;" gives two
    // slots with running sums 30 and 55, so a draw of 40 takes the second. These slots carry no
    // id, so the spin answers slotId 0.
    for (const Text& entry : StringUtils::TryParse(note.IsEmpty() ? NoteForPayment() : note, ';'))
        if (List<Text> halves = StringUtils::TryParse(entry, ':'); halves.size() == 2)
            noted.push_back({.Rewards = halves[0], .Weight = StringUtils::StringToInt(halves[1])});
    if (noted.empty()) return std::nullopt;
    List<const Slot*> slots;
    // The pointers are taken once noted is complete, since a growing list may move its elements.
    for (const Slot& slot : noted) slots.push_back(&slot);
    return DrawFrom(slots);
}

}  // namespace events::roulette
