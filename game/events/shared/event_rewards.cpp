/*
 * Adds rewards to the player and leads back to an event's window once they have been shown.
 * Granting comes first, then the reward window, and when that is done a routine on the home screen
 * waits for the flight or the count to end before it calls `reopen`.
 */
#include "game/events/shared/event_rewards.h"

#include "engine/ui/pointer.h"
#include "game/framework/rewards.h"
#include "game/ui/home_screen.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events {

// What has no bar at home is never counted.
constexpr float LongestFlightAndCount = 3;

static Routine ReopenAfterFlight(Ref<HomeScreen> home, bool waitsForCount, Function<void()> reopen) {
    // Held by the routine until it ends, so touches stay locked until `reopen` has returned.
    TouchLock lock(home);
    struct Listener : Object {
        bool hasHeard = false;
    } listener;
    HomeHooks& hooks = HomeHooks::Instance();
    (waitsForCount ? hooks.CountEnded : hooks.FlightEnded).Add(&listener, [heard = &listener.hasHeard] {
        *heard = true;
    });
    Seconds limit(LongestFlightAndCount);
    // The limit of 3 seconds lets `reopen` run even if the awaited signal never comes.
    co_await Until([&] { return listener.hasHeard || limit.IsOver(); });
    reopen();
}

List<UIItemData> ItemsOf(const RewardSet& rewards) {
    List<UIItemData> items;
    for (auto [id, count] : rewards) items.push_back({id, count});
    return items;
}

void Grant(const RewardSet& rewards, const ItemChangeReasonArgs& reason) {
    for (auto [id, count] : rewards) {
        ItemChangeReasonArgs named = reason;
        // Set on a copy made for each item, so one resource's name does not carry over to the
        // next.
        if (named.data1.IsEmpty()) named.data1 = NameOf(id);
        CommonUtils::AddReward(id, count, named, false);
    }
}

void ClaimAndReturn(const RewardSet& rewards, const ItemChangeReasonArgs& reason, Function<void()> reopen) {
    Grant(rewards, reason);
    ShowAndReturn(rewards, std::move(reopen));
}

void ShowAndReturn(const RewardSet& rewards, Function<void()> reopen) {
    // With nothing to show there is no window and no flight to wait for, so `reopen` runs at once.
    if (rewards.empty()) return reopen();
    // One reward that is not such a boost is enough to wait for CountEnded; with boosts alone the
    // routine waits for FlightEnded.
    bool waitsForCount = !std::ranges::all_of(rewards.Keys(), ResUtil::IsQVBoost);
    CommonGetRewardController::Open(rewards, RewardSource::Other, {}, true, [=] {
        // The routine belongs to the home screen, so `reopen` is not called when none is open.
        if (Ref home = HomeScreen::Opened()) home->Start(ReopenAfterFlight(home, waitsForCount, reopen));
    });
}

}  // namespace events
