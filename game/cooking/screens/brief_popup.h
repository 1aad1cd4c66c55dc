// A popup of a level that closes itself after some seconds or at a tap, and then calls its opener back. The first taps
// were meant for what it has covered.
#pragma once

#include "game/cooking/screens/level_window.h"

namespace cooking {

class BriefPopup : public LevelWindow {
public:
    // The level waits for the call back, so the key must not close it.
    bool OnBack() override { return true; }

protected:
    // A second call begins the count anew.
    void CloseSoon(Function<void()> then, float seconds = 2);

private:
    Routine Close(float seconds);

    RunningRoutine closing;
    Function<void()> onClosed;
};

}  // namespace cooking
