/*
 * Checks the levels that ship with the game as a player meets them in order. The database is read
 * from the content folder; a sample of its levels is then searched for a win, and the whole row is
 * walked to see when each mechanism first appears. The last test fills a database by hand to see
 * how numbers beyond the last level are mapped.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/platform/content.h"
#include "game/sorting_puzzle/robot/level_search.h"
#include "game/sorting_puzzle/windows/obstacle_intro.h"

namespace sorting_puzzle {
namespace {

// A failed read is reported here but doesn't stop the caller, which goes on with what the database
// holds.
GameDatabase ShippedDatabase() {
    std::stringstream text;
    text << std::ifstream((ContentFolder() + "/Tessart/game.json").Chars()).rdbuf();
    GameDatabase database;
    EXPECT_TRUE(database.Read(text.str()));
    return database;
}

// tools/puzzle_round.sh proves them all.
TEST(PuzzleLevels, ASampleCanBeWonWithoutBoostersWhateverIsOrdered) {
    // Takes levels 1, 10, 19 and so on up to 145, as the search is too slow for all of them in a
    // test run.
    constexpr int Step = 9;
    GameDatabase database = ShippedDatabase();
    for (int number = 1; number <= database.boards.size(); number += Step) {
        const LevelDef& level = *database.Level(number);
        BoardRuntime board = BoardRuntime::Load(*database.Board(level.boardId), level.conveyorSlots);
        EXPECT_TRUE(LevelSearch(1500).ProvesWinnable(board)) << "level " << level.id;
    }
}

TEST(PuzzleLevels, LeadFromOneMechanismToTheNextAndNeverBackToTheFirstLessons) {
    GameDatabase database = ShippedDatabase();
    EXPECT_EQ(database.boards.size(), 150);
    // Collects the mechanisms in the order they are first seen, and keeps those of the previous
    // level for comparison.
    List<Text> met, before;
    for (int number = 1; number <= database.boards.size(); ++number) {
        const LevelDef& level = *database.Level(number);
        ASSERT_EQ(level.boardId, number);
        List<Text> present =
            TessartObstacleIntro::Present(BoardRuntime::Load(*database.Board(number), level.conveyorSlots));
        int count = met.size();
        for (const Text& id : present) {
            if (met.Contains(id)) continue;
            met.push_back(id);
            EXPECT_EQ(database.UnlockLevel(id), number) << id.Chars();
        }
        // If the list grew, the new mechanism must be the only one on its board, so that it is
        // learnt alone.
        EXPECT_TRUE(met.size() == count || present.size() == 1) << "level " << number << " introduces two at once";
        EXPECT_TRUE(number <= 3 || present != before) << "level " << number << " is like the one before it";
        before = present;
    }
    EXPECT_EQ(met.size(), database.features.size());
    // Numbers past the last board repeat older ones, but none of the first 25.
    for (int number = database.boards.size() + 1; number < 2000; ++number)
        ASSERT_GT(database.Level(number)->boardId, 25) << number;
}

TEST(PuzzleLevels, ComeRoundAgainAfterTheLast) {
    GameDatabase database;
    for (int id = 1; id <= 1000; ++id) database.levels.push_back({id});
    // The second half of the thousand repeats: 1001 is 501 again, 1500 is 1000, and 1501 starts
    // over at 501.
    for (auto [number, id] : {std::pair{1000, 1000}, {1001, 501}, {1500, 1000}, {1501, 501}})
        EXPECT_EQ(database.Level(number)->id, id);
    EXPECT_EQ(database.Level(0), nullptr);
    EXPECT_FALSE(database.Read(R"({"levels":[]})"));
}

}  // namespace
}  // namespace sorting_puzzle
