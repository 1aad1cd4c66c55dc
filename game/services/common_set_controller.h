// The window of the settings. It is never opened yet.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace services {

class CommonSetController : public UIWindowController {
    COMPONENT(CommonSetController)
    void PrivateAwake() override {}
};

}  // namespace services
