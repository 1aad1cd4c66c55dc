#include <cstdio>

#include "engine/assets/view.h"
#include "engine/base/error.h"
#include "engine/platform/driver.h"
#include "engine/platform/screenshot.h"
#include "game/config/cooking/level_ids.h"
#include "game/framework/my_main.h"
#include "game/launch/gallery.h"
#include "game/launch/launch_plan.h"
#include "game/launch/options.h"
#include "game/launch/this_build.h"

namespace launch {

namespace {

// How long something runs that nobody watches, unless the options say it.
constexpr float UnwatchedSeconds = 1, UnwatchedLevelSeconds = 30;
constexpr float SecondsBetweenShots = 3;

void Shoot(const Text& path) {
    SaveScreenshot(path);
    std::puts(path.Chars());
}

void ShootPages(Driver& driver, Gallery& gallery, const Options& options) {
    gallery.HideArrows();
    int number = 0;
    for (const Text& page : gallery.Pages()) {
        if (number > 0) gallery.Show(number);
        ++number;
        if (!driver.Run(options.seconds.value_or(UnwatchedSeconds))) return;
        Shoot(options.shots + "/" + page + ".png");
    }
}

void ShowGallery(Driver& driver, const Options& options) {
    Ref<Gallery> gallery = Gallery::Open(options.page);
    if (!options.shots.IsNone()) return ShootPages(driver, *gallery, options);
    driver.Run(options.seconds.value_or(options.headless ? UnwatchedSeconds : INFINITY));
}

void ShootGame(Driver& driver, float seconds, const Text& folder) {
    for (int number = 1; seconds > 0; ++number, seconds -= SecondsBetweenShots) {
        if (!driver.Run(std::min(seconds, SecondsBetweenShots))) return;
        Shoot(Format("{0}/{1:D3}.png", folder, number));
    }
}

void RunGame(Driver& driver, const Options& options) {
    if (options.level) {
        LaunchPlan::Instance().Level.emplace().LevelID = *options.level;
        LaunchPlan::Instance().Seed = options.seed;
    }
    MyMain::Launch();
    if (options.level && !CommonUtils::GetLevelCfgByLevelId(*options.level))
        throw Error(Format("There is no level {0}", *options.level));

    float unwatched = options.level ? UnwatchedLevelSeconds : UnwatchedSeconds;
    float seconds = options.seconds.value_or(options.headless ? unwatched : INFINITY);
    if (!options.shots.IsNone()) return ShootGame(driver, seconds, options.shots);
    driver.Run(seconds);
}

void PrintStub(const Text& path) {
    Text stub = StubTemplate(path);
    if (stub.IsNone()) throw Error("No view is bound to \"" + path + "\"");
    std::fputs(stub.Chars(), stdout);
}

void Play(const Options& options) {
    const ConfigurationController build = ConfigurationController::Shipped();
    SetLogOfBuild(build);
    if (!options.stub.IsNone()) return PrintStub(options.stub);
    Driver driver(DriverSetupFor(build, options));
    if (options.gallery)
        ShowGallery(driver, options);
    else
        RunGame(driver, options);
}

}  // namespace

}  // namespace launch

int main(int argc, char** argv) {
    launch::Options options;
    engine::Text problem = launch::ReadOptions({argv + 1, argv + argc}, options);
    if (!problem.IsNone()) {
        std::fprintf(stderr, "%s.\n%s", problem.Chars(), launch::Usage);
        return 2;
    }
    if (options.help) {
        std::fputs(launch::Usage, stdout);
        return 0;
    }
    try {
        launch::Play(options);
        return 0;
    } catch (const engine::Error& error) {
        std::fprintf(stderr, "%s.\n", error.Message().Chars());
        return 1;
    }
}
