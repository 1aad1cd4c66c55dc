// The window of floating tips: each rises and fades by itself, and the window stays for the next. It is reached through
// CommonUtils::ShowCommonTip and GetCommonTextWindow.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace ui {

class CommonTextUIController : public UIWindowController {
    COMPONENT(CommonTextUIController)
public:
    // Since it stays, it neither pauses the screen below nor takes the back key.
    UIWindowType WindowType() const override { return UIWindowType::Fixed; }
    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Guide; }

    // Both take a key.
    void ShowTip(TextView tipText) { Float(tips, tipText); }
    void ShowWarning(TextView showWarning) { Float(warnings, showWarning); }

private:
    struct Kind {
        Ref<Node> pattern;
        List<Ref<Node>> idle;
    };

    void PrivateAwake() override;
    void Float(Kind& kind, TextView key);

    Kind tips, warnings;
};

}  // namespace ui
