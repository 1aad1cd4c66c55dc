// Turns the second game's reports into the host's, and drops those that the host has no word for.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace second_game {

struct BrenvikBiMapper {
    static void Install();
    // The player moves to the second game's side, or leaves it. `entry` tells where he was.
    static void SideSwitch(bool toPortrait, TextView entry);
};

}  // namespace second_game
