/*
 * Takes the player through the deletion of his account. CheckDeleteAccount asks the server whether
 * there is something to confirm, Ask puts the question, and either button sends its answer through
 * SendConfirm. Only a yes that the server has accepted leads on to ClearLocalAndQuit. If that
 * request fails, the device's data stays as it is and the player is told.
 */
#include "game/services/support/faq_model.h"

#include "engine/base/preferences.h"
#include "engine/scene/application.h"
#include "engine/scene/engine.h"
#include "game/account/account_manager.h"
#include "game/account/apple_login_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/net/messages/account.h"
#include "game/save/storage_manager.h"
#include "game/ui/common_windows.h"
#include "game/ui/waiting_manager.h"

namespace services {

constexpr int DeletionQuestionOrder = 999;
constexpr float DeletionWaitSeconds = 30;

static Text DeletionText(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }

void FAQModel::CheckDeleteAccount() {
    // A failure here is only logged. No question comes up then, and nothing is tried again until
    // the next call.
    APIManager::Instance().Send<CCheckDeleteAccount, SCheckDeleteAccount>(
        {},
        [this](const SCheckDeleteAccount& answer) {
            if (answer.result) Ask();
        },
        [](ErrorCode code, const Text& text, const auto&) {
            DebugUtil::Log("CCheckDeleteAccount erro code = {0} message = {1}", NameOf(code), text);
        });
}

// Without a close button the window offers just the two answers, and each of them is sent to the
// server.
void FAQModel::Ask() {
    CommonUtils::OpenCommonConfirmWindow({.DescString = DeletionText("&key.UI_login_tip_delete_account"),
                                          .OKCallback = [this] { OnClickYes(); },
                                          .OKButtonText = DeletionText("&key.UI_BUTTON_Ok"),
                                          .HasCancelButton = true,
                                          .CancelCallback = [this] { OnClickNo(); },
                                          .CancelButtonText = DeletionText("&key.UI_BUTTON_Cancel"),
                                          .FavoursCancel = true,
                                          .HasCloseButton = false,
                                          .NoTweenClose = true},
                                         DeletionQuestionOrder);
}

void FAQModel::SendConfirm(bool confirm) {
    // Only a yes makes the player wait. A no is sent in the background, and its failure is logged
    // without telling him.
    if (confirm) WaitingManager::Instance().Open(DeletionWaitSeconds);
    CDeleteAccount request;
    request.confirm = confirm;
    APIManager::Instance().Send<CDeleteAccount, SDeleteAccount>(
        request,
        [this, confirm](const SDeleteAccount&) {
            // The waiting window is left open on purpose of the flow: the game quits at the end of
            // this call.
            if (confirm) ClearLocalAndQuit();
        },
        [confirm](ErrorCode code, const Text& text, const auto&) {
            DebugUtil::Log("CDeleteAccount erro code = {0} message = {1}", NameOf(code), text);
            if (!confirm) return;
            WaitingManager::Instance().Close();
            CommonUtils::OpenCommonConfirmWindow({.DescString = DeletionText("&key.UI_delete_account_failed")},
                                                 DeletionQuestionOrder);
        });
}

void FAQModel::ClearLocalAndQuit() {
    AccountManager& account = AccountManager::Instance();
    account.LogoutWithFacebook({});
    if (AppleLoginManager::IsCurrentPlatformSupported()) account.LogoutWithApple({});
    // Set before the account is cleared, so that whatever reacts to the missing login can already
    // see that the wipe is under way.
    IsDeletionConfirm = true;
    account.Clear();
    StorageManager::Instance().ClearAll();
    // The process ends with the next step, so the preferences are written out here, after
    // everything above that may have changed them.
    Engine::Current().preferences.WriteNow();
    Application::Current().Quit();
}

}  // namespace services
