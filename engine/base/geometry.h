// Boxes, planes, rays and polygons: what is seen, touched or inside.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/maths.h"

namespace engine {

// A box along the axes, its faces included.
struct Box {
    Vec3 low, high;
    static Box Around(Vec3 centre, Vec3 size) { return {centre - size * 0.5f, centre + size * 0.5f}; }
    Vec3 Centre() const { return (low + high) * 0.5f; }
    Vec3 Size() const { return high - low; }
    bool Contains(Vec3 p) const;
    bool Meets(const Box& other) const;
    // The smallest box around both. Begin with the first one: an empty box still contains the origin.
    Box Merged(const Box& other) const;
    Box Merged(Vec3 p) const { return Merged(Box{p, p}); }
};

struct Plane {
    Vec3 normal{0, 1, 0};  // of length 1
    float offset = 0;
    static Plane Through(Vec3 point, Vec3 normal);
    float Distance(Vec3 p) const { return Dot(normal, p) + offset; }  // above 0 on the normal's side
};

// What a camera sees: the space on the inner side of six planes, whose normals point inwards.
struct Frustum {
    Plane planes[6];
    // False only if the box lies wholly behind one plane.
    bool Sees(const Box& box) const;
};

struct Ray {
    Vec3 origin, direction;
    Vec3 At(float distance) const { return origin + direction * distance; }
    // How far away the ray enters the box, in lengths of its direction; 0 when it starts inside, none when it misses.
    std::optional<float> Enters(const Box& box) const;
};

// Whether an odd number of edges lies to one side of the point, so that holes and crossings count as outside.
bool PolygonContains(const std::vector<Vec2>& corners, Vec2 p);

}  // namespace engine
