// Triangles for polygons and thick lines, with a rim that fades out so that edges look smooth. For the sources of this
// room.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/maths.h"
#include "engine/base/scratch.h"

namespace engine {

struct SmoothMesh {
    Scratch<Vec2> points;
    Scratch<float> cover;  // of each point, 0 or 1
    Scratch<uint32_t> triangles;
};

// `rim` is the width over which an edge fades. Corners may point inwards; edges must not cross.
SmoothMesh FillPolygon(const std::vector<Vec2>& points, float rim);
// With round ends and bends. A line that ends where it began is closed.
SmoothMesh ThickLine(const std::vector<Vec2>& points, float width, float rim);

// The pieces of a dashed line, one after the other.
struct DashedLine {
    Scratch<Vec2> points;
    Scratch<size_t> ends;  // of each piece, among the points
};
DashedLine Dashes(const std::vector<Vec2>& points, float dash, float gap);

}  // namespace engine
