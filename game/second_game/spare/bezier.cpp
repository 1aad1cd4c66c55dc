/*
 * Samples a Bezier curve into a line of points and sends a node along it with a tween. The three
 * PlayAni differ in where the control points come from: the caller, the component, or the
 * component's shape fitted between two given ends; all of them finish in Move.
 */
#include "game/second_game/spare/bezier.h"

#include <numbers>
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/motion/tween.h"
#include "engine/scene/fields.h"

namespace second_game {

// One point without exactly three readable numbers rejects the whole text.
static std::optional<Bezier::Points> ReadPoints(TextView text) {
    Bezier::Points points;
    for (const Text& point : Split(text, ";")) {
        List<Text> words = Split(Trim(point), " ");
        if (words.size() != 3) return std::nullopt;
        std::optional<float> x = ParseFloat(words[0]), y = ParseFloat(words[1]), z = ParseFloat(words[2]);
        if (!x || !y || !z) return std::nullopt;
        points.push_back({*x, *y, *z});
    }
    // Equal ends are refused, and with them a single point, because CalculateTransformMatrix
    // divides by the distance between the ends.
    return points.front() == points.back() ? std::nullopt : std::optional(points);
}

void Bezier::Fields(FieldList& f) { f("controlPoints", controlPoints, ReadPoints); }

Vec3 Bezier::CalculateBezierPoint(float t, Points pList) {
    // Each pass moves every point towards its right neighbour by the share t and drops the last,
    // until one is left. With x of 0, 1, 4 and t = 0.5 the passes give 0.5, 2.5 and then 1.5.
    // Going upwards matters: the neighbour must still have its old value. The list is a copy, so
    // the caller's points stay.
    for (; pList.size() > 1; pList.pop_back())
        for (size_t i = 0; i + 1 < pList.size(); ++i) pList[i] += (pList[i + 1] - pList[i]) * t;
    return pList.empty() ? Vec3() : pList[0];
}

Bezier::Points Bezier::GetBeziers(int pointCount, const Points& pList) {
    Points line{pList.at(0)};
    // Five points give t = 0.25, 0.5 and 0.75 here; the ends are taken over exactly instead of
    // being computed.
    for (int i = 1; i < pointCount - 1; ++i) line.push_back(CalculateBezierPoint(float(i) / (pointCount - 1), pList));
    line.push_back(pList.back());
    return line;
}

Matrix Bezier::CalculateTransformMatrix(Vec3 A0, Vec3 A1, Vec3 B0, Vec3 B1) {
    Vec3 a = A1 - A0, b = B1 - B0, axis = Cross(a, b).Normalised();
    // Rounding can push the product slightly past 1, where acos would give NaN.
    float degrees =
        std::acos(Clamp(Dot(a.Normalised(), b.Normalised()), -1.0f, 1.0f)) * 180 / std::numbers::pi_v<float>;
    if (axis == Vec3()) axis = a.XY() == Vec2() ? Vec3(1, 0, 0) : Vec3(0, 0, 1);  // the lines are parallel
    float scale = b.Length() / a.Length();
    Matrix matrix = Matrix::Place({}, Quat::AngleAxis(degrees, axis), {scale, scale, scale});
    // The origin is still zero when A0 is mapped, so the difference is just the shift that brings
    // A0 onto B0.
    matrix.origin = B0 - matrix.Point(A0);
    return matrix;
}

void Bezier::PlayAni(Ref<Node> go, const Points& posList, float duration, int pointCount, Function<void()> onComplete) {
    KillTweens(go);
    Move(go, GetBeziers(pointCount, posList), duration, onComplete);
}

void Bezier::PlayAni(Ref<Node> go, float duration, int pointCount, Function<void()> onComplete) {
    Move(go, GetBeziers(pointCount, controlPoints), duration, onComplete);
}

void Bezier::PlayAni(Ref<Node> go, Vec3 sPoint, Vec3 ePoint, float duration, int pointCount,
                     Function<void()> onComplete) {
    Matrix matrix = CalculateTransformMatrix(controlPoints.front(), controlPoints.back(), sPoint, ePoint);
    Points placed;
    for (Vec3 point : controlPoints) placed.push_back(matrix.Point(point));
    // The ends are set again because the matrix may miss them by a rounding error.
    placed.front() = sPoint;
    placed.back() = ePoint;
    Move(go, GetBeziers(pointCount, placed), duration, onComplete);
}

void Bezier::Move(Ref<Node> go, const Points& line, float duration, Function<void()> onComplete) const {
    go->SetPosition(line[0]);
    MoveAlong(go, line, duration, PathShape::Straight).Ease(aniCurve).OnComplete(go, [onComplete] { onComplete(); });
}

}  // namespace second_game
