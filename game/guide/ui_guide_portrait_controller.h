// Shows a step of a tutorial: a mask with holes, arrows, and what the guide says. It has no template yet.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace guide {

class UIGuidePortraitController : public UIWindowController {
    COMPONENT(UIGuidePortraitController)
private:
    void PrivateAwake() override {}
};

}  // namespace guide
