/*
 * Checks what the home state does on entering: which town it shows, what it repairs in the save,
 * and what it starts depending on where the player comes from. The cases prepare a save or a
 * param, pass through LeaveAndComeBack or a restart, and then read the town, the save or the hooks
 * that noted a call. Param and save work together: the param tells of the trip, the save of the
 * lasting state.
 */
#include "game/ads/ad_logic_manager.h"
#include "game/analytics/plugins/plugin_records.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/home/arrival_hooks.h"
#include "game/net/messages/bi.h"
#include "game/progress/client_mgr.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/ui/popup_manager.h"
#include "tests/deco/missing_files.h"
#include "tests/deco/town_game.h"

namespace home::state_decoration_test {

// Goes out through the transition state and checks there that the town is hidden and its camera
// off, so each case that uses it also tests leaving. The three seconds after it give the arrival
// time to finish.
void LeaveAndComeBack(TownGame& game, const FsmParamDecoration& param) {
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Transition);
    EXPECT_FALSE(game.World().SceneObject()->IsActive());
    EXPECT_FALSE(game.Town().GetCamera()->IsLive());
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, param);
    game.Run(3, 0.05f);
}

// The param names world 1 while world 2 is on show. Coming from level 1011 the shown town wins and
// its scene object is the very same one; with level -1 the named world is shown and the old map is
// hidden.
TEST(TheHomeState, LeadsBackToTheTownThatTheLevelWasStartedFromWithoutLoadingIt) {
    TownGame game;
    game.Town().SwitchWorld(2, true);
    game.Run(5, 0.05f);
    Ref<Node> map = game.World().SceneObject();
    FsmParamDecoration param;
    param.DecoWorldId = 1;
    param.FromCookingLevel = 1011;
    LeaveAndComeBack(game, param);
    EXPECT_EQ(game.World().SceneObject(), map);
    EXPECT_TRUE(map->IsActive() && Input::Current().multiTouch);

    param.FromCookingLevel = -1;
    LeaveAndComeBack(game, param);
    EXPECT_EQ(game.World().Id, 1);
    EXPECT_FALSE(map->IsActive());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

// The town falls back to world 1, but the save keeps its 7: showing a substitute must not
// overwrite what the player had.
TEST(TheHomeState, ShowsTheFirstTownForASaveOfAWorldThatItLacks) {
    TownGame game({.before = [] { GetStorage<StorageDecoration>().CurrentWorldId = 7; }});
    EXPECT_EQ(game.World().Id, 1);
    EXPECT_EQ(GetStorage<StorageDecoration>().CurrentWorldId, 7);
}

TEST(TheHomeState, FinishesAtTheLoginAnAreaWhoseBuildingsAllStand) {
    constexpr int FirstArea = 101;
    TownGame game({.pastLevel = 3999});
    ASSERT_TRUE(game.Area(FirstArea).IsFinish());
    // Sets the finished area back to merely unlocked while its buildings still stand, so that the
    // restart has something to finish.
    game.Area(FirstArea).Data.Storage().State = int(DecoArea::Status::Unlock);
    game.Restart();
    EXPECT_TRUE(game.Area(FirstArea).IsFinish());
}

TEST(TheHomeState, ShowsTheTownAlsoWhenANewAreaCanNotBeFetched) {
    TownGame game;
    deco::MissFilesOfArea(game, 101);
    FsmParamDecoration param;
    param.FromCookingLevel = 1011;
    LeaveAndComeBack(game, param);
    // A failing download may take long to give up, so this waits up to 120 seconds of game time,
    // one at a time, until the home screen opens.
    for (int second = 0; second < 120 && !HomeScreen::Opened(); ++second) game.Run(1, 0.05f);
    // The area still lacks files, which proves that the town was shown in spite of the failure and
    // not after a late success.
    EXPECT_FALSE(AssetCheckManager::Instance().GetAreaResNeedToDownload(101).empty());
    EXPECT_TRUE(HomeScreen::Opened() && game.World().SceneObject()->IsActive());
}

// No level brings nothing, a lost one the popups, and a won one an ad before them. A won level of
// the event's map leads to the event's own window instead of the popups.
TEST(TheHomeState, GoesOnByWhereThePlayerComesFrom) {
    constexpr int EventMap = 6;
    struct Case {
        int level;
        bool won;
        const char* follows;
    };
    TownGame game;
    Text happened;
    auto note = [&](const char* what) { happened = happened + what; };
    // The ad is noted through the delegate for failures, so the case needs no ad to be really
    // shown.
    AdLogicManager::Instance().RegisterFailDelegate(AD_Type::Interstitial,
                                                    AdFailedReason::CommonMonetizationEventReasonAdMysteryPower,
                                                    [&](const Text&) { return note("ad "), true; });
    ArrivalHooks::ShowSpringDayMain.Enter([&] { return note("spring "), true; });
    PopupManager::Instance().Tidying.Add(&game.Town(), [text = &happened] { *text = *text + "popups "; });

    for (auto [level, won, follows] :
         {Case{-1, false, ""}, {1011, false, "popups "}, {1011, true, "ad popups "}, {6011, true, "ad spring "}}) {
        ActivityBuffModel::Instance().ActivityRestaurantId = EventMap;
        happened = "";
        FsmParamDecoration param;
        param.FromCookingLevel = level;
        // The map is the level without its last three digits: 1011 gives 1, 6011 gives 6, which is
        // EventMap, and -1 gives 0.
        param.MapId = level / 1000;
        param.Success = won;
        LeaveAndComeBack(game, param);
        EXPECT_EQ(happened, follows) << level;
        EXPECT_TRUE(HomeScreen::Opened());
    }

    FsmParamDecoration lost;
    lost.FromCookingLevel = 901011;
    LeaveAndComeBack(game, lost);
    EXPECT_EQ(ClientMgr::Instance().ActivityLevelId, 901011) << "the event gives another buff for the next try";
}

TEST(TheHomeState, RepairsASaveWhoseKeysDontFitItsLevels) {
    TownGame game;
    StorageCook& cook = GetStorage<StorageCook>();
    int keys = cook.TotalFragmentCount;
    // With this mark cleared the arrival checks the save again. A count that is 7 too high must
    // come back to the one the levels justify.
    cook.IsCheckCookingStorage = false;
    cook.TotalFragmentCount = keys + 7;
    LeaveAndComeBack(game, FsmParamDecoration());
    EXPECT_EQ(cook.TotalFragmentCount, keys);
}

}  // namespace home::state_decoration_test
