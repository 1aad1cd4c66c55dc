/*
 * Binds an Apple or Facebook account through AccountManager and turns the answer into closed
 * windows, reports, a reward or an error text. InitFromLogin or InitInGame sets isInGame, which
 * decides at each click whether the handler for the login screen or the one for the settings runs.
 * One of the two must follow Open, since they alone set up the buttons and, for the login screen,
 * the callbacks. A waiting window covers each request sent from here, and the answers close this
 * window by its type, so they hold no pointer to it.
 */
#include "game/account/windows/ui_save_your_progress_controller.h"

#include "game/account/account_manager.h"
#include "game/account/account_reports.h"
#include "game/account/apple_login_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/framework/my_main.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/common_windows.h"
#include "game/ui/doors.h"
#include "game/ui/ui_manager.h"
#include "game/ui/waiting_manager.h"

namespace account {

namespace {

constexpr float BindingWaitSeconds = 30;
// These go into the reports, to tell a tap at the login screen from one in the settings.
constexpr TextView AtLogin = "login", InSettings = "setting";

// The window may be gone by the time that the server answers.
void CloseSaveProgress() { UIManager::CloseWindow<UISaveYourProgressController>(); }

Text TextOfKey(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }

// For a player who backs out of Apple's sign-in. Unlike a failed binding it shows no error and
// leaves the window open, so another try is possible.
Function<void()> OnAppleCancelled(TextView place) {
    return [place] {
        WaitingManager::Instance().Close();
        ReportAppleFailed(place);
    };
}

// Away from home the reward waits for the next login.
void CheckFirstBindReward(bool firstApple) {
    // The reward is marked as pending in the save before the place is checked. Outside the
    // decoration scene the mark simply stays there, and a reward that was already received is
    // never marked again.
    StorageSocialBind& rewards = GetStorage<StorageGlobal>().SocialBind;
    if (firstApple && !rewards.AppleBindRewardReceived) rewards.AppleFirstBindPendingReward = true;
    if (MyMain::myGame().IsInDecoration()) Doors::FirstBindReward(false, rewards.AppleFirstBindPendingReward);
}

// What differs between unbinding Apple and Facebook. The texts are views, so they must point at
// string literals: the struct is copied into callbacks that run much later.
struct Unbinding {
    void (AccountManager::*logout)(AccountManager::Done);
    TextView question, failure, logLine;
};

// The callback copies `how`, because the caller's object is gone by the time the server answers.
void Unbind(const Unbinding& how) {
    WaitingManager::Instance().Open(BindingWaitSeconds);
    (AccountManager::Instance().*how.logout)([how](bool isDone) {
        // The waiting window closes before the result is looked at, so it never stays above the
        // error message. On failure the save window remains open; only a success closes it.
        WaitingManager::Instance().Close();
        if (!isDone)
            return CommonUtils::OpenCommonConfirmWindow(
                {.DescString = TextOfKey(how.failure), .HasCloseButton = false});
        CloseSaveProgress();
        DebugUtil::Log(how.logLine);
    });
}

// Nothing is sent until the player confirms: Unbind runs from the OK button alone.
void AskToUnbind(const Unbinding& how) {
    CommonUtils::OpenCommonConfirmWindow({.DescString = TextOfKey(how.question),
                                          .OKCallback = [how] { Unbind(how); },
                                          .HasCancelButton = true,
                                          .FavoursCancel = true,
                                          .HasCloseButton = false,
                                          .NoTweenClose = true});
}

}  // namespace

Ref<UISaveYourProgressController> UISaveYourProgressController::Open() {
    return UIManager::OpenWindow<UISaveYourProgressController>("UILogin/UISaveYourProgress");
}

void UISaveYourProgressController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &UISaveYourProgressController::Disappear);
    // The mode is read at the click and not while binding, so it doesn't matter that an Init call
    // comes after the buttons were wired.
    BindEvent(view.apple, [this] { isInGame ? OnAppleClick_InGame() : OnAppleLoginClick(); });
    BindEvent(view.facebook, [this] { isInGame ? OnFacebookClick_InGame() : OnFacebookLoginClick(); });
}

void UISaveYourProgressController::InitFromLogin(LoginSuccess successCallback, LoginFailure failCallback) {
    onLoginSuccess = successCallback;
    onLoginFail = failCallback;
    // Must be set before RefreshButtonText, which reads it to choose the labels.
    isInGame = false;
    RefreshButtonText();
    ReportSaveProgressOpened(AtLogin);
}

void UISaveYourProgressController::InitInGame() {
    isInGame = true;
    RefreshButtonText();
    ReportSaveProgressOpened(InSettings);
}

void UISaveYourProgressController::RefreshButtonText() {
    // Apple's button appears only where its login is supported, Facebook's in neither mode.
    view.apple.node->SetActive(AppleLoginManager::IsCurrentPlatformSupported());
    view.facebook.node->SetActive(false);
    auto show = [this](Ref<Button> button, Ref<LocalizeTextMeshUi> label, TextView offer, bool isBound) {
        // An account counts as connected only in the settings. With Apple bound, the settings show
        // a disabled button that says so, while the login screen still offers it and lets it be
        // pressed.
        bool isConnected = isInGame && isBound;
        button->interactable = !isConnected;
        label->SetTerm(isConnected ? "&key.UI_button_connected" : offer);
    };
    show(view.apple, view.appleText, "&key.UI_save_ios_button_apple", AccountManager::Instance().HasBindApple());
    show(view.facebook, view.facebookText, "&key.UI_save_ios_button_fb", AccountManager::Instance().HasBindFacebook());
}

void UISaveYourProgressController::OnFacebookLoginClick() {
    ReportFirstFacebookTap(AtLogin);
    WaitingManager::Instance().Open(BindingWaitSeconds);
    // Asked before the request, because a successful binding changes the answer.
    bool isFirst = !AccountManager::Instance().HasBindFacebook();
    // The callbacks are copied into the closure, since the window that owns them is closed before
    // they are called.
    AccountManager::Instance().BindFacebook([isFirst, succeeded = onLoginSuccess, failed = onLoginFail](bool isBound) {
        WaitingManager::Instance().Close();
        CloseSaveProgress();
        isBound ? succeeded(isFirst, false) : failed("&key.UI_bind_fb_fail_authen_error_text");
    });
}

void UISaveYourProgressController::OnAppleLoginClick() {
    WaitingManager::Instance().Open(BindingWaitSeconds);
    ReportAppleTap(AtLogin);
    bool isFirst = !AccountManager::Instance().HasBindApple();
    auto ended = [isFirst, succeeded = onLoginSuccess, failed = onLoginFail](bool isBound) {
        WaitingManager::Instance().Close();
        CloseSaveProgress();
        // Without a success callback the first reward is dealt with here; otherwise that is left
        // to the login screen, which learns of it through the second argument.
        if (isBound) return succeeded ? succeeded(false, isFirst) : CheckFirstBindReward(isFirst);
        ReportAppleFailed(AtLogin);
        failed("&key.UI_Apple_accesstoken_ru_pwchange_text");
    };
    AccountManager::Instance().BindApple(ended, OnAppleCancelled(AtLogin));
}

void UISaveYourProgressController::OnFacebookClick_InGame() {
    if (AccountManager::Instance().HasBindFacebook()) {
        return AskToUnbind({&AccountManager::LogoutWithFacebook, "&key.UI_login_fb_logout_confirm_msg",
                            "&key.UI_login_fb_logout_failed_msg", "Facebook logout success !"});
    }
    // Facebook isn't bound from here: this window makes way and Doors takes over the login.
    Disappear();
    ReportFacebookTap(InSettings);
    Doors::SocialLoginFirst("settings");
}

void UISaveYourProgressController::OnAppleClick_InGame() {
    if (AccountManager::Instance().HasBindApple()) {
        return AskToUnbind({&AccountManager::LogoutWithApple, "&key.UI_login_apple_logout_confirm_msg",
                            "&key.UI_login_apple_logout_failed_msg", "Apple logout success !"});
    }
    WaitingManager::Instance().Open(BindingWaitSeconds);
    ReportAppleTap(InSettings);
    auto ended = [](bool isBound) {
        WaitingManager::Instance().Close();
        if (isBound) {
            CloseSaveProgress();
            // True is certain here: this request is sent only when no Apple account was bound at
            // the click.
            return CheckFirstBindReward(true);
        }
        // The window stays open after a failure, so the player can try again once the message is
        // closed.
        ReportAppleFailed(InSettings);
        CommonUtils::OpenCommonConfirmWindow({.DescString = TextOfKey("&key.UI_bind_Apple_fail_authen_error_text")});
    };
    AccountManager::Instance().BindApple(ended, OnAppleCancelled(InSettings));
}

}  // namespace account
