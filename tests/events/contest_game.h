// An EventGame in which levels are also given up, and the game is killed.
#pragma once

#include <gmock/gmock.h>

#include "game/cooking/level/combo_manager.h"
#include "game/events/shared/level_tour.h"
#include "game/framework/rewards.h"
#include "game/ui/loading_transition_controller.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events {

struct ContestGame : EventGame {
    using EventGame::EventGame;
    ~ContestGame() { EXPECT_THAT(errors, testing::IsEmpty()); }

    static int64_t Has(ResourceId id) { return CommonUtils::GetRewardById(id); }

    // Past its goal and whatever events announce.
    void StartAndSettle() {
        StartLevel();
        Run(4, 0.1f);
        RunUntil([] { return !MyMain::myGame().GetTinyGame()->IsPause; });
    }
    void PressExit() {
        Use("PauseButton");
        Use("Button/ExitButton");
    }
    void WaitForHome() {
        RunUntil([] { return home::Home() && !LoadingTransitionController::IsOpen(); });
    }
    void Kill() {
        files.CrashNow();
        Restart();
        std::erase(errors, "The save could not be written to the disk");
    }
};

}  // namespace events
