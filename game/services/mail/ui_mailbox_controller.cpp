/*
 * Fills the mailbox window with one mail and sends its claim to MailModel. The window keeps its
 * own copy of the mail and follows two events: CloseMail closes it, and RefreshMailEvent makes it
 * check that the mail is still listed. The flag isClaiming stops both a second press and that
 * check while a claim is under way.
 */
#include "game/services/mail/ui_mailbox_controller.h"

#include "engine/assets/template.h"
#include "engine/outside/device.h"
#include "game/config/global_template_path.h"
#include "game/config/texts/amount_texts.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/core/events/social_events.h"
#include "game/services/server_texts.h"
#include "game/store/store_utils.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace services {

constexpr int FewestRewardsOnAShelf = 3;

void UIMailboxController::Open() {
    if (const SystemMail* first = MailModel::Instance().PopMail())
        UIManager::OpenWindow<UIMailboxController>(GlobalTemplatePath::UIMailbox, Data{*first});
}

void UIMailboxController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.claim, &UIMailboxController::OnClickOkButton);
    BindEvent(view.close, &UIWindow::Disappear);
    EventDispatcher::Instance().AddEventListener(EventEnum::CloseMail, this, [this] {
        if (IsWindowOpened()) Disappear();
    });
    EventDispatcher::Instance().AddEventListener(RefreshMailEvent::Name, this, &UIMailboxController::ReplaceIfGone);
}

void UIMailboxController::OnOpenWindow(const UIWindowData& data) {
    // A copy, so a new answer from the server can rebuild the list while the window is open.
    mail = data.Get<Data>().MailData;
    RefreshUI();
}

void UIMailboxController::RefreshUI() {
    view.title->SetTerm(MailModel::GetSystemMailTitle(mail));
    ShowWithLinks(view.body, MailModel::GetSystemMailMessage(mail));

    // No rewards show the signature, one or two the plain group, and three or more the scrolling
    // shelf.
    bool isEmpty = mail.Rewards.empty(), areMany = mail.Rewards.size() >= FewestRewardsOnAShelf;
    view.noRewards->SetActive(isEmpty);
    view.fewRewards->SetActive(!isEmpty && !areMany);
    view.manyRewards->SetActive(areMany);
    view.claimText->SetTerm(isEmpty ? "UI_button_ok" : "UI_button_collect");
    for (const UIItemData& reward : mail.Rewards) {
        MailRewardView cell;
        cell.Bind(CreateFromTemplate(MailRewardView::TemplatePath, areMany ? view.shelf.node : view.fewRewards.node));
        cell.icon->sprite = ResUtil::GetIcon(reward.id, ResourceIconType::Big);
        cell.count->text = StringUtils::TimesText(reward);
    }
}

// The server may have taken it back, and can't give it any more.
void UIMailboxController::ReplaceIfGone() {
    // A claim takes the mail out of the list before CloseMail; without the test of isClaiming the
    // window would move on to the next mail by itself.
    if (isClaiming || !IsWindowOpened() || MailModel::Instance().GetSystemMail(mail.Mail.mailId)) return;
    Disappear();
    Open();
}

void UIMailboxController::OnClickOkButton() {
    if (std::exchange(isClaiming, true)) return;
    // A mail without rewards is settled locally, so only one with rewards needs a connection.
    if (mail.Rewards.empty() || Outside<HostDevice>().Reach() != Reachability::None) {
        // The window may be gone when the failure arrives, hence the reference that is tested
        // first.
        return MailModel::Instance().ClaimMail(mail.Mail.mailId, [self = Ref(this)] {
            if (!self) return;
            // Must come before ReplaceIfGone, which does nothing during a claim; the call then
            // catches up on a refresh that was passed over.
            self->isClaiming = false;
            self->ReplaceIfGone();
        });
    }
    // Nothing was sent, so the mail stays in the list for another time.
    CommonUtils::TellThatStoreIsOffline();
    Disappear();
}

}  // namespace services
