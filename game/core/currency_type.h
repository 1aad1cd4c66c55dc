// What an upgrade of the kitchen is paid with.
#pragma once

#include "game/rooms.h"

namespace core {

enum class ECurrencyType { WORLD1_COIN = 1 };

}  // namespace core
