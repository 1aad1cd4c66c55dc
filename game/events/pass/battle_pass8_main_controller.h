// The main window of the level pass whose first row is fixed. It shows nothing yet.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace events {

class BattlePass8MainController : public UIWindowController {
    COMPONENT(BattlePass8MainController)
public:
    void Close() { CloseWindowWithinUIMgr(); }

private:
    void PrivateAwake() override {}
};

}  // namespace events
