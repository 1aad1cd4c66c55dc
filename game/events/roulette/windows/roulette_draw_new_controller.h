// The new roulette's window: the plain wheel, which after its free spin turns into the better one that is for sale.
#pragma once

#include "game/events/roulette/windows/wheel_widgets.h"
#include "game/events/shared/event_window.h"

namespace events::roulette {

class RouletteDrawNewController : public EventWindow {
    COMPONENT(RouletteDrawNewController)
public:
    // Nothing opens while the event is closed.
    static void Open();
    // On the better wheel if that is to be seen; else only its reward.
    static void ShowBoughtSpin(const Spin& spin);

    bool OnBack() override;

private:
    struct NewRouletteView : View {
        VIEW(NewRouletteView, "Prefabs/UI/Activities/RouletteDrawNew/RouletteDrawNew")
        Bound<Animator> animator{this, "Root"};
        Bound<Button> close{this, "Root/Close"};
        Bound<Label> timer{this, "Root/TimerGroup/__TimerText"};
        Bound<Node> normal{this, "Root/NormalGroup"}, special{this, "Root/SpecialGroup"};
        Bound<Wheel> normalWheel{normal, "DiamondGroup"}, specialWheel{special, "DiamondGroup"};
        Bound<Button> spin{normal, "ButtonGroup/SpinButton"}, lack{normal, "ButtonGroup/LackButton"};
        Bound<Button> buy{special, "ButtonGroup/BuyButton"};
        Bound<Label> price{buy, "Text"};
        Bound<Node> tipPlace{this, "Root/TipBoxPosition"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override { UIManager::CloseWindow<RouletteDrawTipBoxController>(); }
    void FillWheel(Ref<Wheel> wheel);
    Routine TurnIntoSpecial();
    void TellOfMissingWins();
    void OnSpinTapped();
    void Leave();

    NewRouletteView view;
    bool isSpinning = false;
};

}  // namespace events::roulette
