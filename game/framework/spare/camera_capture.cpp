/*
 * Copies a camera's next picture into a target on request, or renders a camera at once and packs
 * the result as a JPEG. The first way waits for the drawing to call back, the second returns its
 * bytes directly.
 */
#include "game/framework/spare/camera_capture.h"

#include "engine/ui/drawing.h"
#include "game/core/debug_util.h"

namespace framework {

constexpr int PhotoQuality = 75;

void CameraTextureVisitor::SetCopyRTOnce(bool on) {
    armed = on;
    if (!on) return;
    Drawing::Current().AfterNextPicture(node->Get<Camera>(), [self = Ref(this)](const Texture& picture) {
        if (self) self->Take(picture);
    });
}

void CameraTextureVisitor::Take(const Texture& picture) {
    // Asking disarms, so after arming twice only the first callback copies. It is asked before RT,
    // so a missing target uses up the arming too.
    if (!CopyRTOnce() || !RT) return;
    Drawing::Current().Copy(picture, *RT);
    DebugUtil::Log("Camera[{0}]:Blit a render texture", node->Name());
}

std::optional<Bytes> PhotoGrapher::CamCapture() const {
    Ref<RenderTarget> target = camera ? *camera->target : nullptr;
    if (!target) {
        DebugUtil::LogError("A photograph needs a camera that draws into a target");
        return std::nullopt;
    }
    Drawing::Current().Render(*camera, *target);
    return target->Picture().Jpeg(PhotoQuality);
}

}  // namespace framework
