// What a tree of nodes holds, gathered once: its components by type, its bones by name.
#pragma once

#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace engine {
class BoxCollider;
class MeshRenderer;
class Particles;
class Renderer;
}  // namespace engine

namespace framework {

// The first of a type on each node, hidden ones too, parents before children.
class ComponentCollector {
public:
    explicit ComponentCollector(Ref<Node> root);

    List<Ref<Node>> Transforms;
    List<Ref<Renderer>> Renderers;
    List<Ref<BoxCollider>> BoxColliders;
    List<Ref<Particles>> ParticleSystems;
    List<Ref<MeshRenderer>> MeshFilters;
    Ref<Renderer> FirstRenderer;
    Ref<MeshRenderer> FirstMeshFilter;

    template <class T>
    static List<Ref<T>> CollectAll(Ref<Node> root) {
        List<Ref<T>> found;
        Collect(root, found, true);
        return found;
    }
    template <class T>
    static void Collect(Ref<Node> node, List<Ref<T>>& found, bool recursive) {
        if (Ref<T> component = node->Get<T>()) found.push_back(component);
        if (!recursive) return;
        for (Ref<Node> child : node->Children()) Collect(child, found, true);
    }
};

class BoneMap {
public:
    // Of two with one name the first counts, with an error in the log.
    explicit BoneMap(const List<Ref<Node>>& nodes);
    Ref<Node> GetBone(TextView name) const { return bones.Get(name); }

private:
    Map<Text, Ref<Node>> bones;
};

}  // namespace framework
