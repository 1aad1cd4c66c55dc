// A frame of the whole application while nothing happens, against the time that it may take.
#include "benchmarks/figures.h"
#include "engine/platform/content.h"
#include "engine/scene/engine.h"
#include "game/framework/my_main.h"
#include "game/launch/launch_plan.h"

FIGURES(Application) {
    engine::Engine engine({.content = &engine::BuiltInContent()});
    launch::LaunchPlan::Instance().Hurry();
    framework::MyMain::Launch();
    auto tick = [&] { engine.Tick(1.0f / 60); };
    for (int i = 0; i < 600; ++i) tick();  // until the player has long been at home
    bench::Compare("an idle frame, against 20 microseconds", 1.0, tick, bench::Microseconds(20));
}
