// The main window of the level pass. It shows nothing yet.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace events {

class BattlePassMainController : public UIWindowController {
    COMPONENT(BattlePassMainController)
public:
    void Close() { CloseWindowWithinUIMgr(); }

private:
    void PrivateAwake() override {}
};

}  // namespace events
