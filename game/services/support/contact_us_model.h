// The player's chat with support. It lives on the server; nothing of it is saved.
#pragma once

#include "game/core/singletons.h"
#include "game/net/messages/user_complain.h"

namespace services {

class ContactUsModel : public Singleton<ContactUsModel> {
public:
    // Both hold what belongs to the request whose callback is running.
    SListUserComplainMessage MessageList;
    UserComplainMessage TempSendMessage;

    void OnRequestMessageList(Function<void()> resultCB, Function<void()> errorCB);
    // With what the staff needs to know of the player and his device.
    void SenMyMessage(const Text& email, const Text& message, Function<void()> resultCB, Function<void()> errorCB);
    // Lights the red point if a reply is waiting. Only reading it puts that out.
    void OnCheckUserComaplainMessage();
    Text GetSubscribeEmailAddress() const;
};

}  // namespace services
