// Settings of development builds.
#pragma once

#include "game/rooms.h"

namespace core {

struct DebugConfigController {
    static constexpr const char* Path = "Settings/DebugConfigController";

    int _maxEnergy = 5;

    static DebugConfigController& Instance();
};

}  // namespace core
