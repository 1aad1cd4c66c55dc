// Holds the place of a component that only a later patch brings. It adds that one and removes itself.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace core {

class ComponentBridge : public Component {
    COMPONENT(ComponentBridge)
public:
    void Created() override;

protected:
    // Adds nothing until a patch replaces it.
    virtual Ref<Component> AddTargetComponent();

private:
    bool inited = false;
};

}  // namespace core
