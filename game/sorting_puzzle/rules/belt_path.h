// The line of a board's belt: its nodes with the corners rounded, in grid units. A place on it is a fraction of its
// length in the plane. Operations named At wrap a fraction into [0, 1); those named OnCurve clamp it.
#pragma once

#include "game/sorting_puzzle/rules/game_database.h"

namespace sorting_puzzle {

class BeltPath {
public:
    BeltPath() = default;
    // Empty with fewer than two nodes: then every point is (0, 0).
    BeltPath(const List<PathNode>& nodes, bool closed, float cornerRadius, int arcSegments);

    static float Wrap(float t);

    float TotalLength() const { return samples.empty() ? 0 : samples.back().length; }
    bool Closed() const { return closed; }
    int SampleCount() const { return samples.size(); }

    Vec2 PointAt(float t) const { return PointOnCurve(Wrap(t)); }
    Vec2 PointOnCurve(float t) const { return SampleOnCurve(t).point; }
    float HeightAt(float t) const { return HeightOnCurve(Wrap(t)); }
    float HeightOnCurve(float t) const { return SampleOnCurve(t).height; }
    Vec2 TangentAt(float t) const;
    Vec2 TangentOnCurve(float t) const;
    float SlopeOnCurve(float t, float worldPerGrid) const;

    Vec2 StartPoint() const { return PointOnCurve(0); }
    Vec2 EndPoint() const { return PointOnCurve(1); }
    Vec2 StartTangent() const { return TangentOnCurve(Eps); }
    Vec2 EndTangent() const { return TangentOnCurve(1 - Eps); }
    bool HasElevation() const;
    float MinHeight() const;  // never above 0

    float ClosestT(float px, float py) const;
    List<Vec2> SampleEven(int count) const;  // the middles of so many equal pieces
    List<float> CurveTs(int n) const;        // n + 1 even fractions and those of all corner points, to sweep a mesh

private:
    static constexpr float Eps = 0.001f;

    struct Sample {
        Vec2 point;
        float height = 0;
        float length = 0;  // from the start
    };
    void Append(Vec2 point, float height);
    void AppendCorner(const PathNode& before, const PathNode& corner, const PathNode& after, float radius, int parts);
    Sample SampleOnCurve(float t) const;

    List<Sample> samples;
    bool closed = false;
};

}  // namespace sorting_puzzle
