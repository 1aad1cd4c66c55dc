// The thick soft surfaces that buttons, panels, bars and bubbles are made of. Lengths are canvas units; light comes
// from above.
#pragma once

#include "engine/base/maths.h"

namespace engine {

struct Corners {
    float topLeft = 0, topRight = 0, bottomRight = 0, bottomLeft = 0;
    Corners() = default;
    Corners(float all) : Corners(all, all, all, all) {}
    Corners(float topLeft, float topRight, float bottomRight, float bottomLeft)
        : topLeft(topLeft), topRight(topRight), bottomRight(bottomRight), bottomLeft(bottomLeft) {}
    bool operator==(const Corners&) const = default;
};

// From top to bottom of whatever it fills.
struct Gradient {
    Colour top, bottom;
    Gradient() = default;
    Gradient(Colour plain) : top(plain), bottom(plain) {}
    Gradient(Colour top, Colour bottom) : top(top), bottom(bottom) {}
    bool operator==(const Gradient&) const = default;
};

struct Line {
    float width = 0;
    Colour colour;
    bool operator==(const Line&) const = default;
};

struct SoftShadow {
    float down = 0;  // how far below
    float blur = 0;
    Colour colour;
    bool operator==(const SoftShadow&) const = default;
};

// Its parts in the order in which they are painted. A part without width or opacity isn't there.
struct SurfaceLook {
    Corners corners;
    SoftShadow shadow{0, 0, {0, 0, 0, 0}};
    Line lip;   // the side that is seen below the face
    Line ring;  // around the outside
    Gradient face;
    Line light;  // inside, along the upper edge
    Line shade;  // inside, along the lower edge
    Line edge;   // inside, all around
    Line gloss;  // a sheen on the upper part, this far from the edge
};

}  // namespace engine
