// Shapes that can't be seen, but touched and hit by rays. One that is switched off or hidden isn't there.
#pragma once

#include "engine/base/geometry.h"
#include "engine/scene/node.h"

namespace engine {

// An area in the x-y plane: <PolygonCollider corners="-1 0, 1 0, 0 2"/>
class PolygonCollider : public Component {
    COMPONENT(PolygonCollider)
public:
    std::vector<Vec2> corners;  // in units of the node

    void Fields(FieldList& f) override;
    bool Contains(Vec2 worldPoint) const;
};

// What rays hit.
class BoxCollider : public Component {
    COMPONENT(BoxCollider)
public:
    Vec3 centre, size{1, 1, 1};  // in units of the node

    void Fields(FieldList& f) override;
    void Enabled() override;
    void Disabled() override;
};

struct RayHit {
    Ref<BoxCollider> collider;
    float distance;
    Vec3 point;
};

// The nearest box within a length, on one of these node layers: CastRay({car, way}, 2, LayerBit("Car")). A box that the
// ray starts in doesn't count, so nobody runs into themselves.
std::optional<RayHit> CastRay(Ray ray, float length, int layers = -1);

}  // namespace engine
