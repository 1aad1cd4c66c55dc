/*
 * Runs the wardrobe's window. On opening it mounts the role it is handed under the view's root,
 * and when the cupboard reports another shop the figure moves between the two mounts. The close
 * button and OnBack only change the game's state; the shop itself is closed in OnCloseWindow,
 * where the figure also goes back to the scene.
 */
#include "game/avatar/dress/dress_ui_controller.h"

#include "game/avatar/dress/dress_ui_model.h"
#include "game/avatar/role/role_manager.h"
#include "game/core/device/device.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/progress/bars/currency_bars.h"
#include "game/ui/ui_manager.h"

namespace avatar {

void LeaveWardrobe() { MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, FsmParamDecoration(false)); }

void DressUIController::PrivateAwake() {
    // Binding comes first, since the lines below read the view's members.
    view.Bind(node);
    BindEvent(view.closeButton, &DressUIController::OnButtoncloseClick);
    cupboard = view.mainUI->Get<DressCupboard>();
    cupboard->shopChanged.Add(this, &DressUIController::SetRolePos);
    view.homeCoinNum.node->Add<HomeCoinNum>();
    view.diamondNum.node->Add<DiamondNum>();
}

void DressUIController::OnOpenWindow(const UIWindowData& data) {
    Ref<Role> role = data.Get<Data>().role;
    role->SetParent(view.root, false);
    cupboard->ShowBeardTab(role->gender() == int(RoleManager::RoleGender::male));
}

void DressUIController::SetRolePos(ShopType shop) {
    RoleManager::Instance().SetMount(shop == ShopType::Body ? view.bigRoot : view.root, {}, false);
}

// However it is closed, nothing stays on that wasn't paid for, and the figure outlives the window.
void DressUIController::OnCloseWindow(bool) {
    DressUIModel::Instance().CloseShop();
    RoleManager::Instance().ResetMainRoleToSceneRoot();
}

// The shop stays open until the curtain hides it, so nobody sees the cupboard being emptied.
void DressUIController::OnButtoncloseClick() { LeaveWardrobe(); }

void DressUIController::Enabled() { Device::Instance().AddBackButtonCallback(this, &DressUIController::OnBackKey); }

void DressUIController::Disabled() {
    // Device may be gone already when the game shuts down, so it is looked up without insisting on
    // one.
    if (Device* device = Device::Existing()) device->RemoveBackButtonCallback(this, &DressUIController::OnBackKey);
}

void DressUIController::OnBackKey() { UIManager::Instance().Back(); }

bool DressUIController::OnBack() {
    OnButtoncloseClick();
    return true;
}

}  // namespace avatar
