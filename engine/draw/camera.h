// Looks along its node's forward axis. Screen points are pixels from the bottom left corner; their z is the distance in
// front of the camera.
#pragma once

#include "engine/base/geometry.h"
#include "engine/base/scratch.h"
#include "engine/scene/node.h"

namespace engine {

class RenderTarget;

class Camera : public Component {
    COMPONENT(Camera)
public:
    Shown<bool> orthographic{true};
    Shown<float> halfHeight{5.0f};    // of what an orthographic one sees, in world units
    Shown<float> fieldOfView{60.0f};  // of a perspective one, from bottom to top in degrees
    Shown<float> near{0.3f}, far{1000};
    Shown<int> order{0};                     // later cameras draw over earlier ones
    Shown<int> layers{-1};                   // which layers of nodes it draws, a bit each
    Shown<Colour> background{{0, 0, 0, 1}};  // of the whole picture, if it is the first
    Shown<Ref<RenderTarget>> target;         // what it draws into; none is the screen

    void Fields(FieldList& f) override;
    void Enabled() override;
    void Disabled() override;

    // The enabled one that is tagged "MainCamera".
    static Ref<Camera> Main();
    // All enabled ones, in the order in which they draw.
    static Scratch<Ref<Camera>> All();
    static Scratch<Ref<Camera>> OnScreen();  // those of them that have no target

    Vec2 PictureSize() const;  // in pixels, of its target or of the screen
    float Aspect() const;      // width by height
    Vec3 ToScreen(Vec3 worldPoint) const;
    Vec3 ToWorld(Vec3 screenPoint) const;
    Ray RayThrough(Vec2 pixel) const;  // from the near plane, its direction of length 1
    // How high the picture and a pixel of it are in world units, this far away.
    float HeightAt(float distance) const;
    float PixelAt(float distance) const;
    Frustum SeenSpace() const;
};

}  // namespace engine
