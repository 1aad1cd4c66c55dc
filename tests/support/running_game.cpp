/*
 * Launches the whole application over a TestGame and runs one frame, at construction and after
 * each restart.
 */
#include "tests/support/running_game.h"

#include "game/launch/launch_plan.h"
#include "tests/support/fake_ads.h"

namespace framework {

RunningGame::RunningGame(const Function<void(TestGame&)>& prepare, Vec2 screen) : TestGame(screen) {
    ads.holdsLoads = true;
    // The engine exists by now, the application doesn't. A restart won't run this again.
    prepare(*this);
    Launch();
}

void RunningGame::Restart() {
    TestGame::Restart();
    Launch();
}

void RunningGame::Launch() {
    launch::LaunchPlan::Instance().Hurry();
    launch::LaunchPlan::Instance().StopsBeforeLogin = true;
    MyMain::Launch();
    Tick();
}

}  // namespace framework
