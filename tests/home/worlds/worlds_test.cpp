/*
 * Follows the player into another world by three ways: the map, the window of a new world and the
 * train. The map test uses the shipped configuration, the other two a configuration that TwoWorlds
 * rewrites. Afterwards they read the current world from the models, and for window and train also
 * the EnterWorld report, whose last field tells the two ways apart.
 */
#include "engine/assets/template.h"
#include "engine/base/strings.h"
#include "game/deco/deco_manager.h"
#include "game/home/worlds/goto_next_world.h"
#include "game/home/worlds/map_list_controller.h"
#include "game/home/worlds/ui_new_world_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/progress/new_world_model.h"
#include "game/save/storage_cook.h"
#include "tests/home/level_window/level_window_game.h"
#include "tests/support/reports.h"

namespace home::worlds_test {

using testing::IsEmpty;

TEST(TheMap, ComesWithItsLevelAndTakesThePlayerToTheOtherTownForGood) {
    int level = 0;
    {
        // Asks the model for the level in a game of its own, which has to end with this block
        // before the next one starts with that number.
        LevelWindowGame early({.pastLevel = 2011});
        EXPECT_FALSE(early.Part("MapButton"));
        level = NewWorldModel::Instance().UnlockLevel();
    }
    LevelWindowGame game({.pastLevel = level});
    game.Back();  // the gift for long-time players
    game.TapPart("MapButton/ButtonBg", 0.5f);
    EXPECT_TRUE(game.Part("World1/OperatingGroup") && !game.Part("World1/GoGroup"));
    game.TapPart("World2/GoGroup/GoButton", 5);
    EXPECT_FALSE(IsUp<MapListController>());
    EXPECT_EQ(DecoManager::Current()->CurrentWorld->Id, 2);
    game.Restart();
    EXPECT_EQ(DecoManager::Current()->CurrentWorld->Id, 2);
    EXPECT_THAT(game.errors, IsEmpty());
}

// The shipped restaurants all lie in one world. Here those from the second on make another.
struct TwoWorlds : LevelWindowGame {
    TwoWorlds() : LevelWindowGame({.pastLevel = 1152, .has = "501,15", .around = Divide}) {}

    static void Divide(TestGame& game) {
        constexpr const char *Worlds = "Configs/Cooking/WorldConfig/world.json",
                             *Rounds = "Configs/Cooking/CommonConfig/game.json";
        Text worlds = *Assets::Current().ReadFile(AssetPath(Worlds)),
             rounds = *Assets::Current().ReadFile(AssetPath(Rounds));
        // Closes the first world's list before restaurant 2 and opens "world2" there; the bracket
        // that ended the old list now ends the new one. The text must match exactly, spaces and
        // line breaks included, so this depends on how world.json is laid out.
        worlds = Replace(worlds, ",\n    {\"MapId\": 2,", R"(], "world2": [{"MapId": 2,)");
        worlds = Replace(
            worlds, "}\n  ],\n  \"world1\"",
            R"(}, {"WorldId": 2, "WorldName": "UI_world_name_1", "NewWorldEntranceBg": "world_map"}], "world1")");
        // Restaurants 2 to 9 move over here too, so that both files name the same world for them.
        for (int mapId = 2; mapId < 10; ++mapId)
            rounds = Replace(rounds, Format(R"("MapId": {0}, "WorldId": 1)", mapId),
                             Format(R"("MapId": {0}, "WorldId": 2)", mapId));
        game.assets.Put(Worlds, worlds);
        game.assets.Put(Rounds, rounds);
    }
    Ref<Node> AddTrain() { return CreateFromTemplate("worlds/train", Home()->node); }
};

TEST(ANewWorld, IsUnlockedWithOneHourOfLivesAndEntered) {
    TwoWorlds game;
    for (bool isFirst : {true, false}) {
        UINewWorldController::Open(2, false);
        game.Run(0.5f);
        game.TapPart("UnlockButton", 0.5f);
        EXPECT_EQ(IsUp<RewardNWInfinityEnergyController>(), isFirst);
        if (isFirst) game.Kill();
    }
    // An hour is 3,600,000 ms, with half a minute allowed for the time played. A second gift after
    // the kill would show as about twice that.
    EXPECT_NEAR(EnergyModel::Instance().EnergyUnlimitedLeftTime(), 3'600'000, 30'000);
    game.TapPart("DownloadButton", 0.5f);
    game.TapPart("GoButton", 5);
    EXPECT_EQ(ClientMgr::Instance().CurrWorldId, 2);
    EXPECT_EQ(Reported("EnterWorld"), Lines{"GameEvent GameEventEnterWorld data1=2 data2=popup"});
}

TEST(TheTrain, OffersALockedWorldAndLeavesForAnOpenOne) {
    TwoWorlds game;
    Text button = game.AddTrain()->Find("Button")->Path();
    // With nothing asked for, only a count below zero falls short: -1 < 0 keeps the world locked.
    GetStorage<StorageCook>().TotalFragmentCount = -1;  // no world asks for any so far
    game.Press(button);
    ASSERT_TRUE(IsUp<UINewWorldController>());
    game.TapPart("Root/close", 1);
    EXPECT_FALSE(IsUp<UINewWorldController>());
    ClientMgr::Instance().UnlockNewWorld(2);
    game.Run(1);

    // World 2 is open now, so the same button departs. Taps are refused during the ride, and at
    // departure nothing is reported yet.
    game.Press(button);
    EXPECT_FALSE(game.TakesTaps());
    EXPECT_THAT(Reported("EnterWorld"), IsEmpty());
    game.Run(6, game.Step);
    EXPECT_EQ(ClientMgr::Instance().CurrWorldId, 2);
    EXPECT_EQ(Reported("EnterWorld"), Lines{"GameEvent GameEventEnterWorld data1=2 data2=cruise"});
    EXPECT_TRUE(game.TakesTaps());
}

}  // namespace home::worlds_test
