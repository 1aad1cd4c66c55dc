/*
 * Guides the player through the first levels with a moving hand, a text bubble and, in forced
 * steps, a filter on taps. Two indices into GuideSteps carry the state: nextStep is waiting,
 * shownStep is on the screen, and -1 means none. Loading a level finds its first step;
 * BeginGuideStep moves it from waiting to shown and looks up its successor. EndGuideStep clears
 * the screen and begins the successor, unless that one waits for a Complete event from the board.
 */
#include "game/sorting_puzzle/display/hud_guide.h"

#include "engine/draw/display.h"
#include "game/core/events/event_dispatcher.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/sorting_puzzle/control/tessart_bi.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {
namespace {

constexpr float GuideTextBand = 0.16f;    // of the screen's height
constexpr float GuideHoleRadius = 0.16f;  // of its shorter side

// The ends of the screen as it would stand upright: in landscape, its bottom and its top.
enum class GuidePick { Leftmost, Rightmost };

// Steps of one level must stand in the order they are shown. A forced step lets only its own bay
// be tapped; an empty key means a hand without a bubble.
struct GuideStep {
    int Level;
    bool Forced;
    GuidePick Pick;
    bool AfterFirstComplete;
    TextView TextKey;
};
constexpr GuideStep GuideSteps[] = {
    {1, true, GuidePick::Leftmost, false, "guide_tess_level1_1"},
    {2, true, GuidePick::Leftmost, false, "guide_tess_level2_1"},
    {2, false, GuidePick::Rightmost, true, {}},
};

// From this one on; -1 when the level has no more.
int StepOfLevel(int level, int from) {
    // For level 2, a search from 0 finds step 1, from 2 finds step 2, and from 3 finds none.
    for (int i = from; i < std::ssize(GuideSteps); ++i)
        if (GuideSteps[i].Level == level) return i;
    return -1;
}

}  // namespace

void HudGuide::Bind(Ref<TessartHud> display) {
    hud = display;
    hud->view.blocker.node->Add<GuideHole>()->Owner = this;
    hud->ctrl->LevelLoaded.Add(this, &HudGuide::OnGuideLevelLoaded);
    hud->ctrl->Tapped.Add(this, &HudGuide::OnGuideTapped);
    hud->ctrl->BoardEventRaised.Add(this, &HudGuide::OnGuideBoardEvent);
    // The question at launch for the language may still lie over the first level.
    EventDispatcher::Instance().AddEventListener(EventEnum::LANGUAGE_CHNAGE, this, &HudGuide::Say);
}

void HudGuide::Destroyed() {
    // The filter belongs to the controller and would go on refusing taps after the guide is gone.
    if (hud && hud->ctrl) hud->ctrl->TapFilter = nullptr;
}

// Follows the flag set at loading, not the bubble, so the band stays reserved after the text is
// hidden.
float HudGuide::GuideInsetBottom() const { return reservesText ? GuideTextBand : 0; }

void HudGuide::OnGuideLevelLoaded() {
    // Cleared before the old step is ended, or EndGuideStep could begin a step left from the level
    // before.
    nextStep = -1;
    EndGuideStep();
    int level = hud->ctrl->LevelId;
    // Only the player's current main level is guided; loading another one shows no steps.
    if (level == BrenvikEnv::GetCurrentMainLevel()) nextStep = StepOfLevel(level, 0);
    reservesText = nextStep >= 0 && !GuideSteps[nextStep].TextKey.empty();
    if (nextStep >= 0 && !GuideSteps[nextStep].AfterFirstComplete) BeginGuideStep();
}

void HudGuide::OnGuideTapped(const Text& bayId) {
    // A forced step ends only with a tap on its own bay, any other step with the first tap on
    // whichever bay.
    if (shownStep >= 0 && (!GuideSteps[shownStep].Forced || bayId == bay)) EndGuideStep();
}

void HudGuide::OnGuideBoardEvent(const BoardEvent& event) {
    // Only starts a step when none is shown, so a completion can't replace one that still awaits
    // its tap.
    if (event.Type == BoardEventType::Complete && shownStep < 0 && nextStep >= 0) BeginGuideStep();
}

void HudGuide::Say() {
    // A change of language can call this with no step shown; the key is then empty and the bubble
    // stays hidden.
    TextView key = shownStep < 0 ? TextView() : GuideSteps[shownStep].TextKey;
    hud->view.guideBubble->SetActive(!key.empty());
    if (!key.empty()) hud->view.guideText->text = BrenvikText::Localize(key);
}

void HudGuide::BeginGuideStep() {
    // Needs a waiting step, as the index goes straight into the table. It is taken out first, so
    // if no bay can be tapped, this step and those after it are dropped for the level.
    int index = std::exchange(nextStep, -1);
    const GuideStep& step = GuideSteps[index];
    bay = PickGuideBay(step.Pick == GuidePick::Rightmost);
    if (bay.IsNone()) return;
    shownStep = index;
    nextStep = StepOfLevel(step.Level, index + 1);
    handTime = 0;

    TessartHudView& view = hud->view;
    view.guide->SetActive(true);
    view.blocker->takesHits = step.Forced;
    // The filter holds its own copy of the bay's id, so later changes to the member don't reach
    // it.
    if (step.Forced) hud->ctrl->TapFilter = [only = bay](TextView id) { return only == id; };
    Say();
    ReportGuide(true);
    // Puts the hand in place at once, so it isn't first seen at its old spot.
    UpdateGuide();
}

void HudGuide::EndGuideStep() {
    // Must come before the reset below, since the report looks the step up by shownStep.
    if (shownStep >= 0) ReportGuide(false);
    shownStep = -1;
    bay = {};
    hud->ctrl->TapFilter = nullptr;
    hud->view.guide->SetActive(false);
    hud->view.guideBubble->SetActive(false);
    if (nextStep >= 0 && !GuideSteps[nextStep].AfterFirstComplete) BeginGuideStep();
}

// Of those that can be tapped; of two as far out, the earlier.
Text HudGuide::PickGuideBay(bool isHighest) const {
    const BoardRuntime& board = *hud->ctrl->Runtime();
    Text best;
    float farthest = 0;
    for (const BayRuntime& candidate : board.Bays) {
        Vec3 pixel = hud->ctrl->BayScreenPos(candidate.Id);
        // The sign turns both searches into one for the greatest value: for the leftmost, x of 40
        // and 200 become -40 and -200, and 40 wins.
        float out = (TessartLayout::Landscape ? pixel.y : pixel.x) * (isHighest ? 1 : -1);
        // A later bay must be at least half a pixel farther out, so tiny differences in projection
        // between bays of one row don't change the choice.
        if (!board.CanTap(candidate) || (!best.IsNone() && out < farthest + 0.5f)) continue;
        best = candidate.Id;
        farthest = out;
    }
    return best;
}

void HudGuide::UpdateGuide() {
    if (shownStep < 0) return;
    // A level that is won or lost during a step ends the step too.
    if (hud->ctrl->Runtime()->Status != PlayStatus::Playing) return EndGuideStep();
    std::optional<Vec2> at = hud->ScreenToHud(hud->ctrl->BayScreenPos(bay).XY());
    if (!at) return;
    // Swings between 0 and 1, about once a second. The hand's offset and size both follow it, so
    // it grows as it moves away from the bay.
    float lifted = 0.5f + 0.5f * std::sin(6 * (handTime += FrameTime()));
    hud->view.hand->SetAnchoredPosition(*at + Vec2{24, -24} * lifted);
    hud->view.hand->SetLocalScale(Lerp(0.92f, 1, lifted));
}

bool HudGuide::IsInGuideHole(Vec2 pixel) const {
    Vec2 screen = Display::Current().Size();
    // On a screen of 1080 by 1920 the hole reaches 172.8 pixels from the bay. Without a bay there
    // is none.
    return !bay.IsNone() &&
           (hud->ctrl->BayScreenPos(bay).XY() - pixel).Length() < std::min(screen.x, screen.y) * GuideHoleRadius;
}

void HudGuide::ReportGuide(bool start) const {
    int level = GuideSteps[shownStep].Level;
    // Steps are counted from 1 within their level: index 2 belongs to level 2, whose first index
    // is 1, so it is reported as step 2.
    TessartBi::Guide(start, Format("tess_level{0}", level), shownStep - StepOfLevel(level, 0) + 1);
}

}  // namespace sorting_puzzle
