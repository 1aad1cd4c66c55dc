/*
 * Opens the window for a long text, fills it and scrolls to its end; both of its buttons just
 * close it.
 */
#include "game/account/windows/log_message_window_controller.h"

#include "engine/ui/layout.h"
#include "game/ui/ui_manager.h"

namespace account {

Ref<LogMessageWindowController> LogMessageWindowController::Open() {
    return UIManager::OpenWindow<LogMessageWindowController>("UILogin/LogMessageWindow");
}

void LogMessageWindowController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &LogMessageWindowController::Disappear);
    BindEvent(view.confirm, &LogMessageWindowController::Disappear);
}

void LogMessageWindowController::SetMessage(const Text& message) {
    view.text->text = message;
    // The layout has to be brought up to date first, or the scroll position would be set against
    // the height of the former text.
    LayOutNow(view.text.node);
    view.scroll->SetPosition(Axis::Vertical, 0);
}

}  // namespace account
