/*
 * Tests how the level rush pays its steps. One test goes through the windows and wins a real level
 * that fills the first box; the other sets its own small configuration and calls AddProgress
 * directly, to check sums and the upper limit.
 */
#include "game/events/level_rush/level_rush_controller.h"
#include "game/live/activity_type.h"
#include "tests/events/contest_game.h"

namespace events::level_rush::level_rush_test {

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_LEVEL_RUSH;

TEST(TheLevelRush, OpensABoxOnTheWinWindowAndKeepsThat) {
    ContestGame game(Kind);
    // Two of the three points are given in advance, so that the one win played below fills the
    // box.
    Rush().AddProgress();
    Rush().AddProgress();
    int64_t rockets = game.Has(ResourceId::InstantCook);
    game.Use("LevelRushButton(Clone)");
    game.Use("Root/PlayButton");
    game.Use("State1/PlayButton");
    game.RunUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; });
    WinAtOnce();
    game.Run(1, 0.1f);
    // The rocket is already held while the bar still reads 2/3, so the reward does not depend on
    // the animation. The bar moves on to 0/4 once the reward window is up.
    EXPECT_EQ(game.Has(ResourceId::InstantCook), rockets + 1);
    EXPECT_EQ(game.Reads("LevelRushScheduleUI(Clone)/Root/Bar/Text"), "2/3");
    EXPECT_FALSE(game.Seen("Button/UpgradeButton"));
    game.RunUntil([&] { return bool(game.Seen("CommonGetReward(Clone)")); });
    EXPECT_EQ(game.Reads("LevelRushScheduleUI(Clone)/Root/Bar/Text"), "0/4");
    game.Run(2, 0.1f);
    game.PressBack();
    game.GoHomeFromWin();

    game.Restart();
    game.Use("LevelRushButton(Clone)");
    EXPECT_EQ(game.Reads("Level/LevelText"), "3");
    EXPECT_TRUE(game.Seen("Point1/Pass") && game.Seen("Point2/BG"));
    EXPECT_EQ(Reported("ShowEntry").size(), 1u);
    game.End();
    game.Run(2, 0.1f);
    EXPECT_FALSE(OpenedWindow<LevelRushController>());
}

TEST(TheLevelRush, PaysEachStepOnceAlsoWhenAWinJumpsOverIt) {
    ContestGame game(Kind);
    LevelRushConfigManager::Instance().InitConfigs(R"({
        "activityconfig": [{"OpenType": [1], "OpenTypeParam": [0], "Progress": 2, "MaxProgress": 6}],
        "activityreward": [{"Id": 1, "State": 1, "NeedProgress": 3, "Rewards": "101,1"},
                           {"Id": 2, "State": 2, "NeedProgress": 5, "Rewards": "101,10"},
                           {"Id": 3, "State": 3, "NeedProgress": 6, "Rewards": "101,100"}]})");
    int64_t gems = game.Has(ResourceId::Gem);
    // Each call adds 2. At 2 no step is reached; 4 jumps over the step at 3 and pays 1; 6 passes
    // the steps at 5 and 6 and pays 10 and 100, so 111 in all. The fourth call stays at the
    // maximum of 6 and pays nothing. Rewards in powers of ten show which step was paid.
    for (auto [progress, paid] : {std::pair(2, 0), {4, 1}, {6, 111}, {6, 111}}) {
        Rush().AddProgress();
        EXPECT_EQ(Rush().Progress(), progress);
        EXPECT_EQ(game.Has(ResourceId::Gem), gems + paid);
    }
    EXPECT_EQ(Rush().LastPaidStep()->Id, 3);
}

}  // namespace events::level_rush::level_rush_test
