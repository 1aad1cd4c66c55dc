// A player at home who opens the level window, and taps and reads its parts by the ends of their paths:
//
//     LevelWindowGame game({.pastLevel = 1041});
//     game.Open();
//     game.TapPart("Prop1");
//     EXPECT_EQ(game.Reads("TitleText1"), "Level 5-1");
#pragma once

#include "tests/home/at_home.h"

namespace cooking {
class LevelCollection;
}

namespace home {

class LevelWindowGame : public AtHome {
public:
    using AtHome::AtHome;
    static constexpr float Step = 0.05f;

    // On the newest restaurant, as the Play button does; then so many seconds pass.
    void Open(float seconds = 0.5f);
    // What is shown, in the window that lies highest; none when it isn't.
    Ref<Node> Part(TextView pathEnd);
    void TapPart(TextView pathEnd, float secondsAfter = 0.1f);
    Text Reads(TextView pathEnd);
    // The levels of the list, each with its stars, "k" for a key to win, "#" for a lock: "1*** [2*k] #".
    Text Cells();
    // None if no level has begun within five seconds.
    LevelCollection* RunIntoLevel();
    // The game dies here, and is started again.
    void Kill();
};

}  // namespace home
