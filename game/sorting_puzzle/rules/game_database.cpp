/*
 * Fills the game's tables from JSON and looks up their rows by number, id or code, scanning the
 * lists directly, so a pointer it returns points into those lists.
 */
#include "game/sorting_puzzle/rules/game_database.h"

#include <algorithm>
#include <climits>

#include "engine/base/json.h"
#include "engine/base/record.h"

namespace sorting_puzzle {

RECORD(ColorDef)
RECORD(FeatureDef)
RECORD(BoosterDef)
RECORD(EconomyDef)
RECORD(LevelDef)
RECORD(PathNode)
RECORD(BlockDef)
RECORD(FeatureRef)
RECORD(TruckDef)
RECORD(BoardDef)
RECORD(GameDatabase)

bool GameDatabase::Read(TextView json) { return ReadJson(json, *this) && !levels.empty(); }

const LevelDef* GameDatabase::Level(int id) const {
    int count = levels.size();
    if (id < 1 || count == 0) return nullptr;
    int tail = std::min(LoopTailCount, count);
    // With 600 levels and a tail of 500, number 601 gives index 100 and 1101 gives it again. With
    // fewer than 500 the whole list repeats.
    return &levels[id <= count ? id - 1 : count - tail + (id - count - 1) % tail];
}

// Of two rows with one name the later counts.
const BoardDef* GameDatabase::Board(int id) const {
    for (int i = boards.size() - 1; i >= 0; --i)
        if (boards[i].id == id) return &boards[i];
    return nullptr;
}

const ColorDef* GameDatabase::Color(TextView code) const {
    for (int i = colors.size() - 1; i >= 0; --i)
        if (colors[i].code == code) return &colors[i];
    return nullptr;
}

int GameDatabase::UnlockLevel(TextView featureId) const {
    // Here the first matching row counts, not the last.
    for (const FeatureDef& feature : features)
        if (feature.id == featureId) return feature.unlockLevel;
    return INT_MAX;
}

}  // namespace sorting_puzzle
