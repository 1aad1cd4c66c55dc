// The windows that ask the player to like the game's page, or to log in to the social network.
#pragma once

#include "engine/assets/view.h"
#include "game/services/ui_popup_manager.h"
#include "game/ui/ui_window_controller.h"

namespace services {

struct LikeUsView : View {
    VIEW(LikeUsView, "Prefabs/UI/Facebook/FBLikeUs")
    Bound<Button> later{this, "Root/ButtonGroup/LaterButton"};
    Bound<Button> like{this, "Root/ButtonGroup/LikeUsButton"};
};

class FBLikeUsController : public UIWindow {
    COMPONENT(FBLikeUsController)
public:
    static void Open(bool isAuto);

private:
    void PrivateAwake() override;
    void OnLike();
    Routine RewardAfterAMoment();

    LikeUsView view;
};

struct LoginFirstView : View {
    VIEW(LoginFirstView, "Prefabs/UI/Facebook/FBLoginFirst")
    Bound<Button> later{this, "FBLoginFirst/LaterButton"};
    Bound<Button> logIn{this, "FBLoginFirst/FirstButton"};
};

// After a failure it stays, for another try.
class FBLoginFirstController : public UIWindow {
    COMPONENT(FBLoginFirstController)
public:
    // The entrance is for analytics.
    static void Open(TextView entrance);

private:
    void PrivateAwake() override;
    void OnLogIn();

    LoginFirstView view;
};

// The base of windows for what waits in UIPopupManager.
class UIPopupBase : public UIWindowController {
public:
    void SetPopupInfo(const UIPopupManager::PopupData& data, Function<void()> onClose);
    virtual void MarkAutoPopup(bool isAuto) = 0;

protected:
    void OnCloseWindow(bool /*destroy*/) override { onClose(); }
    virtual void _SetPopupInfo(const UIPopupManager::PopupData& data) = 0;

    Function<void()> onClose;
    bool isAuto = false;
    PopupSubSystem::PopupType popupType{};
};

// Nothing opens it, and its Like only clicks: FBLikeUsController is the one in use.
class UILikeUsController : public UIPopupBase {
    COMPONENT(UILikeUsController)
public:
    static constexpr const char* Path = "Facebook/UILikeUs";

    void MarkAutoPopup(bool byItself) override { isAuto = byItself; }

private:
    void PrivateAwake() override;
    void _SetPopupInfo(const UIPopupManager::PopupData&) override {}
};

}  // namespace services
