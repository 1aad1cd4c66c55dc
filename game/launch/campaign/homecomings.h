// Counts the windows that come by themselves when the player comes home.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace launch {

class Homecomings {
public:
    // In each run of the game.
    void Listen();

    int Count() const { return count; }
    int Popups() const { return popups; }
    int MostInARow() const { return mostInARow; }
    // Then it forgets them.
    List<Text> LongestRow() { return std::exchange(longest, {}); }

private:
    int count = 0, popups = 0, mostInARow = 0;
    List<Text> row, longest;
};

}  // namespace launch
