// What lies around a board: its light, and the cloth that it stands on.
#pragma once

#include "engine/solid/solids.h"
#include "engine/world/renderer.h"
#include "game/rooms.h"

namespace sorting_puzzle {

// The light comes and goes with its node. It turns with the camera, so every board is lit from the screen's upper left.
class TessartEnvironment : public Component {
    COMPONENT(TessartEnvironment)
public:
    Ref<Light> KeyLight;
    Vec3 KeyLightEuler{82.17f, 187.45f, 204.43f};

    void Fields(FieldList& f) override;
    void Enabled() override { FollowYaw(0); }
    void FollowYaw(float yaw);
};

// A checked cloth in its node's x-y plane, lighter towards its middle.
class TableCloth : public Renderer {
    COMPONENT(TableCloth)
public:
    Shown<Colour> ground, middle, stripes;
    Shown<float> size{100.0f};
    Shown<float> tile{2.0f};  // a stripe and its gap

    void Fields(FieldList& f) override;
    Rect LocalBounds() const override { return {-size / 2, -size / 2, size, size}; }
    void Draw(Painter& painter) override;
};

}  // namespace sorting_puzzle
