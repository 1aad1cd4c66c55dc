// A plain object that stands for one node. Without the node, or once that is gone, every change does nothing and every
// question gets a neutral answer.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace framework {

enum class Space { World, Self };

class SceneObjectWrapper : public Object {
public:
    // None is logged.
    explicit SceneObjectWrapper(Ref<Node> node);
    Ref<Node> SceneObject() const { return node; }

    Text Name() const { return node ? node->Name() : Text(); }
    void SetName(TextView name);
    int64_t GetInstanceID() const { return node ? node->Id() : 0; }
    Text GetNameMark() const;  // its name, and its parent's right behind
    // The node's own switch.
    bool IsActive() const { return node && node->IsActive(); }
    bool GetActive() const { return IsActive(); }
    void SetActive(bool active);
    int GetLayer() const { return node ? node->Layer() : 0; }
    virtual void SetLayer(int layer);

    Vec3 GetPosition(Space relativeTo) const;
    void SetPosition(Vec3 position, Space relativeTo);

    Quat GetRotation(Space relativeTo) const;
    void SetRotation(const Quat& rotation, Space relativeTo);
    // Looks along a direction of the world, unless that has no length.
    void SetRotation(Vec3 dir, Vec3 up);
    void SetRotationH(Vec3 dir);
    Vec3 GetEulerAngles(Space relativeTo) const { return GetRotation(relativeTo).EulerDegrees(); }
    void SetEulerAngles(Vec3 angles, Space relativeTo) { SetRotation(Quat::Euler(angles), relativeTo); }
    // Degrees about the world's up axis.
    float GetAngleH() const;
    void SetAngleH(float angle) { SetRotation(Quat::AngleAxis(angle, {0, 1, 0}), Space::World); }
    Vec3 GetRight() const { return node ? node->Right() : Vec3(); }
    Vec3 GetForward() const { return node ? node->Forward() : Vec3(); }
    Vec3 GetUp() const { return node ? node->Up() : Vec3(); }

    Vec3 GetScale(Space relativeTo) const;
    // Only above 0 on every axis; in the world, only below a parent that is so too.
    void SetScale(Vec3 scale, Space relativeTo);
    void SetScale(float scale) { SetScale({scale, scale, scale}, Space::Self); }

    Matrix GetLocalToWorldMatrix() const { return node ? node->ToWorld() : Matrix(); }
    Matrix GetWorldToLocalMatrix() const { return node ? node->FromWorld() : Matrix(); }
    Vec3 TransformPoint(Vec3 point) const { return GetLocalToWorldMatrix().Point(point); }
    Vec3 InverseTransformPoint(Vec3 point) const { return GetWorldToLocalMatrix().Point(point); }
    Vec3 TransformVector(Vec3 vector) const { return GetLocalToWorldMatrix().Direction(vector); }
    Vec3 InverseTransformVector(Vec3 vector) const { return GetWorldToLocalMatrix().Direction(vector); }

    Ref<Node> GetParent() const { return node ? node->Parent() : nullptr; }
    // Unless it stays where it is in the world, it goes to the parent's origin, unturned, and keeps its scale.
    void SetParent(Ref<Node> parent, bool worldPositionStays);
    void SetParent(const SceneObjectWrapper& parent, bool worldPositionStays);
    int GetChildCount() const { return node ? node->ChildCount() : 0; }
    void AttachChild(Ref<Node> child, Vec3 position = {}, const Quat& rotation = {}, Vec3 scale = {1, 1, 1});
    void AttachChild(SceneObjectWrapper& child, Vec3 position = {}, const Quat& rotation = {}, Vec3 scale = {1, 1, 1});
    // To the root of the scene, at the same place in the world.
    static void DetachChild(Ref<Node> child);
    static void DetachChild(const SceneObjectWrapper& child) { DetachChild(child.node); }

protected:
    const Ref<Node> node;
};

// Stands for a new node of its own, which stays until it is disposed.
class NodeWrapper final : public SceneObjectWrapper {
public:
    NodeWrapper();
    static NodeWrapper& Root();  // one for everybody
    void Dispose();
};

}  // namespace framework
