// Opening the shop, with its first frame. Closing it is not counted.

#include "benchmarks/figures.h"
#include "benchmarks/game_at_home.h"
#include "game/store/store_ui_controller.h"

FIGURES(Shop) {
    using namespace store;
    constexpr int Openings = 40;
    constexpr float Frame = live::GameAtHome::Frame;

    live::GameAtHome game(1021);

    List<double> seconds;
    for (int i = 0; i < Openings; ++i) {
        double start = bench::Seconds();
        // The clock runs over the opening and one tick, in which the new window has its first
        // frame.
        StoreUIController::Open({});
        game.engine.Tick(Frame);
        seconds.push_back(bench::Seconds() - start);
        StoreUIController::GetUI()->Close();
        // Half a second, untimed, for the closing to finish before the shop opens again.
        game.Run(0.5f);
    }
    // The fastest of the forty, as disturbances only add time.
    bench::Report("open the shop, against 4 ms", 1.0, std::ranges::min(seconds), 0.004);
}
