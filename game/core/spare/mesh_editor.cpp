/*
 * Looks up a mesh handle in one pass over the node's children, with the caller's limit shrinking
 * to the best distance so far.
 */
#include "game/core/spare/mesh_editor.h"

namespace core {

Ref<Node> MeshEditor::NearVertex(Vec2 worldPosition, float minDistance) const {
    Ref<Node> nearest;
    for (Ref<Node> handle : node->Children()) {
        float distance = (handle->Position().XY() - worldPosition).Length();
        if (distance >= minDistance) continue;
        minDistance = distance;
        nearest = handle;
    }
    return nearest;
}

}  // namespace core
