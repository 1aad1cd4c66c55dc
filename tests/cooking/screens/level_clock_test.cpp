/*
 * Checks when a level's clock runs, what it displays, and how a level comes to its end. JudgeLevel
 * is tested alone with a table of standings; the other tests run whole levels and read the
 * displayed figure and the number of endings. Several of them set the level to 80 seconds so that
 * the figures can be worked out, and jump ahead by writing SceneTotalElapseTime. A won level
 * passes through several stages: the bar has to show the score, the cheer opens, and only then is
 * the end counted. A pause stops that sequence too.
 */
#include <gtest/gtest.h>

#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/screens/accomplish_hint_controller.h"
#include "game/cooking/screens/level_end_rule.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/store/store_ui_model.h"
#include "tests/cooking/screens/screen_game.h"
#include "tests/support/allocations.h"

namespace cooking {

// This level shows the customer counter where others show the time.
constexpr int LevelOfCustomers = 1013;

// Changes the level's row through ScreenGame, so the limit doesn't depend on the tables.
void GiveEightySeconds(CopyConfig& row) { row.TimeOut = 80; }

TEST(LevelEndRule, WaitsForFoodAndForTheBar) {
    using enum LevelVerdict;
    // Fields left out keep their defaults. Flying food holds back any verdict. A moving bar delays
    // only a level that is won: at -2 seconds without success it has run out, bar or no bar. With
    // time left a win needs a full bar, but with the time up a bar that stands still is enough.
    const std::pair<LevelStanding, LevelVerdict> cases[] = {
        {{.remaining = 1}, GoesOn},
        {{.remaining = 0}, RanOut},
        {{.remaining = -2, .isBarMoving = true}, RanOut},
        {{.remaining = 0, .isFoodFlying = true}, GoesOn},
        {{.remaining = 9, .isBarFull = true}, GoesOn},  // a limit is broken
        {{.remaining = 9, .isSuccess = true, .isFoodFlying = true, .isBarFull = true}, GoesOn},
        {{.remaining = 9, .isSuccess = true}, Closing},
        {{.remaining = 9, .isSuccess = true, .isBarMoving = true, .isBarFull = true}, Closing},
        {{.remaining = 9, .isSuccess = true, .isBarFull = true}, Accomplished},
        {{.remaining = 0, .isSuccess = true, .isBarMoving = true}, Closing},
        {{.remaining = 0, .isSuccess = true}, Accomplished},  // with one star of three
    };
    for (int i = 0; auto [standing, verdict] : cases) EXPECT_EQ(JudgeLevel(standing), verdict) << "case " << i++;
}

TEST(LevelClock, StandsUntilTheFirstOrderAndEndsTheLevelAgainAfterASecondChance) {
    ScreenGame game({.row = GiveEightySeconds});
    EXPECT_EQ(game.ShownOf("TopGameUI/Image", {"Time", "Customer"}), "Time");
    game.Level().CustomerMgr->PauseQueueTick();
    game.Level().CustomerMgr->PauseCustomerTick();  // who stands there already doesn't order
    game.Run(3, 0.1f);
    EXPECT_EQ(game.Remaining(), "80");

    game.Level().CustomerMgr->ForceProduceCustomer(1);
    // Set by hand, the flag starts the clock without waiting for an order to be shown. After 1.5
    // of 80 seconds 78.5 are left, which reads 78.
    game.Level().StartTimeoutAfterFirstCustomerShowOrder = true;
    game.Run(1.5f, 0.1f);
    EXPECT_EQ(game.Remaining(), "78");

    // Half a second before the limit. The run goes on past it for several frames, and the end must
    // still be counted once.
    game.Play().SceneTotalElapseTime = 79.5f;
    game.Run(1, 0.1f);
    EXPECT_EQ(game.Remaining(), "0");
    EXPECT_EQ(game.Ends(), 1);

    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_UseVideoBoost, BoostTypeEnum::AddTime);
    game.Tick();
    EXPECT_NE(game.Remaining(), "0");
    // After one more second 83 have passed, and 80 - 83 would read -3, a figure the clock must not
    // show. The second ending shows that the first didn't switch the check off for good.
    game.Play().SceneTotalElapseTime = 82;
    game.Run(1, 0.1f);
    EXPECT_EQ(game.Ends(), 2);
    EXPECT_NE(game.Remaining(), "-3");
}

TEST(LevelClock, CountsTheSecondsOfABuffUpOnceTheLevelStarts) {
    ScreenGame game({.row = GiveEightySeconds, .skipsTarget = false});
    // Stops while the target popup still holds the level, so that AddTime is set before play
    // begins.
    game.RunUntil([&] { return MyMain::myGame().IsInTinyGame() && game.Play().IsPause; });
    game.Level().AddTime = 15;
    game.Level().CustomerMgr->PauseQueueTick();
    game.Level().CustomerMgr->PauseCustomerTick();  // who stands there already doesn't order
    game.RunUntilPlaying();
    game.Tick();
    // The 15 seconds are first held back, 80 - 15 = 65, and counted up to 80 within the next
    // second, which brings AddTime to 0.
    EXPECT_EQ(game.Remaining(), "65");
    game.Run(1);
    EXPECT_EQ(game.Remaining(), "80");
    EXPECT_EQ(game.Level().AddTime, 0);
}

TEST(LevelClock, CountsCustomersWhereThereIsNoTimeLimit) {
    ScreenGame game({.levelId = LevelOfCustomers});
    EXPECT_EQ(game.ShownOf("TopGameUI/Image", {"Time", "Customer"}), "Customer");
    // Cuts the queue to one customer so that the counter gets to 0 soon.
    game.Level().CustomerMgr->CustomerWaitQueue.resize(1);
    game.ServeCustomer();
    game.Tick();
    EXPECT_EQ(game.Remaining(), "2");

    game.RunUntil([&] { return game.Remaining() == "1"; });
    // One customer left doesn't end the level; the end comes when the counter reads 0.
    EXPECT_EQ(game.Ends(), 0);
    game.RunUntil([&] { return game.Ends() == 1; }, 90, 0.25f);
    EXPECT_EQ(game.Remaining(), "0");
}

TEST(LevelScreen, AWonLevelStopsItsClockAndEndsAfterTheCheerButNotBehindThePause) {
    ScreenGame game({.row = GiveEightySeconds});
    game.Level().StartTimeoutAfterFirstCustomerShowOrder = true;
    game.Result().CurrentScore = game.Result().NeedScore;
    game.Run(4, 0.1f);
    EXPECT_FALSE(game.Opened<AccomplishHintController>()) << "the bar hasn't shown it";

    // The score alone didn't bring the cheer in 4 seconds. The bar has to be moved to the score as
    // well.
    game.Screen().SetProgressValue(game.Result().CurrentScore);
    game.Run(1);
    // Kept to compare at the end: neither the pause nor the cheer may change the time of a won
    // level.
    Text stopped = game.Remaining();
    game.Screen().OnClickPauseBtn();
    game.Run(5, 0.1f);
    EXPECT_FALSE(game.Opened<AccomplishHintController>());

    game.Opened<PauseController>()->OnClickClose();
    game.RunUntil([&] { return bool(game.Opened<AccomplishHintController>()); });
    // The cheer comes first and the end follows within 3 seconds. An end counted already here
    // would cut it off.
    EXPECT_EQ(game.Ends(), 0);
    game.Run(3, 0.1f);
    EXPECT_EQ(game.Ends(), 1);
    EXPECT_EQ(game.Remaining(), stopped);
}

TEST(LevelScreen, PausesByButtonKeyAndLeavingUnlessSomethingElseGoesOn) {
    using Step = void (*)(ScreenGame&);
    const Step tap = [](ScreenGame& game) { game.TapPart("PauseButton"); };
    const Step back = [](ScreenGame& game) { game.PressBack(); };
    const Step leave = [](ScreenGame& game) { game.Leave(), game.Return(); };
    const Step guided = [](ScreenGame&) { MyMain::myGame().GameGuideMgr->IsRunning = true; };
    const Step paying = [](ScreenGame&) { store::StoreUIModel::Instance().IsPaying = true; };
    // Level 1012 pauses in all three ways. The other two have no pause button at this point;
    // leaving the app pauses 1021 but not 1011. A running guide stops the back key, and a payment
    // in progress stops the pause on leaving.
    const struct {
        int levelId;
        Step before, act;
        bool pauses;
    } cases[] = {{1012, nullptr, tap, true},   {1012, nullptr, back, true},   {1012, nullptr, leave, true},
                 {1021, nullptr, leave, true}, {1011, nullptr, leave, false}, {1012, guided, back, false},
                 {1012, paying, leave, false}};
    for (int i = 0; auto [levelId, before, act, pauses] : cases) {
        SCOPED_TRACE(i++);
        ScreenGame game({.levelId = levelId});
        game.Run(0.5f, 0.1f);
        EXPECT_EQ(game.Shows("PauseButton"), levelId == 1012);
        if (before) before(game);
        act(game);
        game.Tick();
        EXPECT_EQ(bool(game.Opened<PauseController>()), pauses);
        EXPECT_EQ(game.Play().IsPause, pauses);
    }
}

TEST(LevelScreen, AFrameInWhichNoFigureChangesAsksForNoMemory) {
    ScreenGame game({.row = GiveEightySeconds});
    // The first frame may still fill in labels, so the count is taken after it. Tick(0) then moves
    // no time and no figure changes.
    game.Tick();
    int64_t before = Allocations();
    game.Screen().Tick(0);
    game.Screen().SetComboProgressValue(0.5f);
    EXPECT_EQ(Allocations(), before);
}

}  // namespace cooking
