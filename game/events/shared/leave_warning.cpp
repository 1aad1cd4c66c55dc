/*
 * Asks whether to give a level up and runs the action that fits the answer. The buttons and the
 * back key all end in Answer, which picks one of the two actions that came with the warning.
 */
#include "game/events/shared/leave_warning.h"

#include "game/cooking/level/level_collection.h"

namespace events {

void LeaveWarningWindow::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { Answer(true); });
    BindEvent(view.exit, [this] { Answer(true); });
    BindEvent(view.stay, [this] { Answer(false); });
}

void LeaveWarningWindow::OnOpenWindow(const UIWindowData& data) {
    warning = data.Get<FailWarning>();
    // Comes after the warning is stored, because ShowStake and LevelId may read the level from it.
    ShowStake();
}

int LeaveWarningWindow::LevelId() const { return warning.level->LevelId; }

bool LeaveWarningWindow::OnBack() {
    Answer(false);
    return true;
}

void LeaveWarningWindow::Answer(bool givesUp) {
    // Drops answers that come while the window is not open.
    if (!IsWindowOpened()) return;
    // Copied to a local, so the call at the end does not depend on the window's members after
    // Disappear.
    Function<void()> next = givesUp ? warning.closeWarningAction : warning.openLastWindowAction;
    OnAnswered(givesUp);
    Disappear();
    next();
}

}  // namespace events
