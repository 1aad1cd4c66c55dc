/*
 * Shows a camera's view through a UI image for a limited time. Both renderers share one timing
 * helper, which enables the camera and schedules its switch-off. The first ties camera and image
 * together through a target made in its constructor, and Render and Dispose do nothing while there
 * is none. The second makes no target: it blanks the image on each Render instead.
 */
#include "game/framework/spare/scene_renderer.h"

#include "engine/ui/drawing.h"
#include "game/framework/scene/render_texture_factory.h"

namespace framework {

namespace {

constexpr int SceneDepthBits = 24;
constexpr float AllColourChannels = 15;

void SwitchOnFor(Ref<Camera> camera, float seconds, Tween& switchOff) {
    camera->SetEnabled(true);
    // Ends the earlier countdown, so that the new one counts in full: Render(5) repeated after 3
    // seconds switches off at 8, not at 5.
    switchOff.Kill();
    switchOff = CallAfter(camera, seconds, [camera] { camera->SetEnabled(false); });
}

}  // namespace

SceneRenderer::SceneRenderer(TextView name, Ref<Camera> camera, Ref<RawImage> image) : camera(camera), image(image) {
    Guarded("making a scene renderer", [&] {
        Vec2 size = image->node->Size();
        target = RenderTextureFactory::Instance().Create(name, int(size.x), int(size.y), SceneDepthBits);
        image->texture = target->Picture();
        camera->target = target;
    });
}

void SceneRenderer::Render(float time) {
    if (!camera || !target) return;
    SwitchOnFor(camera, time, switchOff);
    Drawing::Current().Render(*camera, *target);
}

void SceneRenderer::Dispose() {
    if (!target) return;
    if (camera) camera->target = nullptr;
    if (image) image->texture = Texture();
    // Clears the member as it is handed over, so the destructor's call after an explicit Dispose
    // returns at the first check.
    RenderTextureFactory::Instance().Destroy(std::exchange(target, nullptr));
}

void SceneRenderer2::Render(float time) {
    if (!camera || !image) return;
    SwitchOnFor(camera, time, switchOff);
    image->texture = Texture();
    image->colour = Colour{0, 0, 0, 0};
    if (Ref<Material> material = image->material) material->SetFloat("_ColorMask", AllColourChannels);
}

void SceneRenderer2::Dispose() {
    switchOff.Kill();
    // Emptying the member first makes a second Dispose stop at the next line.
    Ref<Camera> used = std::exchange(camera, nullptr);
    if (!used) return;
    used->SetEnabled(false);
    Ref<CameraTextureVisitor> visitor = used->node->Get<CameraTextureVisitor>();
    if (visitor && visitor->RT) std::exchange(visitor->RT, nullptr)->Release();
}

}  // namespace framework
