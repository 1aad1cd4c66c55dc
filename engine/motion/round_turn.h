// Something round that is drawn flat, as a head: when it turns, its middle goes along, and its rim stays where it is.
#pragma once

#include "engine/base/maths.h"

namespace engine {

struct RoundTurn {
    Vec2 reach;  // from its middle to its rim
    Vec2 by;     // how far its middle goes

    bool IsNone() const { return by == Vec2(); }

    // Where a point goes, as seen from the middle. What has turned away looks narrower.
    Vec2 operator*(Vec2 point) const {
        constexpr float Narrowing = 0.003f;
        float x = point.x / reach.x, y = point.y / reach.y, share = 1 - x * x - y * y;
        if (share <= 0) return point;
        return {point.x + share * (by.x - point.x * std::fabs(by.x) * Narrowing),
                point.y + share * (by.y - point.y * std::fabs(by.y) * Narrowing)};
    }
};

}  // namespace engine
