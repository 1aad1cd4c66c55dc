// The home screen: the bars and buttons over the town. It is never opened yet.
#pragma once

#include "engine/ui/image.h"
#include "game/core/events/home_events.h"
#include "game/ui/ui_window_controller.h"

namespace home {

class UIWorldMainController : public UIWindowController {
    COMPONENT(UIWorldMainController)
public:
    DecoUIStatus Status = DecoUIStatus::Normal;
    Ref<Image> GemIcon;

    void HideVideoTip() {}

private:
    void PrivateAwake() override {}
};

}  // namespace home
