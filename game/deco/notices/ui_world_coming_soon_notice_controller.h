// What the sign at the end of a finished town says.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace deco {

class UIWorldComingSoonNoticeController : public UIWindowController {
    COMPONENT(UIWorldComingSoonNoticeController)
public:
    static void Open() { UIManager::OpenWindow<UIWorldComingSoonNoticeController>("UIWorld/UIWorldComingSoonNotice"); }

private:
    void PrivateAwake() override {
        BindEvent("Root/Button", &UIWorldComingSoonNoticeController::Disappear);
        BindEvent("Root/close", &UIWorldComingSoonNoticeController::Disappear);
    }
};

}  // namespace deco
