// What a player can have bought by now: he spends all that he wins on the cheapest upgrade that is offered.
#pragma once

#include "game/config/cooking/map_config_set.h"

namespace cooking {

struct Purse {
    int coins = 0;
    Map<int, int> upgrades;  // their levels, by id

    void Spend(const MapConfigSet& map, int levelId);
};

}  // namespace cooking
