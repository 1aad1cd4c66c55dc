/*
 * Walks a tree once and keeps lists of its nodes and components, or maps a list of nodes by name.
 * The lists are a snapshot: what is added to the tree later isn't in them.
 */
#include "game/framework/spare/collectors.h"

#include "engine/motion/particles.h"
#include "engine/world/colliders.h"
#include "engine/world/mesh_renderer.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"

namespace framework {

ComponentCollector::ComponentCollector(Ref<Node> root)
    : Transforms{root},
      Renderers(CollectAll<Renderer>(root)),
      BoxColliders(CollectAll<BoxCollider>(root)),
      ParticleSystems(CollectAll<Particles>(root)),
      MeshFilters(CollectAll<MeshRenderer>(root)) {
    // The root is already the first entry, so only the nodes below it are added.
    SceneObjectVisitor::VisitChildren(root, [this](Ref<Node> child) { Transforms.push_back(child); });
    // The first in the walk's order, so a renderer on the root wins over those below. Without one
    // it stays empty.
    if (!Renderers.empty()) FirstRenderer = Renderers.front();
    if (!MeshFilters.empty()) FirstMeshFilter = MeshFilters.front();
}

BoneMap::BoneMap(const List<Ref<Node>>& nodes) {
    for (Ref<Node> node : nodes)
        if (!bones.Add(node->Name(), node))
            DebugUtil::LogError("Skeleton Add Bone, a bone has already been collected with same name : {0}",
                                node->Name());
}

}  // namespace framework
