// Where a node is: its place in its parent, in the world, and its rectangle.
//
// Every node has a rectangle around its pivot. Its corners hang on anchors, which are fractions of the parent's
// rectangle; between equal anchors the size is the size delta, between different ones it follows the parent. A node of
// no size in the middle of its parent is simply a point with a local position.
#pragma once

#include "engine/base/maths.h"
#include "engine/scene/picture.h"

namespace engine {

class Node;

enum class Edge { Left, Right, Bottom, Top };

class Transform {
public:
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    const Quat& LocalRotation() const { return rotation; }
    void SetLocalRotation(const Quat& rotation);
    Vec3 LocalEuler() const { return rotation.EulerDegrees(); }
    void SetLocalEuler(Vec3 degrees) { SetLocalRotation(Quat::Euler(degrees)); }
    Vec3 LocalScale() const { return scale; }
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float all) { SetLocalScale(Vec3(all, all, all)); }

    Vec3 Position() const { return ToWorld().origin; }
    void SetPosition(Vec3 position);
    Quat Rotation() const;
    void SetRotation(const Quat& rotation);
    Vec3 Euler() const { return Rotation().EulerDegrees(); }
    void SetEuler(Vec3 degrees) { SetRotation(Quat::Euler(degrees)); }
    Vec3 Scale() const;
    void SetScale(Vec3 scale);
    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }

    // Local points to the world and back: `ToWorld().Point(p)`, `FromWorld().Direction(d)`.
    const Matrix& ToWorld() const;
    Matrix FromWorld() const { return ToWorld().Inverse(); }

    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 pivot);
    // The pivot's distance from the anchors.
    Vec2 AnchoredPosition() const { return anchored.XY(); }
    void SetAnchoredPosition(Vec2 position);
    Vec3 AnchoredPosition3D() const { return anchored; }
    void SetAnchoredPosition3D(Vec3 position);
    // How much larger the rectangle is than the space between its anchors.
    Vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vec2 delta);
    // The corners' distances from their anchors.
    Vec2 OffsetMin() const { return anchored.XY() - sizeDelta * pivot; }
    Vec2 OffsetMax() const { return anchored.XY() + sizeDelta * (Vec2{1, 1} - pivot); }
    void SetOffsets(Vec2 min, Vec2 max);
    // This size, whatever the anchors are.
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    // Hangs one side on the parent's edge, `inset` inside it, and gives it this size.
    void SetInsetFromEdge(Edge edge, float inset, float size);

    Vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    // The rectangle in local points: the pivot is at (0, 0).
    Rect LocalRect() const;
    // Bottom left, top left, top right, bottom right.
    void WorldCorners(Vec3 (&corners)[4]) const;
    Vec3 WorldCentre() const { return ToWorld().Point(LocalRect().Centre()); }

protected:
    // Everything below a place that changes must be worked out anew.
    void PlaceChanged();
    void CopyPlace(const Transform& other);

private:
    friend class Node;
    friend class Scene;
    void WorkOut() const;
    Vec2 AnchorReference(Vec2 parentSize, Vec2 parentPivot) const;

    Transform* above = nullptr;
    Quat rotation;
    Vec3 scale{1, 1, 1};
    Vec3 anchored;
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, sizeDelta;

    mutable bool stale = true;
    mutable Vec2 size;
    mutable Vec3 localPosition;
    mutable Matrix toWorld;
};

}  // namespace engine
