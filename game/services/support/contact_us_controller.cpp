/*
 * Runs the support window: on opening it loads the server's messages, shows them as bubbles and
 * adds the bot's greeting. Later bubbles come from a message the server has accepted and from two
 * events that bring in the bot's questions and answers. Server records go through AddCell, which
 * sorts them by type; the bot's are made here and go straight to their side. Each new bubble
 * restarts a short countdown in Frame that ends in a scroll to the newest.
 */
#include "game/services/support/contact_us_controller.h"

#include "engine/assets/template.h"
#include "engine/base/pattern.h"
#include "engine/base/strings.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/core/utils/utils.h"
#include "game/framework/red_point_center.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/services/server_trouble.h"
#include "game/services/support/contact_us_model.h"
#include "game/services/support/faq_config_manager.h"
#include "game/ui/common_windows.h"
#include "game/ui/ui_manager.h"
#include "game/ui/waiting_manager.h"

namespace services {

namespace {

constexpr float ChatWaitSeconds = 10, SendWaitSeconds = 30;
// A new bubble has to be laid out before the chat's full height is known; a scroll at once could
// stop short of the new end.
constexpr int FramesToLayOutBubbles = 2;
// The row of the FAQ whose answer opens the talk and whose questions are the first on offer.
constexpr int GreetingId = 0;

void ShowSupportNotice(TextView key) {
    CommonUtils::OpenCommonConfirmWindow({.DescString = LocalizationManager::Instance().GetLocalizedString(key)});
}

// Leaves messageType at its default, so hand the result to AddMyBubble or AddOtherBubble, not to
// AddCell.
UserComplainMessage BotRecord(const Text& text) {
    UserComplainMessage record;
    record.message = text;
    record.createdAt = Utils::TotalMilliseconds();
    return record;
}

}  // namespace

void ContactUsController::Open() { UIManager::OpenWindow<ContactUsController>("ContactUs/ContactUs"); }

void ContactUsController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &UIWindow::Disappear);
    BindEvent(view.send, &ContactUsController::OnClickSendButton);
    view.message->limit = MaxInputLength;
    // Letters above 0xFFFF take two UTF-16 units; with them turned into 0, one letter is one unit
    // in the counter.
    view.message->validate = [](char32_t letter) { return letter > 0xFFFF ? char32_t(0) : letter; };  // no emoji
    view.message->changed.Add(this, [this](const Text&) { OnChangeInputField(); });
    // Shows the count for the untouched field, before a first change is raised.
    OnChangeInputField();

    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::FAQ_SELECT_QUESTION, this, [this](const BaseEvent& event) {
        // The question goes first, as bubbles are added in the order of the talk.
        CreateMyMessage(event.Data<int>());
        CreateOtherMessage(event.Data<int>());
    });
    bus.AddEventListener(EventEnum::FAQ_QUESTION_SERVER_BACK, this,
                         [this](const BaseEvent& event) { CreateOtherMessage(event.Data<int>()); });
}

void ContactUsController::ReloadUI() {
    WaitingManager::Instance().Open(ChatWaitSeconds);
    // The window may be gone when the reply comes, hence the checks of `self`. The waiting screen
    // closes ahead of them, or it could stay up after the window has gone.
    ContactUsModel::Instance().OnRequestMessageList(
        [self = Ref(this)] {
            WaitingManager::Instance().Close();
            if (self && self->IsWindowOpened()) self->OnGetMessageListResult();
        },
        [self = Ref(this)] {
            WaitingManager::Instance().Close();
            if (self && self->IsWindowOpened()) TellOfFailure(ErrorCode::UnknownError);
        });
    view.email->SetValue(ContactUsModel::Instance().GetSubscribeEmailAddress());
}

void ContactUsController::OnGetMessageListResult() {
    for (const UserComplainMessage& record : ContactUsModel::Instance().MessageList.messages) AddCell(record);
    // Done only after a successful load, so a failed one leaves the mark standing.
    RedPointCenter::Instance().Set(RedPointCenter::ContactUsRedPointKey, 0);
    CreateOtherMessage(GreetingId);
}

// --- writing ---------------------------------------------------------------------------------------------------------

void ContactUsController::OnChangeInputField() {
    // Counted in UTF-16 units: "hello" shows as 5/2000.
    view.counter->text = Format("{0}/{1}", int(ToUtf16(view.message->Value()).size()), MaxInputLength);
}

void ContactUsController::OnClickSendButton() {
    Text message = view.message->Value(), email = view.email->Value();
    if (message.IsEmpty()) {
        DebugUtil::Log("消息不能为空");
        return ShowSupportNotice("&key.UI_contactus_panel_input_popup_text");
    }
    if (!email.IsEmpty() && !IsEmail(email)) {
        DebugUtil::Log("错误的邮箱");
        return ShowSupportNotice("&key.UI_contactus_panel_email_err_text");
    }
    StorageCommon& player = GetStorage<StorageCommon>();
    // Fills a gap only: a stored address isn't replaced by a different one typed here, though the
    // message carries the typed one.
    if (Text(player.Email).IsEmpty() && !email.IsEmpty()) player.Email = email;

    WaitingManager::Instance().Open(SendWaitSeconds);
    ContactUsModel::Instance().SenMyMessage(
        email, message,
        [self = Ref(this)] {
            WaitingManager::Instance().Close();
            if (!self) return;
            // Emptied only on success, so after a failure the words are still there to send again.
            self->view.message->SetValue("");
            self->AddCell(ContactUsModel::Instance().TempSendMessage);
        },
        [self = Ref(this)] {
            WaitingManager::Instance().Close();
            if (self) ShowSupportNotice("&key.UI_contactus_panel_send_err_text");
        });
}

// --- bubbles ---------------------------------------------------------------------------------------------------------

void ContactUsController::AddCell(const UserComplainMessage& record) {
    // A record of another type gets no bubble.
    if (record.messageType == UserComplainMessage::MessageType::Reply) AddOtherBubble(record);
    if (record.messageType == UserComplainMessage::MessageType::Complain) AddMyBubble(record);
}

void ContactUsController::CreateMyMessage(int id) {
    AddMyBubble(BotRecord(FAQConfigManager::Instance().GetQuestion(id)));
}

void ContactUsController::CreateOtherMessage(int id) {
    AddOtherBubble(BotRecord(FAQConfigManager::Instance().GetAnswer(id)))->AddIOSQuestions(id);
}

void ContactUsController::AddMyBubble(const UserComplainMessage& record) {
    CreateFromTemplate(MyBubbleView::TemplatePath, view.bubbles)->Add<ContactUsMyCellController>()->SetData(record);
    // Starts over with each bubble, so a whole list added at once leads to one scroll.
    updateWaitAction = FramesToLayOutBubbles;
}

Ref<ContactUsOtherCellController> ContactUsController::AddOtherBubble(const UserComplainMessage& record) {
    Ref bubble = CreateFromTemplate(OtherBubbleView::TemplatePath, view.bubbles)->Add<ContactUsOtherCellController>();
    bubble->SetData(record);
    updateWaitAction = FramesToLayOutBubbles;
    return bubble;
}

void ContactUsController::Frame() {
    // Goes 2, 1, 0: the scroll comes with the second count after the last bubble. Then the counter
    // rests at 0 and the chat's position is left to the player.
    if (updateWaitAction > 0 && --updateWaitAction == 0) view.chat->SetPosition(Axis::Vertical, 0);
}

}  // namespace services
