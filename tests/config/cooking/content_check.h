// Checks the loaded tables of the restaurants against each other, and against the sounds and figures that they name.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// One line for each thing that is wrong.
List<Text> FindFaultsOfCookingTables();

}  // namespace config
