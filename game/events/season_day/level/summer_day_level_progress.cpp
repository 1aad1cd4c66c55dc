/*
 * Draws the three stars of a summer level by grade, 0 to 2, where a negative grade means none. The
 * plain component shows the stars already won and the target scores of the others. The one for a
 * win starts from the stars held before, then runs two routines side by side: one fills the bar,
 * the other lights the new stars. They share only their timing constants.
 */
#include "game/events/season_day/level/summer_day_level_progress.h"

#include "engine/motion/tween.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/cooking/level/level_result.h"
#include "game/events/season_day/summer_day_activity_model.h"
#include "game/framework/audio_logic_manager.h"

namespace events::season_day {

// The bar starts after 1.5 seconds and takes 1, so the first new star lights at about 2.5 seconds
// and the second at about 3.
constexpr float SecondsBeforeStarBar = 1.5f, StarBarSeconds = 1, SecondsBetweenStars = 0.5f;

void SummerDayLevelProgress::ShowScore(int grade, std::optional<int> score) const {
    // Node names count from 1: grade 0 is Star1Text.
    Ref<Node> text = node->Find(Format("TargetNumGroup/Star{0}Text", grade + 1));
    text->SetActive(score.has_value());
    text->Get<Label>()->text = ToText(score.value_or(0));
}

void SummerDayLevelProgress::Refresh(const CopyConfig& level) {
    const int targets[StarCount] = {level.LevelPassValue, level.LevelPassValue2, level.LevelPassValue3};
    int best = SummerDayActivityModel::Instance().GetUnlockMaxLevel(level.LevelId);
    for (int grade = 0; grade < StarCount; ++grade) {
        // With a best grade of 0 the first star is lit, and the other two show LevelPassValue2 and
        // LevelPassValue3.
        Star(grade)->SetActive(grade <= best);
        ShowScore(grade, grade <= best ? std::nullopt : std::optional(targets[grade]));
    }
}

void SummerDayLevelWinProgress::Refresh(const LevelResult& result) {
    for (LevelPassType type : {LevelPassType::Coin, LevelPassType::Dish, LevelPassType::Like})
        node->Find("TargetProgress/Target1")->Find(NameOf(type))->SetActive(type == result.PassType);
    int from = result.SummerDayStarLevelFrom, to = result.SummerDayStarLevelTo;
    for (int grade = 0; grade < StarCount; ++grade) {
        Star(grade)->SetActive(grade <= from);
        ShowScore(grade, std::nullopt);
        // From 0 to 2 gives grades 1 and 2. The parent is stored because the Won node itself is
        // still switched off. The list is full before the routines light anything, so an early
        // press of the button finds it ready.
        if (from < grade && grade <= to) FlyPositions.push_back(Star(grade)->Parent());
    }
    Start(FillBar(result.SummerDayStarLevel, result.CurrentScore));
    Start(LightStars(from, to));
}

Routine SummerDayLevelWinProgress::FillBar(int grade, int score) {
    co_await Seconds(SecondsBeforeStarBar);
    // Each grade is a third of the bar: grade 1 fills two thirds, and -1 leaves it at 0 with no
    // score shown.
    co_await FillTo(node->Find("TargetProgress/TargetProgressSlider")->Get<Slider>(), float(grade + 1) / StarCount,
                    StarBarSeconds);
    if (grade >= 0) ShowScore(grade, score);
}

Routine SummerDayLevelWinProgress::LightStars(int from, int to) {
    // The same delay as the bar plus its filling time, so the stars wait until it has stopped.
    co_await Seconds(SecondsBeforeStarBar + StarBarSeconds);
    for (int grade = from + 1; grade <= to; ++grade) {
        Star(grade)->SetActive(true);
        node->Find(Format("StarsState/ep_Common_click0{0}", grade + 1))->SetActive(true);
        AudioLogicManager::Instance().PlaySound("sfx_ui_summer_victoryLight");
        co_await Seconds(SecondsBetweenStars);
    }
}

}  // namespace events::season_day
