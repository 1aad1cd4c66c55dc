// Triangles for polygons and thick lines, with a rim that fades out so that edges look smooth. For the sources of this
// room.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/maths.h"

namespace engine {

struct SmoothMesh {
    std::vector<Vec2> points;
    std::vector<float> cover;  // of each point, 0 or 1
    std::vector<uint32_t> triangles;
};

// `rim` is the width over which an edge fades. Corners may point inwards; edges must not cross.
SmoothMesh FillPolygon(std::vector<Vec2> points, float rim);
// With round ends and bends. A line that ends where it began is closed.
SmoothMesh ThickLine(const std::vector<Vec2>& points, float width, float rim);
// The pieces of a dashed line.
std::vector<std::vector<Vec2>> Dashes(const std::vector<Vec2>& points, float dash, float gap);

}  // namespace engine
