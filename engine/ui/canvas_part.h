// What the walk over a canvas takes notice of.
#pragma once

#include "engine/scene/node.h"

namespace engine {

class CanvasPart : public Component {
public:
    enum class Role : uint8_t { Graphic, Group, Mask, Canvas, Control };
    explicit CanvasPart(Role role) : role(role) {}
    const Role role;
};

}  // namespace engine
