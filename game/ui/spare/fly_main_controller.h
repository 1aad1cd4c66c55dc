// A bare window for flights to lie on.
#pragma once

#include "game/ui/ui_window.h"

namespace ui {

class FlyMainController : public UIWindow {
    COMPONENT(FlyMainController)
    void PrivateAwake() override;
};

}  // namespace ui
