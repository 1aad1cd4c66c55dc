// What --window and --tour do. Both throw an Error when no stop has such a name.
#pragma once

#include "engine/platform/driver.h"
#include "game/launch/options.h"
#include "game/rooms.h"

namespace launch {

// Hurries to the stop that the options name, and leaves the game running there.
void OpenStop(Driver& driver, const Options& options);

// Visits the stops that the options name, each in a new game, and prints a line for each. False when one has a fault.
bool WalkTour(const DriverSetup& setup, const Options& options);

}  // namespace launch
