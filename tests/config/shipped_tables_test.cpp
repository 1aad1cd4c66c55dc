// The tables in content/Configs/GlobalAndDecoration.
#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "game/config/config_document.h"
#include "game/config/conflict_dialog_manager.h"
#include "game/config/global_config_manager.h"
#include "game/config/table_manager.h"
#include "game/config/tables/ad_tables.h"
#include "game/config/tables/avatar_tables.h"
#include "game/config/tables/challenge_tables.h"
#include "game/config/tables/collection_tables.h"
#include "game/config/tables/deco_tables.h"
#include "game/config/tables/reward_tables.h"
#include "game/config/tables/store_tables.h"
#include "game/config/tables/story_tables.h"
#include "game/config/tables/town_life_tables.h"
#include "game/core/resource_id.h"
#include "game/second_game/config/game_rows.h"
#include "tests/support/test_game.h"

namespace config {

// Reads the real tables, where other tests make up their own. CheckFile adds each file it has read
// to checked, and at the end that list is held against the folder's listing to find files that no
// row type claims.
class ShippedTables : public testing::Test {
protected:
    // Takes the file's name from the row type: TableStory_Role becomes "table" and "story_role",
    // and without the "table" it is story_role. Files that don't follow this rule go to CheckFile
    // with their name.
    template <class... Rows>
    void Check() {
        (CheckFile<Rows>(Replace(ToLower(RecordOf<Rows>().name), "table", "")), ...);
    }
    template <class Row>
    void CheckFile(const Text& name) {
        // Adds the file's name to failures from here on, including those inside CheckColumns.
        SCOPED_TRACE(name.Chars());
        Text path = Format("{0}/{1}", TableManager::GlobalTables, name);
        Text text = LoadConfigText(path);
        List<Row> rows;
        // A failure leaves CheckFile but not the test, so the other files are still checked. The
        // broken one isn't added to checked and is reported a second time at the end.
        ASSERT_NO_THROW(rows = TableManager::DeSerialize<Row>(text));
        // In these two tables an id isn't a key by itself, so they aren't indexed by it.
        constexpr bool hasIdsByGender =
            std::is_same_v<Row, TableConflictConfig> || std::is_same_v<Row, TableColourConfig>;
        // The index is thrown away; what counts is whether building it throws or leaves something
        // in the log. Row types without an id skip this step.
        if constexpr (requires { &Row::id; } && !hasIdsByGender) IndexRows(rows, &Row::id);
        CheckColumns(Json::Parse(text), RecordOf<Row>());
        checked.push_back(path + ".json");
    }
    // The game passes over a column that it doesn't know, so a misspelt one would go unnoticed.
    static void CheckColumns(const Json& table, const RecordType& type) {
        // The comparison goes one way: a column without a field is a failure, a field without a
        // column is not.
        List<Text> columns;
        for (const RecordField& field : type) columns.push_back(field.Name());
        for (const Json& row : table)
            for (const Json& cell : row) EXPECT_TRUE(columns.Contains(cell.Name())) << cell.Name().Chars();
    }

    TestGame game;
    List<Text> checked;
};

TEST_F(ShippedTables, AllLoadWithoutALogLine) {
    Check<TableConfigRewardAd, TableBonus, TableCountryIntervention, TableConfigMysteriousGift,
          TableMysteriousGiftAd>();
    Check<TableDressConstConfig, TableSkeletonConfig, TableBodySlotConfig, TableCorrespondConfig, TableExtensionConfig,
          TableConflictConfig, TableColourConfig, TableSetConfig, TableShopSetUpconfig, TableDressShopConfig>();
    Check<TableCreate, TableDifficulty, TableLPReviveConfig>();
    Check<TableTheme, TableModel, TableGachaConfig, TableLottery, TableLotteryReward>();
    Check<TableWorlds, TableAreas, TableStages, TableNodes, TableItem, TableSpecial, TableActivityAreaStage,
          TableFestivalTheme>();
    Check<TableGlobal_Config_Number, TableGlobal_Config_String, TableGlobalItem, TableCooking_Room, TablePlayerHead,
          TableLoadingTransitionConfig, TableGlobal_Popup, TableEventButtonSort, TablePushNotification, TableIDFAConfig,
          TableGlobal_Debug>();
    Check<TableDailyBonus, TableBeginnerSignIn, TableBeginnerHelp, TableUserReturn, TableBackRewardConfig,
          TableBackRewardSign_In, TableBackRewardHelp, TableBackRewardBundle>();
    Check<TableShop, TableBundle, TableStarterPack, TableSpecialSaleGroup, TableSpecialSaleConfig,
          TableLevelFailedBundle, TableLuckyBundleConfig, TableLuckyBundleShopConfig>();
    Check<TableStory, TableStory_Role, TableStory_Summary, TableGuide>();
    Check<TableNpc, TableNpcBodyColor, TableNpcHairColor, TableNpcMouseColor, TableNpcPoint, TableCar, TableCarPaint,
          TableBike, TableBikePaint>();
    // Here the type's name doesn't lead to the file: TableIntersitialAdConfig would give
    // intersitialadconfig.
    CheckFile<TableIntersitialAdConfig>("configinterstitialad");
    CheckFile<second_game::ItemBuyRow>("lpitembuy");
    CheckFile<second_game::ProductIdMappingRow>("shopmapping");
    // Four files share one row type, so the type alone couldn't name them.
    for (const char* name : {"itemposconfig1", "itemposconfig2", "worlditemconfig1", "worlditemconfig2"})
        CheckFile<DecoItemPosConfig>(name);
    // Has to come before the log is checked, so that anything this manager logs while loading
    // counts too.
    ConflictDialogManager::Instance().InitConfigs();

    // Compared with an empty list, not just tested for being empty, so that a failure prints the
    // lines.
    EXPECT_EQ(game.log, std::vector<Text>());
    // Files that don't end in .json are let through.
    for (const Text& file : Assets::Current().ListFiles(TableManager::GlobalTables))
        EXPECT_TRUE(checked.Contains(file) || !EndsWith(file, ".json")) << file.Chars() << " belongs to no row type";
}

TEST_F(ShippedTables, EveryResourceHasAnItemOfItsName) {
    List<TableGlobalItem> items = GlobalConfigManager::Instance().GetItemConfigs();
    auto byId = IndexRows(items, &TableGlobalItem::id);
    for (const auto& [id, name] : NamesOf(ResourceId()).Members()) {
        // These two members of the enum stand for no resource that a player could hold, so no item
        // is asked for.
        if (name == "None" || name == "QV_ITEM_MAX") continue;
        const TableGlobalItem* item = byId.Get(id);
        // Ends the test, as the next line reads through the pointer.
        ASSERT_TRUE(item) << name.Chars();
        EXPECT_EQ(item->name, name);
    }
}

}  // namespace config
