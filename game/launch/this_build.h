// What the program settles before the engine runs: what it calls itself, and whether it writes a log.
#pragma once

#include "engine/platform/driver.h"
#include "engine/platform/log_file.h"
#include "game/core/settings/configuration_controller.h"
#include "game/launch/options.h"

namespace launch {

// A development build logs into a file beside the save, as long as the answer is kept; the console shows its warnings
// and errors, or with `showsAll` all of it. A release logs nothing, nor does its engine.
std::unique_ptr<LogFile> OpenLog(const DriverSetup& setup, bool showsAll);

DriverSetup DriverSetupFor(const ConfigurationController& build, const Options& options);
// Where the local server keeps what all devices of this machine share; none if nothing is kept.
Text ServerFolderFor(const DriverSetup& setup);
// Whether a server finds room there for its key and its database.
bool HasRoomForServer(const Text& folder);

}  // namespace launch
