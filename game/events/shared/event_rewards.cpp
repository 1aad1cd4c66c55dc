#include "game/events/shared/event_rewards.h"

#include <ranges>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "game/config/texts/amount_texts.h"
#include "game/framework/rewards.h"
#include "game/ui/home_screen.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events {

// What has no bar at home is never counted.
constexpr float LongestFlightAndCount = 3;

static Routine ReopenAfterFlight(Ref<HomeScreen> home, bool waitsForCount, Function<void()> reopen) {
    TouchLock lock(home);
    struct Listener : Object {
        bool hasHeard = false;
    } listener;
    HomeHooks& hooks = HomeHooks::Instance();
    (waitsForCount ? hooks.CountEnded : hooks.FlightEnded).Add(&listener, [heard = &listener.hasHeard] {
        *heard = true;
    });
    Seconds limit(LongestFlightAndCount);
    co_await Until([&] { return listener.hasHeard || limit.IsOver(); });
    reopen();
}

void ShowReward(Ref<Node> item, const UIItemData& reward) {
    item->Find("Icon")->Get<Image>()->sprite = ResUtil::GetIcon(reward.id, ResourceIconType::Big);
    item->Find("Text")->Get<Label>()->text = StringUtils::ParseRewardNumText(reward, true);
}

void ShowRewards(Ref<Node> row, const List<UIItemData>& rewards) {
    std::vector<Ref<Node>> children = row->Children();
    for (Ref<Node> earlier : children | std::views::drop(1)) earlier->DestroyNow();
    Ref<Node> pattern = children.front();
    pattern->SetActive(false);
    for (const UIItemData& reward : rewards) {
        Ref<Node> item = pattern->Copy();
        item->SetActive(true);
        ShowReward(item, reward);
    }
}

List<UIItemData> ItemsOf(const RewardSet& rewards) {
    List<UIItemData> items;
    for (auto [id, count] : rewards) items.push_back({id, count});
    return items;
}

void Grant(const RewardSet& rewards, const ItemChangeReasonArgs& reason) {
    for (auto [id, count] : rewards) {
        ItemChangeReasonArgs named = reason;
        if (named.data1.IsEmpty()) named.data1 = NameOf(id);
        CommonUtils::AddReward(id, count, named, false);
    }
}

void ClaimAndReturn(const RewardSet& rewards, const ItemChangeReasonArgs& reason, Function<void()> reopen) {
    Grant(rewards, reason);
    ShowAndReturn(rewards, std::move(reopen));
}

void ShowAndReturn(const RewardSet& rewards, Function<void()> reopen) {
    if (rewards.empty()) return reopen();
    bool waitsForCount = !std::ranges::all_of(rewards.Keys(), ResUtil::IsQVBoost);
    CommonGetRewardController::Open(rewards, RewardSource::Other, {}, true, [=] {
        if (Ref home = HomeScreen::Opened()) home->Start(ReopenAfterFlight(home, waitsForCount, reopen));
    });
}

}  // namespace events
