/*
 * Plays the candy event through the running game and its model: candy brought during a level joins
 * the stored total only by a win, a stage table is checked when it is loaded, and stored candy
 * opens stage rewards and then a final one. Windows are driven by node path, and results are read
 * back from storage, from the gem balance and from the error list. Restarts between the steps show
 * that what was counted or claimed has been saved.
 */
#include <gmock/gmock.h>

#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/events/candy/halloween_candy_model.h"
#include "game/framework/my_main.h"
#include "game/live/activity_type.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"

namespace events::candy::candy_test {

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_HALLOWEEN_CANDY;

int Kept() { return Candy().GetStorageActivityData().CandyCount; }

TEST(TheCandy, IsBroughtByAGuestInCostumeAndKeptOnlyByAWin) {
    EventGame game(Kind);
    RobotSettings::Instance().StandIn(RobotSettings::Best);
    game.StartLevel();
    LevelCollection& level = *MyMain::myGame().GetTinyGame()->Level();
    // Arrivals 0 to 8 are registered under the event's name before the level runs on, so a guest
    // in costume comes early enough for the wait below.
    for (int arrival = 0; arrival < 9; ++arrival) level.ShapeShiftingCustomers[NameOf(Kind)][arrival] = 0;
    game.RunUntil([&] { return level.GetCurrentActivityCount(Kind) > 0; }, 60);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    // Read after the pause is dispatched, so the label gets two seconds to catch up with a number
    // that should no longer grow.
    int collected = level.GetCurrentActivityCount(Kind);
    game.Run(2, 0.05f);
    EXPECT_EQ(
        *level.GameUICtr->node->Find("TopGameUI/HalloweenCandyPoint")->Child(0)->Find("NumberText")->Get<Label>()->text,
        ToText(collected));
    EXPECT_EQ(Kept(), 0);

    EXPECT_TRUE(level.GameUICtr->TryWaringBeforeFailing({}, {}, "quit"));
    game.Use("BottomGroup/ContinueButton");
    game.WinLevel();
    game.Restart();
    EXPECT_EQ(Kept(), collected);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheCandy, RefusesStagesWhoseWaterNoJarHolds) {
    TestGame game;
    // Each Water fits a signed 32-bit integer, whose maximum is 2147483647, but their sum of
    // 4000000000 does not.
    EXPECT_FALSE(HalloweenCandyActivityConfigManager::Instance().InitConfigs(
        R"({"stage": [{"Id": 1, "Water": 2000000000}, {"Id": 2, "Water": 2000000000}]})"));
}

TEST(TheCandy, OpensItsBoxesAndThePumpkinAlsoOnItsDayToClaim) {
    EventGame game(Kind);
    Candy().AddScoreCount(60);
    int gems = Held(ResourceId::Gem);
    game.Use("HalloweenCandyButton(Clone)");
    game.Use("BottomBtn");
    EXPECT_FALSE(game.Seen("Stage4/UseCandyButton"));
    game.Use("Stage3/UseCandyButton");
    game.Use("HalloweenCandyReward(Clone)/Root/GetButton");
    game.Run(3.5f, 0.1f);
    EXPECT_EQ(game.Reads("ScheduleText"), "15/100");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 5);
    // Each claim is refused for its own reason: stage 3 is already paid, stage 4 is not filled,
    // and the final reward needs the other stages.
    EXPECT_FALSE(Candy().ClaimStageReward(3));
    EXPECT_FALSE(Candy().ClaimStageReward(4));
    EXPECT_FALSE(Candy().ClaimFinalReward());

    Candy().AddScoreCount(150);
    game.End();
    game.Restart();
    // Stage 3 is left out because it was claimed before the restart and would return false. The
    // gems are read again afterwards, so what these stages pay is not mistaken for the final 50.
    for (int stage : {1, 2, 4, 5, 6}) EXPECT_TRUE(Candy().ClaimStageReward(stage));
    gems = Held(ResourceId::Gem);
    game.Use("HalloweenCandyButton(Clone)");
    game.Use("HalloweenCandyCollectMain(Clone)/Root/GetButton");
    game.Use("HalloweenCandyReward(Clone)/Root/GetButton");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 50);
    EXPECT_FALSE(Candy().IsActivityInReward());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

}  // namespace events::candy::candy_test
