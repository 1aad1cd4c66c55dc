// Show what a camera sees in a raw image, for a while each time that it is asked for. Each gives back what it took when
// it ends.
#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "game/framework/spare/camera_capture.h"

namespace framework {

// The camera draws into a target from RenderTextureFactory, as large as the image.
class SceneRenderer : public Object {
public:
    SceneRenderer(TextView name, Ref<Camera> camera, Ref<RawImage> image);
    SceneRenderer(const SceneRenderer&) = delete;
    ~SceneRenderer() override { Dispose(); }

    // Draws now, and leaves the camera on until so many game seconds from now.
    void Render(float time);
    void Dispose();

private:
    Ref<Camera> camera;
    Ref<RawImage> image;
    Ref<RenderTarget> target;
    Tween switchOff;
};

// The camera draws onto the screen, and the image is emptied to let it be seen.
class SceneRenderer2 : public Object {
public:
    SceneRenderer2(Ref<Camera> camera, Ref<RawImage> image) : camera(camera), image(image) {}
    SceneRenderer2(const SceneRenderer2&) = delete;
    ~SceneRenderer2() override { Dispose(); }

    // Leaves the camera on until so many game seconds from now.
    void Render(float time);
    // Switches the camera off, and releases the target of its CameraTextureVisitor.
    void Dispose();

private:
    Ref<Camera> camera;
    Ref<RawImage> image;
    Tween switchOff;
};

}  // namespace framework
