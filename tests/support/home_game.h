// The whole game, with a player who has given consent and stands at home, and so again after every Restart:
//
//     HomeGame game;
//     HomeGame veteran({.pastLevel = 1053, .has = "101,50#201,1000"});
//     HomeGame online({.around = server.Serving(), .logsIn = true});
//
// Popups that come by themselves are the test's to answer.
#pragma once

#include "tests/support/purse.h"
#include "tests/support/running_game.h"

namespace framework {

struct HomePlan {
    int pastLevel = 0;                   // the player has won this level and all before it
    TextView has{};                      // on top of a new player's things, as a table names rewards
    Function<void()> before{};           // changes the save after the first login, before anything is built on it
    Function<void(TestGame&)> around{};  // sets up the device, files and the server before the first start
    bool logsIn = false;                 // at the server that `around` has set up; else the player is logged out
    Vec2 screen = {1334, 750};
    // Meets the intro, the stories and the tutorials; tests/support/follow_guides.h taps through.
    bool isTaught = false;
};

class HomeGame : public RunningGame {
public:
    explicit HomeGame(const HomePlan& plan = {});
    void Restart() override;
    // The second half of Restart, for a test that changes something after RunningGame::Restart.
    void GoHome();

private:
    bool logsIn, isTaught;
    bool hasDailyPresent = false;  // the plan gave him that of its day: then he has those of all days
};

}  // namespace framework
