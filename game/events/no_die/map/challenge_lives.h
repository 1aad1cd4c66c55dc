// The challenge's lives on its map, and the window that sells them.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/label.h"
#include "game/core/events/resource_events.h"
#include "game/ui/ui_window_controller.h"

namespace events::no_die {

// "3/5", or without a life the time to the next.
class NoDieChallengeEnergyButtonController : public Component {
    COMPONENT(NoDieChallengeEnergyButtonController)
public:
    void Created() override;
    void Frame() override;

private:
    void OnClickEnergyBtn();

    Ref<Label> EnergyNumText;
    int shown = -1;
};

class NoDieChallengeBuyEnergyController : public UIWindowController {
    COMPONENT(NoDieChallengeBuyEnergyController)
public:
    static void Open();
    void Frame() override;

private:
    struct BuyView : View {
        VIEW(BuyView, "Prefabs/UI/NoDieChallenge/NoDieChallengeBuyEnergy")
        Bound<Button> close{this, "Root/CloseButton"}, buy{this, "Root/BuyButton"};
        Bound<Label> price{buy, "Text"}, lives{this, "Root/Stage/Heart/Text"};
        Bound<Node> timer{this, "Root/Timer"};
        Bound<Label> time{timer, "Text"};
    };

    void PrivateAwake() override;
    void OnButtonBuyWithDiamondClick();

    BuyView view;
};

}  // namespace events::no_die
