// A window that has currency bars, and so receives the flights of rewards. ResUtil finds it by its ResHostUI.
#pragma once

#include "engine/scene/node.h"
#include "game/core/res_host_ui.h"
#include "game/core/resource_id.h"

namespace ui {

class IResBarHost {
public:
    // The name under which flights ask for it.
    virtual ResHostUI HostKind() const = 0;
    // Where a flight of that resource ends; with none, nothing flies.
    virtual Ref<Node> GetResTransform(ResourceId resourceId) = 0;
    // The node below which the icons fly.
    virtual Ref<Node> flyParentTransform() = 0;

    virtual void FlyFromBegin() {}  // a flight to one of its bars begins
    virtual void FlyToBegin() {}    // a flight to anywhere else begins
    virtual void FlyEnd() {}
    virtual void OnNumberAnimationEnd() {}  // a bar has counted to its new number

protected:
    ~IResBarHost() = default;
};

}  // namespace ui
