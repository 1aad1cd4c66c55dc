// Walking, copying and moving trees of nodes. Unlike the node's own operations, all of these take none and then do
// nothing. Walks go depth first, parents before children, and leave out the node at which they start.
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace core {

// None, or destroyed in this frame, by itself or with a node above it: a Ref still answers until the frame ends.
bool IsGone(Ref<Node> node);

class SceneObjectVisitor {
public:
    using Condition = Function<bool(Ref<Node>)>;

    static Ref<Node> FindChild(Ref<Node> root, TextView name);
    static Ref<Node> FindChildInCondition(Ref<Node> root, const Condition& condition);
    template <class T>
    static Found<T> FindComponentInChildren(Ref<Node> root) {
        Ref<Node> holder = FindChildInCondition(root, [](Ref<Node> node) { return bool(node->Get<T>()); });
        return holder ? holder->Get<T>() : nullptr;
    }
    // These two append to the list.
    static void FindChildren(Ref<Node> root, TextView name, List<Ref<Node>>& found);
    static void FindChildrenInCondition(Ref<Node> root, List<Ref<Node>>& found, const Condition& condition);
    static void VisitChildren(Ref<Node> root, const Function<void(Ref<Node>)>& visit);
    static void RemoveAllChildren(Ref<Node> root);
};

class SceneObjectInstantiate {
public:
    // A copy at the root of the scene.
    static Ref<Node> Instantiate(Ref<Node> original);
    static Ref<Node> Instantiate(Ref<Node> original, Vec3 position, const Quat& rotation);
};

class TransformExtension {
public:
    // It keeps its place in the world, unless it is reset.
    static void ChangeParent(Ref<Node> node, Ref<Node> parent, bool resetMat);
    // To its parent's origin, unturned and unscaled.
    static void Reset(Ref<Node> node);
    static int GetActiveChildCount(Ref<Node> node);
};

class SceneObjectHierarchy {
public:
    static void ChangeParent(Ref<Node> node, Ref<Node> parent, bool resetMat);
    static void ChangeParent(Ref<Node> node, Ref<Node> parent, Vec3 localPosition);
};

}  // namespace core

namespace CommonUtils {

// At the parent's origin, unturned and unscaled.
inline void AddChildTo(Ref<Node> parent, Ref<Node> child) {
    if (parent) TransformExtension::ChangeParent(child, parent, true);
}
// The child keeps its local place, unless it is reset.
void AddChild(Ref<Node> parent, Ref<Node> child, bool reset = true);
void SetVisible(Ref<Node> node, bool visible);
inline void DestroyAllChildren(Ref<Node> node) { SceneObjectVisitor::RemoveAllChildren(node); }
inline Ref<Node> FindTransform(Ref<Node> root, TextView name) { return SceneObjectVisitor::FindChild(root, name); }

template <class T>
Ref<T> GetOrCreateComponent(Ref<Node> node) {
    return node ? node->GetOrAdd<T>() : nullptr;
}

}  // namespace CommonUtils
