// The fullest board of the sorting puzzle while the robot plays it: its frames without drawing, its draw calls, and its
// picture in software beside a full kitchen's.
#include <algorithm>
#include <chrono>

#include "benchmarks/figures.h"
#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/draw/screen.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "engine/ui/drawing.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/sorting_puzzle/robot/puzzle_robot.h"
#include "game/sorting_puzzle/state_tessart.h"
#include "game/ui/home_screen.h"

namespace sorting_puzzle {
namespace {

constexpr int FullestLevel = 30, FullKitchenLevel = 1061, FullKitchenCustomers = 4;
constexpr int Rounds = 5, Pictures = 15, FramesBetweenPictures = 15, MostFramesWaited = 9000;
constexpr float FrameSeconds = 1.0f / 60, CrowdedSkill = 0.3f;

struct TimedGame {
    // Must stand before the engine, which holds its address until it is destroyed.
    ManualClock clock;
    Engine engine{{.clock = &clock, .content = &BuiltInContent()}};

    TimedGame() {
        Display::Current().Report({1334, 750});
        launch::LaunchPlan::Instance().Hurry();
    }
    // Moves the clock and the engine by the same step, and returns the processor time of the
    // engine's part alone.
    double Tick() {
        clock.Advance(FrameSeconds);
        double start = bench::Seconds();
        engine.Tick(FrameSeconds);
        return bench::Seconds() - start;
    }
    void RunUntil(const Function<bool()>& isSo) {
        // The condition is asked before each tick, so one that already holds costs no frame. After
        // 9000 frames, which are 150 seconds of game time, it throws instead of running forever.
        for (int frame = 0; !isSo(); ++frame, Tick())
            if (frame == MostFramesWaited) throw Error("The game never came that far");
    }
};

// Past the introductions of its pieces.
Ref<PuzzleRobot> EnterBoard(TimedGame& game) {
    // Each step waits for the one before it: the home screen must be open to enter the level, and
    // the switch must be over before the robot is given the board's controller. The first counted
    // move shows that play is under way.
    MyMain::Launch();
    game.RunUntil([] { return bool(HomeScreen::Opened()); });
    BrenvikEntryModel::EnterLevel(FullestLevel);
    game.RunUntil([] { return !BrenvikEntryModel::IsSwitching(); });
    Ref<PuzzleRobot> robot = PuzzleRobot::StandIn(StateTessart::Controller());
    game.RunUntil([] { return StateTessart::Controller()->Runtime()->Moves > 0; });
    return robot;
}

void EnterFullKitchen(TimedGame& game) {
    // The plan and the robot's skill have to be in place before Launch. With so low a skill
    // customers wait long enough for all four seats to fill, which the last line waits for.
    launch::LaunchPlan::Instance().Level.emplace().LevelID = FullKitchenLevel;
    launch::LaunchPlan::Instance().Seed = 1;
    cooking::RobotSettings::Instance().StandIn(CrowdedSkill);
    MyMain::Launch();
    game.RunUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; });
    cooking::LevelCollection& level = *MyMain::myGame().GetTinyGame()->Level();
    game.RunUntil([&] { return level.CustomerMgr->GetCustomerCountOnScreen() == FullKitchenCustomers; });
}

// Without the frames in which the robot thinks.
double MeanBusyFrame() {
    TimedGame game;
    Ref<PuzzleRobot> robot = EnterBoard(game);
    double seconds = 0;
    int frames = 0;
    while (!robot->HasEnded()) {
        double frame = game.Tick();
        // Asked after the tick: a frame that leaves the board at rest adds neither to the sum nor
        // to the count, so the mean is that of moving frames only.
        if (!IsAtRest(*StateTessart::Controller())) seconds += frame, ++frames;
    }
    return seconds / frames;
}

// Starts with values that any picture beats. DrawSome gets it by reference and goes on from what
// it holds, so the results gather over all rounds.
struct Drawn {
    double seconds = INFINITY;  // of the quickest picture
    int mostCalls = 0;
};

void DrawSome(const Function<void(TimedGame&)>& enter, Drawn& drawn) {
    TimedGame game;
    enter(game);
    Screen picture = Screen::Picture(1334, 750);
    for (int i = 0; i < Pictures; ++i) {
        // Untimed frames that let the scene move on: 15 pictures, each with 15 frames before it,
        // spread over 240 frames or 4 seconds of play.
        for (int frame = 0; frame < FramesBetweenPictures; ++frame) game.Tick();
        int64_t before = Drawing::Current().PicturesDrawn();
        // The picture is shown for a single tick and taken away again below, so that the frames in
        // between don't draw and no pointer to it is left when the function ends.
        Drawing::Current().ShowOn(&picture);
        // Wall time, unlike the frames above: bench::Seconds counts only this thread and would
        // miss the wait for the pixels.
        auto start = std::chrono::steady_clock::now();
        game.Tick();
        bench::Keep(picture.Pixels());  // waits until it is drawn
        std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
        Drawing::Current().ShowOn(nullptr);
        // A tick that drew nothing would give too short a time, and the calls of an older picture.
        if (Drawing::Current().PicturesDrawn() == before) continue;
        // The two are kept apart: the quickest picture need not be the one with the most calls.
        drawn = {std::min(drawn.seconds, seconds.count()),
                 std::max(drawn.mostCalls, Drawing::Current().LastPicture().calls)};
    }
}

}  // namespace
}  // namespace sorting_puzzle

FIGURES(Puzzle) {
    using namespace sorting_puzzle;
    LogTarget outerLog = SetLogTarget({});  // as in a release
    double best = INFINITY;
    Drawn board, kitchen;
    // Board and kitchen take turns in each round, so a slow spell of the machine doesn't fall on
    // one side of their ratio alone.
    for (int round = 0; round < Rounds; ++round) {
        best = std::min(best, MeanBusyFrame());
        DrawSome([](TimedGame& game) { EnterBoard(game); }, board);
        DrawSome(&EnterFullKitchen, kitchen);
    }
    bench::Report("the fullest board's frame, against 0.5 ms", 1.0, best, 0.0005);
    bench::ReportCount("its draw calls, with the display", board.mostCalls, 40);
    bench::Report("its picture, against a full kitchen's", 2.0, board.seconds, kitchen.seconds);
    SetLogTarget(outerLog);
}
