// A belt's path as it lies in the world: the grid's x and y become x and z.
#pragma once

#include "game/sorting_puzzle/rules/belt_path.h"

namespace sorting_puzzle {

struct BeltTrack {
    BeltPath Path;
    float GridScale = 1;  // world units to one of the grid

    float WorldLength() const { return Path.TotalLength() * GridScale; }
    Vec3 ToWorld(Vec2 point, float height) const { return {point.x * GridScale, height, point.y * GridScale}; }
    Vec2 ToGrid(Vec3 place) const { return Vec2{place.x, place.z} / GridScale; }
    static Vec3 Level(Vec2 direction) { return {direction.x, 0, direction.y}; }

    // At a fraction that is not wrapped: x to the right, z in the direction of travel.
    Matrix FrameOnCurve(float t) const {
        Vec3 forward = Level(Path.TangentOnCurve(t));
        return {{forward.z, 0, -forward.x}, {0, 1, 0}, forward, ToWorld(Path.PointOnCurve(t), Path.HeightOnCurve(t))};
    }
    // After any number of laps, this far to the left of the middle and above the belt.
    Vec3 Lane(float t, float left, float height) const {
        Vec3 middle = ToWorld(Path.PointAt(t), Path.HeightAt(t) + height);
        Vec2 way = left == 0 ? Vec2() : Path.TangentAt(t);
        return middle + Vec3(-way.y, 0, way.x) * left;
    }
    List<Vec2> SamplePathXZ(int n) const {
        List<Vec2> points;
        for (int i = 0; i <= n; ++i) points.push_back(Path.PointOnCurve(static_cast<float>(i) / n) * GridScale);
        return points;
    }
};

}  // namespace sorting_puzzle
