/*
 * Leads the player through the race's guide, one config row for each step, and saves the step so
 * that a broken-off guide resumes there. Init makes the widgets and shows the present step; a
 * touch reported by the mask goes to ToNextStep, which saves the next number and has
 * UpdateStepState draw it or finish. Init must come first, as drawing needs its node and scale.
 */
#include "game/events/race/windows/race_guide.h"

#include "game/events/race/race_model.h"
#include "game/guide/teaching.h"

namespace events::race {

constexpr int LastShownStep = 4, FinishedStep = 6, RectangularHole = 1;

static Saved<int>& SavedGuideStep() { return Race().GetExpressCompete2021Storage().GuideStep; }

void ExpressCompeteGuideController::Init(Ref<Node> guideGroup, float maskScale) {
    // Leaves guideTransform unset, so GiveWay has nothing to do either.
    if (Teaching::Instance().IsOff || SavedGuideStep() >= FinishedStep) return;
    guideTransform = guideGroup;
    m_MaskScale = maskScale;
    widgets.CreateOnce([this](GameGuideTouchMaskEnum, Vec2) { ToNextStep(); });
    *SavedGuideStep() < 1 ? ToNextStep() : UpdateStepState(SavedGuideStep());
}

void ExpressCompeteGuideController::GiveWay() {
    if (guideTransform) widgets.StepAside(IsCovered(*guideTransform));
}

void ExpressCompeteGuideController::ToNextStep() {
    SavedGuideStep() = *SavedGuideStep() + 1;
    UpdateStepState(SavedGuideStep());
}

void ExpressCompeteGuideController::UpdateStepState(int step) {
    // With three rows, step 4 already ends the guide. Saving FinishedStep instead of 4 keeps it
    // ended even if the table grows.
    if (step > std::min(LastShownStep, RaceTables().GuideConfigs.size())) {
        SavedGuideStep() = FinishedStep;
        return Hide();
    }
    const ExpressCompete2021GuideConfig& row = RaceTables().GuideConfigs[step - 1];
    // A part without a name is skipped and stays as the previous step left it.
    auto find = [this](const Text& name) { return name.IsEmpty() ? nullptr : guideTransform->Find(name); };
    if (Ref<Node> hole = find(row.MaskNodeName))
        widgets.mask->ChangeTarget(*hole, row.MaskType == RectangularHole,
                                   Vec2(row.MaskParm1, row.MaskParm2) * m_MaskScale);
    if (Ref<Node> pointedAt = find(row.HandNodeName)) {
        row.ShowHand ? widgets.arrow->WorldPointTo(pointedAt->Position(), row.MaskParm1 * m_MaskScale, true)
                     : widgets.arrow->Hide();
        widgets.arrow->SetCircleVisible(false);
    }
    if (Ref<Node> speaker = find(row.HeadNodeName); speaker && !row.TextKey.IsEmpty())
        widgets.npc->NpcSayOnPosition(row.TextKey, speaker->Position(), row.NpcScale * m_MaskScale);
}

}  // namespace events::race
