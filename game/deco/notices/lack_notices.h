// The player is short of what a building costs, and is shown the way to more.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace deco {

struct LackNoticeView : View {
    VIEW(LackNoticeView, "Prefabs/UI/UIWorld/NoticeLackOf*")
    Bound<Button> close{this, "notice/MiddleGroup/Title/close"};
    Bound<Button> more{this, "notice/MiddleGroup/ButtonObject/Button"};
};

// Leads to the levels.
class NoticeLackOfKeyController : public UIWindowController {
    COMPONENT(NoticeLackOfKeyController)
public:
    static void Open();

private:
    void PrivateAwake() override;

    LackNoticeView view;
};

// Leads to the store; it offers no packs itself yet. The picker beneath it comes back when it is closed.
class NoticeLackOfCrystalController : public UIWindowController {
    COMPONENT(NoticeLackOfCrystalController)
public:
    static void Open();

private:
    void PrivateAwake() override;

    LackNoticeView view;
};

}  // namespace deco
