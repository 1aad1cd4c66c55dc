// Changing sides: all that the main thread does from the tap until the curtain has gone, the best of several times.

#include "benchmarks/figures.h"
#include "engine/base/log.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/views/brenvik_transition.h"

FIGURES(Seaside) {
    using namespace second_game;
    constexpr int Changes = 10;
    constexpr float Frame = 1.0f / 60;

    Engine engine({.content = &BuiltInContent()});
    // Logging is redirected so that its output does not count, and the former target is kept to be
    // put back at the end.
    LogTarget console = SetLogTarget({});
    auto run = [&](float seconds) {
        for (; seconds > 0; seconds -= Frame) engine.Tick(Frame);
    };
    // The change itself runs at the start of the loop, so it is timed together with the frames
    // until the curtain has gone. Frames follow each other without a wait, so work counts and not
    // the length of the animation.
    auto timed = [&](void (*change)()) {
        double start = bench::Seconds();
        for (change(); BrenvikTransition::IsShowing();) engine.Tick(Frame);
        double seconds = bench::Seconds() - start;
        // The time is already taken. These frames let the change settle before the next one
        // begins.
        run(1);
        return seconds;
    };
    launch::LaunchPlan::Instance().Hurry();
    // Set before the launch, so that it is in place whenever the login comes.
    launch::LaunchPlan::Instance().WhenLoggedIn = [] { launch::BookWinsBefore(1021); };
    MyMain::Launch();
    run(10);

    List<double> there, back;
    for (int i = 0; i < Changes; ++i) {
        // The two changes take turns, so each starts from the side where the other ended.
        there.push_back(timed(BrenvikEntryModel::EnterBrenvikHome));
        back.push_back(timed(BrenvikEntryModel::ExitToQv6));
    }
    SetLogTarget(console);
    // The first change stands alone, because later ones may find things loaded that it had to
    // load.
    bench::Report("to the seaside for the first time, against 30 ms", 1.0, there[0], 0.03);
    bench::Report("to the seaside, against 30 ms", 1.0, std::ranges::min(there), 0.03);
    bench::Report("back to the restaurants, against 30 ms", 1.0, std::ranges::min(back), 0.03);
}
