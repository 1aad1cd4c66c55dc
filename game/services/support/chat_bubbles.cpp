/*
 * Fills the bubbles of the support chat and the question buttons inside them. A tapped question
 * goes out as an event, on which bubbles hide their questions and the window adds new bubbles, and
 * as a request to the server. The reply can bring a follow-up through a second event, so the
 * buttons need no link to the window.
 */
#include "game/services/support/chat_bubbles.h"

#include "engine/assets/template.h"
#include "engine/ui/layout.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/core/utils/utils.h"
#include "game/net/api_manager.h"
#include "game/services/server_texts.h"
#include "game/services/settings/choose_head_icon_controller.h"
#include "game/services/support/faq_config_manager.h"
#include "game/ui/clicks.h"

namespace services {

constexpr float WidestChatText = 600;

static Text TimeOf(const UserComplainMessage& record) {
    return Utils::GetTimeStampDateString(double(record.createdAt), "yyyy-MM-dd HH:mm:ss");
}

static void WrapChatText(Ref<Label> text) {
    // Rounded up so that the last letters don't wrap for a fraction: 312.4 gives 313. A width of
    // 900 is cut to 600 and the text breaks into lines.
    text->node->GetOrAdd<LayoutElement>()->preferredWidth = std::min(std::ceil(text->PreferredWidth()), WidestChatText);
}

void ContactUsMyCellController::SetData(const UserComplainMessage& record) {
    MyBubbleView view;
    view.Bind(node);
    view.text->text = record.message;
    view.time->text = TimeOf(record);
    ShowHeadIcon(view.head, PlayerManager::Instance().CurrentHeadConfig());
    // Comes last, because it measures the text set above.
    WrapChatText(view.text);
}

void ContactUsOtherCellController::SetData(const UserComplainMessage& record) {
    view.Bind(node);
    ShowWithLinks(view.text, record.message);
    view.time->text = TimeOf(record);
    WrapChatText(view.text.node->Get<Label>());
    // Each of these bubbles listens, so one pick hides the open questions in all of them, older
    // ones included.
    EventDispatcher::Instance().AddEventListener(EventEnum::FAQ_SELECT_QUESTION, this,
                                                 [this] { view.questions->SetActive(false); });
}

void ContactUsOtherCellController::AddIOSQuestions(int id) {
    for (const ContactUsFaqConfig& row : FAQConfigManager::Instance().GetQuestions(id)) {
        // Inside the loop, so that a row with no questions leaves the group as it is.
        view.questions->SetActive(true);
        CreateFromTemplate(QuestionView::TemplatePath, view.questions)
            ->Add<ContactUsFaqCellController>()
            ->InitData(row.Id);
    }
}

void ContactUsFaqCellController::InitData(int id) {
    rowId = id;
    node->SetName(Format("Question{0}", id));
    QuestionView view;
    view.Bind(node);
    view.text->text = FAQConfigManager::Instance().GetQuestion(id);
    OnClick(view.button, this, &ContactUsFaqCellController::OnClickQuestion);
}

void ContactUsFaqCellController::OnClickQuestion() {
    // Comes before the request, so that the question and its answer show at once, without waiting
    // for the server.
    EventDispatcher::Instance().DispatchEvent(EventEnum::FAQ_SELECT_QUESTION, {rowId});

    CAutoSendUserComplainMessage request;
    request.id = rowId;
    request.locale = LocalizationManager::Instance().GetCurrentLocale();
    APIManager::Instance().Send<CAutoSendUserComplainMessage, SAutoSendUserComplainMessage>(
        request,
        [](const SAutoSendUserComplainMessage& answer) {
            // Looked up by the id in the reply. A Successor of 7 makes the window show row 7; 0
            // means there is none.
            const ContactUsFaqConfig* row = FAQConfigManager::Instance().Find(int(answer.id));
            if (row && row->Successor != 0)
                EventDispatcher::Instance().DispatchEvent(EventEnum::FAQ_QUESTION_SERVER_BACK, {row->Successor});
        },
        [](ErrorCode code, const Text& text, const auto&) {
            DebugUtil::Log("CAutoSendUserComplainMessage erro code = {0} message = {1}", NameOf(code), text);
        });
}

}  // namespace services
