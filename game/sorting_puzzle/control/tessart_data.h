// The shipped levels, read once in a run, and what others want to know of one.
#pragma once

#include <memory>

#include "game/core/singletons.h"
#include "game/sorting_puzzle/rules/game_database.h"

namespace sorting_puzzle {

class TessartData : public Singleton<TessartData> {
public:
    static constexpr TextView LevelDataPath = "Tessart/game";

    // None when it is missing or can't be read; the next call tries again.
    static std::shared_ptr<const GameDatabase> Database();
    static Text Theme(int level);  // "D", "H" or "S"
    static int WinCoins(int level);
    static int DifficultyMark(int level) { return Theme(level) == "D" ? 0 : 2; }

private:
    std::shared_ptr<const GameDatabase> database;
};

}  // namespace sorting_puzzle
