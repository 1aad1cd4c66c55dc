// What the machine says when the tickets have run out: first the bundle, as long as that can be bought, then the free
// ways to more.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/events/shared/event_window.h"

namespace merge {

class MergeLackEventCoinController : public events::EventWindow {
    COMPONENT(MergeLackEventCoinController)
public:
    static void Open();

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Activities/Merge*/UIInsufficientEnergy")
        Bound<Button> close{this, "Root/BGGroup/CloseButton"};
        Bound<Label> perWin{this, "Root/MainGroup/WinText"};
        Bound<Button> play{this, "Root/MainGroup/ButtonGroup/PlayButton"};
        Bound<Button> video{this, "Root/MainGroup/ButtonGroup/RVButton"};
        Bound<Label> videoText{video, "Text"};
        Bound<Image> videoIcon{video, "Icon"};
    };

    static void OpenItself();
    static void PayForVideo();
    void PrivateAwake() override;
    void OnPlay();

    Parts view;
};

class MergeBundleController : public events::EventWindow {
    COMPONENT(MergeBundleController)
public:
    // `closeAction` runs when the player turns it down.
    static void Open(Function<void()> closeAction);

    bool OnBack() override;

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Activities/Merge*/FoodDeliveryReward")
        Bound<Button> close{this, "Root/BGGroup/CloseButton"};
        Bound<Button> buy{this, "Root/BuyButton"};
        Bound<Label> price{buy, "Label"};
        Bound<Node> first{this, "Root/MainGroup/RewardItem"};
        Bound<Node> others{this, "Root/MainGroup/RewardGroup"};
        Bound<Node> tag{this, "Root/MainGroup/TagGroup"};
        Bound<Label> discount{tag, "Text"};
    };

    void PrivateAwake() override;

    Parts view;
    Function<void()> closeAction;
};

}  // namespace merge
