/*
 * Turns a key light with a given yaw, and draws a checked cloth as one mesh of coloured quads.
 * Draw builds the mesh anew on each call from size, tile and the three colours, and the stripes go
 * into it after the ground.
 */
#include "game/sorting_puzzle/control/surroundings.h"

#include "engine/base/scratch.h"
#include "engine/draw/painter.h"

namespace sorting_puzzle {

void TessartEnvironment::Fields(FieldList& f) {
    f("keyLight", KeyLight);
    f("keyLightEuler", KeyLightEuler);
}

void TessartEnvironment::FollowYaw(float yaw) {
    // The yaw stands on the left, so it turns the light's own angles as a whole about the vertical
    // axis.
    if (KeyLight) KeyLight->node->SetRotation(Quat::Euler({0, yaw, 0}) * Quat::Euler(KeyLightEuler));
}

void TableCloth::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("ground", ground);
    f("middle", middle);
    f("stripes", stripes);
}

void TableCloth::Draw(Painter& painter) {
    constexpr uint32_t Spokes = 16;
    constexpr float LightTiles = 9;
    Scratch<MeshPoint> points;
    Scratch<uint32_t> triangles;
    // The first two corners take one colour and the last two the other, which gives a gradient
    // across the quad. Its first index must be read before the points are added.
    auto addQuad = [&](Vec2 a, Vec2 b, Vec2 c, Vec2 d, Colour first, Colour last) {
        auto from = static_cast<uint32_t>(points.size());
        points.insert(points.end(), {{a, {}, first}, {b, {}, first}, {c, {}, last}, {d, {}, last}});
        triangles.insert(triangles.end(), {from, from + 1, from + 2, from, from + 2, from + 3});
    };
    auto spoke = [](uint32_t i) { return (Quat::Euler({0, 0, 360.0f * i / Spokes}) * Vec3(1, 0)).XY(); };
    // With the default size 100 and tile 2, half is 50 and the light ends at 18. A small cloth
    // caps it at its own half.
    float half = size / 2, light = std::min(tile * LightTiles, half);
    for (uint32_t i = 0; i < Spokes; ++i) {
        Vec2 a = spoke(i), b = spoke(i + 1);
        // Both first corners lie in the centre, so this quad is really one slice of a fan, 22.5
        // degrees wide.
        addQuad({}, {}, b * light, a * light, middle, ground);
        addQuad(a * light, b * light, b * half, a * half, ground, ground);
    }
    // Each stripe fills half a tile, 1 wide with a gap of 1 by default. The tile must be above 0,
    // or the loop would not end.
    for (float at = -half; at < half; at += tile) {
        float to = at + tile / 2;
        addQuad({at, -half}, {to, -half}, {to, half}, {at, half}, stripes, stripes);
        addQuad({-half, at}, {half, at}, {half, to}, {-half, to}, stripes, stripes);
    }
    painter.DrawMesh(points, triangles, {});
}

}  // namespace sorting_puzzle
