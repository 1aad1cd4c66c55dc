/*
 * Checks how tables are found, read and looked up. TableManager turns a JSON file into rows of the
 * type asked for, and GlobalConfigManager builds on it with settings by key and shared tables by
 * id. The tests ship small tables into a folder of their own, and some put a file on the fake
 * disk, which takes the place of the shipped ones in development.
 */
#include "game/config/table_manager.h"

#include <gtest/gtest.h>

#include "game/config/global_config_manager.h"
#include "game/config/tables/avatar_tables.h"
#include "game/config/tables/story_tables.h"
#include "tests/support/test_game.h"

namespace config {

class TableTest : public testing::Test {
protected:
    // Points the manager at the folder that Ship writes to; the two names have to agree.
    TableTest() { tables.InitLocation("trial"); }
    void Ship(const Text& name, TextView text) { game.assets.Put("trial/" + name + ".json", text); }

    TestGame game;
    TableManager& tables = TableManager::Instance();
    GlobalConfigManager& settings = GlobalConfigManager::Instance();
};

TEST_F(TableTest, ATableIsAListOrAnObjectThatHoldsOne) {
    for (const char* text :
         {R"([{"id": 1, "DES": "x"}, {"id": 2}])", R"( [{"id": 1}, {"id": 2}])", R"({"v": [{"id": 1}, {"id": 2}]})"}) {
        auto rows = TableManager::DeSerialize<TableStory_Role>(text);
        ASSERT_EQ(rows.size(), 2) << text;
        EXPECT_EQ(rows[1].id, 2);
        // Column names are matched by case, so "DES" is passed over and des stays empty.
        EXPECT_TRUE(rows[0].des.IsEmpty());
    }
    for (const char* text : {"", "[{", R"( {"v": []})", R"([{"id": []}])"})
        EXPECT_THROW(TableManager::DeSerialize<TableStory_Role>(text), Error) << text;
}

TEST_F(TableTest, TheFileIsNamedAfterTheRowTypeAndMayBeMissing) {
    EXPECT_TRUE(tables.GetTable<TableStory_Role>().empty());
    EXPECT_TRUE(game.log.empty());

    // Both rows have id 1, and the first of them wins.
    Ship("story_role", R"([{"id": 1, "des": "first"}, {"id": 1, "des": "second"}])");
    EXPECT_EQ(tables.GetTableByID<TableStory_Role>(1).value().des, "first");
    EXPECT_FALSE(tables.GetTableByID<TableStory_Role>(2));
    EXPECT_TRUE(tables.GetTable<TableStory_Role>("elsewhere").empty());
}

TEST_F(TableTest, OnlyInDevelopmentAFolderOnDiskReplacesAllTables) {
    Ship("story_role", R"([{"id": 1}])");
    Ship("story", R"([{"id": 1}])");
    ASSERT_TRUE(game.files.Write("persistent/TestConfig/story_role.json", R"([{"id": 7}])"));
    EXPECT_EQ(tables.GetTable<TableStory_Role>()[0].id, 7);
    // The folder on disk has no story file. The shipped one isn't used to fill the gap, so this
    // throws, unlike a missing shipped table, which is just empty.
    EXPECT_THROW(tables.GetTable<TableStory>(), Error);

    game.engine->isDevelopment = false;
    EXPECT_EQ(tables.GetTable<TableStory_Role>()[0].id, 1);
}

TEST_F(TableTest, SettingsAreFoundByKeyAndMissingOnesAreZero) {
    // The first "up" counts, not the later one without a value. Whole numbers are cut towards
    // zero: 12.7 gives 12 and -2.9 gives -2, where rounding would give 13 and -3.
    Ship("global_config_number", R"([{"key": "up", "value": 12.7}, {"key": "down", "value": -2.9}, {"key": "up"}])");
    Ship("global_config_string", R"([{"key": "word", "value": "saffron"}])");
    EXPECT_FLOAT_EQ(settings.GetGlobalFloatConfig("up"), 12.7f);
    EXPECT_EQ(settings.GetGlobalNumberConfig("up"), 12);
    EXPECT_EQ(settings.GetGlobalNumberConfig("down"), -2);
    EXPECT_EQ(settings.GetGlobalNumberConfig("Up"), 0);
    EXPECT_EQ(settings.GetGlobalStringConfig("word"), "saffron");
    EXPECT_EQ(settings.GetGlobalStringConfig("up"), "");
    EXPECT_TRUE(game.log.empty());
}

TEST_F(TableTest, UnreadableSettingsAreZeroAndAreTriedAgain) {
    const char* file = "persistent/TestConfig/global_config_number.json";
    ASSERT_TRUE(game.files.Write(file, "[{"));
    EXPECT_EQ(settings.GetGlobalNumberConfig("up"), 0);
    // The failed read above isn't remembered, so the mended file is found at the next call.
    ASSERT_TRUE(game.files.Write(file, R"([{"key": "up", "value": 3}])"));
    EXPECT_EQ(settings.GetGlobalNumberConfig("up"), 3);
}

TEST_F(TableTest, SharedTablesAreKeptAndAnswerById) {
    Ship("story", R"([{"id": 5, "next_id": 6}, {"id": 5}])");
    Ship("playerhead", R"([{"id": 1}, {"id": 2}])");
    EXPECT_EQ(settings.GetTableStory(5)->next_id, 6);
    EXPECT_EQ(settings.GetTableStory(6), nullptr);
    EXPECT_EQ(settings.GetDressConstConfig().NPCMoveSpeed, 0);

    // The getter hands out the shared list itself: the row removed here is gone for the next
    // caller as well.
    settings.GetPlayerHeadConfigs().RemoveAt(0);
    EXPECT_EQ(settings.GetPlayerHeadConfigs()[0].id, 2);
}

}  // namespace config
