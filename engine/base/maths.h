// Vectors, rotations and boxes in single precision. Space is left-handed with y up; user interface and town lie in the
// x-y plane, and greater z is farther away. Angles are degrees.
#pragma once

#include <cmath>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;
    Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
    Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(float s) const { return {x * s, y * s}; }
    Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
    Vec2 operator/(float s) const { return {x / s, y / s}; }
    Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    Vec2& operator*=(float s) { return *this = *this * s; }
    float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    Vec2 Normalised() const;  // zero for lengths up to 1e-5
    // Vectors are equal when they lie closer than a squared distance of 1e-10.
    friend bool operator==(Vec2 a, Vec2 b) { return (a - b).SquaredLength() < 1e-10f; }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;
    Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    Vec2 XY() const { return {x, y}; }
    Vec3 operator+(Vec3 b) const { return {x + b.x, y + b.y, z + b.z}; }
    Vec3 operator-(Vec3 b) const { return {x - b.x, y - b.y, z - b.z}; }
    Vec3 operator-() const { return {-x, -y, -z}; }
    Vec3 operator*(float s) const { return {x * s, y * s, z * s}; }
    Vec3 operator*(Vec3 b) const { return {x * b.x, y * b.y, z * b.z}; }
    Vec3 operator/(float s) const { return {x / s, y / s, z / s}; }
    Vec3& operator+=(Vec3 b) { return *this = *this + b; }
    Vec3& operator-=(Vec3 b) { return *this = *this - b; }
    Vec3& operator*=(float s) { return *this = *this * s; }
    float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    Vec3 Normalised() const;
    friend bool operator==(Vec3 a, Vec3 b) { return (a - b).SquaredLength() < 1e-10f; }
};

struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;
};

float Dot(Vec2 a, Vec2 b);
float Dot(Vec3 a, Vec3 b);
Vec3 Cross(Vec3 a, Vec3 b);

// A rotation.
struct Quat {
    float x = 0, y = 0, z = 0, w = 1;
    // Turns about z first, then x, then y. Positive yaw (y) turns (0, 0, 1) towards (1, 0, 0).
    static Quat Euler(Vec3 degrees);
    static Quat AngleAxis(float degrees, Vec3 axis);
    static Quat Look(Vec3 forward, Vec3 up = {0, 1, 0});
    Vec3 EulerDegrees() const;  // each in [0, 360)
    void ToAngleAxis(float& degrees, Vec3& axis) const;
    Quat Inverse() const { return {-x, -y, -z, w}; }
    Quat operator*(const Quat& b) const;  // b first, then this
    Vec3 operator*(Vec3 v) const;
    friend bool operator==(const Quat& a, const Quat& b);
};
Quat Slerp(const Quat& a, const Quat& b, float t);
Quat NormalisedLerp(const Quat& a, const Quat& b, float t);

// An affine placement: three axes (columns, scaled) and an origin.
struct Matrix {
    Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin;
    static Matrix Place(Vec3 position, const Quat& rotation, Vec3 scale);
    Vec3 Point(Vec3 p) const { return right * p.x + up * p.y + forward * p.z + origin; }
    Vec3 Direction(Vec3 d) const { return right * d.x + up * d.y + forward * d.z; }
    Matrix operator*(const Matrix& b) const;  // b first, then this
    // An axis of scale 0 maps to 0, so that a flat panel still answers.
    Matrix Inverse() const;
};

// Bottom left corner and size; left and bottom edges are in, right and top edges are out.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Size() const { return {width, height}; }
    Vec2 Centre() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
};

// Red, green, blue and opacity, 0 to 1.
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;
    Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Colour operator*(const Colour& c) const { return {r * c.r, g * c.g, b * c.b, a * c.a}; }
    friend bool operator==(const Colour& a, const Colour& b) = default;
};

inline float Clamp(float value, float low, float high) { return value < low ? low : value > high ? high : value; }
inline int Clamp(int value, int low, int high) { return value < low ? low : value > high ? high : value; }
inline float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }
inline float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
inline float Lerp(float a, float b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * Clamp01(t); }
inline Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * Clamp01(t); }

// Equal but for rounding errors.
bool NearlyEqual(float a, float b);
// The way from one angle to another by the shorter turn, in (-180, 180].
float ShortestTurn(float fromDegrees, float toDegrees);
// A step of at most that length; it ends on the target and never beyond.
float MoveTowards(float value, float target, float step);
Vec2 MoveTowards(Vec2 value, Vec2 target, float step);
Vec3 MoveTowards(Vec3 value, Vec3 target, float step);
// Follow a target like a damped spring, there in about the smoothing time. Keep the speed between the calls.
float SmoothDamp(float value, float target, float& speed, float smoothingTime, float frameTime);

}  // namespace engine
