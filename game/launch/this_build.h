// What the program settles before the engine runs: what it calls itself, and whether it writes a log.
#pragma once

#include "engine/platform/driver.h"
#include "game/core/settings/configuration_controller.h"
#include "game/launch/options.h"

namespace launch {

// A development build logs to the console. A release logs nothing, nor does its engine.
void SetLogOfBuild(const ConfigurationController& build);

DriverSetup DriverSetupFor(const ConfigurationController& build, const Options& options);

}  // namespace launch
