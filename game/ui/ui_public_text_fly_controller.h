// The window of short hints that float over the screen and need no answer. It closes five seconds after the last.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace ui {

class UIPublicTextFlyController : public UIWindowController {
    COMPONENT(UIPublicTextFlyController)
public:
    // Takes a key. After ten hints further ones are dropped, until the window has closed.
    static void Popup(TextView msg);

private:
    void PrivateAwake() override;
    void OnPopup(TextView msg);
    Routine LateClose();

    Ref<Node> goTemplate;
    RunningRoutine lateClose;
    int curCount = 0;
};

}  // namespace ui
