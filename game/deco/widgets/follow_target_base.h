// The base of what lies on the screen over a point of the town, or over another part of the screen.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace deco {

class DecoNode;

class FollowTargetBase : public Component {
public:
    // It follows while the town is shown.
    void FollowTarget(Ref<Node> newTarget);
    void SetFollowTarget(Ref<Node> newTarget) { target = newTarget; }
    // The town's node that it belongs to, if any.
    virtual Ref<DecoNode> GetNode() const { return nullptr; }

    void LateFrame() override;

protected:
    Ref<Node> Target() const { return target; }
    // Where it lies in place of the point itself.
    virtual Vec3 Fitted(Vec3 place) const { return place; }

    Vec3 diff;  // from a target in the town, in its units

private:
    Ref<Node> target;
};

}  // namespace deco
