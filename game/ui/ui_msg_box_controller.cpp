/*
 * Fills the message boxes and runs their callbacks. Popup opens a box through UIManager, copies
 * the request into it and sets texts and buttons; a button later takes its callback from that
 * copy. As a box already open is reused, a second Popup replaces the texts and callbacks of the
 * first.
 */
#include "game/ui/ui_msg_box_controller.h"

#include "game/ui/ui_utils.h"

namespace ui {

void UIMsgBoxController::Popup(const PopupInfo& info) {
    Ref<UIMsgBoxController> box = UIManager::OpenWindow<UIMsgBoxController>("UIMsgBox/UIMsgBox");
    if (!box) return;
    box->info = info;
    box->view.content->SetText(info.content);
    box->view.okText->SetText(info.txtOk);
    box->view.cancelText->SetText(info.txtCancel);
    box->view.cancel->node->SetActive(info.showCancel);
    box->view.close->node->SetActive(info.showClose);
}

void UIMsgBoxController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.ok, &UIMsgBoxController::BtnSure_Click);
    BindEvent(view.cancel, &UIMsgBoxController::BtnClose_Click);
    BindEvent(view.close, &UIMsgBoxController::BtnClose_Click);
}

// The callback comes by value, as closing may destroy the box that holds info, and the callback
// itself may open the next box.
void UIMsgBoxController::CloseThen(Function<void()> callback) {
    CloseWindowWithinUIMgr();
    callback();
}

void UIMsgBoxWithTextureController::Popup(const PopupInfo& info) {
    auto box = UIManager::OpenWindow<UIMsgBoxWithTextureController>("UIMsgBox/UIMsgBoxWithTexture");
    if (!box) return;
    box->info = info;
    box->view.title->SetText(info.title);
    box->view.content->SetText(info.content);
    box->view.okText->SetText(info.txtOk);
    box->view.close->node->SetActive(info.showClose);
    if (!info.imgPath.IsEmpty()) {
        UIUtils::SetImage(box->view.picture, info.imgPath);
    } else if (!info.atlasName.IsEmpty() && !info.imgName.IsEmpty()) {
        UIUtils::SetAtlasImage(box->view.picture, info.atlasName, info.imgName);
    }
}

// Replaces the base's version, so only this class's own view is bound; the base's view stays
// unbound.
void UIMsgBoxWithTextureController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.ok, &UIMsgBoxController::BtnSure_Click);
    BindEvent(view.close, &UIMsgBoxController::BtnClose_Click);
}

}  // namespace ui
