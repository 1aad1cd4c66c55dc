/*
 * Leads the player through binding and unbinding: a waiting window opens, AccountManager does the
 * work, and its callback closes the window, shows a box on failure and tells the listeners.
 * TryToBind is both the first attempt and what the box's retry button runs. Unbinding starts only
 * from the button of the question that Logout shows, and ends in BackToLogin.
 */
#include "game/account/face_book_sub_system.h"

#include "game/account/account_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/framework/systems/game_pause_manager.h"
#include "game/net/api_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/global.h"
#include "game/ui/ui_interface.h"
#include "game/ui/waiting_manager.h"

namespace account {

constexpr float SocialWaitSeconds = 10;

static void ShowSocialBox(TextView title, TextView content, TextView ok, Function<void()> onOk = {}) {
    LocalizationManager& texts = LocalizationManager::Instance();
    UIInterface::Instance().ShowMsgBox({.title = texts.GetLocalizedString(title),
                                        .content = texts.GetLocalizedString(content),
                                        .txtOk = texts.GetLocalizedString(ok),
                                        .onButtonOk = onOk});
}

void FaceBookSubSystem::Login(TextView from) {
    position = from;
    TryToBind();
}

void FaceBookSubSystem::TryToBind() {
    if (!APIManager::Instance().HasNetwork()) OnLogin(false);
    GamePauseManager::Instance().RegisterPauseReason(PauseReasonMask::BindFacebook);
    WaitingManager::Instance().Open(SocialWaitSeconds);
    // Set before BindFacebook, so that whatever runs during the binding can already see it; a
    // retry sets it anew after BindingMark() has cleared it.
    bindingMark = true;
    AccountManager::Instance().BindFacebook([this](bool success) { OnBound(success); });
}

void FaceBookSubSystem::OnBound(bool success) {
    DebugUtil::Log("bind facebook result : {0}", success);
    WaitingManager::Instance().Close();
    if (success) {
        // A reference into the storage, so the assignment below changes the stored value; the old
        // one is logged first.
        auto& wasBound = GetStorage<StorageGlobal>().CommonData.ConnectFacebook;
        DebugUtil::Log("has bind facebook before : {0}", bool(wasBound));
        wasBound = true;
    } else {
        // Each retry reports its own result through OnLogin, so with a network, one Login whose
        // first attempt fails and whose second succeeds gives false, then true.
        ShowSocialBox("&key.UI_POPUP_FAILED_Title", "&key.UI_POPUP_FB_FAILED_Content", "&key.UI_BUTTON_Retry",
                      [this] { TryToBind(); });
    }
    OnLogin(success);
}

void FaceBookSubSystem::Logout() {
    if (!APIManager::Instance().HasNetwork()) {
        Global::ShowHint("&key.UI_NTWORKXNET_Content");
        OnLogout(false);
    }
    ShowSocialBox("&key.UI_POPUP_EXIT_Title", "&key.UI_POPUP_EXIT_Content", "&key.UI_POPUP_EXIT_BUTTON_Exit",
                  [this] { Unbind(); });
}

void FaceBookSubSystem::Unbind() {
    DebugUtil::Log("发送facebook解绑");
    WaitingManager::Instance().Open(SocialWaitSeconds);
    AccountManager::Instance().LogoutWithFacebook([this](bool success) {
        WaitingManager::Instance().Close();
        if (!success)
            ShowSocialBox("&key.UI_POPUP_FAILED_Title", "&key.UI_LOGOUT_POPUP_FAILED_Content",
                          "&key.UI_BUTTON_Continue");
        // Listeners hear the result before the game leaves for the login.
        OnLogout(success);
        BackToLogin();
    });
}

}  // namespace account
