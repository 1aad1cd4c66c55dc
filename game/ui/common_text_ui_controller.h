// The window of floating tips. It shows none yet.
#pragma once

#include "game/ui/ui_window.h"

namespace ui {

class CommonTextUIController : public UIWindow {
    COMPONENT(CommonTextUIController)
    void PrivateAwake() override {}

public:
    void ShowTip(TextView /*key*/) {}
};

}  // namespace ui
