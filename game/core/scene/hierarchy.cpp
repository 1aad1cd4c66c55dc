/*
 * Searches, copies and moves trees of nodes, testing for none first. The walks by condition rest
 * on FindChildInCondition: VisitChildren hands it a condition that never holds, so it passes
 * through the whole tree, and the two methods that collect nodes build on that visit.
 * SceneObjectHierarchy and CommonUtils add little of their own to the moves of TransformExtension.
 */
#include "game/core/scene/hierarchy.h"

namespace core {

// Climbs towards the root and stops at the first doomed node, so the cost grows with the depth.
bool IsGone(Ref<Node> node) { return !node || node->IsDoomed() || (node->Parent() && IsGone(node->Parent())); }

Ref<Node> SceneObjectVisitor::FindChild(Ref<Node> root, TextView name) {
    return root ? root->FindDescendant(name) : nullptr;
}

Ref<Node> SceneObjectVisitor::FindChildInCondition(Ref<Node> root, const Condition& condition) {
    if (!root) return nullptr;
    for (Ref<Node> child : root->Children()) {
        // The child comes before its own children, and those before its next sibling: with A
        // holding B, and C beside A, the order is A, B, C. The first match ends the walk.
        if (child && condition(child)) return child;
        if (Ref<Node> below = FindChildInCondition(child, condition)) return below;
    }
    return nullptr;
}

void SceneObjectVisitor::FindChildren(Ref<Node> root, TextView name, List<Ref<Node>>& found) {
    // The name must match exactly. The captured view is used only during this call, so the
    // caller's text need not outlive it.
    FindChildrenInCondition(root, found, [name](Ref<Node> child) { return child->Name() == name; });
}

void SceneObjectVisitor::FindChildrenInCondition(Ref<Node> root, List<Ref<Node>>& found, const Condition& condition) {
    VisitChildren(root, [&](Ref<Node> child) {
        if (condition(child)) found.push_back(child);
    });
}

void SceneObjectVisitor::VisitChildren(Ref<Node> root, const Function<void(Ref<Node>)>& visit) {
    FindChildInCondition(root, [&](Ref<Node> child) {
        visit(child);
        // False means "not found", which keeps the walk going to the end.
        return false;
    });
}

void SceneObjectVisitor::RemoveAllChildren(Ref<Node> root) {
    if (root) root->DestroyChildren();
}

Ref<Node> SceneObjectInstantiate::Instantiate(Ref<Node> original) {
    return original ? original->CopyInto(nullptr) : nullptr;
}

Ref<Node> SceneObjectInstantiate::Instantiate(Ref<Node> original, Vec3 position, const Quat& rotation) {
    Ref<Node> copy = Instantiate(original);
    if (!copy) return nullptr;
    // The copy has no parent yet, so this local position is also its place in the world.
    copy->SetLocalPosition(position);
    copy->SetLocalRotation(rotation);
    return copy;
}

void TransformExtension::ChangeParent(Ref<Node> node, Ref<Node> parent, bool resetMat) {
    if (!node) return;
    // With a reset the world place needn't be kept, since Reset overwrites all three local values.
    // A none parent is passed on, whereas AddChild returns early.
    node->SetParent(parent, resetMat ? Keep::Local : Keep::World);
    if (resetMat) Reset(node);
}

void TransformExtension::Reset(Ref<Node> node) {
    if (!node) return;
    node->SetLocalScale(1);
    node->SetLocalRotation({});
    node->SetLocalPosition({});
}

int TransformExtension::GetActiveChildCount(Ref<Node> node) {
    if (!node) return 0;
    // Counts direct children only, not those further down.
    return std::ranges::count_if(node->Children(), [](Ref<Node> child) { return child->IsActive(); });
}

void SceneObjectHierarchy::ChangeParent(Ref<Node> node, Ref<Node> parent, bool resetMat) {
    TransformExtension::ChangeParent(node, parent, resetMat);
}

void SceneObjectHierarchy::ChangeParent(Ref<Node> node, Ref<Node> parent, Vec3 localPosition) {
    TransformExtension::ChangeParent(node, parent, false);
    // Must follow the move, because the position is meant relative to the new parent. Of the world
    // place kept by the move, only turn and scale remain.
    if (node) node->SetLocalPosition(localPosition);
}

}  // namespace core

namespace CommonUtils {

void AddChild(Ref<Node> parent, Ref<Node> child, bool reset) {
    if (!parent || !child) return;
    // Without a reset, a child at (1, 0, 0) under its old parent lands at (1, 0, 0) under the new
    // one, so it may jump in the world.
    child->SetParent(parent, Keep::Local);
    if (reset) TransformExtension::Reset(child);
}

void SetVisible(Ref<Node> node, bool visible) {
    if (node) node->SetActive(visible);
}

}  // namespace CommonUtils
