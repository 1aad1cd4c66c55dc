/*
 * Switches the upper camera on and off together with the texture it may draw into, so a texture
 * serves one enabling and is made anew, at the current screen size, for the next.
 */
#include "game/second_game/spare/world_cameras.h"

#include "engine/draw/display.h"

namespace second_game {

void BrenvikWorldCameras::BindCameras(Ref<Camera> world, Ref<Camera> topWorld) {
    DisableTopWorldCamera();
    WorldCamera = world;
    TopWorldCamera = topWorld;
    // The call above reached the camera bound before; this one switches off the new camera, which
    // may arrive enabled.
    DisableTopWorldCamera();
}

Ref<RenderTarget> BrenvikWorldCameras::EnableTopWorldCamera() {
    if (!TopWorldCamera) return nullptr;
    ReleaseTopWorldCameraTexture();
    if (TopWorldCameraUsingRenderTexture) {
        Vec2 size = Display::Current().Size();
        texture = std::make_unique<RenderTarget>(int(size.x), int(size.y));
    }
    TopWorldCamera->target = TopWorldCameraTexture();
    TopWorldCamera->SetEnabled(true);
    return TopWorldCameraTexture();
}

void BrenvikWorldCameras::DisableTopWorldCamera() {
    if (TopWorldCamera) {
        TopWorldCamera->SetEnabled(false);
        // The target is cleared before the texture behind it is destroyed below.
        TopWorldCamera->target = nullptr;
    }
    ReleaseTopWorldCameraTexture();
}

}  // namespace second_game
