// An aid for shaping a mesh by handles, which are its node's children. The game has no tool that sets handles; it only
// clears away those that a template brought along.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace core {

class MeshEditor : public Component {
    COMPONENT(MeshEditor)
public:
    // The first of the nearest handles in the x-y plane; none unless it is closer than that distance.
    Ref<Node> NearVertex(Vec2 worldPosition, float minDistance) const;
    void ExitEditor() { node->DestroyChildren(); }
    void OnWillSave() { ExitEditor(); }

    void Disabled() override { ExitEditor(); }
};

}  // namespace core
