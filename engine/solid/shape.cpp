/*
 * Holds a mesh with its bounds, frees its graphics buffers, and finds the box around a moved box.
 */
#include "engine/solid/shape.h"

#include <epoxy/gl.h>

#include "engine/draw/texture_body.h"

namespace engine {

SolidShape::SolidShape(std::vector<ShapePoint> newPoints, std::vector<uint32_t> newTriangles)
    : points(std::move(newPoints)), triangles(std::move(newTriangles)) {
    if (!points.empty()) bounds = {points[0].at, points[0].at};
    for (const ShapePoint& point : points) bounds = bounds.Merged(point.at);
}

SolidShape::~SolidShape() {
    // The names belong to the context that made them; in another one they could be someone else's
    // buffers.
    if (context && context == GraphicsContext()) glDeleteBuffers(2, buffers);
}

Box PlacedBox(const Box& box, const Matrix& place) {
    auto magnitude = [](Vec3 v) { return Vec3(std::abs(v.x), std::abs(v.y), std::abs(v.z)); };
    Vec3 size = box.Size();
    // Each turned axis adds its absolute reach times the size along it.
    return Box::Around(place.Point(box.Centre()), magnitude(place.right) * size.x + magnitude(place.up) * size.y +
                                                      magnitude(place.forward) * size.z);
}

}  // namespace engine
