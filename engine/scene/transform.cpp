/*
 * Works out where a node lies from its anchors, pivot, size delta, rotation and scale, and keeps
 * the results until something changes. Setters store a value and, through PlaceChanged, mark this
 * transform and those below it stale; getters that need the size, local position or matrix call
 * WorkOut first, which brings stale parents up to date before it reads them. So a transform that
 * is up to date has parents that are too, and PlaceChanged can stop at a stale one.
 */
#include "engine/scene/transform.h"

#include "engine/scene/node.h"

namespace engine {

uint64_t pictureChanges = 0;

// To the last bit, where vectors that lie close count as equal. Code that sets a place in every frame then draws no new
// picture while it stands still.
template <class Value>
static bool Differs(const Value& a, const Value& b) {
    return std::memcmp(&a, &b, sizeof(Value)) != 0;
}

void Transform::PlaceChanged() {
    if (stale) return;  // then everything below is stale already
    stale = true;
    PictureChanged();
    for (Node* child : static_cast<Node*>(this)->children) child->PlaceChanged();
}

// The point that the anchored position is measured from, as seen from the parent's pivot. With
// both anchors at 1, a parent 200 wide and its pivot at 0.5, x is (1 - 0.5) * 200 = 100.
Vec2 Transform::AnchorReference(Vec2 parentSize, Vec2 parentPivot) const {
    Vec2 anchor = anchorMin + (anchorMax - anchorMin) * pivot;
    return (anchor - parentPivot) * parentSize;
}

void Transform::WorkOut() const {
    if (above && above->stale) above->WorkOut();
    Vec2 parentSize = above ? above->size : Vec2();
    size = (anchorMax - anchorMin) * parentSize + sizeDelta;
    localPosition = anchored + AnchorReference(parentSize, above ? above->pivot : Vec2{0.5f, 0.5f});
    Matrix place = Matrix::Place(localPosition, rotation, scale);
    toWorld = above ? above->toWorld * place : place;
    stale = false;
}

const Matrix& Transform::ToWorld() const {
    if (stale) WorkOut();
    return toWorld;
}

Vec2 Transform::Size() const {
    if (stale) WorkOut();
    return size;
}

Vec3 Transform::LocalPosition() const {
    if (stale) WorkOut();
    return localPosition;
}

// Local and anchored position differ by the anchor reference alone, so the shift between two local
// positions is added to the anchored one: anchored 10 at local 60, sent to 80, becomes 30.
void Transform::SetLocalPosition(Vec3 position) { SetAnchoredPosition3D(anchored + position - LocalPosition()); }

void Transform::SetLocalRotation(const Quat& to) {
    if (Differs(std::exchange(rotation, to), to)) PlaceChanged();
}

void Transform::SetLocalScale(Vec3 to) {
    if (Differs(std::exchange(scale, to), to)) PlaceChanged();
}

void Transform::SetPosition(Vec3 position) { SetLocalPosition(above ? above->FromWorld().Point(position) : position); }

Quat Transform::Rotation() const { return above ? above->Rotation() * rotation : rotation; }

void Transform::SetRotation(const Quat& to) { SetLocalRotation(above ? above->Rotation().Inverse() * to : to); }

Vec3 Transform::Scale() const { return above ? above->Scale() * scale : scale; }

void Transform::SetScale(Vec3 to) {
    Vec3 outer = above ? above->Scale() : Vec3(1, 1, 1);
    // An axis on which the parents' scale is 0 keeps the wanted number as it is, rather than
    // divide by zero.
    auto divide = [](float a, float b) { return b == 0 ? a : a / b; };
    SetLocalScale({divide(to.x, outer.x), divide(to.y, outer.y), divide(to.z, outer.z)});
}

void Transform::SetAnchors(Vec2 min, Vec2 max) {
    if (!Differs(anchorMin, min) && !Differs(anchorMax, max)) return;
    anchorMin = min;
    anchorMax = max;
    PlaceChanged();
}

void Transform::SetPivot(Vec2 to) {
    if (Differs(std::exchange(pivot, to), to)) PlaceChanged();
}

void Transform::SetAnchoredPosition(Vec2 position) { SetAnchoredPosition3D({position, anchored.z}); }

void Transform::SetAnchoredPosition3D(Vec3 position) {
    if (Differs(std::exchange(anchored, position), position)) PlaceChanged();
}

void Transform::SetSizeDelta(Vec2 delta) {
    if (Differs(std::exchange(sizeDelta, delta), delta)) PlaceChanged();
}

void Transform::SetOffsets(Vec2 min, Vec2 max) {
    SetSizeDelta(max - min);
    // Uses the size delta just set, so the order counts: offsets 10 and 30 with pivot 0.5 give a
    // delta of 20 and a position of 20.
    SetAnchoredPosition(min + sizeDelta * pivot);
}

void Transform::SetSize(Vec2 to) {
    Vec2 between = (anchorMax - anchorMin) * (above ? above->Size() : Vec2());
    SetSizeDelta(to - between);
}

void Transform::SetInsetFromEdge(Edge edge, float inset, float length) {
    bool horizontal = edge == Edge::Left || edge == Edge::Right;
    bool far = edge == Edge::Right || edge == Edge::Top;
    auto along = [&](Vec2& v) -> float& { return horizontal ? v.x : v.y; };
    // With both anchors on the edge, the size delta is the size itself. For the right edge, inset
    // 10, length 40 and pivot 0.25, the position is -10 - 40 * 0.75 = -40, which leaves the right
    // side at -10.
    along(anchorMin) = along(anchorMax) = far ? 1.0f : 0.0f;
    along(sizeDelta) = length;
    float pivotHere = along(pivot);
    float position = far ? -inset - length * (1 - pivotHere) : inset + length * pivotHere;
    (horizontal ? anchored.x : anchored.y) = position;
    PlaceChanged();
}

Rect Transform::LocalRect() const {
    Vec2 whole = Size();
    return {-pivot.x * whole.x, -pivot.y * whole.y, whole.x, whole.y};
}

void Transform::WorldCorners(Vec3 (&corners)[4]) const {
    Rect rect = LocalRect();
    const Matrix& place = ToWorld();
    corners[0] = place.Point({rect.x, rect.y});
    corners[1] = place.Point({rect.x, rect.Top()});
    corners[2] = place.Point({rect.Right(), rect.Top()});
    corners[3] = place.Point({rect.Right(), rect.y});
}

void Transform::CopyPlace(const Transform& other) {
    // The parent stays this transform's own, and the results copied from the other one do not hold
    // under it.
    Transform* keep = above;
    *this = other;
    above = keep;
    stale = true;
}

}  // namespace engine
