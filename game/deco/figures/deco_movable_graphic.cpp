/*
 * Places, turns, animates and hides the figure of something that moves about the town. OnLoad
 * finds the IsometricMoving on which position, depth and facing rest; before that, and again after
 * leave or OnUnload, moving or turning the figure does nothing. update looks at intervals whether
 * the figure is near the screen, and switches graphic, animator and IsometricMoving together when
 * the answer changes.
 */
#include "game/deco/figures/deco_movable_graphic.h"

#include "engine/draw/display.h"
#include "engine/motion/figure.h"
#include "engine/ui/screen_points.h"
#include "game/core/debug_util.h"
#include "game/deco/figures/isometric_object.h"
#include "game/deco/scene_root.h"

namespace deco {

DecoMovableGraphic::DecoMovableGraphic(float graphicWidth, float graphicHeight)
    : graphicWidth(graphicWidth), graphicHeight(graphicHeight) {
    useSpawnPool = true;
}

void DecoMovableGraphic::OnLoad() {
    if (!sceneObject) return;
    isometricMoving = sceneObject->GetBelow<IsometricMoving>(true);
    if (isometricMoving) {
        // SetDirection mirrors by a negative x scale, which a pooled node would otherwise carry
        // over to its next figure.
        isometricMoving->node->SetLocalScale({1, 1, 1});
        isometricMoving->SetEnabled(true);  // its last borrower may have left it out of sight
    }
    if (!MainFigure()) DebugUtil::LogError("{0} has no skeletal animation", TemplateName());
}

void DecoMovableGraphic::OnUnload() { isometricMoving = nullptr; }

void DecoMovableGraphic::leave() {
    // Dropped first, so that a late SetPosition or SetDirection can't move a node that is already
    // back in the pool.
    isometricMoving = nullptr;
    ReturnToPool();
}

// --- where it is -----------------------------------------------------------------------------------------------------

Vec2 DecoMovableGraphic::Position() const { return isometricMoving ? isometricMoving->node->Position().XY() : Vec2(); }

void DecoMovableGraphic::SetPosition(Vec2 position) {
    if (isometricMoving) isometricMoving->SetPosition(position);
}

bool DecoMovableGraphic::SetDirection(bool isLeft, bool isFront) {
    if (!isometricMoving) return false;
    // With the usual IsMirrored, left and front gives 1, right and front gives -1, so one drawing
    // serves both sides.
    Vec3 scale{IsMirrored(isLeft, isFront) ? -1.0f : 1.0f, 1, 1};
    if (isometricMoving->node->LocalScale() != scale) isometricMoving->node->SetLocalScale(scale);
    isometricMoving->dirIsLeft = isLeft;
    // Stores the new facing and compares it with the old one; a mere change of side is done by the
    // mirroring and returns false.
    return std::exchange(isometricMoving->dirIsFront, isFront) != isFront;
}

bool DecoMovableGraphic::Visible() const {
    if (!sceneObject) return false;
    Vec2 pixel = WorldToScreen(sceneObject->Position(), SceneRoot::Instance().mSceneCamera);
    Vec2 screen = Display::Current().Size();
    // With a graphicWidth of 100 on a screen 1080 wide, x from -100 to 1180 counts.
    return pixel.x + graphicWidth >= 0 && pixel.x - graphicWidth <= screen.x && pixel.y + graphicHeight >= 0 &&
           pixel.y - graphicHeight <= screen.y;
}

void DecoMovableGraphic::update(float deltaTime) {
    if (!sceneObject) return;
    visibleCheckTick += deltaTime;
    if (visibleCheckTick < VisibleCheckSeconds) return;
    // Set to zero instead of reduced, so one long frame brings one look and not several.
    visibleCheckTick = 0;
    if (Visible() == isVisible) return;
    isVisible = !isVisible;
    ShowGraphic(isVisible);
    EnableAnimator(isVisible);
    if (isometricMoving) isometricMoving->SetEnabled(isVisible);
    OnShowGraphic(isVisible);
}

// --- its figure ------------------------------------------------------------------------------------------------------

Ref<Figure> DecoMovableGraphic::MainFigure() const {
    return skeletonAnimations.empty() ? nullptr : skeletonAnimations.front();
}

void DecoMovableGraphic::Play(TextView animation, bool loop) const {
    if (MainFigure() && !MainFigure()->Play(animation, loop))
        DebugUtil::LogError("{0} Animation not found: {1}", TemplateName(), animation);
}

void DecoMovableGraphic::PlayFacing(TextView fromFront, TextView fromBehind) const {
    Play(isometricMoving && isometricMoving->dirIsFront ? fromFront : fromBehind);
}

void DecoMovableGraphic::Paint(TextView slot, TextView colour) const {
    Ref<Figure> figure = MainFigure();
    if (!*figure->skeleton || (*figure->skeleton)->SlotIndex(slot) < 0)
        return DebugUtil::LogError("{0} Slot Not Found:{1}", TemplateName(), slot);
    if (std::optional<Colour> paint = ParseColour(colour)) figure->SetSlotColour(slot, *paint);
}

Text DecoMovableGraphic::TemplateName() const {
    Text path = TEMPLATE_PATH();
    // Keeps what follows the last slash: "A/B/Cook" gives "Cook".
    return path.View().substr(path.View().rfind('/') + 1);
}

}  // namespace deco
