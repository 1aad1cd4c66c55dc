/*
 * Passes waits on to UIWaitingController and keeps no count, so one Close ends however many Opens.
 */
#include "game/ui/waiting_manager.h"

#include "game/ui/ui_manager.h"
#include "game/ui/waiting_windows.h"

namespace ui {

void WaitingManager::Open(float timeOut, float delay, Function<void()> onTimeout) {
    UIWaitingController::Open(timeOut, delay, onTimeout);
}

void WaitingManager::Close() { UIManager::CloseWindow<UIWaitingController>(); }

}  // namespace ui
