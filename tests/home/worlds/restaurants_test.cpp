// The ways from one restaurant to another: the strip of the level window, the cards, and what they download.
#include "engine/assets/template.h"
#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/version_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/deco/deco_manager.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/restaurants/new_restaurant_controller.h"
#include "game/home/restaurants/qv_restaurant_windows.h"
#include "game/home/restaurants/upgrade_board_controller.h"
#include "game/home/worlds/fragment1_controller.h"
#include "game/home/worlds/map_list_controller.h"
#include "game/progress/asset_check_cooking.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/downloads/town_resources.h"
#include "game/save/storage_cook.h"
#include "tests/home/level_window/level_window_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/reports.h"

namespace home::restaurants_test {

using testing::IsEmpty;

// The window opens at the restaurant of the level reached, here the second. Choosing the first
// must swap the mark and the list of levels together.
TEST(TheStrip, SwitchesTheWindowToAnotherRestaurantAndRemembersItsFold) {
    LevelWindowGame game({.pastLevel = 2011});
    game.Open();
    EXPECT_TRUE(game.Part("Restaurant2/chooseImage"));
    game.TapPart("Restaurant1", 0.5f);
    EXPECT_TRUE(game.Part("Restaurant1/chooseImage") && !game.Part("Restaurant2/chooseImage"));
    EXPECT_TRUE(game.Part("Level1151") && !game.Part("Level2011"));
    EXPECT_FALSE(game.Part("WorldShiftScrollView"));

    game.TapPart("SwitchButton", 0.5f);
    // The fold has to survive a restart, so it must be kept in the save and not in the window.
    game.Restart();
    game.Open();
    EXPECT_TRUE(game.Part("OFFImage") && !game.Part("ONImage"));
    game.TapPart("SwitchButton", 0.5f);
    game.TapPart("Restaurant1", 0.5f);
    EXPECT_TRUE(game.Part("Level1151"));
    EXPECT_THAT(game.errors, IsEmpty());
}

// The way to the town takes the place of the list of levels, and choosing a restaurant brings the
// list back. The last tap leaves the window, after which home must take taps again.
TEST(TheStrip, EndsWithAWayToTheTownOnceAllKeysOfItsAreaAreWon) {
    LevelWindowGame game({.pastLevel = 1152, .has = "501,15"});
    game.Open();
    game.TapPart("ComingSoonButton");
    EXPECT_TRUE(game.Part("RebuildButton") && !game.Part("Level1151"));
    game.TapPart("Restaurant1");
    EXPECT_TRUE(game.Part("Level1151") && !game.Part("RebuildButton"));
    game.TapPart("ComingSoonButton");
    game.TapPart("RebuildButton", 2);
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_THAT(game.errors, IsEmpty());
}

// The strip remembers that it was left from a challenge: the way to the town hides the challenge
// board, and choosing the restaurant again brings back that board and not the ordinary levels.
TEST(TheStrip, LeadsFromAChallengeToTheTownAndBack) {
    LevelWindowGame game({.pastLevel = 1152, .has = "501,15"});
    game.Open();
    game.TapPart("ChallengeToggle", 0.5f);
    ASSERT_TRUE(game.Part("ChallengebgBoard"));
    game.TapPart("ComingSoonButton", 0.5f);
    EXPECT_TRUE(game.Part("RebuildButton") && game.Part("Root/TitleText") && !game.Part("ChallengebgBoard"));
    game.TapPart("Restaurant1", 0.5f);
    EXPECT_TRUE(game.Part("ChallengeStartButton") && game.Part("ChallengebgBoard") && !game.Part("Root/TitleText"));
}

TEST(TheKeysOfAnArea, CountInTheTownThatIsShownThoughAPreviewHasNotSavedIt) {
    LevelWindowGame game({.pastLevel = 1152, .has = "501,15"});
    EXPECT_TRUE(ClientMgr::Instance().IsCollectedCurrentAreaKeys());
    // Shows world 2 without saving it. The answer turns to false, so the keys are counted for the
    // town on show and not for the saved one.
    DecoManager::Current()->SwitchWorld(2, false);
    game.Run(5, 0.1f);
    EXPECT_FALSE(ClientMgr::Instance().IsCollectedCurrentAreaKeys());
}

TEST(TheStrip, HasATabForEachTown) {
    LevelWindowGame game({.pastLevel = 4021});
    game.Open();
    EXPECT_TRUE(game.Part("Restaurant4/chooseImage") && !game.Part("Restaurant1"));
    // Changing the tab changes the strip alone: the levels of restaurant 4 stay on show until a
    // restaurant of the other town is chosen.
    game.TapPart("NewWorldShiftToggle1");
    EXPECT_TRUE(game.Part("Level4011") && !game.Part("Restaurant4"));
    game.TapPart("Restaurant3", 0.5f);
    EXPECT_TRUE(game.Part("Level3011"));

    // Folds the strip while it shows the first town. Opening restaurant 4 must then move the
    // hidden strip to the second town too, which shows once it is unfolded.
    game.TapPart("SwitchButton", 0.5f);
    CookingDataUtils::OpenCookingStart(4);  // as a restaurant does that has just opened
    game.Run(0.5f, 0.05f);
    EXPECT_TRUE(game.Part("Level4011"));
    game.TapPart("SwitchButton", 0.5f);
    EXPECT_TRUE(game.Part("Restaurant4/chooseImage"));
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheStrip, SaysForASecondThatARestaurantIsLocked) {
    LevelWindowGame game({.pastLevel = 1031});
    DecorationConfigManager& town = DecorationConfigManager::Instance();
    // Gives area 101 a second restaurant, so that the strip has a locked one to tap at this early
    // level.
    const_cast<TableAreas*>(town.GetAreaConfig(101))->mapIds = {1, 2};
    game.Open();
    game.TapPart("Restaurant2", 0.8f);
    EXPECT_TRUE(game.Part("TabImage") && game.Part("Level1011"));
    // The sign lasts a second from the first tap. After two waits of 0.8 seconds 1.6 have passed,
    // so it must be gone; had the second tap started it anew, it would stay until 1.8.
    game.TapPart("Restaurant2", 0.8f);
    EXPECT_FALSE(game.Part("TabImage")) << "the second tap doesn't prolong it";
}

// The popup gets the keys held and the keys needed, 2 and 6, and shows them as 2/6. Its button
// closes it and goes on to the level window, and the two reports tell the showing from the tap.
TEST(TheKeyPopup, TellsWhatARoundLacksAndLeadsToAKey) {
    LevelWindowGame game({.pastLevel = 1031});
    game.Open();
    Fragment1Controller::Open(2, 6, nullptr);
    game.Run(0.5f);
    EXPECT_EQ(game.Reads("Fragment1/Text1"), "2/6");
    game.TapPart("Fragment1/Button", 1);
    EXPECT_FALSE(IsUp<Fragment1Controller>());
    EXPECT_THAT(std::string(game.Cells().View()), testing::HasSubstr("[3*k]"));
    EXPECT_EQ(Reported("FindKey"), (Lines{"GameEvent GameEventFindKeyPop", "GameEvent GameEventFindKey"}));
}

// A locked restaurant names the one before it, both in the unlock window and on its card, while an
// open one leads to the level window. The two reports at the end come from the two cards tapped,
// so the locked one counts as well.
TEST(TheCardOfARestaurant, OpensItsLevelsOrNamesTheOneToFinishFirst) {
    LevelWindowGame game;
    CookingDataUtils::TryShowUnlockQVMap(2);
    game.Run(0.5f);
    EXPECT_EQ(game.Reads("Unlock/Text"), "Win all the keys of Burger Corner to open the next restaurant.");
    game.Back();

    QvRestaurantListController::Open();
    game.Run(0.5f);
    game.TapPart("Restaurant2", 0.5f);
    EXPECT_EQ(game.Reads("notice/Text/Text"), "Finish Burger Corner to open this restaurant.");
    game.Back();
    game.TapPart("Restaurant1", 0.5f);
    EXPECT_TRUE(IsUp<LevelPropertyController>());
    EXPECT_EQ(Reported("LevelListCard").size(), 2u);
}

TEST(ANewRestaurant, PaysItsBonusOnceAndThenLetsTheNextThingCome) {
    LevelWindowGame game({.pastLevel = 2011});
    int coins = Held(ResourceId::Coin), gems = Held(ResourceId::Gem), followUps = 0;
    NewRestaurantController::Open(2, [&] { ++followUps; });
    game.Run(0.5f);
    // The place of the button is read once, before the first tap, so that the second tap lands
    // there even if the button has gone by then.
    Vec2 ok = game.PixelOf(game.Part("Button/Button")->Path());
    game.Tap(ok);
    game.Tap(ok);
    game.Run(1);
    EXPECT_EQ(followUps, 1);
    game.TapPart("Coupon/Button", 0.5f);
    // The restart reads the save anew, so the sums prove that 200 coins and 5 gems were stored,
    // and stored once in spite of the double tap.
    game.Restart();
    EXPECT_EQ(std::pair(Held(ResourceId::Coin), Held(ResourceId::Gem)), std::pair(coins + 200, gems + 5));
    EXPECT_TRUE(GetStorage<StorageCook>().NewWorldBounds.Get("1"));
}

// The same board goes through all four states, so a sign left on from the state before would fail
// the next check.
TEST(TheStateBoard, ShowsOneSignForEachState) {
    RunningGame game;
    Ref board = CreateFromTemplate("restaurants/state_board", game.AddCanvas())->GetOrAdd<UpgradeBoardController>();
    using enum RestaurantState;
    for (auto [state, sign] :
         {std::pair{Unlocked, "Upgrade"}, {HasNewUnlockItem, "New"}, {All3Star, "Star"}, {Locked, "Key"}}) {
        board->Init(state, 6, 4);
        for (TextView each : {"Upgrade", "New", "Star", "Key"})
            EXPECT_EQ(board->node->Find(each)->IsActive(), each == sign) << sign;
    }
    // Init takes the number needed before the number held: 6 and 4 read as 4/6.
    EXPECT_EQ(game.TextOf(board->node->Find("Key/Text")->Path()), "4/6");
}

// From here on the game has its art in bundles, and lacks one of the second restaurant.
struct LackingGame : LevelWindowGame {
    // The one bundle that is listed but not placed on the phone. The tests also use the name to
    // see whether it has arrived.
    static constexpr const char* Lacking = "audios/bgm/bgm_map2.ab";

    // Lists the bundles of every area and map as version v1 and places all but one. The file
    // contents are the same short text throughout, so one checksum fits them all.
    LackingGame() : LevelWindowGame({.pastLevel = 2011}) {
        VersionInfo versions{.Version = "v1"};
        auto list = [&](const List<AssetGroup>& bundles) {
            for (const auto& [group, name] : bundles) {
                versions.ResGroups[group].Refresh(
                    name, {.AssetBundleName = name, .HashString = "same", .Md5 = Hex(Md5("art"))});
                if (name != Lacking) files.Place(FilePathTools::GetBundleLoadPath(name), "art");
            }
        };
        DecorationConfigManager& towns = DecorationConfigManager::Instance();
        for (const TableWorlds& town : towns.WorldConfigs)
            for (int areaId : town.areaIds) {
                list(TownResources::OfArea(areaId));
                for (int mapId : towns.GetAreaConfig(areaId)->mapIds) list(AssetCheckCooking::GetResRequired(mapId));
            }
        // The list in the game and the one on the server are equal, so no newer version comes into
        // play beside the missing bundle.
        assets.Put("versionfile/Version.txt", ToJson(versions));
        server.Answer("/Version.1.txt", {.body = ToJson(versions).ToString()});
        // The answer is chosen at each request, so a test can set isServed in the middle of its
        // run and let the next try succeed.
        server.Answer(Lacking, [this](const HttpRequest& request) {
            return isServed ? HttpReply::File(request, "art") : HttpReply{.status = 404};
        });
        VersionManager::SetZupMode(false);
        VersionManager::Instance().EndProtect();
        // Loading comes last, when the lists, the files and the server's answers are in place; the
        // half second after it lets it finish.
        VersionManager::Instance().LoadVersionFile({});
        Run(0.5f);
    }
    bool isServed = false;
};

// The same story is played at three places: the strip, the list of restaurants and the map of
// worlds. Each gets a fresh game, since a bundle once fetched would leave the next place nothing
// to offer.
TEST(ARestaurantThatIsNotOnThePhone, IsOfferedAgainAfterAFailureAndNoMoreWhenItHasCome) {
    struct Place {
        void (*open)();
        const char* button;
    };
    for (Place place : {Place{[] { CookingDataUtils::OpenCookingStart(1); }, "Restaurant2/DownloadState"},
                        Place{QvRestaurantListController::Open, "Restaurant2/Download/DownloadBtn"},
                        Place{MapListController::Open, "World1/DownloadGroup/DownloadButton"}}) {
        SCOPED_TRACE(place.button);
        LackingGame game;
        place.open();
        game.Run(0.5f);
        // Counted before the tap, so that one more window afterwards can only be the one that
        // opened in answer to it.
        int windows = UIManager::Instance().AllUIWindows().size();
        game.TapPart(place.button, 0);
        game.Run(20, 0.1f);
        EXPECT_EQ(UIManager::Instance().AllUIWindows().size(), windows + 1) << "the failure is told";
        game.TapPart("RetryButton", 0.5f);

        // From here the server has the bundle. The place's own button must still be there to be
        // tapped after the failure, and must go once the download is done.
        game.isServed = true;
        game.TapPart(place.button, 0);
        game.Run(5, 0.1f);
        EXPECT_FALSE(game.Part(place.button));
        EXPECT_TRUE(FilePathTools::IsFileExists(game.Lacking));
    }
}

// The save stands at restaurant 2, so the window would open there; with its bundle lacking,
// restaurant 1 is chosen instead, and a tap on the second changes nothing.
TEST(ARestaurantThatIsNotOnThePhone, GivesWayToTheOneBeforeAndCannotBeChosen) {
    LackingGame game;
    CookingDataUtils::OpenCookingStart(-1);
    game.Run(0.5f);
    Vec2 lowerEdge = game.PixelOf(game.Part("Restaurant2")->Path());
    Vec2 centre = game.PixelOf(game.Part("Restaurant2/DownloadState")->Path());
    // Goes from the download button past the card's own point and 15 times as far again, so the
    // tap misses the button. With the card at 100 and the button at 102 it lands at 100 - 30 = 70.
    game.Tap(lowerEdge + (lowerEdge - centre) * 15.0f);
    game.Run(0.5f);
    EXPECT_TRUE(game.Part("Restaurant1/chooseImage"));
}

// The server has the bundle from the start, so the network of the phone alone makes the difference
// between the two halves.
TEST(TheDownloadWindow, ClosesWithANoticeWithoutANetworkAndElseTellsWhenItIsDone) {
    LackingGame game;
    game.isServed = true;
    game.device.reach = Reachability::None;
    QvRestaurantDownloadController::Open()->Init(2);
    game.Run(1);
    EXPECT_FALSE(IsUp<QvRestaurantDownloadController>());
    EXPECT_EQ(game.Reads("notice/Text/Text"), "No internet connection. Check your network and try again.");
    // Closes the notice before the window is opened a second time, so that nothing lies over it.
    game.Back();

    game.device.reach = Reachability::LocalNetwork;
    QvRestaurantDownloadController::Open()->Init(2);
    game.Run(5, 0.1f);
    EXPECT_TRUE(game.Part("DownloadComplete"));
    // The model must learn of the download too, not just the window, since the state of the
    // restaurant is read from it.
    EXPECT_EQ(ClientMgr::Instance().GetRestaurantModel(2)->RestauResState, DownloadContentState::Downloaded);
}

}  // namespace home::restaurants_test
