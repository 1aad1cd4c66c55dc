/*
 * Makes one random touch, chosen by a single draw, then waits for a time picked from a table.
 */
#include "game/launch/campaign/monkey.h"

#include "engine/draw/display.h"
#include "game/launch/campaign/robot_hand.h"
#include "game/launch/tour/tour_sight.h"

namespace launch {

// Of a hundred touches; the others go to buttons.
constexpr int MonkeyBackKeys = 6, MonkeyDrags = 8, MonkeyBlindTaps = 16;
// A value listed twice is twice as likely: two waits in seven are none at all.
constexpr float MonkeyWaits[] = {0, 0, 0.1f, 0.3f, 0.6f, 0.6f, 1.2f};

void TouchAtRandom(RobotPhone& phone, Random& random) {
    Vec2 screen = Display::Current().Size();
    auto anywhere = [&] { return Vec2{random.Float(0, screen.x - 1), random.Float(0, screen.y - 1)}; };
    // Each of these has a pixel that reaches it, which the unchecked dereference below relies on.
    List<Ref<Node>> buttons = ControlsInReach();
    Vec2 pixel = anywhere();

    int draw = random.IntBelow(0, 100);
    // The shares stack up: 0 to 5 is the back key, 6 to 13 a drag, 14 to 29 a blind tap.
    if (draw < MonkeyBackKeys)
        phone.PressBack();
    else if (draw < MonkeyBackKeys + MonkeyDrags)
        phone.Drag(pixel, anywhere());
    else if (draw < MonkeyBackKeys + MonkeyDrags + MonkeyBlindTaps || buttons.empty())
        phone.Tap(pixel);
    else
        phone.Tap(*PixelThatReaches(*buttons[random.IntBelow(0, buttons.size())]));
    phone.Wait(MonkeyWaits[random.IntBelow(0, std::size(MonkeyWaits))]);
}

}  // namespace launch
