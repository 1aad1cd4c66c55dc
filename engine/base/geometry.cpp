/*
 * Tests how boxes, planes, rays and polygons lie to each other, for questions such as what is in
 * view or what a ray meets. The functions keep no state and change none of their operands. Borders
 * count as part of a box, and Contains relies on that, as it asks Meets about a box with no size.
 */
#include "engine/base/geometry.h"

#include <algorithm>

namespace engine {

bool Box::Contains(Vec3 p) const { return Meets({p, p}); }

bool Box::Meets(const Box& other) const {
    return low.x <= other.high.x && high.x >= other.low.x && low.y <= other.high.y && high.y >= other.low.y &&
           low.z <= other.high.z && high.z >= other.low.z;
}

Box Box::Merged(const Box& other) const {
    return {{std::min(low.x, other.low.x), std::min(low.y, other.low.y), std::min(low.z, other.low.z)},
            {std::max(high.x, other.high.x), std::max(high.y, other.high.y), std::max(high.z, other.high.z)}};
}

Plane Plane::Through(Vec3 point, Vec3 normal) {
    // Must come before the dot product, which gives the plane's offset for a normal of length 1.
    normal = normal.Normalised();
    return {normal, -Dot(normal, point)};
}

bool Frustum::Sees(const Box& box) const {
    return std::all_of(std::begin(planes), std::end(planes), [&box](const Plane& plane) {
        Vec3 n = plane.normal;
        // The corner farthest along the normal: if even this one is behind the plane, the whole
        // box is. A box near an edge of the view may pass every plane and still lie outside.
        Vec3 innermost{n.x > 0 ? box.high.x : box.low.x, n.y > 0 ? box.high.y : box.low.y,
                       n.z > 0 ? box.high.z : box.low.z};
        return plane.Distance(innermost) >= 0;
    });
}

std::optional<float> Ray::Enters(const Box& box) const {
    // Starting at 0 leaves out boxes behind the ray and gives 0 for an origin inside the box.
    float enter = 0, leave = INFINITY;
    // Narrow the stretch of the ray between each pair of faces.
    auto between = [&](float start, float step, float low, float high) {
        // A ray parallel to the faces never crosses them, and dividing by 0 could give NaN.
        if (step == 0) return start >= low && start <= high;
        // With start 0, step 2 and faces at 4 and 6, the stretch is 2 to 3, in lengths of
        // direction. A negative step swaps a and b, which min and max put right.
        float a = (low - start) / step, b = (high - start) / step;
        enter = std::max(enter, std::min(a, b));
        leave = std::min(leave, std::max(a, b));
        return enter <= leave;
    };
    bool hits = between(origin.x, direction.x, box.low.x, box.high.x) &&
                between(origin.y, direction.y, box.low.y, box.high.y) &&
                between(origin.z, direction.z, box.low.z, box.high.z);
    return hits ? std::optional(enter) : std::nullopt;
}

bool PolygonContains(const std::vector<Vec2>& corners, Vec2 p) {
    bool inside = false;
    for (size_t i = 0; i < corners.size(); ++i) {
        Vec2 a = corners[i], b = corners[i ? i - 1 : corners.size() - 1];
        // Passes over edges that don't cross the height of p, level ones included, so the division
        // below is never by 0. A corner at exactly that height counts as below, so two edges
        // meeting there aren't both counted by mistake.
        if ((a.y > p.y) == (b.y > p.y)) continue;
        // Each edge crossed to the right of p flips the answer; an odd number means inside.
        if (p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

}  // namespace engine
