// Makes the nodes that subsystems and tools live on, all below one root, "SceneObjectFactoryRoot".
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace core {

class SceneObjectFactory {
public:
    // Made on first use.
    static Ref<Node> GetDefaultRoot();
    // A new active node below the default root. It lasts until it is destroyed: the game has only one scene.
    static Ref<Node> Create(TextView name = "New Node");
    // A copy at the same place in the world, below that parent or else beside the original. None of none.
    static Ref<Node> Clone(Ref<Node> original, Ref<Node> parent = nullptr);
    // Does nothing for none.
    static void Destroy(Ref<Node> node);
};

}  // namespace core
