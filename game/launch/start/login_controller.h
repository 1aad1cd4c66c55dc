// The entrance by hand: Play logs in and leads into the game, whatever the login answers. The login state does the same
// by itself, so nothing opens this.
#pragma once

#include "engine/assets/view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window.h"

namespace launch {

struct LoginView : View {
    VIEW(LoginView, "Prefabs/UI/UILogin/Login")
    Bound<Node> buttons{this, "ButtonGroup"};
    Bound<Button> play{buttons, "PlayButton"};
    Bound<Button> facebook{buttons, "FacebookButton"};
    Bound<Button> saveProgress{buttons, "SaveProgressButton"};
    Bound<LocalizeTextMeshUi> playText{play, "BtnImage/BurronText_Green"};
    Bound<LocalizeTextMeshUi> facebookText{facebook, "BtnImage/BurronText_Blue"};
    Bound<LocalizeTextMeshUi> saveProgressText{saveProgress, "BtnImage/Label"};
    Bound<LocalizeTextMeshUi> userId{this, "UIDGroup/UIDText"};
};

class LoginController : public UIWindow {
    COMPONENT(LoginController)
public:
    static Ref<LoginController> Open();
    // Sends the player to the store when a newer build than this one has written the save.
    static void CheckClientVersion();

    UIWindowType WindowType() const override { return UIWindowType::FullScreen; }

    void OnClickPlayButton();
    void OnClickFacebookButton();
    void OnClickSaveProgressButton();

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void onLanguageChanged();

    LoginView view;
    std::optional<RealSeconds> playRests;
};

}  // namespace launch
