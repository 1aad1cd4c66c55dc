/*
 * Runs the loading screen through its steps and reads the caption under the bar, which joins the
 * step's text, the percentage and the sample's own text.
 */
#include <gmock/gmock.h>

#include "game/account/windows/ui_loading_controller.h"
#include "tests/support/reports.h"
#include "tests/support/running_game.h"

namespace account {

TEST(TheLoadingScreen, GivesEachStepItsPartOfTheBarAndNeverGoesBack) {
    using Step = UILoadingController::LoadingStep;
    struct Stage {
        Step step;
        UILoadingController::LoadingData sample;
        TextView caption;
    };
    // Launching fills the first half, so 0.5 gives 25%, and DownloadRes begins at 50%. A sample of
    // -1 keeps the 25% reached before, 0.999 is cut to 99% instead of rounded up, and 7 stops at
    // 100%.
    const Stage stages[] = {
        {Step::Launching, {0.5f}, "Warming up the ovens… 25%"},
        {Step::Launching, {-1}, "Warming up the ovens… 25%"},
        {Step::DownloadRes, {0, "3 MB"}, "Fetching fresh supplies… 50% 3 MB"},
        {Step::InitScene, {0.999f}, "Setting the tables… 99%"},
        {Step::InitScene, {7}, "Setting the tables… 100%"},
    };
    RunningGame game;
    for (const Stage& stage : stages) {
        UILoadingController::Show([&] { return stage.sample; });
        UILoadingController::SetStep(stage.step);
        game.Run(1);
        EXPECT_EQ(game.TextOf("Main/UI/Canvas/UILoading/Slider/progressinfo"), stage.caption);
    }
    UILoadingController::Hide();
    game.Tick();
    EXPECT_FALSE(game.Find("Main/UI/Canvas")->Find("UILoading"));
    // Show was called for each of the five stages, yet they count as one loading.
    EXPECT_EQ(Reported("GameEventLoading").size(), 2u) << "one start and one finish";
}

}  // namespace account
