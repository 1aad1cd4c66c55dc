// The ice-break offer's button in the lobby, and its window: the host's for a lucky bundle.
#pragma once

#include "game/second_game/config/game_events.h"
#include "game/second_game/framework/ui_element.h"
#include "game/store/personal_offers/lucky_bundle_controller.h"

namespace second_game {

// It listens from OnCreate to OnRemove, not from opening to closing, so a hidden button hears
// purchases too.
class NewIceBreakEntryBtn : public UIElement {
    COMPONENT(NewIceBreakEntryBtn)
    void OnCreate() override;
    void OnOpen(const UIData& data) override;
    void OnRemove() override;
    void OnIAPSuccess(const GameEvent::OnPurchaseEvent& event);
    void OnUnfulfilledPayments(const GameEvent::OnUnfulfilledPaymentsEvent& event);
};

// Replaces the opening, buying and closing of the host's window, but draws into the `view` it
// inherits.
class BrenvikLuckyBundleController : public LuckyBundleController {
    COMPONENT(BrenvikLuckyBundleController)
public:
    static void Open();
    static bool IsOpen() { return bool(UIManager::GetOpenedWindow<BrenvikLuckyBundleController>()); }

private:
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    void OnBuyClick() override;
    void OnClickClose() override { Disappear(); }
    void Fill();
    void OnIapEvent(const GameEvent::OnPurchaseEvent& event);
    void OnUnfulfilledPayments(const GameEvent::OnUnfulfilledPaymentsEvent& event);

    // Read anew at each opening. Null when no row is current, and then the window closes itself.
    const Brenvik::Shop* shop = nullptr;
    // `paying` holds from the click until an answer says that it failed; `flown` is set by a
    // successful answer.
    bool paying = false, flown = false;
};

}  // namespace second_game
