/*
 * Builds a stage far from the town with a canvas and a camera of its own, puts a copy of a
 * template on it, renders it once and takes the stage down within the same call. The resulting
 * texture can then be saved as a JPEG file, and the caller is handed the bytes.
 */
#include "game/services/sharing/ui_snap_shot_model.h"

#include "engine/assets/template.h"
#include "engine/base/files.h"
#include "engine/draw/render_target.h"
#include "engine/scene/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/drawing.h"
#include "engine/ui/layout.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/ui/ui_root.h"

namespace services {

constexpr int SnapShotQuality = 50;
constexpr float FarFromTheTown = -20000;  // where no other camera looks, and nothing else stands

Texture UISnapShotModel::PictureOf(TextView templatePath, const Function<void(Ref<Node>)>& prepare) {
    Ref design = ResourcesManager::Instance().LoadResource<Template>(templatePath);
    if (!design) return {};
    Ref<Node> studio = Node::Create("SnapShot");
    studio->SetLocalPosition({0, FarFromTheTown, 0});
    studio->SetSize(UIRoot::Instance().mRoot->Size());
    Ref<Camera> camera = Node::Create("ScreenCamera", studio)->Add<Camera>();
    camera->node->SetLocalPosition({0, 0, -10});
    camera->background = Colour{0, 0, 0, 0};
    studio->Add<Canvas>()->camera = camera;

    Ref<Node> subject = design->Create(studio);
    // This may change the content and with it the size, so layout and measuring come afterwards.
    prepare(subject);
    LayOutNow(subject);
    RenderTarget target(int(subject->Width()), int(subject->Height()));
    // The view is as high as the subject, so a unit is a pixel: a height of 400 gives 200 here and
    // 400 rows in the target.
    camera->halfHeight = subject->Height() / 2;
    Drawing::Current().Render(*camera, target);
    studio->DestroyNow();
    // The pixels are copied out because the target ends with this function.
    return Texture(target.Width(), target.Height(), target.Picture().Pixels().data());
}

void UISnapShotModel::SaveShotToFile(const Texture& picture, const Text& fullPath,
                                     const Function<void(const Bytes&)>& saved) {
    // No picture and a failed encoding both give empty bytes, so one test below covers them, and
    // saved isn't called.
    Bytes file = picture.IsNone() ? Bytes() : picture.Jpeg(SnapShotQuality);
    if (file.empty() || !Engine::Current().files.Write(fullPath, file))
        return DebugUtil::LogError("No UI shot was saved to {0}", fullPath);
    DebugUtil::Log("Save UI Shot : {0}", fullPath);
    saved(file);
}

}  // namespace services
