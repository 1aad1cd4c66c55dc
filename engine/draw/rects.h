// Small questions about rectangles, for the sources of this room.
#pragma once

#include <algorithm>

#include "engine/base/maths.h"

namespace engine {

inline bool Touch(const Rect& a, const Rect& b) {
    return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
}

inline Rect FromEdges(float left, float low, float right, float top) { return {left, low, right - left, top - low}; }

// What both cover; its size is below 0 when that is nothing.
inline Rect Common(const Rect& a, const Rect& b) {
    return FromEdges(std::max(a.x, b.x), std::max(a.y, b.y), std::min(a.Right(), b.Right()),
                     std::min(a.Top(), b.Top()));
}

inline Rect Around(const Rect& a, const Rect& b) {
    return FromEdges(std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.Right(), b.Right()),
                     std::max(a.Top(), b.Top()));
}

inline Rect Grown(const Rect& r, float by) { return {r.x - by, r.y - by, r.width + 2 * by, r.height + 2 * by}; }

// Lower left, lower right, upper right, upper left.
inline void CornersOf(const Rect& r, Vec2* corners) {
    corners[0] = {r.x, r.y};
    corners[1] = {r.Right(), r.y};
    corners[2] = {r.Right(), r.Top()};
    corners[3] = {r.x, r.Top()};
}

inline Rect BoundsOf(const Vec2* points, size_t count) {
    Vec2 low = points[0], high = low;
    for (size_t i = 1; i < count; ++i) {
        low = {std::min(low.x, points[i].x), std::min(low.y, points[i].y)};
        high = {std::max(high.x, points[i].x), std::max(high.y, points[i].y)};
    }
    return FromEdges(low.x, low.y, high.x, high.y);
}

}  // namespace engine
