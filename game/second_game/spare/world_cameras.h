// The camera of the second game's world, and one whose picture lies over that: on the screen, or in a texture that a
// view can show.
//
//     BrenvikWorldCameras& cameras = BrenvikWorldCameras::Instance();
//     cameras.TryUseRenderTexture();
//     cameras.BindCameras(world, toys);
//     if (Ref<RenderTarget> toysAlone = cameras.EnableTopWorldCamera()) image->texture = toysAlone->Picture();
#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/render_target.h"
#include "game/core/singletons.h"

namespace second_game {

class BrenvikWorldCameras : public Singleton<BrenvikWorldCameras> {
public:
    Ref<Camera> WorldCamera, TopWorldCamera;
    bool TopWorldCameraUsingRenderTexture = false;

    // From the next time that it is switched on. True: every device that runs the game can draw into a texture.
    bool TryUseRenderTexture() { return TopWorldCameraUsingRenderTexture = true; }
    // The top one is off until it is enabled. One that was bound before goes off, too.
    void BindCameras(Ref<Camera> world, Ref<Camera> topWorld);
    // Answers what it draws into, as large as the screen; none where that is the screen itself.
    Ref<RenderTarget> EnableTopWorldCamera();
    void DisableTopWorldCamera();
    Ref<RenderTarget> TopWorldCameraTexture() const { return texture.get(); }
    void ReleaseTopWorldCameraTexture() { texture.reset(); }

private:
    std::unique_ptr<RenderTarget> texture;
};

}  // namespace second_game
