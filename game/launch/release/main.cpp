// The game as players get it: it logs nothing, has none of the developer's tools, and plays offline unless its settings
// name a server. Of the command line it heeds --headless, --seconds, --size and --device.
#include <cstdio>

#include "engine/base/error.h"
#include "engine/platform/driver.h"
#include "engine/platform/folder_lock.h"
#include "game/framework/my_main.h"
#include "game/launch/options.h"
#include "game/launch/this_build.h"

namespace debug {
void EnterFeature() {}
}  // namespace debug

namespace launch {

static void PlayRelease(const Options& asked) {
    ConfigurationController build = ConfigurationController::Shipped();
    build.version = VersionStatus::RELEASE;
    const Options heeded{.headless = asked.headless,
                         .offline = build.APIServerURL().IsEmpty(),
                         .device = asked.device,
                         .width = asked.width,
                         .height = asked.height};
    const DriverSetup setup = DriverSetupFor(build, heeded);
    const FolderLock onlyCopy(PlayerFolder(setup));
    OpenLog(setup, false);
    Driver driver(setup);
    ConfigurationController::Instance().version = build.version;
    MyMain::Launch();
    driver.Run(asked.seconds.value_or(INFINITY));
}

}  // namespace launch

int main(int argc, char** argv) {
    launch::Options options;
    try {
        engine::Text problem = launch::ReadOptions({argv + 1, argv + argc}, options);
        if (!problem.IsNone()) throw engine::Error(problem);
        launch::PlayRelease(options);
        return 0;
    } catch (const engine::Error& error) {
        std::fprintf(stderr, "%s.\n", error.Message().Chars());
        return 1;
    }
}
