// Where each request goes. This folder, like the messages, is shared with the server and knows nothing of the game.
#pragma once

#include <span>

#include "game/rooms.h"

namespace net {

struct APIEntry {
    TextView request;  // the message's name
    TextView method;   // travels in a header and tells the requests of one path apart; on the wire all are a POST
    TextView uri;
    int timeout = 10;         // in seconds, unless the build allows more
    bool gzip = false;        // a long body is packed
    bool ignoreAuth = false;  // goes out without a login, and does not wait for one
};

struct EndpointGroup {
    TextView name;  // by which a build may choose it; empty for the group that every build has
    std::span<const APIEntry> entries;
};
std::span<const EndpointGroup> EndpointGroups();

// "SListMail" for "CListMail".
Text AnswerNameOf(TextView request);

}  // namespace net
