// Cuts off what lies outside the node's rectangle, for the eye and for the finger: everything below the node, up to a
// canvas with an order of its own.
#pragma once

#include "engine/ui/canvas_part.h"
#include "engine/ui/pointer.h"

namespace engine {

class Mask : public CanvasPart, public HitFilter {
    COMPONENT(Mask)
public:
    Mask() : CanvasPart(Role::Mask) {}
    Shown<float> radius;  // of its corners, for the eye only

    void Fields(FieldList& f) override { f("radius", radius); }
    bool TakesHit(Vec2 screenPoint) override;
};

}  // namespace engine
