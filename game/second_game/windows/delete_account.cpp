/*
 * Leads the player through deleting the account with two popups and one server request. The first
 * popup only explains and opens the second, where the confirm button appears once the right word
 * is typed. OnConfirmClick sends the request under a waiting window. A failure brings the player
 * back to the popup, while success goes through OnRequestFinished to a last notice, whose end
 * calls FinishDeleteAccount.
 */
#include "game/second_game/windows/delete_account.h"

#include "engine/base/strings.h"
#include "engine/ui/button.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/net/messages/account.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/views/notices.h"
#include "game/services/support/faq_model.h"
#include "game/ui/waiting_manager.h"
#include "game/ui/waiting_windows.h"

namespace second_game {

void UIBrenvikDeleteAccount::OnCreate() {
    BrenvikPopupView::OnCreate();
    for (TextView path : {"Root/UICommonBG/Root/CloseBtn", "Root/BtnGroup/YBtn"})
        BindButtonByName(path, [this] { HideWithSoundAndAnimation(); });
    // Despite its name this button leads on to the second step; the two above are the ones that
    // leave.
    BindButtonByName("Root/BtnGroup/LaterBtn", UIBrenvikDeleteConfirm::Open);
}

void UIBrenvikDeleteConfirm::OnCreate() {
    BrenvikPopupView::OnCreate();
    BindByName<InputField>("Root/InputGroup/InputField")->changed.Add(this, &UIBrenvikDeleteConfirm::OnInputChanged);
    for (TextView path : {"Root/UICommonBG/Root/CloseBtn", "Root/ButtonGroup/CancelButton"})
        BindButtonByName(path, [this] { HideWithSoundAndAnimation(); });
    greyConfirmBtn = BindTransformByName("Root/ButtonGroup/ConfirmGreyButton");
    confirmBtn = BindButtonByName("Root/ButtonGroup/ConfirmButton", [this] { OnConfirmClick(); })->node;
    // The field reports only changes, so the state for an empty field has to be set by hand. It
    // needs both nodes bound above.
    SetConfirmEnable(false);
}

void UIBrenvikDeleteConfirm::OnInputChanged(const Text& text) {
    // Case and outer spaces are forgiven: " Delete " becomes "delete" and passes, "delete it" does
    // not.
    SetConfirmEnable(ToLower(Trim(text)) == ConfirmString);
}

void UIBrenvikDeleteConfirm::SetConfirmEnable(bool enable) {
    confirmBtn->SetActive(enable);
    greyConfirmBtn->SetActive(!enable);
}

void UIBrenvikDeleteConfirm::OnConfirmClick() {
    constexpr float WaitSeconds = 30;
    // Only the failure callback clears this again. The end of the waiting time does not, so a slow
    // request cannot be sent twice.
    if (std::exchange(requesting, true)) return;
    WaitingManager::Instance().Open(WaitSeconds);
    // Has to follow Open, since it looks for the waiting window among the opened ones.
    BrenvikQv6Layer::LiftWindow(UIManager::GetOpenedWindow<UIWaitingController>());
    CDeleteAccount request;
    request.confirm = request.isFromApp = true;
    // Success needs nothing from the popup and goes to a static method, so it works even if the
    // popup has gone. Failure touches the popup only through a Ref that it tests.
    APIManager::Instance().Send<CDeleteAccount, SDeleteAccount>(
        request, [](const SDeleteAccount&) { OnRequestFinished(); },
        [popup = Ref(this)](ErrorCode code, const Text& text, const auto&) {
            DebugUtil::LogError("[Brenvik] 删号请求失败 {0} {1}", NameOf(code), text);
            WaitingManager::Instance().Close();
            if (popup) popup->requesting = false;
            BrenvikNoticePopup::ShowMessage(BrenvikText::Localize("UI_delete_account_failed"));
        });
}

// However the notice ends, there is no account to go on with.
void UIBrenvikDeleteConfirm::OnRequestFinished() {
    FAQModel::Instance().IsDeletionConfirm = true;
    WaitingManager::Instance().Close();
    // The last step hangs on OnClose and not on OnConfirm, because OnClose also runs when another
    // notice takes this one's place. ShowClose is off, which locks the back key too.
    BrenvikNoticePopup::Show({.Title = BrenvikText::DeleteAccountTitle(),
                              .Desc = BrenvikText::DeleteAccountDone(),
                              .ConfirmText = BrenvikText::ButtonContinue(),
                              .ShowClose = false,
                              .OnClose = FinishDeleteAccount});
}

void UIBrenvikDeleteConfirm::FinishDeleteAccount() { FAQModel::Instance().ClearLocalAndQuit(); }

}  // namespace second_game
