// Lays out the trays of a planned level and deals its cakes by chance. Whether the board is any good is another matter.
#pragma once

#include <optional>

#include "game/sorting_puzzle/rules/game_database.h"
#include "tools/puzzle_dealer/level_plans.h"

namespace sorting_puzzle {

// None when the pieces or the cakes fall badly.
std::optional<BoardDef> Deal(const LevelPlan& plan, bool hasReserve, uint64_t seed);

}  // namespace sorting_puzzle
