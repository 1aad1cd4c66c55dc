// The whole game, silent as in a release, at home with all levels before one won.
#pragma once

#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/live/event_tour.h"
#include "game/ui/home_screen.h"
#include "game/ui/popup_manager.h"
#include "game/ui/ui_manager.h"

namespace live {

class GameAtHome {
public:
    static constexpr float Frame = 1.0f / 60;

    explicit GameAtHome(int nextLevelId, ManualClock* clock = nullptr)
        : engine({.clock = clock, .content = &BuiltInContent()}), clock(clock) {
        launch::LaunchPlan::Instance().Hurry();
        launch::LaunchPlan::Instance().WhenLoggedIn = [=] { launch::BookWinsBefore(nextLevelId); };
        MyMain::Launch();
        Run(10);
    }
    ~GameAtHome() { SetLogTarget(console); }

    void Run(float seconds) {
        for (; seconds > 0; seconds -= Frame) {
            if (clock) clock->Advance(Frame);
            engine.Tick(Frame);
        }
    }
    void ClosePopups() {
        PopupManager::Instance().BreakPopupChecking();
        for (int popups = 0; popups < 10 && HomeScreen::Opened()->Pausing; ++popups) {
            UIManager::Instance().Back();
            Run(2);
        }
    }

    Engine engine;

private:
    ManualClock* clock;
    LogTarget console = SetLogTarget({});
};

// The engine's own clock starts in 1970, where no event can have begun yet.
struct ClockOfEvents : ManualClock {
    ClockOfEvents() { utcMs = 20'000 * DayMs; }
};

}  // namespace live
