#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/platform/content.h"
#include "game/sorting_puzzle/robot/level_search.h"

namespace sorting_puzzle {
namespace {

GameDatabase ShippedDatabase() {
    std::stringstream text;
    text << std::ifstream((ContentFolder() + "/Tessart/game.json").Chars()).rdbuf();
    GameDatabase database;
    EXPECT_TRUE(database.Read(text.str()));
    return database;
}

TEST(PuzzleLevels, EachCanBeWonWithoutBoostersWhateverIsOrdered) {
    GameDatabase database = ShippedDatabase();
    ASSERT_EQ(database.levels.size(), 30);
    for (const LevelDef& level : database.levels) {
        BoardRuntime board = BoardRuntime::Load(*database.Board(level.boardId), level.conveyorSlots);
        EXPECT_TRUE(LevelSearch(1500).ProvesWinnable(board)) << "level " << level.id;
    }
}

TEST(PuzzleLevels, ComeRoundAgainAfterTheLast) {
    GameDatabase database;
    for (int id = 1; id <= 1000; ++id) database.levels.push_back({id});
    for (auto [number, id] : {std::pair{1000, 1000}, {1001, 501}, {1500, 1000}, {1501, 501}})
        EXPECT_EQ(database.Level(number)->id, id);
    EXPECT_EQ(database.Level(0), nullptr);
    EXPECT_EQ(ShippedDatabase().Level(31)->id, 1);
    EXPECT_FALSE(database.Read(R"({"levels":[]})"));
}

}  // namespace
}  // namespace sorting_puzzle
