// Keys lead through the whole game: from levels to the town's building sites, and from there to the next restaurant.
#include <gtest/gtest.h>

#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/deco/deco_manager.h"
#include "game/home/screen/rebuild_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/key_model.h"
#include "tests/home/level_window/level_window_game.h"

namespace home {
namespace {

// He does everything by taps but the cooking, and takes the level that he is offered.
struct Traveller : LevelWindowGame {
    using LevelWindowGame::LevelWindowGame;
    // Coarse ticks of a tenth of a second keep a run through five restaurants short.
    static constexpr float Stride = 0.1f;

    static DecoWorld& Town() { return *DecoManager::Current()->CurrentWorld; }
    static bool IsInLevel() { return MyMain::myGame().IsInTinyGame(); }

    // Until the town's open area asks for its buildings.
    void WinKeys(int mapId) {
        // The reminder to build must come by the 45th press, that is after 44 wins at most.
        // HasFailure is asked because an ASSERT inside WinOfferedLevel leaves only that method,
        // and the loop would go on.
        for (int wins = 0; wins < 45 && !testing::Test::HasFailure(); ++wins) {
            DismissPopups();
            Press(PlayPath);
            if (IsUp<RebuildController>()) return TapPart("RebuildButton", 2);
            WinOfferedLevel(mapId);
        }
        FAIL() << "nothing asks for the keys of restaurant " << mapId;
    }

    void WinLevelIn(int mapId) {
        DismissPopups();
        Press(PlayPath);
        WinOfferedLevel(mapId);
    }

    void BuildArea(int areaId) {
        // Asks before each site whether the area is finished, so one that is already complete
        // costs nothing; ten rounds are the limit.
        for (int sites = 0; sites < 10 && !DecoWorld::AreaLib().at(areaId)->IsFinish(); ++sites) BuildNextSite();
        ASSERT_TRUE(DecoWorld::AreaLib().at(areaId)->IsFinish()) << areaId;
    }

    void GoToSecondTown() {
        DismissPopups();
        TapPart("MapButton/ButtonBg", 0.5f);
        TapPart("World2/GoGroup/GoButton", 5);
    }

private:
    void DismissPopups() {
        // Waits first and presses back only if the screen still takes no taps, since on a free
        // home screen the key would ask to quit.
        for (int popups = 0; popups < 20; ++popups) {
            Run(2, Stride);
            if (Home() && TakesTaps()) return;
            if (Home()) PressBack();
        }
        FAIL() << "the home screen takes no taps";
    }

    void WinOfferedLevel(int mapId) {
        Run(8, Stride);  // keys may open a round
        TapPart("State1/PlayButton", 0);
        LevelCollection* level = RunIntoLevel();
        ASSERT_TRUE(level);
        // The level must be of the expected restaurant, which is how the journey proves that the
        // next one has opened.
        ASSERT_EQ(level->MapId, mapId);
        Run(3, Stride);
        level->LevelResult.CurrentScore = level->LevelResult.NeedScore;
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
        for (int i = 0; i < 200 && !IsUp<LevelWinUIController>(); ++i) Tick(Stride);
        Run(2, Stride);
        TapPart("LevelWinUI/Button/UpgradeButton");
        // Back is pressed only while still in the level; once home, the next step clears popups
        // itself.
        for (int i = 0; i < 10 && IsInLevel(); ++i) {
            Run(2, Stride);
            if (IsInLevel()) PressBack();  // a box shows what was in it
        }
    }

    void BuildNextSite() {
        DismissPopups();
        Town().LookAtSuggestNode(true);
        Run(2, Stride);
        Ref<Node> bubble = Town().GetSuggestNodeBubble();
        ASSERT_TRUE(bubble);
        Text name = bubble->Name();
        // The press finds its node by a path made of names, so the bubble gets a name of its own
        // for the while. The old one is put back only after the second tap, which uses the path
        // too.
        bubble->SetName("NextBubble");
        Press(bubble->Path());
        // Some bubbles answer the first press with a message, and building starts from that.
        if (bubble->Find("MessageGroup")->IsActiveInHierarchy()) Tap(bubble->Path() + "/MessageGroup");
        bubble->SetName(name);
        Run(2.5f, Stride);
        // In this state the player is choosing a look, and the choice must be confirmed before the
        // site counts as built.
        if (Home()->Status() == DecoUIStatus::Decoration) TapPart("DetermineButton/DetermineButton");
        Run(6, Stride);
    }
};

TEST(Keys, LeadANewPlayerThroughAllRestaurantsAndBothTowns) {
    Traveller game({.has = "302,86400"});
    for (auto [mapId, areaId] : {std::pair{1, 101}, {2, 102}, {3, 108}, {4, 201}, {5, 202}}) {
        // The way to the second town is open only after this area, which is built without winning
        // further keys.
        if (areaId == 201) {
            game.BuildArea(109);  // the harbour
            game.GoToSecondTown();
        }
        game.WinKeys(mapId);
        game.BuildArea(areaId);
        // The helpers' failed asserts don't end the test, so it is stopped here before later
        // restaurants fail for the same cause.
        ASSERT_FALSE(HasFailure()) << mapId;
        // Each area has to use up exactly what its restaurant gave, with no keys of either kind
        // left over.
        EXPECT_EQ((List<int>{Held(ResourceId::Key), Held(ResourceId::NewKey)}), (List<int>{0, 0})) << mapId;
        if (mapId < 5) EXPECT_EQ(KeyModel::PlayerKeys(), 0) << mapId;
    }
    EXPECT_THAT(game.errors, testing::IsEmpty());
    game.Kill();
    // The record counts all keys ever won, though they are spent: 5 restaurants with 15 each make
    // 75.
    EXPECT_EQ(KeyModel::PlayerKeysRecord(), 75);
    EXPECT_TRUE(ClientMgr::Instance().IsFinishedRestaurant(5, false));
}

TEST(Keys, OpenTheSecondTownsRestaurantAlsoForOneWhoWentThereEarly) {
    // This player leaves with the third restaurant still unfinished; one win there must be
    // followed by a level of the fourth.
    Traveller game({.pastLevel = 3151, .has = "302,86400#501,14"});
    game.GoToSecondTown();
    game.WinLevelIn(3);
    game.WinLevelIn(4);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace home
