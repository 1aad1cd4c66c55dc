// Opening the level window on a restaurant with all its levels, with its first frame. Closing it is not counted.

#include "benchmarks/figures.h"
#include "benchmarks/game_at_home.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/progress/cooking_data_utils.h"

FIGURES(LevelWindow) {
    using namespace home;
    constexpr int Openings = 40;
    constexpr float Frame = live::GameAtHome::Frame;

    live::GameAtHome game(1053);

    List<double> seconds;
    for (int i = 0; i < Openings; ++i) {
        double start = bench::Seconds();
        CookingDataUtils::OpenCookingStart(-1);
        game.engine.Tick(Frame);
        bool hasOpened = bool(UIManager::GetOpenedWindow<LevelPropertyController>());
        seconds.push_back(hasOpened ? bench::Seconds() - start : INFINITY);
        LevelPropertyController::Close();
        game.Run(0.5f);
    }
    bench::Report("open the level window, against 4 ms", 1.0, std::ranges::min(seconds), 0.004);
    bench::Report("the same for the first time, against 4 ms", 1.0, seconds.front(), 0.004);
}
