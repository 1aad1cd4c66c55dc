// The offer of the mystery gift. Whoever closes it is asked once more.
#pragma once

#include "engine/motion/animator.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/ui_item_data.h"
#include "game/ui/ui_window_controller.h"

namespace ads {

// Lives from one offer to its answer: the gift is drawn on opening, and ShowMood switches text,
// animation and background together with wasRefused.
class MysteriousGiftAdController : public UIWindow {
    COMPONENT(MysteriousGiftAdController)
public:
    // If one is due.
    static bool Open();

private:
    struct MysteryGiftView : View {
        VIEW(MysteryGiftView, "Prefabs/UI/MysteryGift/MysteryGiftUI")
        Bound<Button> close{this, "Root/close"};
        Bound<Button> claim{this, "Root/ClaimBtn"};
        Bound<Animator> dialog{this, "Root/DialogBox"};
        Bound<LocalizeTextMeshUi> dialogText{this, "Root/DialogBox/DialogBoxText"};
        // Exactly one of the two backgrounds is active after ShowMood.
        Bound<Node> happy{this, "Root/BGGroup/HappyBG"};
        Bound<Node> helpless{this, "Root/BGGroup/HelplessBG"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void ShowMood(bool isRefused);
    void OnCloseClick();
    void OnClaimClick();

    MysteryGiftView view;
    // Set in OnOpenWindow and copied into the video's callback on claiming.
    UIItemData reward;
    // Tells OnCloseClick whether the second question is already showing, in which case it closes
    // the window.
    bool wasRefused = false;
};

}  // namespace ads
