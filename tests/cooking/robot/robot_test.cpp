// Whole levels, played by the robot. `tools/levels.sh` plays them all with more seeds, and prints the numbers.
#include <gtest/gtest.h>

#include "engine/base/json.h"
#include "engine/base/random.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/robot/level_report.h"
#include "game/cooking/robot/robot_controller.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/plate_component.h"
#include "game/progress/client_mgr.h"
#include "game/progress/extra_mode_manager.h"
#include "tests/cooking/level_game.h"

namespace cooking {
namespace {

// The robot's levels run at 30 frames a second. The limit is in seconds of the level, not of the
// test.
constexpr float RobotFrameSeconds = 1.0f / 30, LongestLevelSeconds = 240;

// Returns at the limit even if the level goes on. The report then says neither "won" nor "lost",
// so a level that is stuck fails its test and does not hang it.
LevelReport PlayToTheEnd(LevelGame& game) {
    game.RunUntil([&] { return game.Play().HasEnded(); }, LongestLevelSeconds, RobotFrameSeconds);
    return ReportOf(game.Play());
}

int CountFilledPlates(const LevelGame& game) {
    int count = 0;
    // A food id of 0 means an empty plate.
    for (Ref<PlateComponent> plate : game.Level().DeskCtr->PlateComponents) count += plate->CurrentFoodId != 0;
    return count;
}

// The parameter is a level id: the restaurant in thousands, then two digits for the level and one
// for the stage.
class RobotAtItsBest : public testing::TestWithParam<int> {};

// With the upgrades that a player has by then. `tools/levels.sh table` plays all levels, and with slower hands.
TEST_P(RobotAtItsBest, WinsWithoutBoostsOrWaste) {
    // 2153 is restaurant 2, level 15, stage 3: 2153 / 10 is 215, and 215 % 100 is 15. Levels 1 to
    // 3 get upgrade 0, levels 4 to 9 get 1, and later ones 2.
    int levelId = GetParam(), level = levelId / 10 % 100;
    auto upgrade = [=](TestGame&) {
        ClientMgr::Instance().DebugUpgradeAllFoodAndCooker(levelId / 1000, level < 4 ? 0 : level < 10 ? 1 : 2);
    };
    LevelGame game({.levelId = levelId, .before = upgrade, .robotSkill = RobotSettings::Best});
    LevelReport report = PlayToTheEnd(game);

    EXPECT_EQ(report.result, "won") << ToJson(report).Chars();
    EXPECT_GE(report.score, report.target);
    EXPECT_FALSE(game.Result().UsedAnyBuff());
    EXPECT_EQ(GameBIManager::Instance().LevelInfo.foodBurn + GameBIManager::Instance().LevelInfo.foodThrow, 0u);
    // The text after << is built only when the check fails, so front() is not called on an empty
    // list.
    EXPECT_TRUE(game.errors.empty()) << game.errors.front().Chars();
}

// Two stages of every third level, and the last.
std::vector<int> SampleOfTheRoad() {
    std::vector<int> ids;
    for (int map = 1; map <= 5; ++map) {
        // Visits levels 1, 4, 7, 10 and 13 and moves the pair of stages on by one each time: 1 and
        // 2, then 2 and 3, then 3 and 1, and round again. For restaurant 1 that gives 1011, 1012,
        // 1042, 1043, 1073, 1071 and so on.
        for (int level = 1; level <= 15; level += 3)
            for (int stage : {1 + level / 3 % 3, 1 + (level / 3 + 1) % 3})
                ids.push_back(map * 1000 + level * 10 + stage);
        // The steps of three end at level 13, so the third stage of level 15 is added by itself.
        // That makes 11 ids for a restaurant and 55 in all.
        ids.push_back(map * 1000 + 153);
    }
    return ids;
}

// Names each test by its level id, so that a single level can be picked with a filter.
INSTANTIATE_TEST_SUITE_P(Levels, RobotAtItsBest, testing::ValuesIn(SampleOfTheRoad()),
                         testing::PrintToStringParamName());

// The parameter is a restaurant. The range below leaves out its end, so it runs from 1 to 5.
class RobotInChallenges : public testing::TestWithParam<int> {};

TEST_P(RobotInChallenges, WinsEachOfARestaurantAsItIsDrawn) {
    for (int number : {911, 921, 931, 941}) {
        int mapId = GetParam(), levelId = mapId * 1000 + number;
        auto draw = [=](TestGame&) {
            // Seeded before the draws, so that each run of the test draws the same contents.
            SharedRandom() = Random(1);
            // Draws again until the wanted challenge comes up. The cap of 200 keeps a challenge
            // that is never drawn from looping for ever.
            for (int i = 0; i < 200 && ExtraModeManager::Instance().ResetLevelContent(mapId) != levelId; ++i) continue;
        };
        LevelGame game({.levelId = levelId, .before = draw, .robotSkill = RobotSettings::Best, .isChallenge = true});
        LevelReport report = PlayToTheEnd(game);
        EXPECT_EQ(report.result, "won") << ToJson(report).Chars();
        EXPECT_TRUE(game.errors.empty()) << game.errors.front().Chars();
    }
}

INSTANTIATE_TEST_SUITE_P(Restaurants, RobotInChallenges, testing::Range(1, 6));

// The clumsiest robot depends on its seed, so it has three tries at the first level and must win
// two. The last level gets one try, which must be lost on score.
TEST(Robot, AtItsClumsiestMostlyWinsTheFirstLevelButNotTheLast) {
    int wins = 0;
    for (uint64_t seed = 1; seed <= 3; ++seed) {
        LevelGame first({.levelId = 1011, .seed = seed, .robotSkill = RobotSettings::Clumsiest});
        wins += PlayToTheEnd(first).result == "won";
    }
    EXPECT_GE(wins, 2);
    LevelGame last({.levelId = 2153, .robotSkill = RobotSettings::Clumsiest});
    LevelReport report = PlayToTheEnd(last);
    EXPECT_EQ(report.result, "lost");
    EXPECT_LT(report.score, report.target);
}

// Measures how long the robot takes to touch the screen for the first time. If it never does, the
// time is about the ten seconds of the limit, which fails the check for the best robot.
float SecondsToFirstTap(float skill, uint64_t seed) {
    LevelGame game({.seed = seed, .robotSkill = skill});
    game.RunUntil([] { return !Input::Current().Touches().empty(); }, 10, RobotFrameSeconds);
    return game.Play().SceneTotalElapseTime;
}

TEST(Robot, HasBetterAndWorseDaysUnlessItIsAtItsBest) {
    List<float> seconds;
    for (uint64_t seed = 1; seed <= 4; ++seed) {
        // At its best the delay is the same for every seed. Two frames are allowed, since a touch
        // can only be seen at the end of a frame.
        EXPECT_NEAR(SecondsToFirstTap(RobotSettings::Best, seed), RobotSettings::BestDelay, 2 * RobotFrameSeconds);
        seconds.push_back(SecondsToFirstTap(RobotSettings::Clumsiest, seed));
    }
    auto [quickest, slowest] = std::ranges::minmax(seconds);
    // One seed in four has to be at least 30 percent slower than another, or the days would not
    // differ enough to notice.
    EXPECT_GT(slowest, 1.3f * quickest);
}

TEST(Robot, WatchesUntilItIsSwitchedOnAndThenServesWhoHasWaited) {
    // No skill is given, so the robot is there but switched off.
    LevelGame game;
    game.Run(12, RobotFrameSeconds);
    EXPECT_EQ(CountFilledPlates(game), 0);
    EXPECT_EQ(ReportOf(game.Play()).result, "unfinished");

    game.Play().robotController->Running = true;
    game.RunUntil([&] { return game.Result().ServeCustomerCount >= 2; }, 20);
    EXPECT_EQ(ReportOf(game.Play()).customersLost, 0);
    // Switched on in this way, it serves through the stations' handlers and leaves no touches
    // behind.
    EXPECT_TRUE(Input::Current().Touches().empty());
}

// The robot is switched off once the second grill is at work, so nobody takes the food off and it
// burns. Switched on again, it has to clear the grill before it can serve two burgers. Both ways
// of working are tried, as each has to throw food away.
TEST(Robot, ThrowsBurntFoodAwayAndCooksAnew) {
    for (bool usesFinger : {true, false}) {
        SCOPED_TRACE(usesFinger ? "by touches" : "by the stations' handlers");
        LevelGame game({.robotSkill = usesFinger ? std::optional(RobotSettings::Best) : std::nullopt});
        // A reference into the controller, so that the assignments below stop and start the robot
        // itself.
        bool& isRunning = game.Play().robotController->Running;
        Ref<CookComponent> secondGrill = game.Level().DeskCtr->GetAreaById(22)->node->Get<CookComponent>();
        isRunning = true;
        game.RunUntil([&] { return secondGrill->IsWork(); });
        isRunning = false;
        game.RunUntil([&] { return secondGrill->IsOverCooked(); }, 20);

        isRunning = true;
        game.RunUntil([&] { return game.Result().ServeFoodCountMap.Get("Burger") >= 2; }, 30);
        EXPECT_EQ(GameBIManager::Instance().LevelInfo.foodThrow, 2u);
    }
}

TEST(Robot, BeginsAfreshWithARetry) {
    LevelGame game({.levelId = 2151, .robotSkill = RobotSettings::Best});
    // Ten seconds bring the robot into the middle of its work, so that the reset has something to
    // interrupt.
    game.Run(10, RobotFrameSeconds);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameReset, {});

    game.RunUntil([&] { return game.Result().ServeCustomerCount >= 4; }, 45);
    EXPECT_TRUE(game.errors.empty()) << game.errors.front().Chars();
}

// --- the same seed and the same taps ---------------------------------------------------------------------------------

struct RecordedTap {
    int frame;  // of 30 a second
    Vec2 pixel;
};

// What is left of a play once its game is gone. NoteEnd copies the values out for that reason.
struct RecordedPlay {
    List<RecordedTap> taps;
    LevelReport report;
    Map<Text, int> dishes;
    int comboCoins = 0;

    void NoteEnd(const LevelGame& game) {
        report = ReportOf(game.Play());
        dishes = game.Result().ServeFoodCountMap;
        comboCoins = game.Result().ComboCoin;
    }
};

RecordedPlay RecordRobot(LevelPlan plan) {
    // The plan is a copy, so the caller's stays without a robot. Replay relies on that, or a robot
    // would play along with the recorded taps.
    plan.robotSkill = RobotSettings::Best;
    LevelGame game(plan);
    RecordedPlay play;
    for (int frame = 0; !game.Play().HasEnded() && frame * RobotFrameSeconds < LongestLevelSeconds; ++frame) {
        // The touches are read after the tick, so a tap carries the number of the tick in which it
        // began, counted from 0.
        game.Tick(RobotFrameSeconds);
        for (const Touch& touch : Input::Current().Touches())
            if (touch.phase == TouchPhase::Began) play.taps.push_back({frame, touch.position});
    }
    play.NoteEnd(game);
    return play;
}

// Every tap lands at the same moment of the level as it did.
RecordedPlay Replay(const LevelPlan& plan, const List<RecordedTap>& taps, int framesPerSecond) {
    LevelGame game(plan);
    // The rate has to be a multiple of 30: 120 gives 4 parts, but 45 would be cut to 1 and play at
    // 30, and less than 30 would give 0 and divide by it.
    int parts = framesPerSecond / 30, frame = 0;
    float step = RobotFrameSeconds / float(parts);
    for (const RecordedTap& tap : taps) {
        // Stops one tick short of the end of the recorded frame, so that the tap falls into its
        // last part. For frame 10 at 60 a second that is 21 ticks; the 22nd ends at 11/30 of a
        // second, as the recorded frame did. Taps of the same frame go in together, without a tick
        // between them.
        for (; frame < (tap.frame + 1) * parts - 1; ++frame) game.Tick(step);
        Input::Current().ReportTouch(0, TouchPhase::Began, tap.pixel);
        Input::Current().ReportTouch(0, TouchPhase::Ended, tap.pixel);
    }
    // After the last tap there is nothing left to do but let the level run out, for ten seconds at
    // most.
    game.RunUntil([&] { return game.Play().HasEnded(); }, 10, step);
    RecordedPlay play;
    play.NoteEnd(game);
    return play;
}

class SameSeedAndTaps : public testing::TestWithParam<int> {};

// At another frame rate a customer orders and is served up to a frame or two sooner or later. A tip is rounded up from
// the patience that is left, so it may come out one coin apart; nothing else may.
TEST_P(SameSeedAndTaps, GiveTheSameScoreAndAtOtherFrameRatesDifferInTipsOnly) {
    LevelPlan plan{.levelId = GetParam(), .seed = 5};
    RecordedPlay played = RecordRobot(plan);
    // Stops here if the robot did not win, since the replays below are expected to win as it did.
    ASSERT_EQ(played.report.result, "won");
    // At the recorded rate the whole report must match to the letter, tips included.
    EXPECT_EQ(ToJson(Replay(plan, played.taps, 30).report), ToJson(played.report));

    for (int framesPerSecond : {60, 120}) {
        SCOPED_TRACE(framesPerSecond);
        RecordedPlay again = Replay(plan, played.taps, framesPerSecond);
        EXPECT_EQ(again.report.result, "won");
        EXPECT_EQ(again.dishes, played.dishes);
        EXPECT_EQ(again.comboCoins, played.comboCoins);
        EXPECT_EQ(again.report.bestCombo, played.report.bestCombo);
        EXPECT_EQ(again.report.customersServed, played.report.customersServed);
        // One coin either way for each customer served: with 20 customers the scores may lie 20
        // apart.
        EXPECT_NEAR(again.report.score, played.report.score, played.report.customersServed);
    }
}

// Levels of coins, which count the patience that was left.
INSTANTIATE_TEST_SUITE_P(Levels, SameSeedAndTaps, testing::Values(1053, 2042), testing::PrintToStringParamName());

}  // namespace
}  // namespace cooking
