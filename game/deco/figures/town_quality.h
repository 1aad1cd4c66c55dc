// How much life this device is given in its town.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace deco {

// The device's quality level, from 0 to 4.
int TownQuality();
// A weak device has no people, cars or bikes.
bool IsTownLively();
// Of a global text with a number for each level, "20,15,10,8,6". Raises an Error when it has none for this one.
int SettingForQuality(TextView key);

}  // namespace deco
