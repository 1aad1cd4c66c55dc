// Two shortcuts around the game server.
#pragma once

#include "game/net/messages/error_code.h"
#include "game/rooms.h"

namespace ui {

class ServerCMD {
public:
    // As a floating hint, in the player's language.
    static void ShowServerError(ErrorCode error);
    // Only asks: neither the answer nor an error is acted on.
    static void ClaimEmailAward(TextView emailId);
};

}  // namespace ui
