// A player who does what the tutorials and stories ask of him: `HomeGame game({.isTaught = true}); FollowGuides(game);`
#pragma once

#include "game/guide/teaching.h"
#include "tests/support/test_game.h"

namespace guide {

// Until nothing has asked for a tap for so long, or he has tapped so often. Answers his taps.
inline int FollowGuides(TestGame& game, float patienceSeconds = 3, int atMostTaps = 100) {
    constexpr float Step = 0.05f, SecondsToRead = 0.6f;
    int taps = 0;
    for (float waited = 0; waited < patienceSeconds && taps < atMostTaps; waited += Step) {
        game.Tick(Step);
        if (!WantedTap()) continue;
        game.Run(SecondsToRead, Step);
        if (std::optional<TapWish> wish = WantedTap()) game.Tap(wish->pixel);
        ++taps;
        waited = 0;
    }
    return taps;
}

}  // namespace guide
