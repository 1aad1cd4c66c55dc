// Triangles in space. Code makes them with a ShapeBuilder; content writes them down, many to a file:
//
//     <shapes>                                        Kitchen/shapes.xml holds "Kitchen/shapes/loaf"
//       <shape name="loaf" gloss="0.4">               how shiny its parts are, unless they say
//         <box size="2 0.8 1" radius="0.3" bevel="0.2" colour="#F7BE68"/>       stands on its place
//         <ball radius="0.1" at="-0.5 0.8 0" repeat="3" step="0.5 0 0" colour="white paint"/>
//         <rod length="2" radius="0.2" turn="0 0 90"/>                          around its place, along y
//         <loft size="2 1" radius="0.3" profile="0 0 white; 0 0.2; round 0.1 0.1 #FFF0CC"/>
//         <strip profile="-1 0; -1 0.2; 1 0.2; 1 0"/>                           one unit along x
//       </shape>
//     </shapes>
//
// A profile is a line of points, "inwards height colour", which a loft takes around a rounded rectangle and closes at
// the top. "round" adds a quarter of an ellipse that rises and turns inwards; a point given twice is a sharp edge; a
// colour lasts until the next. "paint" behind a colour, perhaps with a share, lets the renderer's paint tint it.
#pragma once

#include <vector>

#include "engine/assets/assets.h"
#include "engine/base/geometry.h"

namespace engine {

class SolidShape;
template <>
inline constexpr bool IsHeldByRefs<SolidShape> = true;

struct Finish {
    Colour colour;
    float paint = 0;  // how far the renderer's paint tints it
    float gloss = 0.4f;
};

struct ShapePoint {
    Vec3 at, normal;
    Finish finish;
};

class SolidShape : public Asset {
public:
    static constexpr const char* AssetType = "SolidShape";
    // Three indices to a triangle, clockwise as seen from outside.
    SolidShape(std::vector<ShapePoint> points, std::vector<uint32_t> triangles);
    ~SolidShape() override;

    const std::vector<ShapePoint>& Points() const { return points; }
    const std::vector<uint32_t>& Triangles() const { return triangles; }
    const Box& Bounds() const { return bounds; }

private:
    friend class SolidPainter;
    std::vector<ShapePoint> points;
    std::vector<uint32_t> triangles;
    Box bounds;
    mutable unsigned buffers[2] = {};  // on the graphics card, in this context
    mutable int context = 0;
};

// The smallest box along the axes around a box that was moved and turned.
Box PlacedBox(const Box& box, const Matrix& place);

}  // namespace engine
