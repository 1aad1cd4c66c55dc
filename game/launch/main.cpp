#include <cstdio>

#include "engine/assets/view.h"
#include "engine/base/error.h"
#include "engine/base/log.h"
#include "engine/platform/driver.h"
#include "engine/platform/screenshot.h"
#include "game/core/settings/configuration_controller.h"
#include "game/framework/my_main.h"
#include "game/launch/gallery.h"
#include "game/launch/options.h"

namespace launch {

namespace {

// How long something runs that nobody watches, unless the options say it.
constexpr float UnwatchedSeconds = 1;

void ShootPages(Driver& driver, Gallery& gallery, const Options& options) {
    gallery.HideArrows();
    int number = 0;
    for (const Text& page : gallery.Pages()) {
        if (number > 0) gallery.Show(number);
        ++number;
        if (!driver.Run(options.seconds.value_or(UnwatchedSeconds))) return;
        Text path = options.shots + "/" + page + ".png";
        SaveScreenshot(path);
        std::puts(path.Chars());
    }
}

void PrintStub(const Text& path) {
    Text stub = StubTemplate(path);
    if (stub.IsNone()) throw Error("No view is bound to \"" + path + "\"");
    std::fputs(stub.Chars(), stdout);
}

void Play(const Options& options) {
    bool isDevelopment = ConfigurationController::Shipped().IsDevelopment();
    if (isDevelopment) SetLogTarget(ConsoleLog());
    if (!options.stub.IsNone()) return PrintStub(options.stub);
    Driver driver({.name = "Saffron",
                   .width = options.width,
                   .height = options.height,
                   .headless = options.headless,
                   .isDevelopment = isDevelopment});
    if (!options.gallery) MyMain::Launch();
    // The game has no screen of its own yet, so the gallery is shown over it too.
    Ref<Gallery> gallery = Gallery::Open(options.page);
    if (!options.shots.IsNone()) return ShootPages(driver, *gallery, options);
    driver.Run(options.seconds.value_or(options.headless ? UnwatchedSeconds : INFINITY));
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
