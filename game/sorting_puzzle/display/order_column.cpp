/*
 * Shows up to three order slots in a column, flies each delivered plate to its slot, and sells the
 * locked ones. A Deliver event gives its place a hold, with the colour just served, and starts a
 * routine that flies the plate, pops the slot and brings in the next order. Meanwhile
 * RefreshOrders runs again and again: it drops outdated holds, stacks the places, then fills them,
 * and a held place shows its hold instead of the slot's state. The routines and the refresh share
 * the places, so what a routine changes there must also be undone by ReleaseHold, which may cut it
 * short.
 */
#include "game/sorting_puzzle/display/order_column.h"

#include "engine/base/colour.h"
#include "engine/base/strings.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/services/ab_tests.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/windows/buy_prop_notice.h"
#include "game/sorting_puzzle/control/tessart_bi.h"
#include "game/sorting_puzzle/view/game_clock.h"
#include "game/ui/clicks.h"

namespace sorting_puzzle {
namespace {

constexpr float OrderSpacing = 170;
// The guard is in seconds of the game clock, the appearing part is a share of the flight, and the
// arc is in the display's units.
constexpr float LidWaitGuard = 12, FlyAppearPart = 0.15f, FlyArc = 120;
constexpr float LandingPopTime = 0.25f, OrderVanishTime = 0.3f, NewOrderPopTime = 0.2f;
constexpr float HeldBackAlpha = 0.45f;
constexpr Colour LockedBubble{0.86f, 0.88f, 0.93f}, UnknownFood{0.5f, 0.5f, 0.5f};

}  // namespace

void OrderColumn::Bind(Ref<TessartHud> display) {
    hud = display;
    for (Nested<OrderView>* view : {&hud->view.order0, &hud->view.order1, &hud->view.order2}) {
        // The index is read before the push below, so the three bubbles get 0, 1 and 2, the same
        // numbers as their slots.
        OnClick((*view)->bubble, this, [this, index = places.size()] { OnLockedOrderClick(index); });
        places.push_back({view->operator->()});
    }
    Ref<OrderColumn> self = this;
    GameController& ctrl = *hud->ctrl;
    ctrl.BoardEventRaised.Add(this, &OrderColumn::OnBoardEvent);
    // Busy lasts for the whole routine, through the landing and the next order's entry. The
    // pending answer below ends earlier, when FlyToOrder clears flyFrom at the landing.
    ctrl.HudBusy = [self] {
        return self && std::ranges::any_of(self->places, [](const Place& place) { return place.flight.IsRunning(); });
    };
    ctrl.HudDeliverPending = [self](TextView bayId) {
        return self && std::ranges::any_of(self->places, [&](const Place& place) { return place.flyFrom == bayId; });
    };
}

// Null for a level without orders and for an index outside the slots, so callers can use it as
// their range check.
const OrderSlot* OrderColumn::SlotOf(int index) const {
    const std::optional<OrderManager>& orders = hud->ctrl->Runtime()->Orders;
    return orders && index >= 0 && index < orders->Slots().size() ? &orders->Slots()[index] : nullptr;
}

void OrderColumn::RefreshOrders() {
    const std::optional<OrderManager>& orders = hud->ctrl->Runtime()->Orders;
    hud->view.counters->SetActive(orders.has_value());
    hud->view.orders->SetActive(orders.has_value());
    // Stack reads the orders without a test of its own, so a level without them must not get past
    // here.
    if (!orders) return;
    // The count tells whether the hold still stands. A hold taken at 3 deliveries stays while the
    // slot says 3; an undo that makes it 2 releases the hold and stops its flight.
    for (int i = 0; i < places.size(); ++i)
        if (places[i].hold && (!SlotOf(i) || SlotOf(i)->DeliveredCount != places[i].hold->delivered))
            ReleaseHold(places[i]);
    Stack();
    for (int i = 0; i < places.size(); ++i)
        if (places[i].isShown) Fill(i);
}

// The column doesn't close up under a flying plate.
void OrderColumn::Stack() {
    // A hold in one place freezes the others too: they stay shown or hidden as they were until the
    // last hold is gone, and only then follow the rules' visibility again.
    bool anyHolding = std::ranges::any_of(places, [](const Place& place) { return place.hold.has_value(); });
    for (int i = 0; i < places.size(); ++i) {
        Place& place = places[i];
        bool isVisible = hud->ctrl->Runtime()->Orders->IsSlotVisible(i);
        place.isShown = SlotOf(i) && (place.hold || (anyHolding ? place.isShown : isVisible));
        // ShowNextOrder leaves a departed guest at scale 0. While another place still holds, that
        // guest counts as shown but not visible, so its scale stays 0 and its gap stays open. Once
        // it is hidden, the scale returns to 1 for its next use. A running flight sets the scale
        // itself and is left alone.
        if (!place.flight.IsRunning() && (isVisible || !place.isShown)) place.view->Root()->SetLocalScale(1);
    }
    // Centres the column on 0: three places stand at 170, 0 and -170, two at 85 and -85, and a
    // single one at 0.
    float y = (std::ranges::count(places, true, &Place::isShown) - 1) * OrderSpacing / 2;
    for (const Place& place : places) {
        Node& root = *place.view->Root();
        root.SetActive(place.isShown);
        if (!place.isShown) continue;
        root.SetAnchoredPosition({root.AnchoredPosition().x, y});
        y -= OrderSpacing;
    }
}

// Needs a slot at this index, which isShown from Stack guarantees. While a hold lasts, the place
// is drawn as unlocked and at full strength, whatever the slot has become.
void OrderColumn::Fill(int index) {
    Place& place = places[index];
    const OrderSlot& slot = *SlotOf(index);
    OrderView& view = *place.view;
    bool isLocked = !place.hold && slot.State == OrderSlotState::Locked;
    view.ticket->SetActive(!isLocked);
    view.lock->SetActive(isLocked);
    view.plus->SetActive(isLocked);
    view.ad->SetActive(isLocked && hud->CanUnlockByAd());
    // A place can stay on show after the rules have hidden its slot, so a tap needs the slot's own
    // visibility as well.
    view.bubble->interactable = isLocked && hud->ctrl->Runtime()->Orders->IsSlotVisible(index);
    for (Ref<Graphic> part : view.bubble.node->AllBelow<Graphic>()) part->colour = isLocked ? LockedBubble : Colour();

    Text color = place.hold ? place.hold->color : slot.Color;
    float alpha = place.hold || slot.IsVisualReady() ? 1 : HeldBackAlpha;
    view.food.node->SetActive(!color.IsEmpty());
    // The picture is looked up only when the colour changes, since this runs on each refresh.
    if (!color.IsEmpty() && std::exchange(place.foodColor, color) != color)
        SetFood(*view.food.operator->(), color, alpha);
    // Set apart from the picture, because a slot can become ready without a change of colour.
    view.food->colour = view.food->colour->WithAlpha(alpha);
}

// Without a picture of it, a disc in its colour.
void OrderColumn::SetFood(Image& image, const Text& color, float alpha) const {
    // The tint depends on what is found: white over a picture, the database's colour on the disc,
    // and grey when the colour is unknown or its hex can't be parsed.
    Ref<Sprite> picture = TessartHud::HudSprite("tsr_food_" + ToLower(color));
    const ColorDef* known = hud->ctrl->Database()->Color(color);
    Colour tint = picture ? Colour() : known ? ParseColour(known->hex).value_or(UnknownFood) : UnknownFood;
    image.sprite = picture ? picture : TessartHud::HudSprite("tsr_disc");
    image.colour = tint.WithAlpha(alpha);
}

// --- deliveries ------------------------------------------------------------------------------------------------------

void OrderColumn::OnBoardEvent(const BoardEvent& event) {
    // The slot has to exist in both the view and the rules, since the hold below reads its count.
    if (event.Type != BoardEventType::Deliver || event.Slot >= places.size() || !SlotOf(event.Slot)) return;
    Place& place = places[event.Slot];
    // Ends a flight still under way to this slot before the place is used again, so that two
    // routines never drive one place.
    ReleaseHold(place);
    place.hold = {event.Color, SlotOf(event.Slot)->DeliveredCount};
    place.flyFrom = event.BayId;
    place.flight = Start(FlyToOrder(event.Slot));
}

// Puts a place back from any point of its routine. The routine stops first, so that it can't go on
// moving a plate that is destroyed here; the scales are reset because a pop may have been cut off
// halfway.
void OrderColumn::ReleaseHold(Place& place) {
    place.flight.Stop();
    if (place.flying) place.flying->Destroy();
    place.hold.reset();
    place.flyFrom = {};
    place.view->Root()->SetLocalScale(1);
    place.view->food.node->SetLocalScale(1);
}

// Runs one delivery from start to end: wait for the lid, fly, pop, next order. The hold lasts
// until ShowNextOrder drops it.
Routine OrderColumn::FlyToOrder(int index) {
    Place& place = places[index];
    Ref<BoardAnimator> animator = hud->ctrl->Animator;
    co_await NextFrame();
    // The plate waits while the bay's lid is pending, but no longer than the guard, so a lid that
    // stays pending can't keep the slot on its old order.
    for (double guard = GameTime() + LidWaitGuard;
         animator && animator->IsLidPending(place.flyFrom) && GameTime() < guard;)
        co_await NextFrame();
    // Without a point to start from, only the flight is left out. The steps below still run, as
    // they are what releases the hold.
    if (std::optional<Vec2> from = hud->ScreenToHud(hud->ctrl->BayScreenPos(place.flyFrom).XY()))
        co_await Fly(index, *from);
    place.flyFrom = {};
    AudioTool::PlaySound("Audio/Brenvik/sound_item_finish_order");
    for (float time = 0; time < LandingPopTime; time += FrameTime()) {
        place.view->Root()->SetLocalScale(1 + 0.18f * Hump(time / LandingPopTime));
        co_await NextFrame();
    }
    co_await ShowNextOrder(index);
}

Routine OrderColumn::Fly(int index, Vec2 from) {
    Place& place = places[index];
    place.flying = hud->view.deliverFly.node->CopyInto(node);
    place.flying->SetName("DeliverFly");
    // The colour comes from the hold, because the slot may already want something else.
    SetFood(*place.flying->Get<Image>(), place.hold->color, 1);
    // Keeps the flight visible even if the controller's time is set to zero or below.
    float seconds = std::max(hud->ctrl->DeliverFlyTime, 0.2f);
    for (float time = 0; time < seconds; time += FrameTime()) {
        float share = time / seconds;
        // The target is read anew each frame, since the display can be fitted again while the
        // plate is in the air.
        Vec2 to = node->FromWorld().Point(place.view->food.node->Position()).XY();
        place.flying->SetAnchoredPosition(Lerp(from, to, SmoothShare(share)) + Vec2{0, FlyArc * Hump(share)});
        // The plate grows in over the first 0.15 of the flight and shrinks slowly throughout. At a
        // share of 0.075 its scale is 0.5 * 0.985, about 0.49; it approaches 0.8 at the end.
        place.flying->SetLocalScale(Clamp01(share / FlyAppearPart) * (1 - 0.2f * share));
        co_await NextFrame();
    }
    place.flying->Destroy();
}

// A guest who wants nothing more shrinks away.
Routine OrderColumn::ShowNextOrder(int index) {
    Place& place = places[index];
    Ref<Node> root = place.view->Root(), food = place.view->food.node;
    if (!hud->ctrl->Runtime()->Orders->IsSlotVisible(index)) {
        for (float time = 0; time < OrderVanishTime; time += FrameTime()) {
            root->SetLocalScale((1 - time / OrderVanishTime) * (1 + 0.25f * Hump(time / OrderVanishTime)));
            co_await NextFrame();
        }
        // The loop stops short of its last value, so the end is set outright. Stack relies on this
        // 0 to keep the gap empty.
        root->SetLocalScale(0);
        place.hold.reset();
        co_return;
    }
    root->SetLocalScale(1);
    // Without the hold, the next Fill draws the slot's own order, which the food's pop then brings
    // in.
    place.hold.reset();
    AudioTool::PlaySound("Audio/Brenvik/sound_new_order");
    for (float time = 0; time < NewOrderPopTime; time += FrameTime()) {
        food->SetLocalScale(time / NewOrderPopTime + 0.25f * Hump(time / NewOrderPopTime));
        co_await NextFrame();
    }
    food->SetLocalScale(1);
}

// --- the slot that is for sale ---------------------------------------------------------------------------------------

// The board runs on behind the offer, and may have no order left for it.
bool OrderColumn::CanUnlockOrder(int index) const {
    // Asked at the tap and again by the offer through CanBuy, as the level may have ended or the
    // slot closed in between.
    if (!hud->ctrl || !hud->ctrl->IsPlaying() || !hud->ctrl->Runtime()->Orders) return false;
    const OrderManager& orders = *hud->ctrl->Runtime()->Orders;
    return orders.IsLocked(index) && orders.IsSlotVisible(index);
}

void OrderColumn::OnLockedOrderClick(int index) {
    if (!CanUnlockOrder(index)) return;
    Ref<OrderColumn> self = this;
    int price = BrenvikAbSwitch::GetTargetAddPrice();
    // The price is the one read at the tap, so the report names what was offered. It is sent only
    // if the controller really opened the slot.
    auto onBought = [ctrl = hud->ctrl, index, price](bool byAd) {
        if (ctrl && ctrl->UnlockOrderSlot(index)) TessartBi::OrderSlotUnlock(ctrl->LevelId, index, byAd, price);
    };
    BrenvikBuyPropNoticeController::Open(
        {.OnBought = onBought,
         .ShowRv = GamePlayBridge::Instance().ShouldShowRv(eAdvertiseRe::PlayOneAddBox),
         .AdType = eAdvertiseRe::PlayOneAddBox,
         .Custom = {{.Title = BrenvikText::Localize("Brenvik_Tessart_OrderSlotName"),
                     .Desc = BrenvikText::Localize("Brenvik_Tessart_OrderSlotDesc"),
                     .Icon = TessartHud::HudSprite("tsr_order_bubble"),
                     .IconOverlay = TessartHud::HudSprite("tsr_booster_lock"),
                     .Price = price,
                     .CostReason = "Tessart_OrderSlot",
                     .ShopFrom = "add_target",
                     .CanBuy = [self, index] { return self && self->CanUnlockOrder(index); }}}});
}

}  // namespace sorting_puzzle
