/*
 * Builds triangle meshes out of rows of points. A Profile collects the points of a cross-section;
 * lofts and sweeps lay it out as rows through Add, which applies `place`, and JoinRows then
 * stitches neighbouring rows with AddTriangle. Boxes, balls and rods are lofts with ready-made
 * profiles. Points and triangles pile up until Make moves them out, so one builder can put many
 * parts into a shape.
 */
#include "engine/solid/shape_builder.h"

#include <numbers>

namespace engine {

namespace {

constexpr float QuarterTurn = std::numbers::pi_v<float> / 2;

// Of a quarter circle. Smooth normals hide the edges, so only the outline counts: a small one needs few.
int StepsFor(float radius) {
    return radius < 0.06f ? 1 : radius < 0.17f ? 2 : radius < 0.33f ? 3 : radius < 0.55f ? 4 : 6;
}

}  // namespace

Profile& Profile::To(Vec2 at, const Finish& finish) {
    points.push_back({at, finish});
    return *this;
}

Profile& Profile::Round(Vec2 radii, const Finish& finish) {
    // There must be a point to start from. It is copied, as To may move the points in memory.
    // Radii of 0.1 take two steps, to (0.029, 0.071) and (0.1, 0.1) from here.
    Vec2 from = points.back().at;
    for (int steps = StepsFor(std::max(radii.x, radii.y)), i = 1; i <= steps; ++i) {
        float angle = QuarterTurn * i / steps;
        To(from + radii * Vec2{1 - std::cos(angle), std::sin(angle)}, finish);
    }
    return *this;
}

Profile& Profile::Flare(Vec2 radii, const Finish& finish) {
    Vec2 from = points.back().at;
    for (int steps = StepsFor(std::max(radii.x, radii.y)), i = 1; i <= steps; ++i) {
        float angle = QuarterTurn * i / steps;
        To(from + radii * Vec2{-std::sin(angle), 1 - std::cos(angle)}, finish);
    }
    return *this;
}

// The longer of the two sides has more say, so that a flat face stays flat up to its bevel.
Vec2 Profile::NormalAt(size_t index) const {
    // At an end, or beside a point given twice, one of the two sides is zero and the other alone
    // decides; this is what makes an edge sharp.
    Vec2 before = points[index].at - points[index == 0 ? 0 : index - 1].at;
    Vec2 after = points[std::min(index + 1, points.size() - 1)].at - points[index].at;
    // Sides of length 4 and 1 count 8 to 1 here, as each length is multiplied by its own root.
    Vec2 along = before * std::sqrt(before.Length()) + after * std::sqrt(after.Length());
    return (Vec2{-along.y, along.x} * 1000).Normalised();
}

void ShapeBuilder::AddLoft(Vec2 size, float radius, const Profile& profile) {
    if (profile.Points().empty()) return;
    size_t first = points.size();
    int steps = StepsFor(radius);
    auto addRing = [&](float inset, float y, Vec2 normal, const Finish& finish, float spread) {
        // Further in, the corner's radius shrinks down to 0. For a size of 2 and a radius of 0.3,
        // an inset of 0.1 leaves a radius of 0.2 around a corner centre at 0.7, which reaches 0.9.
        float round = std::max(radius - inset, 0.0f);
        Vec2 corner = size / 2 - Vec2{inset + round, inset + round};
        for (int quarter = 0; quarter < 4; ++quarter)
            for (int step = 0; step <= steps; ++step) {
                float angle = QuarterTurn * (quarter + static_cast<float>(step) / steps);
                Vec2 out{std::cos(angle), std::sin(angle)};
                Vec2 side{quarter == 0 || quarter == 3 ? 1.0f : -1.0f, quarter < 2 ? 1.0f : -1.0f};
                Vec2 at = (corner * side + out * round) * spread;
                Add({at.x, y, at.y}, {-normal.x * out.x, normal.y, -normal.x * out.y}, finish);
            }
    };
    for (size_t i = 0; i < profile.Points().size(); ++i) {
        const Profile::Point& point = profile.Points()[i];
        bool isLast = i + 1 == profile.Points().size();
        addRing(point.at.x, point.at.y, isLast ? Vec2{0, 1} : profile.NormalAt(i), point.finish, 1);
    }
    // A ring spread by 0 is the middle point many times over, which closes the top. The lower end
    // stays open unless the profile begins in the middle, as AddRod's does.
    addRing(0, profile.Points().back().at.y, {0, 1}, profile.Points().back().finish, 0);
    JoinRows(first, 4 * (steps + 1), true);
}

void ShapeBuilder::AddBox(Vec3 size, float radius, float bevel, const Finish& finish) {
    Profile profile;
    profile.To({0, 0}, finish).To({0, size.y - bevel}, finish).Round({bevel, bevel}, finish);
    AddLoft({size.x, size.z}, radius, profile);
}

void ShapeBuilder::AddRod(float length, float radius, float bevel, const Finish& finish) {
    Profile profile;
    // Starts in the middle of the underside, which closes it. With a bevel equal to the radius, as
    // in a ball, the next point is that middle already.
    if (bevel < radius) profile.To({radius, -length / 2}, finish);
    profile.To({bevel, -length / 2}, finish).Flare({bevel, bevel}, finish);
    // When the bevels take up exactly the length, Flare has ended where Round begins.
    if (length > 2 * bevel) profile.To({0, length / 2 - bevel}, finish);
    AddLoft({2 * radius, 2 * radius}, radius, profile.Round({bevel, bevel}, finish));
}

void ShapeBuilder::AddSweep(const Profile& profile, const std::vector<Matrix>& way) {
    std::vector<ShapePoint> section;
    for (size_t i = 0; i < profile.Points().size(); ++i)
        section.push_back({profile.Points()[i].at, profile.NormalAt(i), profile.Points()[i].finish});
    AddSweep(section, way);
}

void ShapeBuilder::AddSweep(const std::vector<ShapePoint>& section, const std::vector<Matrix>& way) {
    size_t first = points.size();
    for (const Matrix& stop : way)
        for (const ShapePoint& point : section) Add(stop.Point(point.at), stop.Direction(point.normal), point.finish);
    JoinRows(first, section.size(), false);
}

void ShapeBuilder::Add(Vec3 at, Vec3 normal, const Finish& finish) {
    points.push_back({place.Point(at), place.Direction(normal).Normalised(), finish});
}

void ShapeBuilder::JoinRows(size_t first, size_t rowLength, bool closed) {
    // An empty section adds no points, so this loop does not start with a step of 0.
    for (size_t row = first + rowLength; row < points.size(); row += rowLength)
        for (size_t i = 0; i + !closed < rowLength; ++i) {
            auto here = static_cast<uint32_t>(row + i), next = static_cast<uint32_t>(row + (i + 1) % rowLength);
            auto back = static_cast<uint32_t>(rowLength);
            AddTriangle(here - back, next - back, next);
            AddTriangle(here - back, next, here);
        }
}

// Turned to the side that its normals look to. One without an area is left out.
void ShapeBuilder::AddTriangle(uint32_t a, uint32_t b, uint32_t c) {
    Vec3 face = Cross(points[b].at - points[a].at, points[c].at - points[a].at);
    // Points given twice and the closing ring make such triangles.
    if (face.SquaredLength() < 1e-12f) return;
    if (Dot(face, points[a].normal + points[b].normal + points[c].normal) < 0) std::swap(b, c);
    triangles.insert(triangles.end(), {a, b, c});
}

std::unique_ptr<SolidShape> ShapeBuilder::Make() {
    return std::make_unique<SolidShape>(std::exchange(points, {}), std::exchange(triangles, {}));
}

Ref<SolidShape> ShapeBuilder::Keep() { return Assets::Current().Keep(Make()); }

}  // namespace engine
