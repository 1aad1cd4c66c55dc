// Opening the shop, with its first frame. Closing it is not counted.
#include <chrono>

#include "benchmarks/figures.h"
#include "engine/base/log.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/store/store_ui_controller.h"

FIGURES(Shop) {
    using namespace store;
    using Clock = std::chrono::steady_clock;
    constexpr int Openings = 40;
    constexpr float Frame = 1.0f / 60;

    Engine engine({.content = &BuiltInContent()});
    LogTarget console = SetLogTarget({});
    auto run = [&](float seconds) {
        for (; seconds > 0; seconds -= Frame) engine.Tick(Frame);
    };
    launch::LaunchPlan::Instance().Hurry();
    launch::LaunchPlan::Instance().WhenLoggedIn = [] { launch::BookWinsBefore(1021); };
    MyMain::Launch();
    run(10);

    List<double> seconds;
    for (int i = 0; i < Openings; ++i) {
        Clock::time_point start = Clock::now();
        StoreUIController::Open({});
        engine.Tick(Frame);
        seconds.push_back(std::chrono::duration<double>(Clock::now() - start).count());
        StoreUIController::GetUI()->Close();
        run(0.5f);
    }
    SetLogTarget(console);
    bench::Report("open the shop, against 4 ms", 1.0, std::ranges::min(seconds), 0.004);
}
