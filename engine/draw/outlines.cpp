/*
 * Turns polygons and lines of points into triangles whose points have a cover of 1 where the shape
 * is solid and 0 where it has faded out. Between the two the cover runs evenly, which makes the
 * smooth rim. FillPolygon and ThickLine first drop points that repeat the one before, since an
 * edge without length has no direction to build on. Dashes makes no triangles: it cuts a course
 * into pieces that can then go through ThickLine one by one. Nothing is kept between calls.
 */
#include "engine/draw/outlines.h"

namespace engine {

namespace {

// Above 0 if b points to the left of a, below 0 if to the right, and 0 if they lie along one line.
float Turn(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
Vec2 LeftOf(Vec2 direction) { return {-direction.y, direction.x}; }

// For corners that run anticlockwise. A point on an edge counts as inside, so a corner that
// touches another point isn't cut off.
bool InTriangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
    return Turn(b - a, p - a) >= 0 && Turn(c - b, p - b) >= 0 && Turn(a - c, p - c) >= 0;
}

// Cuts off one corner after the other that holds no other point. Points run anticlockwise.
void CutCorners(const std::vector<Vec2>& points, std::vector<uint32_t>& triangles) {
    Scratch<uint32_t> left;
    for (uint32_t i = 0; i < points.size(); ++i) left.push_back(i);
    // `misses` counts the corners refused since the last cut. Once it reaches the number of points
    // left, a whole round has found nothing, and the loop ends instead of running for ever. This
    // can happen if edges cross; the rest then stays unfilled.
    size_t at = 0, misses = 0;
    while (left.size() > 2 && misses < left.size()) {
        size_t count = left.size();
        at %= count;
        uint32_t ia = left[(at + count - 1) % count], ib = left[at], ic = left[(at + 1) % count];
        Vec2 a = points[ia], b = points[ib], c = points[ic];
        // A straight corner, where the turn is 0, may go too. Its triangle has no area, but the
        // point has to leave the list.
        bool free = Turn(b - a, c - b) >= 0;
        for (size_t i = 0; free && i < count; ++i)
            free = left[i] == ia || left[i] == ib || left[i] == ic || !InTriangle(points[left[i]], a, b, c);
        if (!free) {
            ++at;
            ++misses;
            continue;
        }
        triangles.insert(triangles.end(), {ia, ib, ic});
        // `at` stays as it is, for it now names the point after the one removed.
        left.erase(left.begin() + at);
        misses = 0;
    }
}

}  // namespace

SmoothMesh FillPolygon(const std::vector<Vec2>& points, float rim) {
    SmoothMesh mesh;
    Scratch<Vec2> kept;
    for (Vec2 point : points)
        if (kept.empty() || !(kept.back() == point)) kept.push_back(point);
    while (kept.size() > 1 && kept.back() == kept.front()) kept.pop_back();
    if (kept.size() < 3) return mesh;
    // Twice the area, with a sign: below 0 the points run clockwise. They are then turned round,
    // because CutCorners and LeftOf, which has to point inwards, both need them anticlockwise.
    float area = 0;
    for (size_t i = 0; i < kept.size(); ++i) area += Turn(kept[i], kept[(i + 1) % kept.size()]);
    if (area < 0) std::reverse(kept.begin(), kept.end());

    uint32_t count = uint32_t(kept.size());
    // These indices name the solid points, which must therefore come first in the mesh; the clear
    // ones follow from `count` on.
    CutCorners(kept, mesh.triangles);
    mesh.points.resize(count * 2);
    mesh.cover.resize(count * 2);
    for (uint32_t i = 0; i < count; ++i) {
        Vec2 before = LeftOf((kept[i] - kept[(i + count - 1) % count]).Normalised());
        Vec2 after = LeftOf((kept[(i + 1) % count] - kept[i]).Normalised());
        Vec2 inwards = before + after;
        // Moves both neighbouring edges by half a rim. At a square corner the sum is (1, 1) with
        // squared length 2, so the point moves by rim / 2 along each axis. The lower limit of 0.3
        // keeps sharp corners from growing long spikes.
        inwards = inwards * (rim / std::max(inwards.SquaredLength(), 0.3f));
        mesh.points[i] = kept[i] + inwards;
        mesh.cover[i] = 1;
        mesh.points[count + i] = kept[i] - inwards;
        uint32_t next = (i + 1) % count;
        mesh.triangles.insert(mesh.triangles.end(), {i, count + i, count + next, i, count + next, next});
    }
    return mesh;
}

SmoothMesh ThickLine(const std::vector<Vec2>& points, float width, float rim) {
    SmoothMesh mesh;
    Scratch<Vec2> line;
    for (Vec2 point : points)
        if (line.empty() || !(line.back() == point)) line.push_back(point);
    // Needs three different corners and the first one again. A line that goes to a point and
    // straight back stays open and gets its round ends.
    bool closed = line.size() > 3 && line.front() == line.back();
    if (closed) line.pop_back();
    if (line.empty()) return mesh;
    size_t count = line.size();
    // A width of 4 with a rim of 1 is solid up to 1.5 from the middle and clear from 2.5 on.
    float half = width / 2, solid = std::max(half - rim / 2, 0.0f), outer = half + rim / 2;
    // An arc made of such steps strays from the true circle by about half a rim. With half a width
    // of 16 and a rim of 1 the step is 2 * sqrt(1 / 16) = 0.5.
    const float step = std::clamp(2 * std::sqrt(rim / std::max(half, rim)), 0.15f, 0.8f);  // of a bend, in radians

    // A cut across the line: four points from left to right, the outer ones clear.
    auto cut = [&](Vec2 leftSolid, Vec2 leftClear, Vec2 rightSolid, Vec2 rightClear) {
        uint32_t first = uint32_t(mesh.points.size());
        mesh.points.insert(mesh.points.end(), {leftClear, leftSolid, rightSolid, rightClear});
        mesh.cover.insert(mesh.cover.end(), {0, 1, 1, 0});
        // Every later cut is joined to the four points before it by three strips, so cuts must be
        // made in their order along the line.
        if (first == 0) return;
        for (uint32_t i = 0; i < 3; ++i) {
            uint32_t a = first - 4 + i, b = first + i;
            mesh.triangles.insert(mesh.triangles.end(), {a, a + 1, b + 1, a, b + 1, b});
        }
    };
    // Runs from the tip to the full width at the start of a line, and from the full width to the
    // tip at its end.
    auto cap = [&](Vec2 end, Vec2 direction, bool start) {
        int pieces = std::max(2, int(float(M_PI) / 2 / step));
        for (int i = 0; i <= pieces; ++i) {
            float angle = float(M_PI) / 2 * (start ? pieces - i : i) / pieces;
            Vec2 along = direction * (std::sin(angle) * (start ? -1 : 1)), left = LeftOf(direction) * std::cos(angle);
            cut(end + (along + left) * solid, end + (along + left) * outer, end + (along - left) * solid,
                end + (along - left) * outer);
        }
    };
    // A single point becomes a dot: two half circles back to back.
    if (count == 1) {
        cap(line[0], {1, 0}, true);
        cap(line[0], {1, 0}, false);
        return mesh;
    }

    auto bend = [&](size_t i) {
        Vec2 p = line[i], back = p - line[(i + count - 1) % count], on = line[(i + 1) % count] - p;
        Vec2 before = LeftOf(back.Normalised()), after = LeftOf(on.Normalised());
        float angle = std::atan2(Turn(before, after), Dot(before, after));
        int pieces = std::max(1, int(std::ceil(std::fabs(angle) / step)));
        // The inner side of a bend meets in one point, unless the pieces next to it are too short for that.
        Vec2 inner = (before + after) * (1 / std::max((before + after).SquaredLength() / 2, 0.2f));
        // hypot(room, outer) is how far the rim's corner at the other end of the shorter piece
        // lies from the bend. An inner point beyond that would stick out of the line.
        float room = std::min(back.Length(), on.Length());
        if (inner.Length() * outer > std::hypot(room, outer)) inner = (before + after).Normalised();
        for (int k = 0; k <= pieces; ++k) {
            float turned = angle * k / pieces;
            Vec2 side{before.x * std::cos(turned) - before.y * std::sin(turned),
                      before.x * std::sin(turned) + before.y * std::cos(turned)};
            Vec2 left = angle > 0 ? inner : side, right = angle > 0 ? side : inner;
            // On a bend that is nearly straight both sides take the same point, as a fan would
            // only add slivers.
            if (pieces == 1 && std::fabs(angle) < 0.05f) left = right = inner;
            cut(p + left * solid, p + left * outer, p - right * solid, p - right * outer);
        }
    };
    if (closed) {
        // The first bend is made once more at the end, which joins the last piece to the first.
        for (size_t i = 0; i <= count; ++i) bend(i % count);
        return mesh;
    }
    cap(line[0], (line[1] - line[0]).Normalised(), true);
    for (size_t i = 1; i + 1 < count; ++i) bend(i);
    cap(line[count - 1], (line[count - 1] - line[count - 2]).Normalised(), false);
    return mesh;
}

// `dash` and `gap` must be above 0, or the walk might not get on. From 0 to 10 with a dash of 4
// and a gap of 3, the points are 0, 4, 7 and 10 and the ends 2 and 4: pieces from 0 to 4 and from
// 7 to 10.
DashedLine Dashes(const std::vector<Vec2>& points, float dash, float gap) {
    DashedLine pieces;
    float left = dash;  // of the present dash or gap
    bool drawn = true;
    if (!points.empty()) pieces.points.push_back(points[0]);
    for (size_t i = 1; i < points.size(); ++i) {
        Vec2 at = points[i - 1];
        float length = (points[i] - at).Length();
        while (length > left) {
            at += (points[i] - at) * (left / length);
            length -= left;
            pieces.points.push_back(at);
            if (drawn) pieces.ends.push_back(pieces.points.size());
            drawn = !drawn;
            left = drawn ? dash : gap;
        }
        // What is left of a dash or gap goes on round the corner into the next stretch.
        left -= length;
        if (drawn) pieces.points.push_back(points[i]);
    }
    if (drawn) pieces.ends.push_back(pieces.points.size());
    return pieces;
}

}  // namespace engine
