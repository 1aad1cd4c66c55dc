// The player's way into a level.
#pragma once

#include "tests/support/test_game.h"

namespace engine {

// Taps Play on the home screen, and Play in the level window. The curtain is the test's to wait for.
inline void PlayFromHome(TestGame& game) {
    Ref<Node> windows = game.Find("Main/UI/Canvas/Root");
    game.Tap(windows->FindDescendant("NextLevelButton", false, "NextLevelButton")->Path());
    game.Run(1, 0.1f);
    game.Tap(windows->FindDescendant("PlayButton", false, "State1")->Path());
}

}  // namespace engine
