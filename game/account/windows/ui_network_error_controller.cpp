#include "game/account/windows/ui_network_error_controller.h"

#include "game/framework/my_main.h"
#include "game/ui/home_screen.h"

namespace account {

void UINetworkErrorController::Open() {
    if (UIManager::GetOpenedWindow<UINetworkErrorController>()) return;
    UIManager::OpenWindow<UINetworkErrorController>("UINetworkError/UINetworkError");
}

// It closes first, so that a failure on the new way in can open it again.
void UINetworkErrorController::OnRetry() {
    Disappear();
    if (HomeScreen::Opened()) return;
    Fsm& fsm = MyMain::myGame().Fsm;
    if (fsm.CurrentType() == FsmStateType::Launch) return fsm.ChangeState(FsmStateType::Launch, {}, true);
    fsm.ChangeState(FsmStateType::Login);
}

}  // namespace account
