// Wants to see everything: day by day it taps what each screen offers, and first what it has tapped least. It knows no
// feature, and leaves what only closes a window to the way out.
#pragma once

#include "engine/base/random.h"
#include "game/launch/campaign/robot_hand.h"

namespace launch {

class Explorer {
public:
    Explorer(RobotHand& hand, Random& random) : hand(hand), random(random) {}

    bool paysNothing = false;  // it buys nothing for money, and watches no video

    void BeginDay() { today.clear(); }
    // Once a day for each thing.
    bool Begins(const Text& thing) { return !std::exchange(today[thing][thing], true); }
    int Choice(int count) { return random.IntBelow(0, count); }
    bool WantsToPause() { return random.Unit() < ChanceToPause; }
    // A button of that screen, or of any where none is given. False when it has had its share of them today.
    bool TapSomething(Ref<Node> screen);
    // In the system's sheet. False when it finds nothing to tap there.
    bool Answer(const Node& sheet);

private:
    static constexpr float ChanceToPause = 0.01f;  // in each second of a level

    RobotHand& hand;
    Random& random;
    Map<Text, int> taps;               // by the buttons' kinds: of all days
    Map<Text, Map<Text, bool>> today;  // by the screens' names
    Ref<Node> answered;                // the sheet at which it has made up its mind
    bool saysYes = false;
};

}  // namespace launch
