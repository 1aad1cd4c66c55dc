/*
 * Runs the lobby's life and coin bars and the slots that carry them. A slot attaches its bar when
 * it is created; from opening to closing it is registered with the bridge as the place where
 * flying rewards land, and each landing punches the bar's icon. The coin bar follows currency
 * events between Enabled and Disabled, while the life bar's countdown is driven by the slot's
 * Tick.
 */
#include "game/second_game/lobby/currency_slots.h"

#include "engine/motion/tween.h"
#include "engine/scene/engine.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/store_window.h"
#include "game/ui/scale_effect.h"

namespace second_game {

// --- the bars --------------------------------------------------------------------------------------------------------

void BrenvikLifeNumber::onAddButtonClick() {
    // The window for more lives opens only when lives can be added: with infinite or full lives
    // the tap does nothing.
    if (!BrenvikItem::IsLiveInfinite() && !BrenvikItem::IsLiveFull()) GamePlayBridge::Instance().PopupRecoverLive();
}

void BrenvikCoinNum::Created() {
    view.Bind(node);
    SetUp(ResourceId::None, view.icon, view.number);
    BindAddButtons();
}

void BrenvikCoinNum::Enabled() {
    ResBar::Enabled();
    BrenvikCurrency::Instance().OnCurrencyChanged.Add(this, &BrenvikCoinNum::OnBrenvikCurrencyChanged);
}

void BrenvikCoinNum::Disabled() {
    // Existing instead of Instance, so that a bar disabled after the currency object is gone
    // doesn't call it back to life.
    if (BrenvikCurrency* currency = BrenvikCurrency::Existing()) currency->OnCurrencyChanged.RemoveAll(this);
    ResBar::Disabled();
}

int BrenvikCoinNum::CurrentCount() const { return BrenvikItem::GetCount(BrenvikItem::Coin); }

void BrenvikCoinNum::OnBrenvikCurrencyChanged(int itemId) {
    if (itemId == BrenvikItem::Coin) UpdateNumber(false);
}

void BrenvikCoinNum::HideAdd() {
    view.button->interactable = false;
    view.add.node->SetActive(false);
}

void BrenvikCoinNum::onAddButtonClick() {
    // Over the lobby the store window opens directly; without a HomePanel the bridge decides how
    // the shop is shown.
    if (BrenvikUI::FindView<HomePanel>()) return BrenvikStoreUIController::Open(0, "buy_coin", true);
    GamePlayBridge::Instance().PopupShop(0, "buy_coin");
}

// --- the slots -------------------------------------------------------------------------------------------------------

void PunchOnArrival(Ref<Node> icon) {
    constexpr float Punch = 1.2f, PunchSeconds = 0.25f;
    if (!icon) return;
    // The scale jumps up at once and springs back to the resting one: an icon resting at 0.5
    // starts at 0.6 and is back at 0.5 after a quarter of a second.
    CommonUtils::PlayScaleEffect(icon, [icon](Vec3 resting) {
        icon->SetLocalScale(resting * Punch);
        return ScaleTo(icon, resting, PunchSeconds).Ease(Ease::ElasticOut);
    });
}

void Qv6CurrencySlot::OnCreate() {
    UIElement::OnCreate();
    Bar = AttachBar();
}

void Qv6CurrencySlot::OnOpen(const UIData& data) {
    UIElement::OnOpen(data);
    // A bar without an icon lets rewards land on the slot's own node.
    Ref<Node> landing = Bar->Icon() ? Bar->Icon()->node : node;
    GamePlayBridge::Instance().AddFlyTarget(
        FlyPosition(), [landing] { return landing; }, [landing] { PunchOnArrival(landing); });
}

void Qv6CurrencySlot::OnClose() {
    GamePlayBridge::Instance().RemoveFlyTarget(FlyPosition());
    UIElement::OnClose();
}

void Qv6LifeSlot::Tick() {
    double now = Engine::Current().clock.unscaledTime;
    if (now < nextTick) return;
    // Counted from this frame, not from the last due time, so a long stall brings one update and
    // not a burst. Unscaled time keeps the countdown going when game time is slowed or stopped.
    nextTick = now + 1;
    node->Get<LifeNumber>()->UpdateEnergyTime();
}

}  // namespace second_game
