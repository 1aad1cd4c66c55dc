// Says that a download has failed. Its button only closes it yet: it starts neither the launch nor the login anew.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace account {

class UINetworkErrorController : public UIWindowController {
    COMPONENT(UINetworkErrorController)
public:
    static void Open() { UIManager::OpenWindow<UINetworkErrorController>("UINetworkError/UINetworkError"); }

private:
    void PrivateAwake() override { BindEvent("Root/UI/RetryButton", &UINetworkErrorController::Disappear); }
};

}  // namespace account
