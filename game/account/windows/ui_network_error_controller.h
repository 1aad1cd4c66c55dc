// Says that a download has failed, and offers to try again.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace account {

class UINetworkErrorController : public UIWindowController {
    COMPONENT(UINetworkErrorController)
public:
    // Nothing happens while it is open.
    static void Open();

private:
    void PrivateAwake() override { BindEvent("Root/UI/RetryButton", &UINetworkErrorController::OnRetry); }
    void OnRetry();
};

}  // namespace account
