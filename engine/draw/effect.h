// What the painter may do to all that it paints, pixel by pixel. The game asks for these through materials.
#pragma once

#include <variant>

#include "engine/base/maths.h"

namespace engine {

// Nothing is painted within a shape and a circle. One of no size isn't there.
struct Hole {
    Vec2 centre, halfSize;
    float corner = 0;
    float softness = 0;  // how wide the edge is, outwards
    bool isEllipse = false;
    Vec2 circleCentre;
    float circleRadius = 0;
};

// A band of light across an area.
struct Shine {
    Rect area;
    float place = 0;  // 0 before the area, 1 beyond it
    float width = 0.25f, degrees = 0, softness = 1, brightness = 1;
    float highlight = 1;                         // how much more the bright parts shine than the dark ones
    float threshold = 0, thresholdSoftness = 0;  // what is darker doesn't shine
    Colour colour;
};

struct Grading {
    float saturation = 1, brightness = 1, contrast = 1;
};

// Light that plays on waves.
struct Ripples {
    float seconds = 0, waveLength = 1;
};

struct Effect {
    std::variant<std::monostate, Hole, Shine, Grading, Ripples> change;
    Colour tint;  // times every colour; parts above 1 brighten
};

}  // namespace engine
