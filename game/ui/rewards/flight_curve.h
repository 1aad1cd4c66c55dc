// The curve that all flying icons follow.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace ui {

// In the plane of the world. It leaves `from` toward the control point, and reaches `to` from there.
struct FlightCurve {
    Vec2 from, control, to;

    // The control point lies at a drawn share of the way, across and upward: each is a lowest and a highest share.
    static FlightCurve Drawn(Vec2 from, Vec2 to, Vec2 across = {-0.4f, 0.4f}, Vec2 upward = {0.2f, 0.9f});

    // The share is held between 0 and 1.
    Vec2 At(float share) const { return Lerp(Lerp(from, control, share), Lerp(control, to, share), share); }
    // The node keeps its depth.
    void Place(Node& node, float share) const;
};

}  // namespace ui
