/*
 * Finds the main and the UI camera for callers, makes and destroys cameras together with their
 * nodes, and redraws on request. The main camera is kept between calls in one shared holder.
 */
#include "game/ui/camera_manager.h"

#include "engine/draw/render_target.h"
#include "engine/ui/drawing.h"
#include "game/core/scene/scene_object_factory.h"
#include "game/ui/ui_root.h"

namespace ui {

namespace {

struct KnownMainCamera : Singleton<KnownMainCamera> {
    Ref<Camera> camera;
};

}  // namespace

Ref<Camera> CameraManager::MainCamera() {
    Ref<Camera>& known = KnownMainCamera::Instance().camera;
    // The null test has to come first, since the node is read through the reference. The second
    // test drops a camera whose node is already due for destruction.
    if (!known || known->node->IsDoomed()) known = Camera::Main();
    return known;
}

Ref<Camera> CameraManager::UICamera() { return ui::UIRoot::Instance().mUICamera; }

Ref<Camera> CameraManager::CreateCamera(TextView name) { return SceneObjectFactory::Create(name)->Add<Camera>(); }

void CameraManager::DestroyCamera(Ref<Camera> camera) {
    if (camera) camera->node->Destroy();
}

void CameraManager::ReRenderAll() {
    // Cameras without a target are passed over here and left to the picture change below.
    for (Ref<Camera> camera : Camera::All())
        if (Ref<RenderTarget> target = camera->target) Drawing::Current().Render(*camera, *target);
    PictureChanged();
}

}  // namespace ui
