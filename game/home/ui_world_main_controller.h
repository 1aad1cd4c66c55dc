// The home screen: the bars and buttons over the town. It is never opened yet.
#pragma once

#include "engine/ui/image.h"
#include "game/core/events/home_events.h"
#include "game/ui/home_screen.h"
#include "game/ui/ui_window_controller.h"

namespace home {

class UIWorldMainController : public UIWindowController, public IHomeScreen {
    COMPONENT(UIWorldMainController)
public:
    DecoUIStatus Status = DecoUIStatus::Normal;
    Ref<Image> GemIcon;

    bool IsCurrencyFlying() const override {
        return Status == DecoUIStatus::CurrencyFlyTo || Status == DecoUIStatus::CurrencyFlyFrom;
    }
    void HideVideoTip() override {}
    Ref<Node> GemTarget() const override { return GemIcon ? GemIcon->node : nullptr; }

private:
    void PrivateAwake() override {}
};

}  // namespace home
