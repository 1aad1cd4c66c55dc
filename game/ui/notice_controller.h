// The dialog that asks the player to confirm: a message, OK, and perhaps Cancel and a close button. There is one at a
// time; a new question takes it over, or follows it if the back key is locked. CommonUtils::OpenCommonConfirmWindow
// (common_windows.h) opens it.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/surface.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window.h"

namespace ui {

// Its texts are in the player's language already. A button without one has its usual label.
struct NoticeUIData {
    Text DescString = "";
    Function<void()> OKCallback;
    Text OKButtonText;
    bool HasCancelButton = false;
    Function<void()> CancelCallback;
    Text CancelButtonText;
    bool FavoursCancel = false;  // it is the green one: OK leaves, or deletes
    bool HasCloseButton = true;
    Function<void()> CloseCallback;  // after the dialog has closed itself; the back key calls nothing
    bool NoTweenClose = false;
    bool IsLockSystemBack = false;
    bool IsHighSortingOrder = false;  // has no effect
    bool closeForDefault = true;      // OK and Cancel close it too
};

struct NoticeView : View {
    VIEW(NoticeView, "Prefabs/UI/Notice/Notice")
    Bound<Node> panel{this, "notice"};
    Bound<LocalizeTextMeshUi> DescText{this, "notice/Text/Text"};
    Bound<Button> CloseButton{this, "notice/Title/close"};
    Bound<Button> CancelButton{this, "notice/ButtonObject/MapButton"};
    Bound<Surface> CancelFace{this, "notice/ButtonObject/MapButton/BtnImage"};
    Bound<LocalizeTextMeshUi> CancelButtonText{this, "notice/ButtonObject/MapButton/BtnImage/Text"};
    Bound<Button> OKButton{this, "notice/ButtonObject/RetryButton"};
    Bound<Surface> OKFace{this, "notice/ButtonObject/RetryButton/BtnImage"};
    Bound<LocalizeTextMeshUi> OKButtonText{this, "notice/ButtonObject/RetryButton/BtnImage/Text"};
};

// What the notice and the language notice have in common.
class NoticeWindow : public UIWindow {
public:
    NoticeUIData Data;
    Function<void()> Afterwards;  // once it has closed, whichever question was answered last

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Notice; }

    bool IsAsking() const { return IsWindowOpened() && !IsDisappearing(); }
    bool OnBack() override { return Data.IsLockSystemBack || UIWindow::OnBack(); }

    // The first press that closes it wins; later ones do nothing until there is a new question.
    virtual void OnClickOKButton() { Answer(Data.OKCallback); }
    void OnClickCancelButton() { Answer(Data.CancelCallback); }
    void OnClickCloseButton();

protected:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override { PlayAppearAnim(); }
    void Ask(NoticeUIData question);
    void ShowData();

    NoticeView view;

private:
    void Answer(Function<void()> callback);
    void OnClose();

    int questions = 0;
    bool isAnswered = false;
};

class NoticeController : public NoticeWindow {
    COMPONENT(NoticeController)
public:
    // Whether a dialog is shown that tells the handlers of the back key to ignore it.
    static bool IsLockSystemBack();

    void SetData(NoticeUIData data);
    void ReloadUI();
    // OK then rests for a second.
    void OnClickOKButton() override;

private:
    void UnlockOKButton();

    Tween okLock;
};

}  // namespace ui
