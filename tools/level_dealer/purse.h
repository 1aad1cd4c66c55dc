// What a player can have bought by now: he spends all that he wins on the cheapest upgrade that is offered.
#pragma once

#include <tuple>

#include "game/config/cooking/map_config_set.h"

namespace cooking {

struct Purse {
    int coins = 0;
    int farthestLevel = 0;
    Map<int, int> upgrades;  // their levels, by id

    void SpendBefore(int levelId, const MapConfigSet& map);
};

// By this, levels come in the order in which the home screen leads there: in each round first all levels, then the stages
// that still hold a key. What is left comes after the restaurant.
std::tuple<bool, int, bool, int> TurnOnTheRoad(const CopyConfig& level);

}  // namespace cooking
