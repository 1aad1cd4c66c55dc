// Takes touches all over its node's rectangle, and shows nothing.
#pragma once

#include "engine/ui/graphic.h"

namespace engine {

class HitArea : public Graphic {
    COMPONENT(HitArea)
public:
    void Draw(Painter&) override {}
};

}  // namespace engine
