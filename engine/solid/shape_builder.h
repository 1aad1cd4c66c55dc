// Puts a shape together. All its surfaces are profiles taken along a way, with normals that follow from the profile:
//
//     ShapeBuilder builder;
//     builder.AddBox({2, 1, 1}, 0.3f, 0.1f, {brown});
//     renderer->shape = builder.Keep();
#pragma once

#include <memory>

#include "engine/solid/shape.h"

namespace engine {

// A line in a plane, whose outside lies on its left: above it while it goes to the right.
class Profile {
public:
    struct Point {
        Vec2 at;
        Finish finish;
    };

    // The same place twice makes a sharp edge, or a sharp change of colour.
    Profile& To(Vec2 at, const Finish& finish);
    // A quarter of an ellipse that starts upwards and ends to the right, and one that starts leftwards and ends
    // upwards.
    Profile& Round(Vec2 radii, const Finish& finish);
    Profile& Flare(Vec2 radii, const Finish& finish);

    const std::vector<Point>& Points() const { return points; }
    Vec2 NormalAt(size_t index) const;

private:
    std::vector<Point> points;
};

class ShapeBuilder {
public:
    Matrix place;  // of all that is added from now on; it may move and turn

    // Around a rounded rectangle in the x-z plane, with the profile's x inwards from its edge. Closed at the top.
    void AddLoft(Vec2 size, float radius, const Profile& profile);
    void AddBox(Vec3 size, float radius, float bevel, const Finish& finish);  // from y 0 upwards
    void AddBall(float radius, const Finish& finish) { AddRod(2 * radius, radius, radius, finish); }
    void AddRod(float length, float radius, float bevel, const Finish& finish);  // along y, around 0
    // Through a row of places, with the profile in each one's x-y plane.
    void AddSweep(const Profile& profile, const std::vector<Matrix>& way);
    // The same with a cross-section whose points have their normals already.
    void AddSweep(const std::vector<ShapePoint>& section, const std::vector<Matrix>& way);

    std::unique_ptr<SolidShape> Make();
    // As an asset, which lasts until it is unloaded or unused assets are.
    Ref<SolidShape> Keep();

private:
    void Add(Vec3 at, Vec3 normal, const Finish& finish);
    void JoinRows(size_t first, size_t rowLength, bool closed);
    void AddTriangle(uint32_t a, uint32_t b, uint32_t c);

    std::vector<ShapePoint> points;
    std::vector<uint32_t> triangles;
};

}  // namespace engine
