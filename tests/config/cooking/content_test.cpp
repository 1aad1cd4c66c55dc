/*
 * Starts the whole game on the shipped tables and checks what the managers hold once the launch is
 * over. The first two tests go through RunningGame, one with the plain files and one with a remote
 * text set around the launch, and read the errors it gathered. The last one works on the smaller
 * fixture: it breaks one spot of one shipped document, loads the tables again and looks for the
 * matching sentence among the faults. The managers are shared instances, so each check sees
 * whatever was loaded last.
 */
#include "game/avatar/creation/surname_config_manager.h"
#include "game/config/config_document.h"
#include "game/config/cooking/adjust_level_config_manager.h"
#include "game/config/cooking/cf_config_manager.h"
#include "game/config/cooking/npc_config_manager.h"
#include "game/config/decoration_config_manager.h"
#include "tests/config/cooking/content_check.h"
#include "tests/config/cooking/cooking_tables.h"
#include "tests/support/running_game.h"

namespace config {

TEST(CookingContent, TheShippedTablesLoadAtLaunchAndAreSound) {
    framework::RunningGame game;
    // Joining the errors and comparing with an empty text makes a failed run print every message,
    // not just their number.
    EXPECT_EQ(Join(List<Text>(game.errors.begin(), game.errors.end()), "\n").View(), "");
    EXPECT_TRUE(CFConfigManager::Instance().NormalConfig);
    EXPECT_FALSE(AdjustLevelConfigManager::Instance().StandardConfigs.empty());
    EXPECT_FALSE(NPCConfigManager::Instance().NPCConfigs.empty());
    EXPECT_FALSE(MapConfigManager::Instance().MapConfigSets.empty());
    Text faults = Join(FindFaultsOfCookingTables(), "\n");
    EXPECT_TRUE(faults.IsEmpty()) << faults.View();
}

TEST(CookingContent, ARemoteTextOfNoUseIsLoggedAndTheLaunchEndsWithTheShippedOne) {
    struct Case {
        const char *key, *text;
    };
    // The texts fail in different ways: a map 99 beside a known one, a world without its list of
    // maps, JSON that breaks off, and objects that lack the expected tables.
    for (Case c : {Case{"world", R"({"worlds": [{"WorldId": 1}], "world1": [{"MapId": 1}, {"MapId": 99}]})"},
                   Case{"world", R"({"worlds": [{"WorldId": 1}]})"}, Case{"game", R"({"global": [{)"},
                   Case{"npc", "{}"}, Case{"cookingfund", "{}"}, Case{"surname", "{oops"}}) {
        SCOPED_TRACE(c.key);
        framework::RunningGame game([&](TestGame& around) { SetRemoteText(around, c.key, c.text); });
        // This has to be an ASSERT, because the next line reads the first error and there may be
        // none.
        ASSERT_EQ(game.errors.size(), 1);
        EXPECT_TRUE(Contains(game.errors[0], Format("The remote config \"{0}\" is of no use", c.key)));
        EXPECT_TRUE(CFConfigManager::Instance().NormalConfig);
        EXPECT_FALSE(NPCConfigManager::Instance().NPCConfigs.empty());
        EXPECT_FALSE(GameConfigManager::Instance().RoundConfigs.empty());
        // The whole list is compared because a partly accepted world text would show here, either
        // as a map 99 or as the loss of all maps but 1.
        EXPECT_EQ(MapConfigManager::Instance().MapConfigDict.Keys(), (List<int>{1, 2, 3, 4, 5, 901, 902, 903}));
        EXPECT_FALSE(avatar::SurnameConfigManager::Instance().RandomSurname().IsEmpty());
        EXPECT_FALSE(DecorationConfigManager::Instance().WorldConfigs.empty()) << "which are read last";
    }
}

TEST_F(CookingTablesTest, TheContentCheckNamesWhatIsBroken) {
    struct Case {
        const char *document, *was, *is, *fault;
    };
    // Each row swaps one piece of shipped text and names part of the expected fault. With prices
    // 18, 25, 25 the step from level 1 goes from 25 to 25, so upgrade 207 changes nothing there.
    // The searched text must match the shipped document to the letter, spaces included.
    const Case cases[] = {
        {"Map1Config/formula", R"("OutPut": 103)", R"("OutPut": 999)", "map 1, formula 103: no food 999"},
        {"Map1Config/upgrade", "[11, 12]", "[11, 13]", "map 1, upgrade 104: no area 13"},
        {"Map2Config/food", R"("Apple pie", "Type": "f", "Servable": 1)", R"("Apple pie", "Type": "f")",
         "map 2, upgrade 207: the step from level 0 changes no price that a guest pays, no time and no place"},
        {"Map2Config/food", "[18, 25, 34]", "[18, 25, 25]", "map 2, upgrade 207: the step from level 1 changes"},
        {"Map2Config/food", "[18, 25, 34]", "[18]", "map 2, food 214: no price for each level"},
        {"Map1Config/timeline", "[120]", "[121]", "map 1, timeline 1011: the kitchen can't make 121"},
        {"Map1Config/cookareaconfigs", R"("MachineType": 2)", R"("MachineType": 0)",
         "1031: the kitchen can't make 112"},
        {"Map2Config/regionunlock", "[2071,", "[2081,", "map 2, timeline 2071: the kitchen can't make 214"},
        {"Map2Config/food", R"("Id": 220, )", R"("Id": 229, )", "map 2, timeline 2021: the kitchen can't make 220"},
        {"Map4Config/dishareaconfigs", R"("SupplyMaterial": 412)", R"("SupplyMaterial": 411)",
         "map 4, timeline 4041: the kitchen can't make 413"},
        {"CommonConfig/game", "[1031,1153]", "[1031,1143]", "map 1, level 1151: in no round"},
        {"NPCConfig/npcsound", "sfx_guest_angry", "sfx_none", "girl: no file Audios/Sound/sfx_none.ogg"},
    };
    for (const Case& c : cases) {
        Text shipped = LoadConfigText(Format("Configs/Cooking/{0}", c.document));
        Ship(c.document, ReplaceFirst(shipped, c.was, c.is));
        Load();
        // Load leaves the customers out, and the case with the missing sound file needs them read
        // again.
        NPCConfigManager::Instance().InitConfigs();
        Text faults = Join(FindFaultsOfCookingTables(), "\n");
        EXPECT_TRUE(Contains(faults, c.fault)) << c.fault << " is not among\n" << faults.View();
        // The fixture lives through the whole loop, so the document is put back before the next
        // case breaks another one.
        Ship(c.document, shipped);
    }
}

}  // namespace config
