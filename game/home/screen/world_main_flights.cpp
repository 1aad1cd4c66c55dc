// The home screen's bars, and the rewards that fly to them. It grants nothing.
#include "game/core/debug_util.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/ui_world_main_controller.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/bars/life_number.h"
#include "game/ui/res_util.h"

namespace home {

// After these the buttons act again, also when no bar has told of its count's end.
constexpr float LongestNumberAnimation = 2.5f;
constexpr float UntilABarCounts = 0.1f;  // from the landing; it hears of that by a queued event

void UIWorldMainController::AddBars() {
    bars[ResourceId::Energy] = bars[ResourceId::Energy_Infinity] = view.lives->Add<LifeNumber>();
    bars[ResourceId::Key] = view.keys->Add<KeyNum>();
    bars[ResourceId::Coin] = view.coins->Add<HomeCoinNum>();
    bars[ResourceId::Gem] = view.gems->Add<DiamondNum>();
    bars[ResourceId::RedGem] = view.redGems->Add<DiamondRedNum>();
    bars[ResourceId::SummerDayCoin] = AddSummerCoinBar(view.summerCoins);
    bars[ResourceId::HalloweenCoin] = view.halloweenCoins->Add<HalloweenCurrencyNum>();
    bars[ResourceId::NewKey] = view.newKeys->Add<NewKeyNum>();
    ShowEventCoinBars({});
}

Ref<Image> UIWorldMainController::CoinIcon() const { return bars.at(ResourceId::Coin)->Icon(); }

Ref<Image> UIWorldMainController::GemIcon() const { return bars.at(ResourceId::Gem)->Icon(); }

void UIWorldMainController::ShowRedGemGuide() { view.redGems->Get<DiamondRedNum>()->ShowGuide(); }

void UIWorldMainController::ShowEventCoinBars(const List<ResourceId>& coins) {
    for (ResourceId coin : {ResourceId::SummerDayCoin, ResourceId::HalloweenCoin})
        bars.at(coin)->node->SetActive(coins.Contains(coin));
}

// --- as the host of flights ------------------------------------------------------------------------------------------

Ref<Node> UIWorldMainController::GetResTransform(ResourceId resourceId) {
    if (Ref<ResBar> bar = bars.Get(resourceId)) return bar->Icon()->node;
    return resourceId == ResourceId::GachaCoin ? view.gachaButton.node : view.play.node;
}

void UIWorldMainController::FlyFromBegin() {
    isAnimatingEnd = false;
    animatingEndTick = 0;
    ++flightsInTheAir;
    status = DecoUIStatus::CurrencyFlyFrom;
}

void UIWorldMainController::FlyEnd() {
    // The picker may stand open while the screen is paused by an event's window that has stepped aside.
    if (IsFlying() && shownStatus == DecoUIStatus::Decoration) status = DecoUIStatus::Decoration;
    if (!Pausing && IsFlying()) status = DecoUIStatus::Normal;
    flightsInTheAir = std::max(0, flightsInTheAir - 1);
    CallAfter(this, UntilABarCounts, &UIWorldMainController::StopWaitingUnlessABarCounts);
    HomeHooks::Instance().FlightEnded();
}

// What flies to a button has no count to wait for, and nobody hears of the end of one that an event has begun.
void UIWorldMainController::StopWaitingUnlessABarCounts() {
    if (flightsInTheAir > 0 || isAnimatingEnd) return;
    isAnimatingEnd = std::ranges::none_of(bars, [](const auto& bar) { return bar.value->IsCounting(); });
    if (isAnimatingEnd) return;
    animatingEndTick = 0;
    CallAfter(this, UntilABarCounts, &UIWorldMainController::StopWaitingUnlessABarCounts);
}

void UIWorldMainController::OnNumberAnimationEnd() {
    isAnimatingEnd = true;
    HomeHooks::Instance().CountEnded();
}

void UIWorldMainController::GuardNumberAnimation(float seconds) {
    animatingEndTick = isAnimatingEnd ? 0 : animatingEndTick + seconds;
    if (animatingEndTick < LongestNumberAnimation) return;
    DebugUtil::LogError("数字跳动走到了兜底判断");
    isAnimatingEnd = true;
}

// --- its own flights -------------------------------------------------------------------------------------------------

void UIWorldMainController::FlyPendingItemListToResBar(const Map<ResourceId, int>& pendingRewardDic) {
    for (auto [id, count] : pendingRewardDic) {
        if (!ResUtil::IsQVBoost(id))
            EventDispatcher::Instance().DispatchEvent(ResChangeEvent(id, ResHostUI::MainUI, count, false));
        ResUtil::FlyToResBar(ResHostUI::MainUI, id, count, FlyItemPosition);
    }
}

void UIWorldMainController::OnFlyRewardsEvent(const FlyRewardsEvent& e) {
    for (UIItemData reward : e.Rewards) {
        auto landed = [reward] {
            EventDispatcher::Instance().DispatchEvent(ResChangeEvent(reward.id, ResHostUI::MainUI));
        };
        if (ResUtil::IsQVBoost(reward.id))
            ResUtil::FlyResToTarget(ResHostUI::MainUI, reward.id, 1, FlyItemPosition, view.play.node, landed);
        else
            ResUtil::FlyToResBar(ResHostUI::MainUI, reward.id, 1, FlyItemPosition, landed);
    }
}

}  // namespace home
