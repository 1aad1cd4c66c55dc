// Reports what happens in the game to the analytics service. Nothing is sent yet.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace analytics {

enum class GameEventType { GameEventPhoneLevel = 245 };

class BiUtil {
public:
    static void SendGameEvent(GameEventType, TextView /*data1*/ = {}) {}
};

}  // namespace analytics
