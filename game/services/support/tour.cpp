#include "game/ui/tour.h"

#include "game/core/utils/utils.h"
#include "game/net/api_manager.h"
#include "game/services/support/contact_us_controller.h"

namespace services {

// The tour has no server, so this one tells of an earlier chat.
static void AnswerWithChat(const Message& request, APIManager::Done done) {
    // Any other request is dropped without a call to done, so its sender hears neither an answer
    // nor an error.
    if (!request.As<CListUserComplainMessage>()) return;
    SListUserComplainMessage chat;
    chat.messages.emplace_back().message = "My pancakes keep burning. Any advice?";
    chat.messages.emplace_back().message = "Try the fire extinguisher! More tips: https://saffron.example/tips";
    chat.messages.back().messageType = UserComplainMessage::MessageType::Reply;
    for (UserComplainMessage& message : chat.messages) message.createdAt = Utils::TotalMilliseconds();
    done({.answer = Maybe<Message>(chat)});
}

static void OpenSupport(Tour& tour) {
    tour.Home();
    APIManager::Instance().standIn = AnswerWithChat;
    tour.Tap("MenuButton/ButtonBg");
    tour.Tap("ContactButton");
    tour.leftBy = {"Title/close"};
}

TOUR_STOP(Support, ContactUsController) { OpenSupport(tour); }

TOUR_STOP(SupportAnswer, ContactUsController) {
    OpenSupport(tour);
    tour.Wait(0.5f);
    tour.Tap("Question1");
    tour.Wait(0.5f);
    tour.Tap("Question11");
}

}  // namespace services
