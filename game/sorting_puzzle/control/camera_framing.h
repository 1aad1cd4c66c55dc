// Where a camera must stand for a board to fill what the display leaves free of the screen.
#pragma once

#include "engine/base/geometry.h"
#include "engine/base/list.h"
#include "game/rooms.h"

namespace sorting_puzzle {

// Shares of the screen that are covered along its edges.
struct HudInsets {
    float top = 0, bottom = 0, left = 0, right = 0;
};

struct FramingWish {
    Quat rotation;
    bool orthographic = true;
    float fieldOfView = 60, aspect = 1;
    float padding = 1;
    HudInsets insets;
    Rect avoid;   // in shares of the screen from its lower left; empty for nothing
    Vec2 offset;  // of the board, in shares of the free screen
};

struct Framing {
    Vec3 position;
    float viewHeight = 0;  // in world units, at the board
};

// `total` is the box around all parts.
Framing FrameBoard(const List<Box>& parts, const Box& total, const FramingWish& wish);

}  // namespace sorting_puzzle
