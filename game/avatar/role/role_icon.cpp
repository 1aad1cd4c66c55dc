#include "game/avatar/role/role_icon.h"

#include "engine/assets/template.h"
#include "engine/draw/camera.h"
#include "engine/draw/render_target.h"
#include "engine/ui/drawing.h"
#include "engine/ui/image.h"
#include "game/avatar/creation/create_role_ui_model.h"
#include "game/avatar/role/role_manager.h"
#include "game/core/debug_util.h"

namespace avatar {

void RoleIcon::Fields(FieldList& f) {
    f("camera", camera);
    f("standIn", standIn);
}

Texture RoleIcon::Snapshoot(Figure& model) {
    RenderTarget target(width, height, depth);
    standIn->CopyLook(model);
    standIn->node->SetActive(true);
    Drawing::Current().Render(*camera, target);
    standIn->node->SetActive(false);
    standIn->Wear(nullptr);
    Texture picture(width, height);
    // An empty texture is the sign of failure that CreateIcon tests for before it touches its
    // sprites.
    return picture.Copy(target.Picture(), 0, 0, width, height, 0, 0) ? picture : Texture();
}

Ref<Sprite> RoleIconManager::CreateIcon(const Text& key, Figure& model) {
    if (!roleIcon)
        if (Ref<Node> studio = CreateFromTemplate(RoleIcon::TemplatePath, nullptr)) roleIcon = studio->Get<RoleIcon>();
    Texture picture = roleIcon ? roleIcon->Snapshoot(model) : Texture();
    if (!picture.IsNone()) return sprites[key] = MakeSprite(picture);
    DebugUtil::LogError("role icon not found");
    return nullptr;
}

static Ref<Role> LoadMainRole() {
    CreateRoleUIModel::Instance().LoadMainRoleIfExist();
    return RoleManager::Instance().GetMainRole();
}

void RoleHost::Enabled() {
    constexpr float LongerLegs = 100;  // the doll's shoulders are so much higher above its edge
    // A figure from an earlier enabling leaves this null, so that enabling the node again makes no
    // second clone.
    Ref<Role> role = figure ? nullptr : LoadMainRole();
    if (!role || !(figure = role->Clone(true))) return;
    Ref<Node> cook = node->Child(0);
    cook->SetActive(false);
    figure->SetParent(node, Keep::Nothing);
    // At a scale of 0.5 the figure stands 100 * 0.5 = 50 units lower than the child it replaces.
    figure->SetLocalPosition(cook->LocalPosition() - Vec3(0, LongerLegs * cook->LocalScale().y, 0));
    figure->SetLocalScale(cook->LocalScale());
    figure->Get<Figure>()->Play("wave", false);
    figure->Get<Figure>()->Queue("idle", true);
}

void RolePortrait::Enabled() {
    LoadMainRole();
    node->Get<Image>()->overrideSprite = RoleManager::Instance().GetMainRoleIcon();
}

}  // namespace avatar
