// The switch of the testers' object inspector. It is off at the start.
#pragma once

#include "game/rooms.h"

namespace debug {

class InGameMemInspector {
public:
    static bool On();
    static void SetOn(bool on);
};

}  // namespace debug
