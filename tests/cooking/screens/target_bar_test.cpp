/*
 * Tests the bar that shows how far a level's score has come, the marks for its limits and the
 * combo bars. The tests build a ScreenGame, change the level's row or call the screen directly,
 * and then read texts, slider values and visible nodes by path. A row changed after the game is
 * built is taken up through ResetByGame, and flights need time to run before the bar shows their
 * score.
 */
#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/ui/slider.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "tests/cooking/screens/screen_game.h"

namespace cooking {

TEST(TargetBar, ShowsTheScoreOfEachKindOfTargetWhenItHasFlownThere) {
    using enum LevelPassType;
    const std::pair<LevelPassType, const char*> cases[] = {
        {Coin, "targetcoin"}, {Dish, "targetdish"}, {Like, "targetpraise"}, {Combocoins, "targetcombo"}};
    for (auto [kind, icon] : cases) {
        SCOPED_TRACE(icon);
        ScreenGame game({.row = [kind](CopyConfig& row) { row.LevelPassType = kind; }});
        EXPECT_EQ(game.ShownOf("TopGameUI/Image/Slider", {"targetcoin", "targetdish", "targetpraise", "targetcombo"}),
                  icon);
        while (game.Result().CurrentScore == 0) game.ServeCustomer();
        int score = game.Result().CurrentScore, target = game.Result().NeedScore;
        // After 0.2 seconds the score is in the result but its flight has not landed, so the text
        // still shows 0; the 3 seconds below bring it in.
        game.Run(0.2f);
        EXPECT_EQ(*game.Screen().ProgressText()->text, Format("0/{0}", target));

        game.Run(3, 1.0f / 30);
        EXPECT_EQ(*game.Screen().ProgressText()->text, Format("{0}/{1}", score, target));
        EXPECT_FLOAT_EQ(game.Fill(), float(score) / target);
    }
}

TEST(TargetBar, FlightsTakeNothingFromTheLevelsDrawsAndDoNotLandInTheNextAttempt) {
    ScreenGame game({.levelId = 1022});
    Ref<Customer> customer = game.ServeCustomer();
    game.Level().CustomerMgr->Pause();
    // Both generators start from seed 5. If the flight drew a number from the one put in force,
    // their next values would differ.
    Random used(5), untouched(5);
    {
        ReplacedRandom draws(used);
        game.Screen().OnOrderFinish(customer);
        game.Run(0.7f);
    }
    EXPECT_EQ(used.Unit(), untouched.Unit());

    game.Screen().OnOrderFinish(customer);
    // The reset comes while the flight is in the air. In the 3 seconds after it the flight would
    // have landed, so a bar still at 0 shows that it was dropped.
    game.Screen().ResetByGame();
    game.Run(3, 0.1f);
    EXPECT_EQ(*game.Screen().ProgressText()->text, Format("0/{0}", game.Level().CopyConfig.LevelPassValue));
    EXPECT_EQ(game.Fill(), 0);
}

TEST(TargetBar, LeadsOverThreeStarsOnTheSummerDay) {
    ScreenGame game({.levelId = 1012});
    game.events.summer.isOpen = true;
    game.events.buff.kind = EventBuffKind::SpringSummerDay;
    CopyConfig& row = game.Level().CopyConfig;
    std::tie(row.LevelPassValue, row.LevelPassValue2, row.LevelPassValue3) = std::tuple(10, 20, 30);
    game.Screen().ResetByGame();
    EXPECT_FALSE(game.Shows("TopGameUI/Image/Slider/NumberText"));

    const Text group = "TopGameUI/Image/Slider/SummerDayTargetGroup";
    // Below the first target the bar fills by the plain fraction, 9/10 giving 0.9. From there 10
    // stands at a half and 20 at three quarters, and 35, beyond the last target of 30, gives a
    // full bar. The click effect shows when 10 is reached and is gone by the next case.
    const struct {
        int score;
        const char* text;
        float fill;
        const char* shown;
    } cases[] = {{9, "9/10", 0.9f, ""},
                 {10, "10", 0.5f, "SummerDayTarget1 ep_Common_click01"},
                 {20, "20", 0.75f, "SummerDayTarget1"},
                 {35, "35", 1, "SummerDayTarget1 SummerDayTarget3"}};
    for (auto [score, text, fill, shown] : cases) {
        game.Screen().SetProgressValue(score);
        game.Run(1);
        EXPECT_EQ(game.Reads(group + "/SummerDayNumberText"), text);
        EXPECT_FLOAT_EQ(game.Fill(), fill);
        EXPECT_EQ(game.ShownOf(group, {"SummerDayTarget1", "SummerDayTarget3", "ep_Common_click01"}), shown);
    }
}

TEST(TargetBar, ShowsTheLevelsLimits) {
    ScreenGame game({.levelId = 1012});
    const std::pair<FailedType, const char*> cases[] = {
        {FailedType::Non, ""}, {FailedType::Scorch, "scorch"}, {FailedType::All, "angry scorch throw"}};
    for (auto [limit, shown] : cases) {
        game.Level().CopyConfig.LevelFailType = {limit};
        game.Screen().ResetByGame();
        EXPECT_EQ(game.ShownOf("TopGameUI/Image/Limit", {"angry", "scorch", "throw"}), shown);
    }
}

TEST(TargetBar, AChallengeHasABarOfItsOwn) {
    ScreenGame game({.levelId = 1012});
    LevelCollection challenge(1012, {}, /*extralMode=*/true);
    // Copied so that the challenge has the same target; Init then gives the screen this collection
    // in place of the game's own.
    challenge.CopyConfig = game.Level().CopyConfig;
    game.Screen().Init(&challenge);
    game.Screen().SetProgressValue(3);
    game.Screen().SetComboCount(2);
    EXPECT_FALSE(game.Shows("TopGameUI/Image"));
    EXPECT_EQ(game.Reads("TopGameUI/Image_Challenge/Slider/NumberText"),
              Format("3/{0}", challenge.CopyConfig.LevelPassValue));
    EXPECT_TRUE(game.Shows("TopGameUI/Image_Challenge/Combo/ComboSlider_2"));
}

TEST(ComboBars, TheCombosRowChoosesTheBar) {
    ScreenGame game({.levelId = 1012});
    // The count need not be the bar's number: 12 picks bar 5, but the text in that bar still reads
    // 12.
    for (auto [count, number] : {std::pair{3, 3}, {12, 5}, {0, 1}}) {
        game.Screen().SetComboCount(count);
        game.Screen().SetComboProgressValue(0.25f);
        Text bar = Format("ComboSlider_{0}", number), path = "TopGameUI/Image/Combo/" + bar;
        EXPECT_EQ(game.ShownOf("TopGameUI/Image/Combo", {"ComboSlider_1", "ComboSlider_3", "ComboSlider_5"}), bar);
        EXPECT_EQ(game.Reads(path + "/ComboTimeGroup/BgImage/ComboTimeText"), ToText(count));
        EXPECT_EQ(game.Part(path)->Get<Slider>()->Value(), 0.25f);
    }
}

}  // namespace cooking
