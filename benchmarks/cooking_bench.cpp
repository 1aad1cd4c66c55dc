// Levels played by the robot at 60 frames a second, without drawing: a whole one, and the frames of a full kitchen.
#include <algorithm>

#include "benchmarks/figures.h"
#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/cooking/stations/cook_component.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/progress/client_mgr.h"

namespace cooking {
namespace {

constexpr int Rounds = 9;
constexpr float FrameSeconds = 1.0f / 60;
constexpr double FullFrameSeconds = 0.0003, TimesRealTime = 1000;
constexpr int FullKitchenLevel = 1063, FullKitchenCustomers = 4;
constexpr float CrowdedSkill = 0.3f;  // slow enough for all seats to be taken

// A game that has just started, and goes into the level with its next frames.
struct RobotGame {
    // Declared before the engine, which is given its address: members are destroyed in reverse
    // order, so the clock outlives the engine that points at it.
    ManualClock clock;
    Engine engine{{.clock = &clock, .content = &BuiltInContent()}};

    // Level, seed and robot are all set before Launch. The fixed seed and a clock moved only by
    // Tick let a level run the same way in each round, which TimeFullKitchen needs when it matches
    // frames by their index.
    RobotGame(int levelId, float skill) {
        Display::Current().Report({1334, 750});
        launch::LaunchPlan::Instance().Level.emplace().LevelID = levelId;
        launch::LaunchPlan::Instance().Seed = 1;
        RobotSettings::Instance().StandIn(skill);
        launch::LaunchPlan::Instance().Hurry();
        MyMain::Launch();
    }
    void Tick() {
        clock.Advance(FrameSeconds);
        engine.Tick(FrameSeconds);
    }
    // Dereferences GetTinyGame without a test, so a caller must know that a level is on: HasBegun
    // and HasEnded ask IsInTinyGame first, and the functions below call this only after one of
    // them was true.
    MyTinyGame& Play() const { return *MyMain::myGame().GetTinyGame(); }
    bool HasBegun() const { return MyMain::myGame().IsInTinyGame() && !Play().IsPause; }
    bool HasEnded() const { return MyMain::myGame().IsInTinyGame() && Play().HasEnded(); }
};

// With the loading and building of the level, for which the level's clock counts nothing.
void TimeWholeLevel(const char* name, int levelId) {
    double best = INFINITY, played = 0;
    for (int round = 0; round < Rounds; ++round) {
        RobotGame game(levelId, RobotSettings::Best);
        auto playToTheEnd = [&] {
            while (!game.HasEnded()) game.Tick();
        };
        best = std::min(best, bench::SecondsOf(playToTheEnd));
        played = game.Play().SceneTotalElapseTime;
    }
    // The mark is the level's own clock divided by 1000: a level that lasted 120 seconds may take
    // 0.12 seconds of processor time. Launching the game in the constructor comes before the
    // timing.
    bench::Report(name, 1.0, best, played / TimesRealTime);
}

// Runs before each tick, outside the timing. It gives each machine its own supply material again,
// since one idle machine is enough for IsFull to turn a frame down.
void KeepMachinesBusy(const DeskController& desk) {
    for (Ref<CookComponent> cook : desk.CookComponents)
        cook->StartProcessRawFoodWork(cook->CookRegionConfig->SupplyMaterial, false);
}

bool IsFull(const LevelCollection& level) {
    return level.CustomerMgr->GetCustomerCountOnScreen() == FullKitchenCustomers && level.DeskCtr->IfHasFoodFlying() &&
           std::ranges::none_of(level.DeskCtr->CookComponents, [](auto cook) { return cook->IsIdle(); });
}

// The same frames in every round.
List<double> TimeFullFrames() {
    RobotGame game(FullKitchenLevel, CrowdedSkill);
    // Only upgrades open the last places of a machine.
    launch::LaunchPlan::Instance().WhenLoggedIn = [] {
        // 1063 / 1000 is 1, the restaurant's number in the level's id. The hook is set before the
        // first Tick, so it is in place for a login that comes with the frames.
        ClientMgr::Instance().DebugUpgradeAllFoodAndCooker(FullKitchenLevel / 1000, 2);
    };
    while (!game.HasBegun()) game.Tick();
    LevelCollection& level = *game.Play().Level();
    level.LevelResult.SetUseSupperCookBoost(true);

    List<double> frames;
    while (!game.HasEnded()) {
        KeepMachinesBusy(*level.DeskCtr);
        double seconds = bench::SecondsOf([&] { game.Tick(); });
        // Asked after the tick, so a frame counts when it leaves the kitchen full. The other
        // frames are played and timed too, but dropped.
        if (IsFull(level)) frames.push_back(seconds);
    }
    // An empty list would make the mean a division by zero and leave std::ranges::max nothing to
    // pick from.
    if (frames.empty()) throw Error("The kitchen was never full");
    return frames;
}

void TimeFullKitchen() {
    List<double> best = TimeFullFrames();
    for (int round = 1; round < Rounds; ++round) {
        List<double> again = TimeFullFrames();
        // The best is kept for each frame by itself: 0.31, 0.28 and 0.29 ms in three rounds leave
        // 0.28, so a disturbance in one round doesn't show in the slowest frame. This holds only
        // while each round gives the same number of full frames.
        for (int i = 0; i < best.size(); ++i) best[i] = std::min(best[i], again[i]);
    }
    double sum = 0;
    for (double seconds : best) sum += seconds;
    bench::Report("a full kitchen's frame, against 0.3 ms", 1.0, sum / best.size(), FullFrameSeconds);
    bench::Report("the slowest of them, against 0.3 ms", 1.0, std::ranges::max(best), FullFrameSeconds);
}

}  // namespace
}  // namespace cooking

FIGURES(Cooking) {
    engine::LogTarget outerLog = engine::SetLogTarget({});  // as in a release
    cooking::TimeFullKitchen();
    cooking::TimeWholeLevel("level 1063, against 1/1000 of its time", 1063);
    cooking::TimeWholeLevel("level 2063, against 1/1000 of its time", 2063);
    cooking::TimeWholeLevel("1062, the shortest, against the same", 1062);
    engine::SetLogTarget(outerLog);
}
