/*
 * Lays the hole of a guide's mask over the first target and decides which touches the mask takes.
 * SetConfig stores the targets and the shape and starts the Follow countdown. From then on every
 * fixed frame writes the hole to the material, but the target is measured anew only while the
 * countdown runs. Touches are tested against all targets, not just the one under the hole.
 */
#include "game/guide/tutorial_mask.h"

#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/screen_points.h"
#include "game/config/tables/story_tables.h"
#include "game/core/debug_util.h"
#include "game/guide/guide_sub_system.h"
#include "game/ui/camera_manager.h"
#include "game/ui/layout_utils.h"

namespace guide {

constexpr float GuideHoleScale = 1.2f;
constexpr float GuideHoleOverWorld = 100;  // half its size
constexpr float GuideFollowSeconds = 5, CustomGuideFollowSeconds = 1.5f;

bool IsPartOfInterface(const Node& target) {
    // The outermost canvas decides: a node on a canvas that stands in the town and does not fill
    // the screen counts as part of the town.
    Ref<Canvas> canvas = OutermostCanvasOf(target);
    return canvas && canvas->fillsScreen;
}

void TutorialMaskBase::Created() {
    material = node->Get<Graphic>()->OwnMaterial();
    circleImage = node->Find("CircleImage");
}

Tween TutorialMaskBase::Follow(float seconds) {
    // A countdown left from the guide before must not go on beside the new one, which gets its
    // full time.
    following.Kill();
    return following = Countdown(this, seconds);
}

void TutorialMaskBase::SetClear(bool isClear) {
    material->SetColour("_Color", isClear ? Colour{0, 0, 0, 0} : Colour{1, 1, 1, 1});
}

void TutorialMaskBase::updateMaterialSettings() {
    updateTargetSizeAndPos();
    material->SetVector("_Center", {center.x, center.y, 0, 0});
    material->SetFloat("_width", current * halfSize.x);
    material->SetFloat("_height", current * halfSize.y);
}

void TutorialMaskBase::updateTargetSizeAndPos() {
    // Leaving here keeps the last centre and size, so the hole stays where it was. Until a target
    // has been measured, current is 0 and the hole has no extent.
    if (!following.IsRunning() || targets.empty() || !targets[0]) return;
    const Node& target = *targets[0];
    if (IsPartOfInterface(target)) {
        halfSize = target.Size() / 2;
        // The longer side wins. A target of 80 by 40 has halves of 40 and 20, which both become
        // 40. The material then gets 40 * 1.2 = 48 each way, and GetRadius() answers 80.
        if (rectShape) halfSize.x = halfSize.y = std::max(halfSize.x, halfSize.y);
        centerScreenPos = WorldToScreen(target.WorldCentre(), CameraManager::UICamera());
    } else {
        halfSize = {GuideHoleOverWorld, GuideHoleOverWorld};
        centerScreenPos = WorldToScreen(target.Position(), CameraManager::MainCamera());
    }
    center = CommonUtils::ScreenToCanvasPos(node, centerScreenPos);
    current = GuideHoleScale;
    circleImage->SetSize(halfSize * 2);
    circleImage->SetLocalPosition(center);
    circleImage->SetLocalScale(current);
}

bool TutorialMaskBase::IsRaycastLocationValid(Vec2 sp) const {
    for (Ref<Node> target : targets) {
        if (!target) continue;
        // An interface target is tested by its rectangle as it is now. A town target is tested by
        // distance: with the first target in the town GetRadius() is 200, so touches less than 100
        // pixels from its centre pass.
        bool isOnTarget = IsPartOfInterface(*target) ? IsInRectangle(sp, *target, CameraManager::UICamera())
                                                     : (sp - centerScreenPos).Length() < GetRadius() / 2;
        if (isOnTarget) return false;
    }
    // Also reached when there are no targets or all of them are gone: the mask then takes every
    // touch.
    return true;
}

void TutorialMask::SetConfig(const TableGuide* config) {
    // Decided before the check for null, so that a mask without a row still takes every touch.
    // Where a tap anywhere finishes the guide, the mask takes those on the targets too, and the
    // window's OnClick hands them on.
    takesEveryTouch = !config || config->clickAnyWhereToFinish;
    if (!config) return DebugUtil::LogError("tutorial Mask setConfig config is null");
    targets = GuideSubSystem::Instance().TargetsOf(*config);
    rectShape = config->rectShape;
    SetClear(config->clearMask);
    circleImage->SetActive(!config->clearMask);
    Follow(GuideFollowSeconds);
    updateMaterialSettings();
}

bool TutorialMask::IsRaycastLocationValid(Vec2 sp) const {
    return takesEveryTouch || TutorialMaskBase::IsRaycastLocationValid(sp);
}

void TutorialMaskCustom::SetConfig(const List<Ref<Node>>& targetList, bool clickAnyWhereToClose, bool isRectShape,
                                   bool clearMask) {
    targets = targetList;
    rectShape = isRectShape;
    clickAnyWhereToFinish = clickAnyWhereToClose;
    SetClear(clearMask);
    circleImage->SetActive(true);
    updateMaterialSettings();
    Follow(CustomGuideFollowSeconds).Unscaled();
}

}  // namespace guide
