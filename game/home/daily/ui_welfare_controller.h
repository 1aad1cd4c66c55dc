// The windows of the free buildings (old_user_reward_model.h).
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/home/daily/beginner_sign_in_model.h"
#include "game/ui/ui_window_controller.h"

namespace home {

// Gives them, or says which level earns them and leads to the levels.
class UIWelfareController : public UIWindowController {
    COMPONENT(UIWelfareController)
public:
    static void Open();
    static void Close() { UIManager::CloseWindow<UIWelfareController>(); }

private:
    struct WelfareView : View {
        VIEW(WelfareView, "Prefabs/UI/UIWelfare/UIWelfare")
        Bound<Button> play{this, "Root/PlayButton"};
        Bound<LocalizeTextMeshUi> playText{play, "BtnImage/Text"};
        Bound<LocalizeTextMeshUi> description{this, "Root/DescribeText"};
        Bound<Button> preview{this, "Root/SearchButton"};
        Bound<Button> close{this, "Root/CloseButton"};
    };

    void PrivateAwake() override;
    void Refresh();
    void OnPlayClick();
    void OnPreviewClick();
    void OnCloseClick();

    WelfareView view;
};

// Shows them in the town, and leads back to the window that it came from.
class UIWelfarePreviewBuildingController : public UIWindowController {
    COMPONENT(UIWelfarePreviewBuildingController)
public:
    static void Open(BeginnerSignInModel::PreviewFrom from);

    bool OnBack() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void OnBackClick();

    BeginnerSignInModel::PreviewFrom from{};
};

}  // namespace home
