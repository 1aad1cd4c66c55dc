// The tips of the loading screen.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace config::GameTextUtils {

// Takes the tips anew from the tables of texts, whose loaders call it.
void PickupLocale();
// In the current language; empty while no table is loaded.
Text GetRandomTip();

}  // namespace config::GameTextUtils
