#include "tools/sprites/outline.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int GridHeight = 64;          // fine enough for a finger
constexpr float Tolerance = 0.75f;      // in cells of the grid: how far the outline may stray
constexpr float SmallestPiece = 20.0f;  // in squares of the grid

// Twice the area to the left of the walk: negative around holes.
float DoubleArea(const Outline& loop) {
    float sum = 0;
    for (size_t i = 0; i < loop.size(); ++i) {
        const Point &a = loop[i], &b = loop[(i + 1) % loop.size()];
        sum += a.x * b.y - b.x * a.y;
    }
    return sum;
}

float DistanceToSegment(Point p, Point a, Point b) {
    float dx = b.x - a.x, dy = b.y - a.y, squared = dx * dx + dy * dy;
    float t = squared > 0 ? std::clamp(((p.x - a.x) * dx + (p.y - a.y) * dy) / squared, 0.0f, 1.0f) : 0;
    return std::hypot(p.x - a.x - t * dx, p.y - a.y - t * dy);
}

// Keep the corner farthest from the line between two kept ones, as long as it matters (Douglas and Peucker).
void KeepCorners(const Outline& loop, size_t first, size_t last, Outline& kept) {
    size_t farthest = first;
    float distance = Tolerance;
    for (size_t i = first + 1; i < last; ++i) {
        float d = DistanceToSegment(loop[i], loop[first], loop[last]);
        if (d > distance) distance = d, farthest = i;
    }
    if (farthest == first) return;
    KeepCorners(loop, first, farthest, kept);
    kept.push_back(loop[farthest]);
    KeepCorners(loop, farthest, last, kept);
}

Outline Simplified(Outline loop) {
    // Two corners far apart are kept for certain: the first, and the one farthest from it.
    auto fromFirst = [&](const Point& p) { return std::hypot(p.x - loop[0].x, p.y - loop[0].y); };
    size_t opposite =
        size_t(std::max_element(loop.begin(), loop.end(),
                                [&](const Point& a, const Point& b) { return fromFirst(a) < fromFirst(b); }) -
               loop.begin());
    loop.push_back(loop[0]);
    Outline kept{loop[0]};
    KeepCorners(loop, 0, opposite, kept);
    kept.push_back(loop[opposite]);
    KeepCorners(loop, opposite, loop.size() - 1, kept);
    return kept;
}

}  // namespace

// Walks along the borders between opaque and clear squares of a coarse grid, the opaque ones on the left.
std::vector<Outline> TraceOutlines(const Picture& picture) {
    float scale = float(picture.height) / GridHeight;
    int width = std::max(1, int(std::lround(picture.width / scale))), height = GridHeight;
    Picture grid = Resized(picture, width, height);
    auto opaque = [&](int x, int y) {  // y upwards
        return x >= 0 && y >= 0 && x < width && y < height && grid.At(x, height - 1 - y).a >= 0.4f;
    };

    enum Direction { Right, Up, Left, Down };
    constexpr int stepX[] = {1, 0, -1, 0}, stepY[] = {0, 1, 0, -1};
    // Whether a border runs from this corner in this direction: opaque on its left and clear on its right.
    auto runs = [&](int x, int y, int direction) {
        switch (direction) {
            case Right:
                return opaque(x, y) && !opaque(x, y - 1);
            case Up:
                return opaque(x - 1, y) && !opaque(x, y);
            case Left:
                return opaque(x - 1, y - 1) && !opaque(x - 1, y);
            default:
                return opaque(x, y - 1) && !opaque(x - 1, y - 1);
        }
    };

    std::vector<bool> walked(size_t(width + 1) * (height + 1));
    std::vector<Outline> outlines;
    for (int startY = 0; startY <= height; ++startY)
        for (int startX = 0; startX <= width; ++startX) {
            // Every loop has a border to the right somewhere, so those are enough to find them all.
            if (!runs(startX, startY, Right) || walked[size_t(startY) * (width + 1) + startX]) continue;
            Outline loop;
            int x = startX, y = startY, direction = Right;
            do {
                if (direction == Right) walked[size_t(y) * (width + 1) + x] = true;
                // The middle of each border: corners would make stairs of every slope.
                loop.push_back({x + stepX[direction] / 2.0f, y + stepY[direction] / 2.0f});
                x += stepX[direction];
                y += stepY[direction];
                // Pieces that touch at a corner only stay apart: turn left first.
                int turn = (direction + 1) % 4;
                while (!runs(x, y, turn)) turn = (turn + 3) % 4;
                direction = turn;
            } while (x != startX || y != startY || direction != Right);
            if (DoubleArea(loop) < 2 * SmallestPiece) continue;
            Outline outline = Simplified(std::move(loop));
            for (Point& p : outline) p = {p.x * picture.width / width, p.y * scale};
            if (outline.size() > 2) outlines.push_back(std::move(outline));
        }
    return outlines;
}
