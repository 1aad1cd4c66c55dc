// The robot that plays the whole road, from a first start through so many levels, by touches alone:
//
//     CampaignEnd end = PlayCampaign(DriverSetupFor(build, options), &server, {.levels = 20, .seed = 7});
//
// A feature needs no code here: its windows are left by the back key or their close button (campaign_player.h), and
// the monkey finds its buttons.
#pragma once

#include "engine/base/calendar.h"
#include "engine/platform/driver.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/launch/local_server.h"

namespace launch {

struct CampaignPlan {
    int levels = 1;
    int days = 0;              // it plays so many levels on each of them, and looks at all else that there is
    bool paysNothing = false;  // neither with money nor by watching videos
    uint64_t seed = 1;
    float skill = cooking::RobotSettings::Best;
    bool kills = false;        // the game dies at random frames, and is started again
    bool monkey = false;       // between two levels it is touched at random
    bool serverFails = false;  // on order; what the log says of that is no error
    Text shots;                // the folder for a picture of every screen

    Function<void()> beforeLaunch;           // in every run of the game
    Function<void(const Text& line)> print;  // JSON: one line a level, and one of the whole
};

struct CampaignEnd {
    List<Text> faults;  // none: it came home after every level, and no error was logged
    Text screen;        // the tree of the one that it was stuck on
};

// When the game is first started. The months of ten seeds in a row meet every live event of the server's calendar.
DateTime FirstMorning(uint64_t seed);

// The server, if there is one, must follow the game's clock from then on.
CampaignEnd PlayCampaign(const DriverSetup& setup, LocalServer* server, const CampaignPlan& plan);

}  // namespace launch
