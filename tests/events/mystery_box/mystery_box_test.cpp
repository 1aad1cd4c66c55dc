/*
 * Tests the mystery box, which opens at three wins in a row and lends a drawn boost to the levels
 * that follow. WinInARow builds a streak without playing, and LetItHold sets what can be drawn.
 * The model is tested for its draw, and the windows for opening after the win, for the warning on
 * leaving a level and for showing the streak.
 */
#include <gmock/gmock.h>

#include "game/events/mystery_box/mystery_box_windows.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/store/store_ui_model.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::mystery_box::mystery_box_test {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_MYSTERY_BOX;

// Does for the streak what a level does: it is saved at the start and recovered, one higher, by
// the win.
void WinInARow(int levels) {
    for (int level = 0; level < levels; ++level) {
        Box().SaveCurrentWinCount();
        Box().RecoveryWinCount();
    }
}

void LetItHold(List<int> boosts, List<int> weights) {
    MysteryBoxConfigManager::Instance().MysteryBoxRandomConfigs = {{1, boosts, weights}};
}

// The fixed seed makes the draws repeatable. Boost 99 is not unlocked and 2 has no weight, so 1
// and 3 share the draws at 10 to 30: about 50 and 150 of 200.
TEST(TheMysteryBox, DrawsOnceAtItsMarkByWeightAmongTheBoostsThatAreUnlocked) {
    EventGame game(Kind);
    Random seeded(3);
    ReplacedRandom draws(seeded);
    LetItHold({1, 2, 99, 3}, {10, 0, 500, 30});
    Map<int, int> times;
    for (int run = 0; run < 200; ++run) {
        Box().Reset();
        // Set one short of the mark, so that the next win makes the draw. The win after it must
        // keep the boost and not draw again.
        Box().GetStorageActivityData().WinLevelContinuousAmount = 2;
        Box().RecoveryWinCount();
        int drawn = Box().GetActivedBuff();
        Box().RecoveryWinCount();
        ASSERT_EQ(Box().GetActivedBuff(), drawn);
        ++times[drawn];
    }
    // The spread of such a count is about 6, so 18 leaves room for three times that.
    EXPECT_NEAR(times[1], 50, 18);
    EXPECT_EQ(times[1] + times[3], 200);

    // With nothing unlocked inside, the box reaches its mark but gives no boost.
    LetItHold({99}, {1});
    Box().Reset();
    WinInARow(3);
    EXPECT_THAT(Box().GetActivedBuffs(), IsEmpty());
}

TEST(TheMysteryBox, LeadsOnceToTheLevelsWhereKeysOpenTheNextRound) {
    EventGame game(Kind, {.pastLevel = 3032, .has = "501,20"});
    // Read before the tap, so that exactly one further round is seen to open, even though he holds
    // 20 of item 501.
    int round = ClientMgr::Instance().MainMaxRoundId();
    game.Use("MysteryBoxButton(Clone)");
    game.Use("MysteryBoxUI(Clone)/Root/PlayButton");
    EXPECT_EQ(ClientMgr::Instance().MainMaxRoundId(), round + 1);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheMysteryBox, OpensOnTheThirdWinGivesItsBoostForFreeAndIsLostWithALevel) {
    EventGame game(Kind);
    // Boost 3 alone is inside, so the level later must have InstantCook.
    LetItHold({3}, {1});
    WinInARow(2);
    EXPECT_THAT(Box().GetActivedBuffs(), IsEmpty());
    game.StartLevel();
    game.WinLevel();
    game.Use("MysteryBoxUI(Clone)/Root/CloseButton");
    EXPECT_EQ(game.Reads("MysteryBoxScheduleUI(Clone)/Root/Bar/Text"), "3/3");
    EXPECT_THAT(Reported("MysteriousBox"),
                ElementsAre(HasSubstr("ShowEntry"), HasSubstr("InstantCook"), HasSubstr("Play")));
    game.GoHomeFromWin();
    game.StartLevel();
    game.WinLevel();
    EXPECT_FALSE(game.Seen("MysteryBoxUI(Clone)")) << "it is open already";
    game.GoHomeFromWin();

    game.Restart();
    // The boost is in the level while the player's own stock stays the same, so it was not taken
    // from there.
    int rockets = StoreUIModel::Instance().BoostCount(3);
    game.StartLevel();
    EXPECT_TRUE(LevelOnTour().BoostIds.Contains(BoostTypeEnum::InstantCook));
    EXPECT_EQ(StoreUIModel::Instance().BoostCount(3), rockets);
    game.Use("PauseButton");
    game.Use("ExitButton");
    game.Use("MysteryBoxWarningUI(Clone)/Root/BottomGroup/ExitButton");
    EXPECT_THAT(Reported("QuitYes").back(), HasSubstr("data2=3"));
    game.Restart();
    // Leaving the level cost the streak for good: three wins are needed again after the restart.
    EXPECT_EQ(Box().GetWinCountToActived(), 3);
    EXPECT_THAT(Box().GetActivedBuffs(), IsEmpty());
    EXPECT_THAT(game.errors, IsEmpty());
}

// A finger that was still serving when the level was won.
TEST(TheMysteryBox, OpensBeforeATapLeadsHomeFromTheWin) {
    EventGame game(Kind);
    WinInARow(2);
    game.StartLevel();
    WinAtOnce();
    game.RunUntil([&] { return bool(game.Seen("Button/UpgradeButton")); });
    // Taps as soon as the button is up. The box must still open first, and going home must work
    // once it is closed.
    game.Tap(game.Seen("Button/UpgradeButton")->Path());
    game.Run(5, 0.05f);
    game.Use("MysteryBoxUI(Clone)/Root/CloseButton");
    game.GoHomeFromWin();
}

TEST(TheMysteryBox, ShowsItsStreakOnTheLevelWindowWhileItIsOpen) {
    EventGame game(Kind);
    // Opens the level window, joins the numbers of the hats on show and closes it. Two hats at
    // once would give "23" and fail the comparison.
    auto hatSeen = [&] {
        game.Use("NextLevelButton/NextLevelButton");
        Text seen = "";
        for (const char* level : {"1", "2", "3"})
            if (game.Seen(Text("MysteryBoxLevelHat(Clone)/__WinStreakLevelHatLv") + level)) seen = seen + level;
        game.Use("Root/close");
        return seen;
    };
    // The wins add up over the rounds: 0 shows no hat, 2 shows hat 2 and 4 shows hat 3.
    for (auto [moreWins, hat] : {std::pair{0, ""}, {2, "2"}, {2, "3"}}) {
        WinInARow(moreWins);
        EXPECT_EQ(hatSeen(), hat);
    }
    game.End();
    EXPECT_EQ(hatSeen(), "");
}

TEST(TheMysteryBox, PausesTheLevelWhileItTellsOfItsCake) {
    EventGame game(Kind);
    // Boost 6 is the one with the cake button. Three wins make sure that the level has it.
    LetItHold({6}, {1});
    WinInARow(3);
    game.StartLevel();
    game.Run(3, 0.1f);
    game.Use("CakeButton");
    EXPECT_TRUE(MyMain::myGame().GetTinyGame()->IsPause);
    game.Use("ButtonObject/RetryButton");
    EXPECT_FALSE(MyMain::myGame().GetTinyGame()->IsPause);
}

}  // namespace events::mystery_box::mystery_box_test
