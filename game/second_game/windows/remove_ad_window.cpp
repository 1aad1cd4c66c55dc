/*
 * Sells the removal of ads together with some items, in a host window cut down to a single offer.
 * OnOpenWindow fills in the offer from a shop row and pauses the level; OnCloseWindow resumes it.
 * A purchase that succeeds while the window is open goes to ShowPurchase, with flying rewards and
 * a notice, and ads are announced as removed when that notice ends. If the window has gone by
 * then, the same news goes out at once without the show.
 */
#include "game/second_game/windows/remove_ad_window.h"

#include "game/core/utils/utils.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/store/brenvik_iap.h"
#include "game/second_game/store/reward_flights.h"
#include "game/second_game/store/store_cells.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/views/notices.h"
#include "game/store/personal_offers/remove_ad_model.h"
#include "game/store/price_label.h"
#include "game/ui/rewards/reward_rows.h"

namespace second_game {

using AdRemovals = Brenvik::EventDispatcher<GameEvent::RemoveAdsSuccessEvent>;

void BrenvikRemoveAdController::Open(const Brenvik::Shop& shop) {
    // The window gets a pointer to the row and the purchase callback copies it, so the row has to
    // outlive both.
    BrenvikQv6Layer::Open<BrenvikRemoveAdController>(store::RemoveAdModel::GetUIPath() + "/UIRemoveAds",
                                                     BrenvikData{&shop});
}

// The second offer alone is left, and takes the room of both.
void BrenvikRemoveAdController::PrivateAwake() {
    constexpr float Border = 24;
    RemoveAdController::PrivateAwake();
    parts.Bind(node);
    for (Ref<Node> unused : {parts.plain.node, parts.flag.node}) unused->SetActive(false);
    // The offer is resized first, since the parts inside take their width from it. A parent 1000
    // wide gives an offer of 952 and parts of 928.
    parts.offer->SetWidth(parts.offer->Parent()->Width() - 2 * Border);
    for (Ref<Node> part : {parts.stage.node, parts.otherRewards.node}) part->SetWidth(parts.offer->Width() - Border);
    parts.coinIcon->sprite = BrenvikStoreCells::CoinPileIcon();
    parts.bonusIcon->sprite = ItemSprite(BrenvikItem::Coin);
}

void BrenvikRemoveAdController::OnOpenWindow(const UIWindowData& data) {
    shop = data.Get<BrenvikData>().Shop;
    if (!shop) return Disappear();
    // The first reward stands for the coins and is drawn large; without rewards the count is 0 and
    // its icon, text and plus sign are hidden.
    int bonus = shop->ItemCnt.empty() ? 0 : shop->ItemCnt[0];
    parts.bonusText->text = core::Utils::TimesText(bonus);
    for (Ref<Node> part : {parts.bonus.node, parts.coinIcon.node, parts.plus.node}) part->SetActive(bonus > 0);
    ShowOtherRewards();
    PriceLabel::Show(parts.price, [row = shop] { return row->GetLocalizedPrice(); });
    AdRemovals::AddListener({this, &BrenvikRemoveAdController::OnAdsRemoved});
    pausedLevel = PlayOne::GetCurrentActive();
    if (pausedLevel) pausedLevel->Pause();
}

void BrenvikRemoveAdController::ShowOtherRewards() {
    ShowRewards(parts.otherRewards, {});
    List<ItemAmount> rewards = PairUp(shop->ItemId, shop->ItemCnt);
    // Remembers for each item id the node that shows it, which ShowPurchase needs as the start of
    // its flight. Of three rewards the first uses the large coin icon and the other two get small
    // ones in the row.
    for (int i = 0; i < rewards.size(); ++i)
        icons[rewards[i].first] =
            i == 0 ? parts.coinIcon.node : BrenvikStoreCells::AddSmallReward(parts.otherRewards, rewards[i]);
    parts.otherRewards->SetActive(rewards.size() > 1);
}

void BrenvikRemoveAdController::OnCloseWindow(bool) {
    AdRemovals::RemoveListener({this, &BrenvikRemoveAdController::OnAdsRemoved});
    // Cleared as it is resumed, so a second closing does not resume the level again.
    if (pausedLevel) std::exchange(pausedLevel, nullptr)->Resume();
}

static void AnnounceAdsRemoved() { EventDispatcherExtension::Invoke(GameEvent::RemoveAdsSuccessEvent()); }

void BrenvikRemoveAdController::OnPurchase2Click() {
    // Blocks further taps until the shop answers; the callback releases it on success and on
    // failure alike.
    if (std::exchange(paying, true)) return;
    auto onPurchase = [window = Ref(this), row = shop](bool success, const Text&) {
        if (window) window->paying = false;
        if (!success) return;
        // The flights start at icons of this window, so the show needs it still open and not
        // merely alive.
        if (window && window->IsWindowOpened()) return window->ShowPurchase();
        RewardFlyHelper::Announce(row->ItemId);
        AnnounceAdsRemoved();
    };
    BrenvikIap::Purchase(shop, onPurchase, IapPlacement::PlacementRemoveAdBundle);
}

void BrenvikRemoveAdController::ShowPurchase() {
    List<RewardFlyHelper::Flight> flights;
    // Pairs up the same lists as ShowOtherRewards did, so each id looked up here already has its
    // node.
    for (auto [id, count] : PairUp(shop->ItemId, shop->ItemCnt)) flights.push_back({icons[id]->Position(), id, count});
    RewardFlyHelper::FlyAll(nullptr, flights, {});
    // The announcement waits for the end of the notice and does not depend on the window, which
    // may have gone before it.
    BrenvikNoticePopup::ShowMessage(BrenvikText::PurchaseRemoveAdSuccess(), {}, {}, [window = Ref(this)] {
        if (window) window->Disappear();
        AnnounceAdsRemoved();
    });
}

}  // namespace second_game
