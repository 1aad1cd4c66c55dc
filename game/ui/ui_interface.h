// Shortcuts to the common message boxes and the social prompts, with the analytics that go with them.
//
//     UIInterface::Instance().ShowMsgBox({.content = question, .txtOk = yes, .onButtonOk = [] { Quit(); }});
#pragma once

#include "game/core/resource_id.h"
#include "game/ui/ui_msg_box_controller.h"

namespace ui {

class UIInterface : public Singleton<UIInterface> {
public:
    using PopupInfo = UIMsgBoxController::PopupInfo;

    // Both open in the next frame, so that one box may ask for another while it closes.
    void ShowMsgBox(const PopupInfo& popupInfo);
    void ShowMsgBoxWithTexture(const PopupInfo& popupInfo);
    // Speaks of coins whatever is lacking, and leads to the next level.
    void ShowLackResMsgBox(ResourceId resId);

    void ShowRateUsUI(bool automatic);
    // The dialog of the phones that have their own.
    void RateUsIOS();
    // Starts the login, and keeps the prompt away for a day.
    void ShowBindFaceBook(TextView position);
    // In the network's app, or else in the browser.
    void _OpenFacebookFanpage();

    // These two prompts have no window.
    void ShowLikeUsUI(bool /*automatic*/) {}
    void ShowContactBF(Function<void()> /*retryCallback*/) {}
};

}  // namespace ui
