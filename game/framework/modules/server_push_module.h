// The notices that the server pushes. The game drops them all, so there never is one to read.
#pragma once

#include "engine/messages/message.h"
#include "game/framework/module_manager.h"

namespace framework {

class ServerPushModule : public ModuleBase {
public:
    void PushNotice(const Message&) {}
    bool HasNotice() const { return false; }
    Maybe<Message> GetNotice() { return nullptr; }
    int GetNewNoticesCount() const { return 0; }
    void ClearAllNotice() {}
    void ReadedAllNotices() {}
    // Shows the number of new notices on the menu's red point.
    void NotifyRedPointCenter() const;
};

}  // namespace framework
