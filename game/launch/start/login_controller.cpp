/*
 * Runs the login window and the ways out of it: play, Facebook, and saving the progress.
 * PrivateAwake binds the view and its buttons, and OnOpenWindow sets what is shown at first. Each
 * login covers the screen with the waiting window until its callback comes, and then goes on in
 * LoginFlow::OnLoginSuccess. CheckClientVersion stands apart from these and compares the installed
 * version with the newest one in the save.
 */
#include "game/launch/start/login_controller.h"

#include "game/account/account_manager.h"
#include "game/account/account_reports.h"
#include "game/account/windows/ui_loading_controller.h"
#include "game/account/windows/ui_save_your_progress_controller.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/event_dispatcher.h"
#include "game/launch/start/launch_reports.h"
#include "game/launch/start/login_flow.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/common_windows.h"
#include "game/ui/global.h"
#include "game/ui/ui_manager.h"
#include "game/ui/waiting_manager.h"

namespace launch {

constexpr float PlayRestSeconds = 3, LoginWaitSeconds = 30, LoginWaitDelaySeconds = 0.5f;
constexpr int UpdateNoticeOrder = 999;

// The argument is a key of the localized texts, not a message ready to be shown.
static void OnPlatformLoginFail(TextView errorInfo) {
    CommonUtils::OpenCommonConfirmWindow({.DescString = LocalizationManager::Instance().GetLocalizedString(errorInfo)});
}

Ref<LoginController> LoginController::Open() { return UIManager::OpenWindow<LoginController>("UILogin/Login"); }

void LoginController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    // Comes before the BindEvent calls, which need the view's buttons.
    view.Bind(node);
    BindEvent(view.play, &LoginController::OnClickPlayButton);
    BindEvent(view.facebook, &LoginController::OnClickFacebookButton);
    BindEvent(view.saveProgress, &LoginController::OnClickSaveProgressButton);
    EventDispatcher::Instance().AddEventListener(EventEnum::LANGUAGE_CHNAGE, this, &LoginController::onLanguageChanged);
    ReportLoginScreen();
}

void LoginController::OnOpenWindow(const UIWindowData&) {
    view.userId->SetText(UserIdText());
    // Both buttons start hidden, though their handlers are bound already.
    view.facebook.node->SetActive(false);
    view.saveProgress.node->SetActive(false);
}

void LoginController::onLanguageChanged() {
    view.playText->Localize();
    view.facebookText->Localize();
    view.saveProgressText->Localize();
}

void LoginController::OnClickPlayButton() {
    // playRests is empty until the first tap. The rest is counted from the tap and not from the
    // answer, so a quick answer doesn't shorten it.
    if (playRests && !playRests->IsOver()) return DebugUtil::LogError("Login can't be tapped again within 2 seconds");
    playRests.emplace(PlayRestSeconds);
    WaitingManager::Instance().Open(LoginWaitSeconds, LoginWaitDelaySeconds);
    ReportPlayTapped();
    // The flag in the answer is not read: the waiting window closes and the flow goes on with
    // either value.
    AccountManager::Instance().Login([](bool) {
        WaitingManager::Instance().Close();
        LoginFlow::OnLoginSuccess(false, false);
    });
}

void LoginController::OnClickFacebookButton() {
    WaitingManager::Instance().Open(LoginWaitSeconds);
    ReportFacebookTap({});
    // Asked before the binding starts, since afterwards a first binding could not be told from a
    // repeated one.
    bool isFirst = !AccountManager::Instance().HasBindFacebook();
    AccountManager::Instance().BindFacebook([self = Ref(this), isFirst](bool isBound) {
        WaitingManager::Instance().Close();
        // A failure is reported and explained, and the player stays at the login window, free to
        // choose another way.
        if (!isBound) {
            ReportFacebookFailed();
            return OnPlatformLoginFail("&key.UI_bind_fb_fail_authen_error_text");
        }
        // The window may be gone when the answer comes, so self is tested before its view is
        // touched. The login goes on in both cases.
        if (self) self->view.facebook.node->SetActive(false);
        LoginFlow::OnLoginSuccess(isFirst, false);
    });
}

void LoginController::OnClickSaveProgressButton() {
    // The other window gets the same two handlers, so a login made there ends as one made here
    // does.
    UISaveYourProgressController::Open()->InitFromLogin(LoginFlow::OnLoginSuccess, OnPlatformLoginFail);
}

void LoginController::CheckClientVersion() {
    int installed = VelmoraNativeBridge::GetVersionCode();
    // A reference, so the assignment below changes the save itself. With 120 saved and 125
    // installed, 125 is saved and nothing is shown; with 130 saved and 125 installed, the player
    // is asked to update.
    auto& newest = GetStorage<StorageGlobal>().StorageNativeVersion;
    if (installed >= newest) {
        newest = installed;
        return;
    }
    // Runs only when the player confirms, so the report counts visits to the store and not notices
    // shown.
    auto openStore = [] {
        ReportStoreOpenedForUpdate();
        Global::OpenAppStore();
    };
    LocalizationManager& texts = LocalizationManager::Instance();
    CommonUtils::OpenCommonConfirmWindow({.DescString = texts.GetLocalizedString("&key.UI_login_tip1"),
                                          .OKCallback = openStore,
                                          .OKButtonText = texts.GetLocalizedString("&key.UI_login_tip1_btn")},
                                         UpdateNoticeOrder);
}

}  // namespace launch
