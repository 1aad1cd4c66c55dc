/*
 * Shows how far the level's score is from its target, either as plain figures or as up to three
 * stars. Init decides between the two and resets the bar; after that, each new score goes through
 * SetProgressValue, which moves the slider and updates the texts. FillAt and StarsAt derive the
 * fill and the stars from the same pass values of the level, which must rise from the first to the
 * third.
 */
#include "game/cooking/screens/target_bar.h"

#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/utils/utils.h"
#include "game/ui/animation_utils.h"

namespace cooking {

constexpr float TargetBarMoveSeconds = 0.5f;
constexpr int TargetStarCount = 3;
// Which of the empty stars show, by the number of those that are won.
constexpr bool ShowsEmptyStar[TargetStarCount + 1][TargetStarCount] = {
    {false, false, true}, {false, true, true}, {false, false, true}, {false, false, false}};

void TargetBar::Init(Ref<LevelCollection> levelCollection) {
    level = levelCollection;
    // A move still running from before would overwrite the slider after it is set to 0.
    moving.Stop();
    isFinishing = false;
    hasStars = !level->IsExtraMode() && InLevelEvents::Instance().AreStarsPlayedFor();

    ShowKind();
    ShowLimits();
    view.slider->SetValue(0);
    view.progress->text = Figures(0);
    view.progress->node->SetActive(!hasStars);
    view.stars->SetActive(hasStars);
    if (hasStars) ShowStars(0);
}

void TargetBar::SetProgressValue(int value) {
    moving.Stop();
    // The move starts from where the slider stands, so a score that arrives during a move carries
    // on from there. The text changes at once.
    moving = Start(CommonUtils::DoProgressJump(view.slider, view.slider->Value(), FillAt(value), TargetBarMoveSeconds));
    view.progress->text = Figures(value);
    if (hasStars) ShowStars(value);
}

void TargetBar::PlayTargetIncreaseAnim() {
    if (!isFinishing) view.animator->Play("targetIncrease");
}

Routine TargetBar::PlayFinish() {
    // Set before the animation plays, so that a late landing can't replace it with
    // "targetIncrease". Only Init clears it.
    isFinishing = true;
    view.animator->Play("targetfinish");
    co_await Seconds(view.animator->StateSeconds());
}

void TargetBar::ShowKind() {
    const Ref<Node> icons[] = {view.coin, view.dish, view.praise, view.combo};  // in the order of LevelPassType
    // The shown icon is also the goal of the flights. A new pass type needs its icon at the
    // matching index.
    flyGoal = icons[int(level->CopyConfig.LevelPassType)];
    for (Ref<Node> icon : icons) icon->SetActive(icon == flyGoal);
}

void TargetBar::ShowLimits() {
    auto failsFor = [&row = level->CopyConfig](FailedType type) {
        return row.MatchFailedType(type) || row.MatchFailedType(FailedType::All);
    };
    view.angry->SetActive(failsFor(FailedType::Angry));
    view.scorch->SetActive(failsFor(FailedType::Scorch));
    view.thrown->SetActive(failsFor(FailedType::Throw));
}

Text TargetBar::Figures(int value) const {
    return Utils::FormatNumber(value) + "/" + Utils::FormatNumber(level->CopyConfig.LevelPassValue);
}

// Once the first star is won, it stands at the middle and the third one at the end.
float TargetBar::FillAt(int value) const {
    // With targets of 100 and 300, a score of 50 fills 0.5 and 99 fills 0.99. At 100 the scale
    // changes and the fill is 0.5 again; 200 gives 0.75 and 300 gives 1. If the third target isn't
    // above the first, the bar is full from the first star on.
    int first = level->CopyConfig.LevelPassValue, third = level->CopyConfig.LevelPassValue3;
    if (!hasStars || value < first) return first > 0 ? float(value) / first : 1;
    int span = 2 * (third - first);
    return span > 0 ? float(span - third + value) / span : 1;
}

int TargetBar::StarsAt(int value) const {
    const CopyConfig& row = level->CopyConfig;
    if (value < row.LevelPassValue) return 0;
    if (value < row.LevelPassValue2) return 1;
    return value < row.LevelPassValue3 ? 2 : 3;
}

void TargetBar::ShowStars(int value) {
    int won = StarsAt(value);
    // The target is shown only until the first star is won; after that the score stands alone.
    view.starsText->text = won == 0 ? Figures(value) : Utils::FormatNumber(value);
    for (int star = 1; star <= TargetStarCount; ++star) {
        // With two stars won, stars 1 and 2 are lit, the empty third one shows, and the click
        // effect is active on star 2 alone.
        view.stars->Find(Format("SummerDayTarget{0}", star))->SetActive(star <= won);
        view.stars->Find(Format("BG/SummerDayTarget{0}BG", star))->SetActive(ShowsEmptyStar[won][star - 1]);
        view.stars->Find(Format("ep_Common_click0{0}", star))->SetActive(star == won);
    }
}

}  // namespace cooking
