// Shows a child only while the windows' camera sees the collider on this node.
#pragma once

#include "engine/scene/routine.h"
#include "engine/world/colliders.h"
#include "game/rooms.h"

namespace ui {

class UIRenderVisible : public Component {
    COMPONENT(UIRenderVisible)
public:
    bool openAABB = false;  // whether it is watching
    Ref<PolygonCollider> box;
    Ref<Node> firstChild;  // none: "RenderNode"

    // Shows the child for five seconds, wherever it is.
    void ForceActive();

    void Fields(FieldList& f) override { f("firstChild", firstChild); }
    void FirstFrame() override;

private:
    Routine Watch();
    Routine WatchLater();
    bool IsInSight() const;
};

}  // namespace ui
