/*
 * Shows the ice-break offer in the lobby as a button and sells it in a window. Both listen to the
 * same two events, a finished purchase and an owed payment, so either route takes the offer off
 * the screen. The window reads its shop row once at opening, fills its view from it and passes the
 * same row on to be paid for. From the click onward two flags carry the state of the payment
 * between the answer, the purchase event and the closing.
 */
#include "game/second_game/offers/ice_break_views.h"

#include "game/second_game/framework/event_bus.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/offers/ice_break.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/store/reward_flights.h"
#include "game/second_game/store/reward_lists.h"
#include "game/second_game/store/store_cells.h"
#include "game/second_game/views/host_canvas.h"
#include "game/store/price_label.h"

namespace second_game {

using Purchases = Brenvik::EventDispatcher<GameEvent::OnPurchaseEvent>;
using LatePurchases = Brenvik::EventDispatcher<GameEvent::OnUnfulfilledPaymentsEvent>;

// --- the button ------------------------------------------------------------------------------------------------------

void NewIceBreakEntryBtn::OnCreate() {
    UIElement::OnCreate();
    // The gate is asked again at the click, because the button was shown by what held when it was
    // opened.
    BindButtonEvent("", [] {
        if (NewIceBreakSystem::CanShowGate()) BrenvikLuckyBundleController::Open();
    });
    Purchases::AddListener({this, &NewIceBreakEntryBtn::OnIAPSuccess});
    LatePurchases::AddListener({this, &NewIceBreakEntryBtn::OnUnfulfilledPayments});
}

void NewIceBreakEntryBtn::OnOpen(const UIData& data) {
    UIElement::OnOpen(data);
    // This is the one place that can show the button. The event handlers below only hide it, so it
    // comes back no sooner than the next opening.
    node->SetActive(NewIceBreakSystem::CanShowGate());
}

void NewIceBreakEntryBtn::OnRemove() {
    // Must name the same object and method pairs as OnCreate, or a removed button would still be
    // called.
    Purchases::RemoveListener({this, &NewIceBreakEntryBtn::OnIAPSuccess});
    LatePurchases::RemoveListener({this, &NewIceBreakEntryBtn::OnUnfulfilledPayments});
    UIElement::OnRemove();
}

void NewIceBreakEntryBtn::OnIAPSuccess(const GameEvent::OnPurchaseEvent& event) {
    if (event.IsSucceed && IsIceGift(event.Shop)) node->SetActive(false);
}

void NewIceBreakEntryBtn::OnUnfulfilledPayments(const GameEvent::OnUnfulfilledPaymentsEvent& event) {
    if (IsIceGift(event.Shop)) node->SetActive(false);
}

// --- the window ------------------------------------------------------------------------------------------------------

void BrenvikLuckyBundleController::Open() { BrenvikQv6Layer::Open<BrenvikLuckyBundleController>(Path); }

void BrenvikLuckyBundleController::OnOpenWindow(const UIWindowData&) {
    // Without a row the window leaves before it listens or fills anything, since Fill and
    // OnBuyClick dereference `shop`.
    shop = NewIceBreakModel::CurrentShop();
    if (!shop) return Disappear();
    Purchases::AddListener({this, &BrenvikLuckyBundleController::OnIapEvent});
    LatePurchases::AddListener({this, &BrenvikLuckyBundleController::OnUnfulfilledPayments});
    Fill();
}

static void SetItem(Ref<Node> slot, int itemId, int count) {
    // Needed for both kinds of slot: the currency slots have just been hidden, and a copy is taken
    // from a model that is hidden.
    slot->SetActive(true);
    slot->Find("Icon")->Get<Image>()->sprite = ItemSprite(itemId);
    slot->Find("Text")->Get<Label>()->text = BrenvikStoreCells::RewardText(itemId, count);
}

void BrenvikLuckyBundleController::Fill() {
    auto say = [](Ref<Node> place, TextView term) {
        BrenvikLocalizeExtensions::SetNoTransilationText(place->GetBelow<LocalizeTextMeshUi>(),
                                                         BrenvikText::Localize(term));
    };
    say(FindObj("Root/Title"), NewIceBreakSystem::TitleTerm);
    say(view.normalNotice, "Brenvik_UI_layered_gift_04");

    const BundleCell& cell = *view.cell;
    cell.flag->SetActive(false);
    cell.bought->SetActive(false);
    cell.icon->sprite = BrenvikStoreCells::CoinPileIcon();
    // The callback holds the row itself and not the window, so the label can read the price
    // without it.
    PriceLabel::Show(cell.price, [row = shop] { return row->GetLocalizedPrice(); });
    for (Ref<Node> slot : cell.currencies->Children()) slot->SetActive(false);
    // Child 0 is a hidden model, copied once for each reward that is not coins. Coins go into the
    // ready-made "Diamond" slot instead.
    Ref<Node> model = cell.items->Child(0);
    model->SetActive(false);
    for (auto [id, count] : ModelUtility::ShownRewards(*shop))
        SetItem(id == BrenvikItem::Coin ? cell.currencies->Find("Diamond") : model->CopyInto(cell.items), id, count);
    // The model counts as a child too. Coins and two items make 3 children and show the row; coins
    // alone leave 1 and hide it.
    cell.items->SetActive(cell.items->ChildCount() > 1);
}

void BrenvikLuckyBundleController::OnBuyClick() {
    // Sets the flag and reads its old value in one step, so a second click during a payment does
    // nothing. A failed answer clears it, and he can try again.
    if (std::exchange(paying, true)) return;
    // The answer may come when the window is closed or gone, so it holds a Ref and checks both
    // before it touches a member.
    auto answer = [window = Ref(this)](bool success) {
        if (!window || !window->IsWindowOpened()) return;
        // Both flags are set before Disappear, since OnCloseWindow reads them.
        window->paying = window->flown = success;
        if (success) window->Disappear();
    };
    NewIceBreakSystem::Pay(*shop, BrenvikUI::FindView<HomePanel>(), view.cell->Root()->Find("Rewards")->Position(),
                           answer);
}

// Its own purchase keeps it open, unseen, until the rewards have landed.
void BrenvikLuckyBundleController::OnIapEvent(const GameEvent::OnPurchaseEvent& event) {
    // Closing here during its own payment would make the answer in OnBuyClick give up before it
    // sets `flown`. A purchase that was started elsewhere has no such answer to wait for.
    if (event.IsSucceed && IsIceGift(event.Shop)) paying ? FindObj("Root")->SetActive(false) : Disappear();
}

// The lobby asks for an owed payment at the very time when this comes by itself.
void BrenvikLuckyBundleController::OnUnfulfilledPayments(const GameEvent::OnUnfulfilledPaymentsEvent& event) {
    if (IsIceGift(event.Shop)) Disappear();
}

void BrenvikLuckyBundleController::OnCloseWindow(bool) {
    LatePurchases::RemoveListener({this, &BrenvikLuckyBundleController::OnUnfulfilledPayments});
    Purchases::RemoveListener({this, &BrenvikLuckyBundleController::OnIapEvent});
    // Holds only for a payment that has no answer yet. Success has set both flags and failure has
    // cleared both, so neither announces anything here.
    if (paying && !flown) RewardFlyHelper::Announce(shop->ItemId);
}

}  // namespace second_game
