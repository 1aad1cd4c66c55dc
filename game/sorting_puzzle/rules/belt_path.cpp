/*
 * Turns a board's nodes into a chain of samples, each with its distance from the start, and
 * answers questions by interpolating between them. The constructor adds the samples in order
 * through Append, and afterwards they are only read. SampleOnCurve is the lookup behind points and
 * heights, while tangents and slopes come from the difference of two lookups close to each other.
 * Height is carried along but adds nothing to the length.
 */
#include "game/sorting_puzzle/rules/belt_path.h"

#include <algorithm>
#include <cfloat>

namespace sorting_puzzle {
namespace {

constexpr float NoLength = 1e-6f;

Vec2 Flat(const PathNode& node) { return {node.x, node.y}; }

// How far towards its neighbour a corner is rounded: two corners never take more than the side between them.
float RoundedShare(const PathNode& corner, const PathNode& neighbour, float radius) {
    float side = (Flat(neighbour) - Flat(corner)).Length();
    // On a side of 4 a radius of 1 gives a share of 0.25; on a side of 1 it is cut to 0.5, where
    // the neighbour's curve may begin.
    return side <= NoLength ? 0 : std::min(radius, side / 2) / side;
}

template <class T>
T QuadBezier(T from, T control, T to, float t) {
    return from * ((1 - t) * (1 - t)) + control * (2 * (1 - t) * t) + to * (t * t);
}

}  // namespace

BeltPath::BeltPath(const List<PathNode>& nodes, bool closed, float cornerRadius, int arcSegments) : closed(closed) {
    int count = nodes.size();
    if (count < 2) return;
    if (!closed) Append(Flat(nodes.front()), nodes.front().h);
    // The ends of an open line are not rounded, so only its inner nodes are corners. On a closed
    // one every node is, and the line begins where the curve of node 0 does.
    for (int i = closed ? 0 : 1; i < (closed ? count : count - 1); ++i)
        AppendCorner(nodes[(i + count - 1) % count], nodes[i], nodes[(i + 1) % count], cornerRadius, arcSegments);
    // Repeating the first point makes the side back to the start part of the total length.
    if (closed)
        Append(samples.front().point, samples.front().height);
    else
        Append(Flat(nodes.back()), nodes.back().h);
}

void BeltPath::Append(Vec2 point, float height) {
    float step = samples.empty() ? 0 : (point - samples.back().point).Length();
    // A point that falls on the last one is dropped, even if its height differs. So lengths
    // strictly grow, and a corner with radius 0 leaves a single sample.
    if (samples.empty() || step > NoLength) samples.push_back({point, height, TotalLength() + step});
}

void BeltPath::AppendCorner(const PathNode& before, const PathNode& corner, const PathNode& after, float radius,
                            int parts) {
    float in = RoundedShare(corner, before, radius), out = RoundedShare(corner, after, radius);
    Vec2 entry = Lerp(Flat(corner), Flat(before), in), exit = Lerp(Flat(corner), Flat(after), out);
    float entryHeight = Lerp(corner.h, before.h, in), exitHeight = Lerp(corner.h, after.h, out);
    Append(entry, entryHeight);
    for (int i = 1; i <= parts; ++i) {
        float u = static_cast<float>(i) / parts;
        Append(QuadBezier(entry, Flat(corner), exit, u), QuadBezier(entryHeight, corner.h, exitHeight, u));
    }
}

float BeltPath::Wrap(float t) {
    // The remainder keeps the sign of t: -0.25 becomes 0.75, while 1 becomes 0, the start.
    float rest = std::fmod(t, 1.0f);
    return rest < 0 ? rest + 1 : rest;
}

BeltPath::Sample BeltPath::SampleOnCurve(float t) const {
    if (samples.size() < 2) return samples.empty() ? Sample() : samples.front();
    float length = Clamp01(t) * TotalLength();
    // The first and last samples are left out of the search, so the result is at least the second
    // sample and at most the last, and there is one before it to interpolate from.
    const Sample* to = std::upper_bound(samples.begin() + 1, samples.end() - 1, length,
                                        [](float wanted, const Sample& sample) { return wanted < sample.length; });
    const Sample* from = to - 1;
    float span = to->length - from->length;
    float share = span <= NoLength ? 0 : (length - from->length) / span;
    return {Lerp(from->point, to->point, share), Lerp(from->height, to->height, share), length};
}

Vec2 BeltPath::TangentAt(float t) const { return TangentOnCurve(closed ? Wrap(t) : Clamp(Wrap(t), Eps, 1 - Eps)); }

Vec2 BeltPath::TangentOnCurve(float t) const {
    if (closed && t >= 1) t = 0;
    // On a closed line the two points may lie on either side of the seam, so they are wrapped; on
    // an open one they are clamped to the ends.
    Vec2 way = closed ? PointAt(t + Eps) - PointAt(t - Eps) : PointOnCurve(t + Eps) - PointOnCurve(t - Eps);
    float length = way.Length();
    return length <= NoLength ? Vec2{1, 0} : way / length;
}

float BeltPath::SlopeOnCurve(float t, float worldPerGrid) const {
    float run = TotalLength() * 2 * Eps * worldPerGrid;
    return run <= NoLength ? 0 : (HeightOnCurve(t + Eps) - HeightOnCurve(t - Eps)) / run;
}

bool BeltPath::HasElevation() const {
    return std::ranges::any_of(samples, [](const Sample& sample) { return std::abs(sample.height) > 0.0001f; });
}

float BeltPath::MinHeight() const {
    float lowest = 0;
    for (const Sample& sample : samples) lowest = std::min(lowest, sample.height);
    return lowest;
}

float BeltPath::ClosestT(float px, float py) const {
    Vec2 point{px, py};
    float best = FLT_MAX, closest = 0;
    for (int i = 1; i < samples.size(); ++i) {
        const Sample &from = samples[i - 1], &to = samples[i];
        Vec2 way = to.point - from.point;
        float squared = way.SquaredLength();
        // The point is projected onto the segment and held between its ends. Of equally near
        // places the first wins, so the seam of a closed line gives 0.
        float share = squared <= NoLength ? 0 : Clamp01(Dot(point - from.point, way) / squared);
        float distance = (from.point + way * share - point).SquaredLength();
        if (distance >= best) continue;
        best = distance;
        closest = Lerp(from.length, to.length, share) / TotalLength();
    }
    return closest;
}

List<Vec2> BeltPath::SampleEven(int count) const {
    List<Vec2> points;
    points.reserve(count);
    for (int i = 0; i < count; ++i) points.push_back(PointAt((i + 0.5f) / count));
    return points;
}

List<float> BeltPath::CurveTs(int n) const {
    List<float> all, kept;
    // Needs n of at least 1, as the fractions are divided by it.
    for (int i = 0; i <= n; ++i) all.push_back(static_cast<float>(i) / n);
    if (TotalLength() > NoLength)
        for (const Sample& sample : samples) all.push_back(sample.length / TotalLength());
    std::ranges::sort(all);
    for (float t : all)
        if (kept.empty() || t - kept.back() > 1e-5f) kept.push_back(t);
    return kept;
}

}  // namespace sorting_puzzle
