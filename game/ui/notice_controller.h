// The dialog that asks the player to confirm: a message, OK, and perhaps Cancel and a close button. It shows nothing
// yet.
#pragma once

#include "engine/base/function.h"
#include "game/ui/ui_window.h"

namespace ui {

// Its texts are in the player's language already. A button without one has its usual label.
struct NoticeUIData {
    Text DescString = "";
    Function<void()> OKCallback;
    Text OKButtonText;
    bool HasCancelButton = false;
    Function<void()> CancelCallback;
    Text CancelButtonText;
    bool HasCloseButton = true;
    Function<void()> CloseCallback;  // after the dialog has closed itself
    bool NoTweenClose = false;
    bool IsLockSystemBack = false;
    bool IsHighSortingOrder = false;
    bool closeForDefault = true;  // OK and Cancel close it too
};

class NoticeController : public UIWindow {
    COMPONENT(NoticeController)
    void PrivateAwake() override {}

public:
    NoticeUIData Data;
    void SetData(NoticeUIData data);
};

}  // namespace ui
