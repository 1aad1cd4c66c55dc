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
    bench::Compare(
        "an idle frame, against 20 microseconds", 1.0, [&] { engine.Tick(1.0f / 60); }, bench::Microseconds(20));
}
