// Colours and motions that code sets, and that several features share.
#pragma once

#include "engine/base/curve.h"
#include "engine/base/maths.h"
#include "game/rooms.h"

namespace core {

constexpr Colour ColourOfBytes(int red, int green, int blue) { return {red / 255.0f, green / 255.0f, blue / 255.0f}; }

struct EColor {
    static constexpr Colour NOT_HAS_COINS = ColourOfBytes(255, 0, 0);  // what the player can't afford; warning times
    static constexpr Colour TABVIEW_CLOSE_TEXT = ColourOfBytes(255, 255, 255);
    static constexpr Colour TABVIEW_CLOSE_SHADOW = ColourOfBytes(123, 72, 39);
    static constexpr Colour TABVIEW_OPEN_TEXT = ColourOfBytes(166, 80, 26);
    static constexpr Colour TABVIEW_OPEN_SHADOW = ColourOfBytes(255, 191, 40);
    static constexpr Colour BUTTON_GREEN_TEXT = ColourOfBytes(40, 68, 22);
    static constexpr Colour BUTTON_GREEN_SHADOW = ColourOfBytes(151, 212, 74);
    static constexpr Colour BUTTON_GRAY_TEXT = ColourOfBytes(38, 59, 83);
    static constexpr Colour BUTTON_GRAY_SHADOW = ColourOfBytes(162, 183, 207);
};

// How the home camera moves to what it shows.
struct AnimationConfig {
    inline static const Curve curve = Curve::EaseInOut();
    static constexpr float MoveSpeed = 2;
    static constexpr float MoveDuration = 1;
};

}  // namespace core
