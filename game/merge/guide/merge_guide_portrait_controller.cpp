/*
 * Shows a tutorial step over the merge game: a mask with a hole at the target, a speech box and a
 * pointing hand. OnOpenWindow copies the step's config, looks up its target and sets up the mask,
 * the box and the hand in that order, as the box is placed by the mask's radius. While something
 * covers what the step points at, FixedFrame hides the window.
 */
#include "game/merge/guide/merge_guide_portrait_controller.h"

#include "engine/motion/tween.h"
#include "engine/ui/graphic.h"
#include "engine/ui/group.h"
#include "game/events/shared/event_window.h"
#include "game/guide/guide_widgets.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/ui/layout_utils.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_root.h"

namespace merge {

constexpr float SmallestHole = 15, HoleMargin = 1.2f, HoleAtFirst = 1.3f, HoleClosingSeconds = 0.6f;
constexpr float HandDragSeconds = 1.5f, SkipDelaySeconds = 5, RoomForPortrait = 237.5f;

static Vec2 PointIn(Ref<Node> parent, Ref<Node> target) {
    return parent->FromWorld().Point(target->WorldCentre()).XY();
}

// --- the mask --------------------------------------------------------------------------------------------------------

void KD4::TutorialMask::SetConfig(const MergeGuide& config, Ref<Node> target) {
    blockAll = config.blockAll;
    followed = target;
    node->Get<Graphic>()->takesHits = config.rayCast && !config.clearMask;
    SetClear(config.clearMask);
    circleImage->SetActive(target && !config.clearMask);
    if (!target) return;

    // Half the longer side, at least 15, times 1.2: a target of 100 by 60 gives 60, one of 20 by
    // 10 gives 18. The config's radius multiplies this, and 0 leaves it alone.
    radius = std::max({target->Width() / 2, target->Height() / 2, SmallestHole}) * HoleMargin;
    if (config.radius > 0) radius *= config.radius;
    // The mask cuts its hole around a node, so it is given one of the right size.
    hole = Node::Create("Hole", node);
    targets = {hole};
    Follow(INFINITY);
    updateCenterAndRange(radius * HoleAtFirst);
    SweepTo(this, radius * HoleAtFirst, radius, HoleClosingSeconds, [this](float now) { updateCenterAndRange(now); });
    CallEvery(this, 1, 1, [this] { updateCenterAndRange(radius); });
}

void KD4::TutorialMask::updateCenterAndRange(float shownRadius) {
    if (followed) hole->SetLocalPosition(PointIn(node, followed));
    // The margin is taken out again: a radius of 60 makes a node of 100 by 100.
    hole->SetSize(Vec2{2, 2} * (shownRadius / HoleMargin));
    updateMaterialSettings();
}

// True means that the mask itself takes the touch. With a radius of 60, a touch 59 from the centre
// passes through and one at 60 doesn't. The final radius counts even while the drawn hole is still
// wider, and with blockAll or without a hole nothing passes.
bool KD4::TutorialMask::IsRaycastLocationValid(Vec2 sp) const {
    return blockAll || !hole ||
           (::CommonUtils::ScreenToCanvasPos(node, sp) - hole->LocalPosition().XY()).Length() >= radius;
}

// --- the window ------------------------------------------------------------------------------------------------------

void MergeGuidePortraitController::Open(const MergeGuide& guideConfig) {
    Close();
    UIManager::OpenWindow<MergeGuidePortraitController>(Activity().GetUIPath() + "/MergeGuidePortrait", guideConfig);
}

void MergeGuidePortraitController::Close() { UIManager::CloseWindow<MergeGuidePortraitController>(); }

bool MergeGuidePortraitController::IsShowingGuide() {
    return bool(events::OpenedWindow<MergeGuidePortraitController>());
}

void MergeGuidePortraitController::PrivateAwake() {
    view.Bind(node);
    mask = node->Add<KD4::TutorialMask>();
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false;
    BindEvent(view.skip, &MergeGuidePortraitController::OnSkipClicked);
}

void MergeGuidePortraitController::OnOpenWindow(const UIWindowData& data) {
    config = data.Get<MergeGuide>();
    target = MergeGuides().GetTarget(MergeGuideTargetType(config.targetType));
    mask->SetConfig(config, target);
    setNpc(target);
    setTarget(target);
    // A `skip` of 1 shows the button at once, or after 5 seconds with delaySkip. Any other value
    // but 0 shows it only with delaySkip.
    view.skip.node->SetActive(config.skip == 1 && !config.delaySkip);
    if (config.skip != 0 && config.delaySkip)
        CallAfter(this, SkipDelaySeconds, [this] { view.skip.node->SetActive(true); });
    if (Ref<MergeMainController> main = MergeMainController::Instance()) main->SetGuideMaskActive(config.showMergeMask);
}

void MergeGuidePortraitController::FixedFrame() {
    Ref<MergeMainController> main = MergeMainController::Instance();
    // Without a target the main window decides. The step is made invisible and untouchable but not
    // closed, so it comes back once it is uncovered.
    Ref<Node> shown = target ? target : main ? main->node : nullptr;
    bool isCovered = shown && guide::IsCovered(*shown);
    Ref<Group> whole = node->GetOrAdd<Group>();
    whole->SetTouch(!isCovered);
    whole->alpha = isCovered ? 0 : 1;
}

void MergeGuidePortraitController::OnCloseWindow(bool) {
    if (Ref<MergeMainController> main = MergeMainController::Instance()) main->SetGuideMaskActive(false);
}

// Clear of the hole: beside it for a step with a figure, else above or below.
void MergeGuidePortraitController::setNpc(Ref<Node> target) {
    view.npcTips->SetActive(!config.textGuide.IsEmpty());
    view.text->SetTerm(config.textGuide);
    for (Ref<Node> head : view.heads->Children()) head->SetActive(head->SiblingIndex() == config.npcHeadId);

    bool hasFigure = !config.skeletonAnimName.IsEmpty();
    float clearance = mask->GetRadius() * (config.expandMultiple != 0 ? config.expandMultiple : 1);
    Vec2 at = target ? PointIn(node, target) : Vec2(), size = view.npcTips->Size(), place;
    // The box goes towards the middle. With the target at x 200, a box 300 wide and a clearance of
    // 60 it lands at 200 - 210 = -10. The other case counts the box's full height: from y -300,
    // with a height of 120, it lands at -300 + 180 = -120.
    if (target && hasFigure && config.tipType == 0)
        place.x = at.x + (at.x > 0 ? -1.f : 1.f) * (size.x / 2 + clearance);
    else if (target)
        place.y = at.y + (at.y < 0 ? 1.f : -1.f) * (clearance + size.y);
    view.npcTips->SetLocalPosition(place);
    UIRoot::Instance().FitUIPos(view.npcTips, hasFigure ? RoomForPortrait : 0, 0, 0, 0);
}

Vec2 MergeGuidePortraitController::HandPlaceAt(Ref<Node> target) const {
    // A missing offset counts as 0. With no target the offsets start from the corner of the
    // window's own rect.
    auto offset = [&](int axis) { return axis < config.arrowOffset.size() ? float(config.arrowOffset[axis]) : 0.f; };
    return (target ? PointIn(node, target) : Vec2{node->LocalRect().x, node->LocalRect().y}) +
           Vec2{offset(0), offset(1)};
}

void MergeGuidePortraitController::setTarget(Ref<Node> target) {
    view.arrow->SetActive(target && config.handsGuide == 1);
    if (!view.arrow->IsActive()) return;
    List<Ref<Node>> goals = MergeGuides().GetMoveTarget(MergeGuideTargetType(config.targetType));
    view.arrow->SetLocalPosition(HandPlaceAt(config.isWorldPos ? nullptr : target));
    view.arrow->SetLocalEuler({0, 0, float(config.arrowAngle)});
    // One goal makes the hand slide there from its start over and over, several make it hop from
    // one to the next, and with none it taps on the spot.
    view.stillHand->SetActive(goals.size() == 1);
    view.tappingHand->SetActive(goals.size() != 1);
    if (goals.size() == 1) MoveLocalTo(view.arrow, HandPlaceAt(goals[0]), HandDragSeconds).Loops(Endless);
    if (goals.size() > 1) Start(DoSelectLogic(goals));
}

// Runs endlessly and divides by the number of goals, so the list mustn't be empty. It is taken by
// value because the routine outlives the caller's list.
Routine MergeGuidePortraitController::DoSelectLogic(List<Ref<Node>> moveTargets) {
    for (int next = 0;; next = (next + 1) % moveTargets.size()) {
        // Off and on again, so that the tap starts over at each goal.
        view.tappingHand->SetActive(false);
        view.tappingHand->SetActive(true);
        view.arrow->SetLocalPosition(HandPlaceAt(moveTargets[next]));
        co_await Seconds(1);
    }
}

void MergeGuidePortraitController::OnClick(const PointerEvent&) {
    // A click finishes only a step that blocks everything, since its target can't be touched
    // through the mask.
    if (config.blockAll) MergeGuides().FinishCurrent();
}

void MergeGuidePortraitController::OnSkipClicked() {
    MergeGuides().FinishCurrent(MergeGuideTargetType::None, {}, true);
    // Looks at once whether a merge step is due, without waiting for the board to change.
    MergeGuideLogic::Instance().CheckMergeGuide();
}

}  // namespace merge
