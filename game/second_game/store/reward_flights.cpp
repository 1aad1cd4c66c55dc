/*
 * Plays the arrival of rewards and has the currency counters refreshed where no flight does it.
 * The popup turns items into cells for the host's window, and each cell calls back into Fly, which
 * hands a single flight to FlyAll. Nothing here grants an item.
 */
#include "game/second_game/store/reward_flights.h"

#include "game/core/debug_util.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/reward_lists.h"
#include "game/second_game/views/host_canvas.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace second_game {

void RewardFlyHelper::FlyAll(Ref<UIElement> host, const List<Flight>& flights, Function<void()> onAllDone) {
    const auto& fly = GamePlayBridge::Instance().FlyReward;
    if (flights.empty() || !fly) {
        // The counters wait for a flight to land, so without one they are told directly.
        for (const Flight& flight : flights) BrenvikCurrency::NotifyCurrencyChanged(flight.itemId);
        return onAllDone();
    }
    // All copies of `land` share one counter, so three flights bring it from 3 to 0 and only the
    // last calls `onAllDone`. It holds the full number before the first flight starts, so one that
    // lands at once cannot end the round early.
    auto land = [left = std::make_shared<int>(flights.size()), onAllDone] {
        if (--*left == 0) onAllDone();
    };
    for (const Flight& flight : flights) fly(host, flight.itemId, flight.count, flight.from, land);
}

bool RewardFlyHelper::IsAvatarItem(int itemId) {
    const Brenvik::Item* row = BrenvikConfig::GameConfig().FindItem(itemId);
    return row && row->ItemKind == Brenvik::ItemKind::Avatar;
}

void RewardFlyHelper::Announce(const List<int>& itemIds) {
    for (int id : itemIds) BrenvikCurrency::NotifyCurrencyChanged(id);
}

void BrenvikRewardPopup::Show(const List<ItemAmount>& items, Function<void()> onClosed) {
    List<CommonGetRewardController::CustomReward> entries;
    for (const ItemAmount& reward : items) {
        auto [id, count] = reward;
        if (const Brenvik::Item* row = BrenvikConfig::GameConfig().FindItem(id)) {
            entries.push_back({ItemSprite(id), RewardCountText(row, count),
                               [reward](Ref<Node> cell) { Fly(reward.first, reward.second, cell); }});
        } else {
            DebugUtil::LogError("[Brenvik] 奖励 itemId={0} 在 item 表里找不到，跳过展示", id);
            // An item without a row gets no cell and so no flight, yet its counter must still
            // catch up.
            BrenvikCurrency::NotifyCurrencyChanged(id);
        }
    }
    // No window will open that could close, so the callback runs here. The delivery of owed
    // payments relies on it to move on to the next one.
    if (entries.empty()) return onClosed();
    CommonGetRewardController::OpenCustom(entries, {}, onClosed, BrenvikQv6Layer::ForceOrder());
}

void BrenvikRewardPopup::Fly(int itemId, int count, Ref<Node> cell) {
    if (!cell || RewardFlyHelper::IsAvatarItem(itemId)) return BrenvikCurrency::NotifyCurrencyChanged(itemId);
    // Unlimited lives fly as one piece, because their count is a length of time and not a number
    // of things.
    RewardFlyHelper::FlyAll(nullptr, {{cell->Position(), itemId, RewardFlyHelper::FlyCount(itemId, count)}}, {});
}

}  // namespace second_game
