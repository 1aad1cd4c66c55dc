#include "game/launch/this_build.h"

#include "engine/base/log.h"

namespace launch {

constexpr const char* ProductName = "Saffron";
constexpr const char* ProductPackageId = "example.saffron";
constexpr const char* ProductVersionName = "1.0.0";
constexpr int ProductVersionCode = 1;  // rises with every release: the save tells an update by it

void SetLogOfBuild(const ConfigurationController& build) {
    SetLogTarget(build.IsDevelopment() ? ConsoleLog() : LogTarget());
}

DriverSetup DriverSetupFor(const ConfigurationController& build, const Options& options) {
    return {.name = ProductName,
            .packageId = ProductPackageId,
            .versionName = ProductVersionName,
            .versionCode = ProductVersionCode,
            .width = options.width,
            .height = options.height,
            .headless = options.headless,
            .headlessFramesPerSecond = options.fps.value_or(60),
            .keepsFiles = !options.level,
            .isDevelopment = build.IsDevelopment()};
}

}  // namespace launch
