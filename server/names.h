// The server stands on the engine's base, the messages and the wire (game/net/messages, game/net/wire), and on nothing
// else of the game: its program is linked without the rest.
#pragma once

#include "game/rooms.h"

namespace server {
using namespace net;
}
