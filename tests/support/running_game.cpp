#include "tests/support/running_game.h"

namespace framework {

RunningGame::RunningGame(const Function<void(TestGame&)>& prepare, Vec2 screen) : TestGame(screen) {
    prepare(*this);
    Launch();
}

void RunningGame::Restart() {
    TestGame::Restart();
    Launch();
}

void RunningGame::Launch() {
    MyMain::Launch();
    Tick();
}

}  // namespace framework
