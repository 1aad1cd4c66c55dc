// Message boxes. Their texts are in the player's language already; a callback runs after the box has closed.
//
//     UIMsgBoxController::Popup({.content = question, .txtOk = yes, .onButtonOk = [] { Quit(); }});
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/msg_box_keys.h"
#include "game/ui/ui_window_controller.h"

namespace ui {

struct MsgBoxView : View {
    VIEW(MsgBoxView, "Prefabs/UI/UIMsgBox/UIMsgBox")
    Bound<LocalizeTextMeshUi> content{this, "GeneralPopupContent/Text"};
    Bound<Button> ok{this, "GeneralPopupContent/ButtonGroup/ButtonOK"};
    Bound<LocalizeTextMeshUi> okText{this, "GeneralPopupContent/ButtonGroup/ButtonOK/Text"};
    Bound<Button> cancel{this, "GeneralPopupContent/ButtonGroup/ButtonCancel"};
    Bound<LocalizeTextMeshUi> cancelText{this, "GeneralPopupContent/ButtonGroup/ButtonCancel/Text"};
    Bound<Button> close{this, "GeneralPopupContent/Top/Btnclose"};
};

struct MsgBoxWithTextureView : View {
    VIEW(MsgBoxWithTextureView, "Prefabs/UI/UIMsgBox/UIMsgBoxWithTexture")
    Bound<LocalizeTextMeshUi> title{this, "BaseBoard/TitleText"};
    Bound<LocalizeTextMeshUi> content{this, "BaseBoard/DescriptionText"};
    Bound<Image> picture{this, "BaseBoard/Icons/Golds"};
    Bound<Button> ok{this, "BaseBoard/ButtonGroup/ConfirmButton"};
    Bound<LocalizeTextMeshUi> okText{this, "BaseBoard/ButtonGroup/ConfirmButton/Text"};
    Bound<Button> close{this, "BaseBoard/CloseButton"};
};

// A text, OK, and perhaps Cancel.
class UIMsgBoxController : public UIPopWindowController, public MsgBoxKeys {
    COMPONENT(UIMsgBoxController)
public:
    struct PopupInfo {
        Text title;  // only with a picture
        Text content, txtOk, txtCancel;
        bool showCancel = false;  // only without a picture
        bool showClose = true;
        bool canBackClose = true;
        Function<void()> onButtonOk;
        Function<void()> onButtonCancel;   // also for the close button, never for the back key
        Text atlasName, imgName, imgPath;  // the picture; the path wins
        Text txtCount;                     // no box shows it
    };
    static void Popup(const PopupInfo& info);

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Tips; }
    bool OnBack() override { return !info.canBackClose || UIPopWindowController::OnBack(); }

    void BtnSure_Click() { CloseThen(info.onButtonOk); }
    void BtnClose_Click() { CloseThen(info.onButtonCancel); }

protected:
    PopupInfo info;

private:
    void PrivateAwake() override;
    void CloseThen(Function<void()> callback);

    MsgBoxView view;
};

// A title, a picture, a text and OK.
class UIMsgBoxWithTextureController : public UIMsgBoxController {
    COMPONENT(UIMsgBoxWithTextureController)
public:
    static void Popup(const PopupInfo& info);

private:
    void PrivateAwake() override;

    MsgBoxWithTextureView view;
};

// Says that something is coming soon. Its template is "UIInDeveloping".
class UIInDevelopingController : public UIWindowController {
    COMPONENT(UIInDevelopingController)
public:
    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Tips; }

private:
    void PrivateAwake() override { BindEvent("BtnClose", &UIWindow::Disappear); }
};

}  // namespace ui
