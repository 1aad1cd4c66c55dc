// Tells one listener whether the mailbox holds something that the player hasn't claimed.
#pragma once

#include "engine/base/function.h"
#include "engine/base/map.h"
#include "game/rooms.h"

namespace net {
struct Mail;
}

namespace ui {

class RedSpotSystem {
public:
    using DlgtHasRedSpot = Function<void(bool setRedSpot)>;
    DlgtHasRedSpot DlgtHasRedSpotEmail;

    // Looks through the mails, given by their ids, and tells the listener.
    void SetEmailRedSpot(const Map<Text, Mail>& listMail);
    // Tells the listener the last result again.
    void GetEmailRedSpot() const { DlgtHasRedSpotEmail(emailRedSpotState); }

private:
    bool emailRedSpotState = false;
};

}  // namespace ui
