/*
 * Draws the bend of a flight at random and puts nodes on the curve.
 */
#include "game/ui/rewards/flight_curve.h"

#include "engine/base/random.h"

namespace ui {

FlightCurve FlightCurve::Drawn(Vec2 from, Vec2 to, Vec2 across, Vec2 upward) {
    Vec2 shares{SharedRandom().Float(across.x, across.y), SharedRandom().Float(upward.x, upward.y)};
    // Each axis is scaled by its own share, so a level way keeps its control point level too.
    return {from, from + (to - from) * shares, to};
}

void FlightCurve::Place(Node& node, float share) const {
    Vec2 point = At(share);
    node.SetPosition({point.x, point.y, node.Position().z});
}

}  // namespace ui
