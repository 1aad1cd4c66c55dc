// Opening the shop, with its first frame. Closing it is not counted.
#include <chrono>

#include "benchmarks/figures.h"
#include "benchmarks/game_at_home.h"
#include "game/store/store_ui_controller.h"

FIGURES(Shop) {
    using namespace store;
    using Clock = std::chrono::steady_clock;
    constexpr int Openings = 40;
    constexpr float Frame = live::GameAtHome::Frame;

    live::GameAtHome game(1021);

    List<double> seconds;
    for (int i = 0; i < Openings; ++i) {
        Clock::time_point start = Clock::now();
        StoreUIController::Open({});
        game.engine.Tick(Frame);
        seconds.push_back(std::chrono::duration<double>(Clock::now() - start).count());
        StoreUIController::GetUI()->Close();
        game.Run(0.5f);
    }
    bench::Report("open the shop, against 4 ms", 1.0, std::ranges::min(seconds), 0.004);
}
