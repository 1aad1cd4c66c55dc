// The whole real application in a TestGame, started and past its first frame, and so again after every Restart. It
// stops before the login, so the player has nothing and no window is open; a change to Login goes on from there:
//
//     RunningGame game;
//     MyMain::myGame().Fsm.ChangeState(FsmStateType::Dress);
//
//     RunningGame offline([](TestGame& around) { around.device.reach = Reachability::None; });
#pragma once

#include "game/framework/my_main.h"
#include "tests/support/test_game.h"

namespace framework {

class RunningGame : public TestGame {
public:
    // `prepare` sets up what the game is to find at its first start: the device, files, assets, the server.
    explicit RunningGame(const Function<void(TestGame&)>& prepare = {}, Vec2 screen = {1334, 750});

    void Restart() override;

private:
    void Launch();
};

}  // namespace framework
