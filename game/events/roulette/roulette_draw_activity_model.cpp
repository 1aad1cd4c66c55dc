/*
 * Runs the coin roulette on one saved record. A level win adds coins; OnSpin takes the price,
 * draws a slot by weight, grants its reward, counts the win and saves. The counts feed back into
 * the next spin: PlaySpinCount sets the price, PlaySpinWeightIndex the weights and RewardStage the
 * tier of each slot. CountWinOf therefore runs after everything that reads the old counts. It also
 * notes the tiers that slots climb to, for the window to show later.
 */
#include "game/events/roulette/roulette_draw_activity_model.h"

#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/events/roulette/roulette_reports.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::roulette {

// An index past the end gets the last value, so a short list serves any number of spins; an empty
// list gives 0 or an empty text. The index must not be negative.
template <class T>
static T AtOrLast(const List<T>& values, int index) {
    return values.empty() ? T() : values[std::min<int>(index, values.size() - 1)];
}

StorageCookRouletteDrawActivity& RouletteDrawActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityRouletteDraw, [this](StorageCookRouletteDrawActivity& made) {
        if (IsActivityOpened()) made.Type = Config()->Type;
    });
}

void RouletteDrawActivityModel::Reset() { GetStorage<StorageActivity>().ActivityRouletteDraw.Remove(StorageKey()); }

void RouletteDrawActivityModel::SendShowEntryBI() {
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown(*this);
}

// --- coins -----------------------------------------------------------------------------------------------------------

ResourceId RouletteDrawActivityModel::GetResourceId() {
    return IsActivityOpened() ? ResourceId(Config()->ResouceId) : ResourceId::None;
}

int RouletteDrawActivityModel::GetCoinNum() {
    return IsActivityOpened() ? UserDataMoudule::GetRes(GetResourceId()) : 0;
}

int RouletteDrawActivityModel::GetAddNum(bool isAd) {
    if (!IsActivityOpened()) return 0;
    return isAd ? Config()->AdAdd : Config()->LevelProduction;
}

void RouletteDrawActivityModel::AddLevelWinRewards() {
    if (IsActivityOpened())
        UserDataMoudule::AddRes(GetResourceId(), GetAddNum(false), {ItemChangeReason::PassLevel}, true);
}

int RouletteDrawActivityModel::GetCostNum() {
    // IsFreeSpin turns true once the first spin has been counted, so false means that the free one
    // is still to come. The first price is then read at index 1: with costs 0, 10, 20 the second
    // spin costs 10, the third and later ones 20.
    if (!IsActivityOpened() || !GetStorageActivityData().IsFreeSpin) return 0;
    return AtOrLast(Config()->CostList(), GetStorageActivityData().PlaySpinCount);
}

bool RouletteDrawActivityModel::CanSpin() { return IsActivityOpened() && GetCoinNum() >= GetCostNum(); }

// --- spinning --------------------------------------------------------------------------------------------------------

auto RouletteDrawActivityModel::GetCurrentRewards(bool isUIModel) -> List<const Slot*> {
    if (!Config()) return {};
    List<const Slot*> slots =
        SlotsNamed(StringUtils::ParseToIntList(Config()->RewardId),
                   RouletteDrawActivityConfigManager::Instance().RouletteDrawActivityRewardConfigs);
    return isUIModel ? InDisplayOrder(slots, GetStorageActivityData().SpinAnimationIndex) : slots;
}

std::optional<Spin> RouletteDrawActivityModel::OnSpin() {
    if (!CanSpin()) return std::nullopt;
    if (int cost = GetCostNum())
        UserDataMoudule::CostRes(GetResourceId(), cost, {ItemChangeReason::RouletteDrawCost}, true);

    StorageCookRouletteDrawActivity& record = GetStorageActivityData();
    List<const Slot*> slots = GetCurrentRewards(false);
    int won = DrawSlot(slots);
    const Slot& slot = *slots[won];
    // The position is taken against the old resting slot, where the wheel still stands on screen:
    // slot 2 after slot 6 of eight gives (2 - 6 + 8) % 8 = 4. SpinAnimationIndex may move on only
    // after this.
    Spin spin{DisplayPosition(won, record.SpinAnimationIndex, slots.size()), slot.Id, RewardsOf(slot)};
    record.SpinAnimationIndex = won;
    Pay(spin, GetBIRewardString(slot));
    CountWinOf(slot);
    StorageManager::Instance().SaveToLocal();
    return spin;
}

int RouletteDrawActivityModel::DrawSlot(const List<const Slot*>& slots) {
    StorageCookRouletteDrawActivity& record = GetStorageActivityData();
    int r = DrawNumber();
    DebugUtil::Log("抽奖活动概率 = {0}, 已经玩了{1}次, 权重index = {2}", r, *record.PlaySpinCount,
                   *record.PlaySpinWeightIndex);
    List<int> weights;
    // A slot with weights 0, 0, 40 weighs nothing in the first two spins after a big reward and 40
    // from the third on.
    for (const Slot* slot : slots) weights.push_back(AtOrLast(slot->WeightList(), record.PlaySpinWeightIndex));
    return SlotReaching(weights, r);
}

RewardSet RouletteDrawActivityModel::RewardsOf(const Slot& slot) {
    List<UIItemData> items = slot.RewardList();
    // With tiers of 50 and 80 of one item, a big reward pays 130 at once; another slot pays 50 on
    // its first win and 80 on each later one.
    if (!slot.IsBigReward) items = {items[TierOf(slot)]};
    RewardSet rewards;
    for (UIItemData item : items) rewards[item.id] += item.count;
    return rewards;
}

Text RouletteDrawActivityModel::GetBIRewardString(const Slot& slot) {
    return AtOrLast(StringUtils::TryParse(slot.Rewards, '|'), GetRewardCount(slot));
}

void RouletteDrawActivityModel::CountWinOf(const Slot& slot) {
    StorageCookRouletteDrawActivity& record = GetStorageActivityData();
    int wins = GetRewardCount(slot) + 1;
    // Notes the tier just reached as not yet shown. With three tiers the first win notes 1 and the
    // second 2; the third notes none, as the slot stays on its last tier.
    if (!slot.IsBigReward && wins < slot.RewardList().size())
        record.RewardUpgradeData.GetOrAdd(slot.Id).UpgradeStage.GetOrAdd(wins);
    record.RewardStage.Set(slot.Id, wins);
    record.IsFreeSpin = true;
    record.PlaySpinCount = record.PlaySpinCount + 1;
    record.PlaySpinWeightIndex = slot.IsBigReward ? 0 : record.PlaySpinWeightIndex + 1;
}

// --- slots that have climbed -----------------------------------------------------------------------------------------

auto RouletteDrawActivityModel::CanPlayUpgradeAnimation() -> std::optional<Upgrade> {
    if (!IsActivityOpened()) return std::nullopt;
    for (auto& [slotId, data] : GetStorageActivityData().RewardUpgradeData)
        for (auto [tier, isShown] : data.UpgradeStage)
            if (!isShown) return Upgrade{slotId, tier};
    return std::nullopt;
}

void RouletteDrawActivityModel::RefreshUpgradeAnimationState() {
    // The same scan that the window used finds the same upgrade again, provided that nothing was
    // won in between.
    if (std::optional<Upgrade> shown = CanPlayUpgradeAnimation())
        GetStorageActivityData().RewardUpgradeData[shown->slotId].UpgradeStage.Set(shown->tier, true);
}

}  // namespace events::roulette
