// The magic box's window: the box with its progress, and beside it what it holds. Opening lets it grow.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/bundles/magic_box/upgrade_bundle_model.h"
#include "game/events/shared/event_window.h"
#include "game/ui/ui_manager.h"

namespace events::bundles {

class MagicalSaleController : public EventWindow {
    COMPONENT(MagicalSaleController)
public:
    static void Open();
    static void CloseOpened() { UIManager::CloseWindow<MagicalSaleController>(); }

private:
    struct BoxView : View {
        VIEW(BoxView, "Prefabs/UI/Activities/MagicBox/MagicalSale")
        Bound<Button> close{this, "Root/CloseButton"};
        Bound<Label> time{this, "Root/TimerGroup/TimerText"};
        Bound<LocalizeTextMeshUi> description{this, "Root/ExplainText"};
        Bound<Node> left{this, "Root/MiddleGroup/leftGroup"}, right{this, "Root/MiddleGroup/RightGroup"};
        Bound<Slider> slider{left, "Slider"};
        Bound<Label> progress{slider, "Text"};
        Bound<Animator> box{left, "BoxGroup"}, treasure{left, "RewardGroup"};
        Bound<Animator> flag{right, "PercentageBG"};
        Bound<Label> discount{flag, "Text"};
        Bound<Node> rewards{right, "Rewards"};
        Bound<Node> items{rewards, "BottomGroup"};
        Bound<Button> buy{right, "BuyButton"};
        Bound<Label> price{buy, "Text"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void Refresh();
    void PlayBox(const Text& state);
    void OnAnimationEvent();
    // Hides the items but for those that the player has seen, and after a while shows them one by one.
    Routine Reveal(List<UIItemData> seen, float afterSeconds);
    void OnCloseClick();

    BoxView view;
    List<UIItemData> shownItems;
};

}  // namespace events::bundles
