/*
 * Computes with vectors, unit quaternions and affine matrices, and moves values towards targets
 * over time. Quaternions are built from angles, an axis or a view direction. They are expected to
 * have length 1, because rotating a vector and inverting skip any division by the length.
 * Constructions that could drift from that length pass through UnitQuat, and a direction too short
 * to use yields the identity or a zero vector, which callers test for. State lives with the
 * caller: SmoothDamp updates the speed handed to it.
 */
#include "engine/base/maths.h"

#include <algorithm>

namespace engine {

namespace {

constexpr float DegreesPerRadian = 57.29578f;
constexpr float ShortestDirection = 1e-5f;  // below it a vector points nowhere

float DotOf(const Quat& a, const Quat& b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

// A sum that cancels out has no direction, so it becomes the identity, the default of Quat.
Quat UnitQuat(const Quat& q) {
    float length = std::sqrt(DotOf(q, q));
    if (length <= ShortestDirection) return {};
    return {q.x / length, q.y / length, q.z / length, q.w / length};
}

Quat WeightedSum(const Quat& a, float weightA, const Quat& b, float weightB) {
    return UnitQuat({a.x * weightA + b.x * weightB, a.y * weightA + b.y * weightB, a.z * weightA + b.z * weightB,
                     a.w * weightA + b.w * weightB});
}

// The rotation whose axes these are; they must be of length 1 and stand upright on each other.
Quat FromAxes(Vec3 right, Vec3 up, Vec3 forward) {
    // For such axes 1 + trace is four times w squared, and each branch gives the quaternion times
    // four of its leading component, a factor UnitQuat removes. No turn has trace 3 and gives (0,
    // 0, 0, 4), so w = 1. A half turn about y has trace -1 and gives (0, 4, 0, 0), so y = 1.
    float trace = right.x + up.y + forward.z;
    // Divide by the largest component, so that no precision is lost.
    if (trace > 0) return UnitQuat({up.z - forward.y, forward.x - right.z, right.y - up.x, 1 + trace});
    if (right.x >= up.y && right.x >= forward.z)
        return UnitQuat({1 + right.x - up.y - forward.z, right.y + up.x, right.z + forward.x, up.z - forward.y});
    if (up.y >= forward.z)
        return UnitQuat({right.y + up.x, 1 + up.y - right.x - forward.z, up.z + forward.y, forward.x - right.z});
    return UnitQuat({right.z + forward.x, up.z + forward.y, 1 + forward.z - right.x - up.y, right.y - up.x});
}

// Into [0, 360), where a rounding error below 0 counts as 0 and not as nearly a full turn.
float PositiveDegrees(float radians) {
    float degrees = radians * DegreesPerRadian;
    // The angles come from atan2 and lie within -180 to 180, so adding one turn is enough: -90
    // becomes 270.
    if (degrees < -1e-4f) return degrees + 360;
    return degrees < 0 ? 0 : degrees;
}

}  // namespace

Vec2 Vec2::Normalised() const {
    float length = Length();
    return length > ShortestDirection ? *this / length : Vec2();
}

Vec3 Vec3::Normalised() const {
    float length = Length();
    // Length 0 and NaN both fail the comparison, so neither is divided by.
    return length > ShortestDirection ? *this / length : Vec3();
}

float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The order counts: y cross z is x, which is why Look takes up cross forward as right.
Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

Quat Quat::Euler(Vec3 degrees) {
    Vec3 half = degrees * (0.5f / DegreesPerRadian);
    Quat x{std::sin(half.x), 0, 0, std::cos(half.x)};
    Quat y{0, std::sin(half.y), 0, std::cos(half.y)};
    Quat z{0, 0, std::sin(half.z), std::cos(half.z)};
    // The right-hand factor acts first. A yaw of 90 alone is (0, 0.707, 0, 0.707) and takes (0, 0,
    // 1) to (1, 0, 0).
    return y * x * z;
}

Quat Quat::AngleAxis(float degrees, Vec3 axis) {
    Vec3 unit = axis.Normalised();
    // Normalised returns an exact zero for a useless axis, so comparing with 0 is enough; the
    // angle is then ignored.
    if (unit.SquaredLength() == 0) return {};
    float half = degrees * (0.5f / DegreesPerRadian);
    unit *= std::sin(half);
    return {unit.x, unit.y, unit.z, std::cos(half)};
}

Quat Quat::Look(Vec3 forward, Vec3 up) {
    forward = forward.Normalised();
    if (forward.SquaredLength() == 0) return {};
    Vec3 right = Cross(up, forward).Normalised();
    // Up along the view direction leaves no right. World y is tried next, and x when the view
    // itself is vertical.
    if (right.SquaredLength() == 0) right = Cross({0, 1, 0}, forward).Normalised();
    if (right.SquaredLength() == 0) right = {1, 0, 0};
    // Up is computed anew, since the one passed in need not be perpendicular to forward. Looking
    // along (0, 1, 0) by default gives right (1, 0, 0) and up (0, 0, -1).
    return FromAxes(right, Cross(forward, right), forward);
}

Vec3 Quat::EulerDegrees() const {
    Vec3 right = *this * Vec3(1, 0, 0), up = *this * Vec3(0, 1, 0), forward = *this * Vec3(0, 0, 1);
    float level = std::sqrt(forward.x * forward.x + forward.z * forward.z);
    // Positive pitch looks down. As level is never negative, pitch stays within a quarter turn
    // either way: forward.y = 0.5 is -30 and is returned as 330.
    float pitch = std::atan2(-forward.y, level);
    // Looking straight up or down, yaw and roll turn about the same line: all of it counts as yaw.
    float yaw = level > 1e-6f ? std::atan2(forward.x, forward.z) : std::atan2(-right.z, right.x);
    // What is left once yaw is taken back is the roll.
    float sine = std::sin(yaw), cosine = std::cos(yaw);
    // Both axes are measured against (cosine, 0, -sine), the right axis after yaw alone, which
    // pitch leaves in place.
    float roll = std::atan2(up.z * sine - up.x * cosine, right.x * cosine - right.z * sine);
    return {PositiveDegrees(pitch), PositiveDegrees(yaw), PositiveDegrees(roll)};
}

void Quat::ToAngleAxis(float& degrees, Vec3& axis) const {
    Vec3 part{x, y, z};
    float length = part.Length();
    // Unlike acos, atan2 bears a w that rounding has pushed past 1. The result lies between 0 and
    // 360.
    degrees = 2 * std::atan2(length, w) * DegreesPerRadian;
    axis = length > 0 ? part / length : Vec3(1, 0, 0);
}

Quat Quat::operator*(const Quat& b) const {
    return {w * b.x + x * b.w + y * b.z - z * b.y, w * b.y + y * b.w + z * b.x - x * b.z,
            w * b.z + z * b.w + x * b.y - y * b.x, w * b.w - x * b.x - y * b.y - z * b.z};
}

Vec3 Quat::operator*(Vec3 v) const {
    Vec3 part{x, y, z};
    Vec3 twist = Cross(part, v) * 2;
    return v + twist * w + Cross(part, twist);
}

// A quaternion and its negative are the same rotation, hence the absolute value. The limit lets
// rotations about 0.16 degrees apart count as equal.
bool operator==(const Quat& a, const Quat& b) { return std::abs(DotOf(a, b)) > 0.999999f; }

Quat NormalisedLerp(const Quat& a, const Quat& b, float t) {
    t = Clamp01(t);
    // Negating the weight of b takes the shorter way round without changing the rotation that b
    // stands for.
    return WeightedSum(a, 1 - t, b, DotOf(a, b) < 0 ? -t : t);
}

Quat Slerp(const Quat& a, const Quat& b, float t) {
    t = Clamp01(t);
    float cosine = DotOf(a, b);
    float side = cosine < 0 ? -1.0f : 1.0f;
    cosine *= side;
    // Close rotations have a sine near 0, and rounding can lift the cosine above 1, where acos
    // fails. The straight blend is near enough here.
    if (cosine > 0.9995f) return NormalisedLerp(a, b, t);
    float angle = std::acos(cosine);
    // The usual division by the sine of the angle is left out, because WeightedSum normalises
    // anyway.
    return WeightedSum(a, std::sin((1 - t) * angle), b, std::sin(t * angle) * side);
}

Matrix Matrix::Place(Vec3 position, const Quat& rotation, Vec3 scale) {
    return {rotation * Vec3(scale.x, 0, 0), rotation * Vec3(0, scale.y, 0), rotation * Vec3(0, 0, scale.z), position};
}

Matrix Matrix::operator*(const Matrix& b) const {
    // The axes go through Direction, which ignores the origin, and only the origin goes through
    // Point.
    return {Direction(b.right), Direction(b.up), Direction(b.forward), Point(b.origin)};
}

// Split the axes into perpendicular unit directions and what each axis has of them, and solve from the last to the
// first. An axis that adds no direction of its own, since it or a parent is flat, keeps none and maps to 0. Forward
// gives way first: what lies in a flattened panel is found in the panel's own plane.
Matrix Matrix::Inverse() const {
    auto direction = [](Vec3 rest, Vec3 axis, float& length) {
        length = rest.Length();
        // Measured against the axis itself, so a tiny but sound scale is not mistaken for a flat
        // one.
        if (length > 1e-5f * axis.Length() && length > 1e-15f) return rest / length;
        length = 0;
        return Vec3();
    };
    float lengthX, lengthY, lengthZ;
    Vec3 x = direction(right, right, lengthX);
    float upOnX = Dot(up, x);
    Vec3 y = direction(up - x * upOnX, up, lengthY);
    float forwardOnX = Dot(forward, x), forwardOnY = Dot(forward, y);
    Vec3 z = direction(forward - x * forwardOnX - y * forwardOnY, forward, lengthZ);

    // With scale (2, 1, 0) and no rotation, local (3, 0, 5) is placed at (6, 0, 0), and the
    // inverse returns (3, 0, 0).
    Vec3 rowZ = lengthZ > 0 ? z / lengthZ : Vec3();
    Vec3 rowY = lengthY > 0 ? (y - rowZ * forwardOnY) / lengthY : Vec3();
    Vec3 rowX = lengthX > 0 ? (x - rowY * upOnX - rowZ * forwardOnX) / lengthX : Vec3();
    Matrix inverse{{rowX.x, rowY.x, rowZ.x}, {rowX.y, rowY.y, rowZ.y}, {rowX.z, rowY.z, rowZ.z}, {}};
    // Needs the finished axes: the origin must be carried back through them before it is negated.
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}

bool NearlyEqual(float a, float b) {
    constexpr float SmallestFloat = 1.401298e-45f;
    // The tolerance grows with the larger number: 1000 equals 1000.0005, but 0 does not equal
    // 1e-7. The floor is what makes 0 equal 0.
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), SmallestFloat * 8);
}

float ShortestTurn(float fromDegrees, float toDegrees) {
    // The remainder lies between -360 and 360, so one correction is enough. From 350 to 10 it is
    // -340, which becomes 20.
    float turn = std::fmod(toDegrees - fromDegrees, 360.0f);
    if (turn > 180) return turn - 360;
    return turn <= -180 ? turn + 360 : turn;
}

float MoveTowards(float value, float target, float step) {
    float way = target - value;
    if (std::abs(way) <= step) return target;
    return way < 0 ? value - step : value + step;
}

Vec3 MoveTowards(Vec3 value, Vec3 target, float step) {
    Vec3 way = target - value;
    float length = way.Length();
    // The test for length 0 prevents a division by zero when the step is negative.
    return length <= step || length == 0 ? target : value + way / length * step;
}

Vec2 MoveTowards(Vec2 value, Vec2 target, float step) { return MoveTowards(Vec3(value), Vec3(target), step).XY(); }

float SmoothDamp(float value, float target, float& speed, float smoothingTime, float frameTime) {
    float omega = 2 / std::max(smoothingTime, 1e-4f);
    float x = omega * frameTime;
    // Approximates exp(-x), and stays between 0 and 1 however long the frame is. From 0 to 10 at
    // rest, with smoothing time 1 and frame time 0.1, x is 0.2 and decay 0.819; the value becomes
    // about 0.17 and the speed 3.28.
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    float offset = value - target;
    float drift = (speed + omega * offset) * frameTime;
    speed = (speed - omega * drift) * decay;
    float next = target + (offset + drift) * decay;
    // A step that crosses the target ends there at rest, so the value does not swing back.
    bool overshot = offset > 0 ? next < target : offset < 0 && next > target;
    if (!overshot) return next;
    speed = 0;
    return target;
}

}  // namespace engine
