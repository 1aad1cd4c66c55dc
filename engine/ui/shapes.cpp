/*
 * Turns shapes into painter calls: ellipses, glows, rings, polygons and curves. Shape::Draw
 * applies the tint and hands the node's rectangle to the DrawIn of the derived class. Shapes made
 * of points first get their path from Course, which bends it if asked and moves it to the middle
 * of the area. Paths are built anew at every draw in scratch lists, so nothing here has to be kept
 * in step with the fields.
 */
#include "engine/ui/shapes.h"

#include <numbers>

#include "engine/draw/look_words.h"
#include "engine/draw/painter.h"

namespace engine {

namespace {

constexpr int PiecesOfRim = 96;
constexpr int PiecesOfBend = 12;
constexpr float MarkLineWidth = 0.24f;  // times its size

// The spline between b and c that also heads from a and on to d.
Vec2 OnBend(Vec2 a, Vec2 b, Vec2 c, Vec2 d, float t) {
    // A cubic in t, nested to save multiplications. At t = 0 it is b; at t = 1 the parts of a and
    // d cancel out and leave c, so neighbouring pieces meet in the given points.
    return b + ((c - a) + ((a * 2 - b * 5 + c * 4 - d) + (d - a + (b - c) * 3) * t) * t) * (t / 2);
}

Scratch<Vec2> BentThrough(const std::vector<Vec2>& points, bool closed) {
    int count = static_cast<int>(points.size());
    // The spline needs a neighbour on both sides of a span. A closed path wraps around, so -1 is
    // the last point; an open one repeats its end points.
    auto at = [&](int i) { return points[closed ? (i + count) % count : Clamp(i, 0, count - 1)]; };
    Scratch<Vec2> bent;
    // A span stops one piece short of its end, which is the start of the next. Three points make
    // 36 when closed, and 2 * 12 + 1 = 25 when open.
    for (int i = 0; i < (closed ? count : count - 1); ++i)
        for (int piece = 0; piece < PiecesOfBend; ++piece)
            bent.push_back(OnBend(at(i - 1), at(i), at(i + 1), at(i + 2), static_cast<float>(piece) / PiecesOfBend));
    if (!closed) bent.push_back(points.back());
    return bent;
}

Scratch<Vec2> RimOf(Rect area) {
    Scratch<Vec2> rim;
    // Runs to PiecesOfRim inclusive, so that the last point falls on the first and the curve
    // closes. It starts at the top and goes clockwise, as sine is x and cosine is y.
    for (int i = 0; i <= PiecesOfRim; ++i) {
        float turn = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / PiecesOfRim;
        rim.push_back(area.Centre() + Vec2{std::sin(turn), std::cos(turn)} * area.Size() / 2);
    }
    return rim;
}

}  // namespace

void Shape::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("face", face, ReadGradient);
}

void Shape::Draw(Painter& painter) {
    painter.TintMore(colour);
    DrawIn(painter, node->LocalRect());
}

void Ellipse::Fields(FieldList& f) {
    Shape::Fields(f);
    f("blur", blur);
    f("edge", edge, ReadLine);
    f("dash", dash);
}

void Ellipse::DrawIn(Painter& painter, Rect area) const {
    if (area.width <= 0 || area.height <= 0) return;
    painter.DrawEllipse(area.Centre(), area.Size() / 2, face, blur);
    if (edge->width > 0) painter.DrawCurve(RimOf(area), edge->width, edge->colour, dash->x, dash->y);
}

void Glow::Fields(FieldList& f) {
    Shape::Fields(f);
    f("adds", adds);
}

void Glow::DrawIn(Painter& painter, Rect area) const {
    painter.Glow(adds);
    // The rim keeps the hue of the second colour and loses only its alpha, so the light fades
    // towards that hue.
    painter.DrawGlow(area.Centre(), area.Size() / 2, face->top, face->bottom.WithAlpha(0));
    // Adding is a mode of the painter, and would otherwise carry over to what is drawn next.
    painter.Glow(false);
}

void Ring::Fields(FieldList& f) {
    Shape::Fields(f);
    f("width", width);
    f("part", part);
}

void Ring::DrawIn(Painter& painter, Rect area) const {
    // The shorter side gives the radius, so the ring stays round in an oblong node.
    painter.DrawRing(area.Centre(), std::min(area.width, area.height) / 2, width, face, part);
}

void PointShape::Fields(FieldList& f) {
    Shape::Fields(f);
    f("points", points, ReadPoints);
    f("smooth", smooth);
}

Scratch<Vec2> PointShape::Course(Rect area, bool closed) const {
    // Two points have nothing to bend around, and stay a straight line.
    bool bends = smooth && points->size() > 2;
    Scratch<Vec2> course = bends ? BentThrough(points, closed) : Scratch<Vec2>();
    if (!bends) course.assign(points->begin(), points->end());
    for (Vec2& point : course) point += area.Centre();
    return course;
}

void Polygon::DrawIn(Painter& painter, Rect area) const { painter.DrawPolygon(Course(area, true), face); }

void Stroke::Fields(FieldList& f) {
    PointShape::Fields(f);
    f("width", width);
    f("dash", dash);
}

void Stroke::DrawIn(Painter& painter, Rect area) const {
    painter.DrawCurve(Course(area, false), width, face, dash->x, dash->y);
}

void Stripes::Fields(FieldList& f) {
    Shape::Fields(f);
    f("width", width);
    f("gap", gap);
    f("lying", lying);
    f("radius", radius, ReadCorners);
}

void Stripes::DrawIn(Painter& painter, Rect area) const {
    // The loop advances by this sum: at 0 it would never end, and a tiny one would draw a flood of
    // bars.
    if (width + gap < 1) return;
    // The last bar may reach beyond the area. With a width and gap of 24 in a length of 100, bars
    // begin at 0, 48 and 96, and the clip leaves 4 units of the third.
    painter.OpenClip(area, radius);
    for (float along = 0; along < (lying ? area.height : area.width); along += width + gap) {
        Rect bar = lying ? Rect{area.x, area.Top() - along - width, area.width, width}
                         : Rect{area.x + along, area.y, width, area.height};
        painter.DrawSurface(bar, {.face = face});
    }
    painter.CloseClip();
}

void Mark::Fields(FieldList& f) {
    Shape::Fields(f);
    f("sign", sign, {"tick", "cross", "plus", "minus", "pause", "left", "right"});
    f("width", width);
}

void Mark::DrawIn(Painter& painter, Rect area) const {
    float size = std::min(area.width, area.height), thickness = width > 0 ? width : MarkLineWidth * size;
    // In a square from -1 to 1.
    auto line = [&](std::initializer_list<Vec2> points) {
        Scratch<Vec2> course;
        // Pulled in by half the thickness, so that the line's outside stays in the square. For a
        // size of 50 the line is 12 thick and its points lie up to 19 from the middle; 19 + 6 is
        // 25.
        for (Vec2 point : points) course.push_back(area.Centre() + point * ((size - thickness) / 2));
        painter.DrawCurve(course, thickness, face);
    };
    switch (*sign) {
        case Sign::Tick:
            return line({{-1, -0.02f}, {-0.32f, -0.72f}, {1, 0.74f}});
        case Sign::Cross:
            line({{-1, -1}, {1, 1}});
            return line({{-1, 1}, {1, -1}});
        case Sign::Plus:
            line({{-1, 0}, {1, 0}});
            return line({{0, -1}, {0, 1}});
        case Sign::Minus:
            return line({{-1, 0}, {1, 0}});
        case Sign::Pause:
            line({{-0.7f, -1}, {-0.7f, 1}});
            return line({{0.7f, -1}, {0.7f, 1}});
        case Sign::Left:
            return line({{0.4f, 1}, {-0.6f, 0}, {0.4f, -1}});
        case Sign::Right:
            return line({{-0.4f, 1}, {0.6f, 0}, {-0.4f, -1}});
    }
}

}  // namespace engine
