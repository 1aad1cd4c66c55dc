/*
 * Draws and pays for both roulettes. A model turns DrawNumber into a slot with SlotReaching and
 * hands the result to Pay, which tells listeners and analytics before it grants the rewards;
 * Debug_OnSpin repeats the model's own OnSpin.
 */
#include "game/events/roulette/wheel_event.h"

#include "engine/base/random.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/roulette/roulette_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/net/messages/item_changes.h"

namespace events::roulette {

int SlotReaching(const List<int>& weights, int r) {
    int sum = 0, lastWithWeight = 0;
    for (int slot = 0; slot < weights.size(); ++slot) {
        sum += weights[slot];
        // Weights 10, 0, 30 give sums 10, 10, 40: r = 10 takes slot 0, r = 11 slot 2, and r = 90
        // falls through to slot 2 below. With r from 1 up, a slot without weight isn't taken here.
        if (sum >= r) return slot;
        if (weights[slot] > 0) lastWithWeight = slot;
    }
    return lastWithWeight;
}

int WheelEvent::DrawNumber() {
    return Debug_Weight != 0 ? std::exchange(Debug_Weight, 0) : SharedRandom().IntUpTo(1, 100);
}

void WheelEvent::Pay(const Spin& spin, const Text& rewardText) {
    DebugUtil::Log("抽奖活动中奖配置ID = {0}, 需要播第{1}个动画", spin.slotId, spin.position + 1);
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshRouletteDraw);
    ReportWon(*this, rewardText);
    Grant(spin.rewards, {ItemChangeReason::RouletteDrawReward, rewardText});
}

RewardSet WheelEvent::Debug_OnSpin() {
    RewardSet sums;
    Map<int, int> wins;
    // The count is cleared first, and the loop ends early at a refused spin, such as one that the
    // coins don't cover.
    for (int left = std::exchange(Debug_PlaySpinCount, 0); left > 0; --left) {
        std::optional<Spin> spin = OnSpin();
        if (!spin) break;
        ++wins[spin->slotId];
        for (auto [id, count] : spin->rewards) sums[id] += count;
    }
    for (auto [slotId, times] : wins) DebugUtil::Log("多连抽----->配置ID = {0}中了{1}次", slotId, times);
    return sums;
}

}  // namespace events::roulette
