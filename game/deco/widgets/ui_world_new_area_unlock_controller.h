// Celebrates a finished area. A tap anywhere leads the camera on to the next one, and unveils it.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace deco {

struct NewAreaUnlockView : View {
    VIEW(NewAreaUnlockView, "Prefabs/UI/UIWorld/UIWorldNewAreaUnlock")
    Bound<Button> continueButton{this, ""};
    Bound<Animator> animator{this, ""};
    Bound<LocalizeTextMeshUi> areaName{this, "Root/AreaName"};
    Bound<Image> areaIcon{this, "Root/Medal/Icon"};
    Bound<LocalizeTextMeshUi> next{this, "Root/Next"};
};

class UIWorldNewAreaUnlockController : public UIWindowController {
    COMPONENT(UIWorldNewAreaUnlockController)
public:
    struct Data {
        int CurrentAreaId = 0;
        int WillUnlcokAreaId = 0;  // less than 1 when none follows
    };
    static void Open(const Data& data);

    // As a tap: closing it would leave the next area dark.
    bool OnBack() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void ShowAreas();
    void onContinueClicked();
    void GoOn();

    NewAreaUnlockView view;
    Data areas;
    bool takesTaps = false;
};

}  // namespace deco
