/*
 * Shows one row of the guides' table and steps aside while the row's first target is out of reach.
 * OnOpenWindow takes the row and fills the bubble, and StepAside then shows or hides the whole.
 * FixedFrame repeats the test, swaps the two states when the answer changes, and calls
 * PointAtTargets again when the target has moved. If a tap anywhere finishes the guide, OnClick
 * does so and hands the tap on to the element beneath.
 */
#include "game/guide/ui_guide_portrait_controller.h"

#include "engine/scene/engine.h"
#include "engine/ui/group.h"
#include "game/framework/my_main.h"
#include "game/guide/guide_sub_system.h"
#include "game/guide/guide_widgets.h"
#include "game/guide/tutorial_mask.h"
#include "game/guide/ui_guide_custom_controller.h"

namespace guide {

constexpr const char* GuideBarredByLevels = "GUIDE_21";
constexpr const char* GuideBesideRedGems = "GUIDE_32";
constexpr float SpeechFollowSeconds = 1.5f;
constexpr float ArrowFromHole = 100, ArrowBob = 30, ArrowBobSeconds = 0.5f;
constexpr float HoleOfTarget = 0.6f;  // of its size, from its middle

void UIGuidePortraitController::Open(const Data& data) {
    UIManager::OpenWindow<UIGuidePortraitController>("Guide/UIGuidePortrait", data);
}

static Ref<UIGuidePortraitController> ShownPortrait() {
    Ref window = UIManager::GetOpenedWindow<UIGuidePortraitController>();
    // The window is kept between guides, so it must also be open to count as shown.
    return window && window->IsWindowOpened() ? window : nullptr;
}

void UIGuidePortraitController::Close() {
    if (ShownPortrait()) UIManager::CloseWindow<UIGuidePortraitController>(false);
}

bool UIGuidePortraitController::HoldsPlayer() { return ShownPortrait() && !ShownPortrait()->isAside; }

bool UIGuidePortraitController::IsBarredByLevel(const TableGuide& row) {
    return row.guideId == GuideBarredByLevels && MyMain::myGame().IsInTinyGame();
}

void UIGuidePortraitController::PrivateAwake() {
    GuideWindow::PrivateAwake();
    mask = node->Add<TutorialMask>();
    arrow = GetItem("Arrow");
    arrowRoot = GetItem("TARGET_ARROW_ROOT");
}

void UIGuidePortraitController::OnOpenWindow(const UIWindowData& data) {
    config = data.Get<Data>().config;
    if (IsBarredByLevel(*config)) return Disappear();
    Say(config->textGuide, config->npcName);
    // Called in either case, since it also resets the touch, the alpha and the spot that the guide
    // before left behind.
    StepAside(!IsWithinReach(FirstTarget()));
}

Ref<Node> UIGuidePortraitController::FirstTarget() const {
    List<Ref<Node>> targets = GuideSubSystem::Instance().TargetsOf(*config);
    return targets.empty() ? nullptr : targets[0];
}

bool UIGuidePortraitController::IsWithinReach(Ref<Node> target) const {
    // Such a guide does not depend on a target, so it never steps aside.
    if (config->clickAnyWhereToFinish || config->targetTypes.empty()) return true;
    if (!target || !target->IsActiveInHierarchy() || !node->LocalRect().Contains(PointOf(*target))) return false;
    // The first hit outside this window decides: it has to lie within the target, or something
    // else covers it. If nothing is hit, a town target is still in reach, but an interface one is
    // not.
    for (Ref<Node> hit : HitsAt(PixelOf(*target)))
        if (!hit->IsBelow(node)) return hit->IsBelow(target.Get());
    return !IsPartOfInterface(*target);
}

void UIGuidePortraitController::StepAside(bool aside) {
    isAside = aside;
    Ref<Group> whole = node->GetOrAdd<Group>();
    // A fade still running would go on raising the alpha after the window has stepped aside.
    KillTweens(whole);
    // When aside, the window stays open but unseen and without touch, so FixedFrame goes on and
    // can bring it back.
    whole->SetTouch(!aside);
    whole->alpha = 0;
    view.spot->SetActive(!aside);
    if (aside) return arrowRoot->DestroyChildren();

    FadeTo(whole, 1, 0.2f);
    // Reset before PointAtTargets, which places the bubble only while this sum is below the limit.
    npcUpdateDuration = 0;
    PointAtTargets();
    PlayGuideSound();
}

void UIGuidePortraitController::FixedFrame() {
    if (!IsWindowOpened() || config->targetTypes.empty()) return;
    if (IsBarredByLevel(*config)) return Disappear();
    Ref<Node> target = FirstTarget();
    // Equal means that the state is out of date: aside though the target is in reach, or shown
    // though it is not.
    if (isAside == IsWithinReach(target)) StepAside(!isAside);
    // The limit is half a unit, squared. A shift of 0.3 gives 0.09 and changes nothing, while one
    // of 0.6 gives 0.36 and the arrows are made anew.
    if (!isAside && target && (PointOf(*target) - targetInitPos).SquaredLength() > 0.25f) PointAtTargets();
}

void UIGuidePortraitController::PointAtTargets() {
    // The mask comes first, because AddArrow and setNpc read the GetRadius() that SetConfig brings
    // up to date. It also starts the mask's following afresh.
    mask->SetConfig(config);
    arrowRoot->DestroyChildren();
    for (Ref<Node> target : GuideSubSystem::Instance().TargetsOf(*config))
        if (target) AddArrow(*target);
    Ref<Node> first = FirstTarget();
    targetInitPos = first ? PointOf(*first) : Vec2();
    view.spot->SetLocalPosition(config->clickAnyWhereToFinish ? Vec2() : targetInitPos);

    // Grows only when this method runs, so by one frame for each move of the target. After 1.5
    // seconds of such frames the bubble stays put while the arrows still follow.
    npcUpdateDuration += Engine::Current().clock.frameTime;
    if (npcUpdateDuration < SpeechFollowSeconds) setNpc(GuideNpcPos(config->npcPos), first, mask->GetRadius());
}

// The template points downwards.
void UIGuidePortraitController::AddArrow(const Node& target) {
    Ref<Node> copy = arrow->CopyInto(arrowRoot);
    copy->SetActive(true);
    struct Side {
        Vec2 direction;
        float degrees;
    };
    // In the order of the enum from Left to Bottom, which the index below relies on. Top is 3 and
    // Left is 1, so Top takes entry 2: upwards, and not turned.
    constexpr Side Sides[] = {{{-1, 0}, 90}, {{1, 0}, -90}, {{0, 1}, 0}, {{0, -1}, 180}};
    auto place = GuideArrowPosition(config->arrowPos);
    // Keeps the index within the four sides, as the number comes from the table.
    if (place < GuideArrowPosition::Left || place > GuideArrowPosition::Bottom) return;

    const Side& side = Sides[int(place) - int(GuideArrowPosition::Left)];
    Vec2 size = IsPartOfInterface(target) ? target.Size() : Vec2(mask->GetRadius(), mask->GetRadius());
    if (config->rectShape) size.x = size.y = std::max(size.x, size.y);
    // For a target of 200 by 100 at the origin and an arrow on Top, this is 100 * 0.6 + 100 = 160
    // above the middle. The arrow then swings between 160 and 130.
    Vec2 far = PointOf(target) + side.direction * (size * HoleOfTarget + Vec2(ArrowFromHole, ArrowFromHole));
    copy->SetLocalPosition(far);
    copy->SetLocalEuler({0, 0, side.degrees});
    MoveLocalTo(copy, far - side.direction * ArrowBob, ArrowBobSeconds).Loops(Endless, Loop::BackAndForth);
}

void UIGuidePortraitController::OnClick(const PointerEvent& tap) {
    if (!config->clickAnyWhereToFinish) return;
    // This and the element are found before FinishCurrent, so that they belong to the guide that
    // was tapped, whatever finishing it sets off.
    bool hasSecondWindow = config->guideId == GuideBesideRedGems;
    Ref<Node> meant = ElementUnder(tap.position);
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::None);
    if (hasSecondWindow) UIManager::CloseWindow<UIGuideCustomController>();
    if (meant && IsTouchOn(*meant)) SendPointerUp(meant, PointerKind::Click, tap);
}

// What a tap would have met there without the mask: behind a clear one all that is shown is there to be used.
Ref<Node> UIGuidePortraitController::ElementUnder(Vec2 pixel) const {
    Scratch<Ref<Node>> hits = HitsAt(pixel);
    // Skips the nodes of every guide window, not only of this one, so that a second guide shown
    // beside it does not swallow the tap.
    auto beneath = std::ranges::find_if(hits, [](Ref<Node> hit) { return !hit->GetAbove<GuideWindow>(); });
    if (beneath == hits.end()) return nullptr;
    List<Ref<Node>> targets = GuideSubSystem::Instance().TargetsOf(*config);
    auto isOnTarget = [&](Ref<Node> target) { return target && (*beneath)->IsBelow(target.Get()); };
    // Behind a visible mask, only an element within one of the targets gets the tap.
    return config->clearMask || std::ranges::any_of(targets, isOnTarget) ? *beneath : nullptr;
}

}  // namespace guide
