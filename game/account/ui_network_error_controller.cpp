#include "game/account/ui_network_error_controller.h"

#include "game/framework/my_main.h"
#include "game/home/ui_world_main_controller.h"

namespace account {

void UINetworkErrorController::Open() {
    if (UIManager::GetOpenedWindow<UINetworkErrorController>()) return;
    UIManager::OpenWindow<UINetworkErrorController>("UINetworkError/UINetworkError");
}

// It closes first, so that a failure on the new way in can open it again.
void UINetworkErrorController::OnRetry() {
    Disappear();
    if (UIManager::GetOpenedWindow<home::UIWorldMainController>()) return;
    Fsm& fsm = MyMain::myGame().Fsm;
    // The launch goes on trying by itself.
    if (fsm.CurrentType() != FsmStateType::Launch) fsm.ChangeState(FsmStateType::Login);
}

}  // namespace account
