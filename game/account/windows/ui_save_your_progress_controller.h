// Lets the player tie the game to an outside account, and shows which one is connected. Open it, then start it in one
// of its two modes:
//
//     UISaveYourProgressController::Open()->InitInGame();
#pragma once

#include "engine/assets/view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window.h"

namespace account {

struct UISaveYourProgressView : View {
    VIEW(UISaveYourProgressView, "Prefabs/UI/UILogin/UISaveYourProgress")
    Bound<Button> close{this, "Root/TitleGroup/close"};
    Bound<Button> apple{this, "Root/ButtonGroup/AppleButton"};
    Bound<LocalizeTextMeshUi> appleText{apple, "Image/BurronText_Black"};
    Bound<Button> facebook{this, "Root/ButtonGroup/FBButton"};
    Bound<LocalizeTextMeshUi> facebookText{facebook, "Image/BurronText_Blue"};
};

class UISaveYourProgressController : public UIWindow {
    COMPONENT(UISaveYourProgressController)
public:
    using LoginSuccess = Function<void(bool firstFacebook, bool firstApple)>;
    using LoginFailure = Function<void(TextView textKey)>;

    static Ref<UISaveYourProgressController> Open();
    // For the login screen, which is told how a binding has ended.
    void InitFromLogin(LoginSuccess successCallback, LoginFailure failCallback);
    // For the settings: a first binding is rewarded.
    void InitInGame();

private:
    void PrivateAwake() override;
    void RefreshButtonText();
    void OnFacebookLoginClick();
    void OnAppleLoginClick();
    void OnFacebookClick_InGame();
    void OnAppleClick_InGame();

    UISaveYourProgressView view;
    LoginSuccess onLoginSuccess;
    LoginFailure onLoginFail;
    bool isInGame = false;
};

}  // namespace account
