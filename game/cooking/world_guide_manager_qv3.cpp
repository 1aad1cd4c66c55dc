/*
 * Shows one guide step at a time and ends it by a press, by its time running out or by the loss of
 * its target. TryShowGuide stores the step and shows its widgets, Update counts down and follows
 * the target, and OnTouchMaskEvent saves the step and runs its callbacks. IsRunning marks a shown
 * step, while isBridging marks a mask kept up between two steps. Both use secondsLeft, and
 * HideGuide clears all three.
 */
#include "game/cooking/world_guide_manager_qv3.h"

#include "engine/scene/engine.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/cooking/guide/tutorial_reports.h"
#include "game/core/debug_util.h"
#include "game/guide/teaching.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace cooking {

// Limits how long the mask stays up if no next step arrives.
constexpr float LongestGapBetweenSteps = 1;

bool WorldGuideManagerQV3::IsFinished(GuideStepEnum step) const {
    return GetStorage<StorageCook>().GuiderStepArray.Contains(int(step));
}

void WorldGuideManagerQV3::SaveStep(GuideStepEnum step) {
    if (!IsFinished(step)) GetStorage<StorageCook>().GuiderStepArray.Add(int(step));
}

void WorldGuideManagerQV3::CreateWidgets() {
    // touchAnywhere is made last, so it also tells that the widgets exist.
    if (touchAnywhere) return;
    auto onPress = [this](GameGuideTouchMaskEnum result, Vec2) { OnTouchMaskEvent(result); };
    widgets.CreateOnce(onPress);
    touchAnywhere = CreateGuideWidget("GuideTouchAnywhere")->Get<GuideTouchAnywhere>();
    touchAnywhere->OnTouchMaskEvent = onPress;
}

bool WorldGuideManagerQV3::TryShowGuide(WorldGuideDataQV3 data) {
    if (Teaching::Instance().IsOff || IsRunning || IsFinished(data.step)) return false;
    CreateWidgets();
    // These defaults must be filled in before the check below, which refuses a step without a
    // target or callback. A step that can be pressed anywhere may come without either.
    if (data.canTouchAnywhere2FinishCurrentSubStep) {
        if (!data.target) data.target = touchAnywhere->Target;
        if (!data.callbackInside)
            data.callbackInside = [step = data.step] { DebugUtil::Log("TryShowGuide GuideTouchAnywhere: {0}", step); };
        data.hasCircle = false;
    }
    if (!data.target || !data.callbackInside) return false;

    DebugUtil::Log("TryShowGuide Start guide step : {0}", data.step);
    WorldGuideData = std::move(data);
    // Clears a bridge left by the previous step. It also resets secondsLeft and IsRunning, so
    // those are set only after it.
    HideGuide();
    ShowWidgets();
    secondsLeft = WorldGuideData.maxWaitTime;
    IsRunning = true;
    ReportGuideStepShown(WorldGuideData);
    if (!WorldGuideData.showMask) PlayGuideSound();  // else the mask has
    return true;
}

// Null when no row has the step's id; the step is then shown without speech.
static const TutorialConfig* SpeechOfStep(const WorldGuideDataQV3& step) {
    const List<TutorialConfig>& rows = GameConfigManager::Instance().TutorialConfigs;
    const TutorialConfig* row = std::ranges::find(rows, step.tutorialId, &TutorialConfig::Id);
    return row != rows.end() ? row : nullptr;
}

void WorldGuideManagerQV3::ShowWidgets() {
    const WorldGuideDataQV3& step = WorldGuideData;
    if (const TutorialConfig* speech = SpeechOfStep(step))
        widgets.npc->NpcSay(speech->Tips, PointOfRow(speech->Pos), false);
    widgets.mask->MoveHole(widgets.mask->PointOf(*step.target));
    if (step.showMask) {
        widgets.mask->ChangeTarget(*step.target, step.radiusOffset, step.radiusScale, step.isTransparent);
        widgets.mask->SetCircleVisible(step.hasCircle);
    }
    if (step.showArrow) InitArrow();
    touchAnywhere->SetActive(step.canTouchAnywhere2FinishCurrentSubStep);
}

void WorldGuideManagerQV3::InitArrow() const {
    const Node& target = *WorldGuideData.target;
    // Half the longer side serves as the radius: 100 for a target of 200 by 80.
    widgets.arrow->WorldPointTo(target.WorldCentre(), std::max(target.Width(), target.Height()) / 2,
                                WorldGuideData.arrowPointFromLeft2Right);
    widgets.arrow->SetCircleVisible(true);
}

// Keeps the mask and the last step's speaker up while the next step is being prepared. It needs
// the earlier step hidden and the widgets made, or it does nothing.
void WorldGuideManagerQV3::ShowMaskAndNpcSay() {
    if (IsRunning || !widgets.mask) return;
    widgets.mask->Show();
    if (SpeechOfStep(WorldGuideData)) widgets.npc->Show();
    isBridging = true;
    secondsLeft = LongestGapBetweenSteps;
}

void WorldGuideManagerQV3::HideGuide() {
    widgets.Hide();
    if (touchAnywhere) touchAnywhere->Hide();
    IsRunning = isBridging = false;
    secondsLeft = 0;
}

void WorldGuideManagerQV3::Update() {
    if (secondsLeft <= 0) return;
    // A press on a target that has gone with its window would do nothing, or harm.
    if (!isBridging && !WorldGuideData.target) return HideGuide();
    // While the target is covered, Update stops here, so the step's time doesn't run.
    if (!isBridging && GivesWay()) return;
    secondsLeft -= Engine::Current().clock.frameTime;
    if (isBridging) return secondsLeft > 0 ? void() : HideGuide();
    // A step that times out is saved like a pressed one if it asks for that, but none of its
    // callbacks run.
    if (secondsLeft <= 0) {
        if (WorldGuideData.isSave) SaveStep(WorldGuideData.step);
        return HideGuide();
    }
    // Its window may still be opening.
    Vec2 point = widgets.mask->PointOf(*WorldGuideData.target);
    // Shifts shorter than one unit are ignored: (0.6, 0.6) gives 0.72 and stays, (1, 0) gives 1
    // and moves the hole.
    if ((point - widgets.mask->Center()).SquaredLength() < 1) return;
    widgets.mask->MoveHole(point);
    if (WorldGuideData.showArrow) InitArrow();
}

bool WorldGuideManagerQV3::GivesWay() {
    bool isCovered = IsCovered(*WorldGuideData.target);
    widgets.StepAside(isCovered);
    touchAnywhere->SetActive(WorldGuideData.canTouchAnywhere2FinishCurrentSubStep && !isCovered);
    return isCovered;
}

void WorldGuideManagerQV3::OnTouchMaskEvent(GameGuideTouchMaskEnum result) {
    if (!IsRunning) return;
    WorldGuideDataQV3 step = WorldGuideData;  // its actions may ask for the next
    if (result == GameGuideTouchMaskEnum::Outside) {
        // A forced step stays up after a press outside, yet its outside callback is still called.
        if (!step.forceGuide) HideGuide();
        return step.callbackOutside();
    }
    if (step.isSave) SaveStep(step.step);
    // Hidden before the callback runs, because TryShowGuide refuses while a step is running, and
    // hiding afterwards would take away the step that the callback had just shown.
    HideGuide();
    step.callbackInside();
    ReportGuideStepPressed(step);
    step.postCallback();
}

}  // namespace cooking
