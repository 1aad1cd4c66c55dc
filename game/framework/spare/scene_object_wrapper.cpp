/*
 * Passes calls on to one node and checks first that it is there. The getters and setters for
 * position, rotation and scale choose between local and world values by the Space they are given.
 * Directions and angles are turned into a rotation first and then take the same path. NodeWrapper
 * differs in that it makes its own node and can destroy it.
 */
#include "game/framework/spare/scene_object_wrapper.h"

#include "game/core/debug_util.h"
#include "game/core/scene/scene_object_factory.h"
#include "game/core/singletons.h"
#include "game/framework/spare/transform_util.h"

namespace framework {

namespace {

// One axis at 0 or below is enough to fail, so (1, 0, 1) is refused.
bool IsPositiveScale(Vec3 scale) { return scale.x > 0 && scale.y > 0 && scale.z > 0; }

struct RootNodeWrapper : Singleton<RootNodeWrapper> {
    NodeWrapper wrapper;
};

}  // namespace

SceneObjectWrapper::SceneObjectWrapper(Ref<Node> node) : node(node) {
    // The error is only logged; the wrapper can still be used and gives its neutral answers.
    if (!node) DebugUtil::LogError("SceneObjectWrapper: the wrapped node is missing");
}

void SceneObjectWrapper::SetName(TextView name) {
    if (node) node->SetName(name);
}

// Nothing stands between the two names: Leaf below Tree gives LeafTree. Without a parent it is the
// name alone.
Text SceneObjectWrapper::GetNameMark() const { return Name() + (GetParent() ? GetParent()->Name() : Text("")); }

void SceneObjectWrapper::SetActive(bool active) {
    if (node) node->SetActive(active);
}

void SceneObjectWrapper::SetLayer(int layer) {
    if (node) node->SetLayer(layer);
}

// --- its place -------------------------------------------------------------------------------------------------------

Vec3 SceneObjectWrapper::GetPosition(Space relativeTo) const {
    if (!node) return {};
    return relativeTo == Space::Self ? node->LocalPosition() : node->Position();
}

void SceneObjectWrapper::SetPosition(Vec3 position, Space relativeTo) {
    if (!node) return;
    relativeTo == Space::Self ? node->SetLocalPosition(position) : node->SetPosition(position);
}

Quat SceneObjectWrapper::GetRotation(Space relativeTo) const {
    if (!node) return {};
    return relativeTo == Space::Self ? node->LocalRotation() : node->Rotation();
}

void SceneObjectWrapper::SetRotation(const Quat& rotation, Space relativeTo) {
    if (!node) return;
    relativeTo == Space::Self ? node->SetLocalRotation(rotation) : node->SetRotation(rotation);
}

void SceneObjectWrapper::SetRotation(Vec3 dir, Vec3 up) {
    // A direction that yields no rotation leaves the node turned as it was.
    if (std::optional<Quat> rotation = TransformUtil::ToRotation(dir, up)) SetRotation(*rotation, Space::World);
}

void SceneObjectWrapper::SetRotationH(Vec3 dir) {
    if (std::optional<Quat> rotation = TransformUtil::ToRotationH(dir)) SetRotation(*rotation, Space::World);
}

float SceneObjectWrapper::GetAngleH() const { return TransformUtil::GetAngleH(GetRotation(Space::World)); }

Vec3 SceneObjectWrapper::GetScale(Space relativeTo) const {
    // The neutral scale is 1 on each axis, not 0 as for a position.
    if (!node) return {1, 1, 1};
    return relativeTo == Space::Self ? node->LocalScale() : node->Scale();
}

void SceneObjectWrapper::SetScale(Vec3 scale, Space relativeTo) {
    if (!node || !IsPositiveScale(scale)) return;
    // Without a parent the local scale is the world scale, so it can be set directly.
    if (relativeTo == Space::Self || !node->Parent()) return node->SetLocalScale(scale);
    // A world scale has to be divided by the parent's: 6 below a parent of 2 needs 3 locally. A
    // parent with a 0 allows no such division, so the call then changes nothing.
    if (IsPositiveScale(node->Parent()->Scale())) node->SetScale(scale);
}

// --- parent and children ---------------------------------------------------------------------------------------------

void SceneObjectWrapper::SetParent(Ref<Node> parent, bool worldPositionStays) {
    if (!node) return;
    node->SetParent(parent, worldPositionStays ? Keep::World : Keep::Local);
    if (worldPositionStays) return;
    // Keep::Local alone would carry the old offset and turn over to the new parent, so both are
    // reset.
    node->SetLocalPosition({});
    node->SetLocalRotation({});
}

void SceneObjectWrapper::SetParent(const SceneObjectWrapper& parent, bool worldPositionStays) {
    // A parent wrapper without a node passes on none, which is also how DetachChild moves a node
    // to the scene's root.
    SetParent(parent.node, worldPositionStays);
}

void SceneObjectWrapper::AttachChild(Ref<Node> child, Vec3 position, const Quat& rotation, Vec3 scale) {
    if (!node || !child) return;
    // The parent comes first, because the three values that follow are meant relative to it.
    child->SetParent(node, Keep::Local);
    child->SetLocalPosition(position);
    child->SetLocalRotation(rotation);
    child->SetLocalScale(scale);
}

void SceneObjectWrapper::AttachChild(SceneObjectWrapper& child, Vec3 position, const Quat& rotation, Vec3 scale) {
    // A scale that isn't positive is replaced by the child's own local one, so (0, 1, 1) leaves
    // its size alone. The overload for nodes takes the scale as it is.
    AttachChild(child.node, position, rotation, IsPositiveScale(scale) ? scale : child.GetScale(Space::Self));
}

void SceneObjectWrapper::DetachChild(Ref<Node> child) {
    if (child) child->SetParent(nullptr);
}

NodeWrapper::NodeWrapper() : SceneObjectWrapper(SceneObjectFactory::Create()) {}

NodeWrapper& NodeWrapper::Root() { return RootNodeWrapper::Instance().wrapper; }

// The wrapper itself stays, without a usable node. Disposing Root therefore takes the shared node
// from everybody.
void NodeWrapper::Dispose() { SceneObjectFactory::Destroy(node); }

}  // namespace framework
