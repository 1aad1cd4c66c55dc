/*
 * Hands out nodes below one root, which a singleton holds so that its reference ends with the
 * game.
 */
#include "game/core/scene/scene_object_factory.h"

#include "game/core/singletons.h"

namespace core {

namespace {

struct FactoryRoot : Singleton<FactoryRoot> {
    Ref<Node> node;
};

}  // namespace

Ref<Node> SceneObjectFactory::GetDefaultRoot() {
    Ref<Node>& root = FactoryRoot::Instance().node;
    // Made on the first call; later calls find the reference set and share the node.
    if (!root) root = Node::Create("SceneObjectFactoryRoot");
    return root;
}

Ref<Node> SceneObjectFactory::Create(TextView name) { return Node::Create(name, GetDefaultRoot()); }

Ref<Node> SceneObjectFactory::Clone(Ref<Node> original, Ref<Node> parent) {
    // Checked first, since the fallback below asks the original for its parent.
    if (!original) return nullptr;
    return original->CopyInto(parent ? parent : original->Parent(), Keep::World);
}

void SceneObjectFactory::Destroy(Ref<Node> node) {
    if (node) node->Destroy();
}

}  // namespace core
