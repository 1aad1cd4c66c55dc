/*
 * Checks the way between the two sides of the game, the restaurants and the seaside lobby with its
 * levels, and which of them a launch opens. Most tests drive SeasideGame, whose helpers tap the
 * real buttons and wait for the transition to end, while the tests of the launch prepare a save
 * and watch which state the state machine leaves Login for. Saves, windows, tweens and the launch
 * plan are shared by both sides, so what one side leaves behind shows on the other. Several tests
 * therefore count nodes, tweens and open windows after a return, and others break a file or a
 * request to see where the player ends up.
 */
#include <gtest/gtest.h>

#include "engine/audio/audio_clip.h"
#include "engine/motion/tweens.h"
#include "engine/scene/scene.h"
#include "game/account/windows/ui_loading_controller.h"
#include "game/account/windows/ui_network_error_controller.h"
#include "game/core/audio/audio_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/progress/energy_model.h"
#include "game/save/second_game/storage_brenvik.h"
#include "game/save/storage_manager.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/store/brenvik_iap.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/windows/delete_account.h"
#include "game/services/gm_setting_model.h"
#include "game/ui/common_windows.h"
#include "game/ui/home_screen.h"
#include "game/ui/notice_controller.h"
#include "game/ui/ui_manager.h"
#include "tests/deco/missing_files.h"
#include "tests/second_game/seaside_game.h"
#include "tests/support/reports.h"
#include "tests/support/shopping_game.h"
#include "tests/support/videos.h"

namespace second_game {
namespace {

bool PlaysLobbyMusic() {
    // There is no channel if the clip isn't playing, and one that is fading out counts as silent,
    // so a switch may still be ending the music when this is asked.
    Ref<Audio> channel = AudioManager::GetMusicAudio(ResTool::Load<AudioClip>(BrenvikResPath::BgmLobby));
    return channel && !channel->IsStopping();
}

// Goes there and back three times by the real buttons. The coins must read 300 on each visit,
// since the present is given on the first one alone, and the single ItemChange line at the end
// confirms it.
TEST(SecondGameSides, TheBadgeLeadsToTheLobbyAndItsButtonBackLeavingNothingBehind) {
    SeasideGame game;
    EXPECT_FALSE(DelayTool::Existing()) << "who never goes there pays nothing";
    EXPECT_EQ(BrenvikEnv::Save().Coin, 0);

    int tweensAtHome = 0;
    for (int visit = 0; visit < 3; ++visit) {
        game.GoToLobby();
        ASSERT_EQ(game.State(), FsmStateType::BrenvikHome);
        EXPECT_FALSE(HomeScreen::Opened());
        EXPECT_TRUE(PlaysLobbyMusic());
        EXPECT_EQ(game.TextOf(game.Lobby("TopMain/Root/Coin_qv6/BgImage/__NumberText")), "300");
        EXPECT_EQ(game.TextOf(game.Page("MainGroup/WdBtn/GameSwitchBadge/Name")), "Restaurants");
        // This starts a notice just before he leaves, so that the switch has something unfinished
        // to clear away.
        GamePlayBridge::Instance().ShowFlyNoticePanel("UI_common_coin");

        game.GoToRestaurants();
        game.Run(1);
        ASSERT_EQ(game.State(), FsmStateType::Decoration);
        EXPECT_TRUE(HomeScreen::Opened());
        EXPECT_FALSE(PlaysLobbyMusic());
        EXPECT_EQ(Brenvik::UIManager::Instance().OpenedCount(), 0);
        EXPECT_TRUE(BrenvikCurrency::Instance().OnCurrencyChanged.IsEmpty());
        // The first return sets the measure, because the home screen has tweens of its own. Later
        // returns may have fewer but not more, so a tween that leaks on each visit is caught on
        // the second.
        if (visit == 0) tweensAtHome = Tweens::Current().Count();
        EXPECT_LE(Tweens::Current().Count(), tweensAtHome);
    }
    EXPECT_EQ(game.errors, std::vector<Text>());
    Lines switches = Reported("SideSwitch");
    // Three visits with two switches each. The first line names where he came from and his level,
    // the second the way back.
    ASSERT_EQ(switches.size(), 6u);
    EXPECT_NE(switches[0].find("data1=qv6_home data2=1"), std::string::npos) << switches[0];
    EXPECT_NE(switches[1].find("data1=brenvik_home"), std::string::npos) << switches[1];
    EXPECT_EQ(Reported("ItemChange BrenvikCoin"),
              Lines{"ItemChange BrenvikCoin amount=300 current=300 CreateProfile data1=brenvik:UserInit"});
}

// But for the town and its parked figures, who come and go.
int NodesBelow(Ref<Node> top) {
    // Zero drops the whole branch and not just its top node, since the children are never visited.
    if (top->Name() == "SceneRoot (Singleton)" || top->Name() == "ObjectPoolRoot") return 0;
    int count = 1;
    for (Ref<Node> child : top->Children()) count += NodesBelow(child);
    return count;
}

// Leaves the lobby while a reward flies, a purchase is under way or a video is shown, each in
// turn, for three rounds. Both sides must come to rest afterwards with the same number of nodes
// and tweens from one round to the next.
TEST(SecondGameSides, ChangingInTheMiddleOfThingsTimeAndAgainLeavesNothingBehind) {
    OnBothSides<ShoppingGame> game;
    Text left[3];
    for (int visit = 0; visit < 9; ++visit) {
        // Taken on every visit, since the requests add up over the test and only the rise proves
        // that this visit asked again.
        int asked = game.backend.Count("CGetSegmentationConfig");
        game.GoToLobby(8);
        EXPECT_GT(game.backend.Count("CGetSegmentationConfig"), asked) << "the rules of his ads and offers";
        LoadAds(game);
        if (visit % 3 == 0) GamePlayBridge::Instance().FlyReward(BrenvikUI::FindView<HomePanel>(), 11, 50, {}, {});
        if (visit % 3 == 1) BrenvikIap::Purchase(BrenvikConfig::GameConfig().GetShop(11), {}, {});
        if (visit % 3 == 2) GamePlayBridge::Instance().TryShowRv(eAdvertiseRe::Store, {});
        // Long enough for the thing to begin and too short for it to be over when he goes.
        game.Run(0.2f);
        BrenvikEntryModel::ExitToQv6();
        game.FinishSwitch();
        // The video ends only after the switch, so its answer comes when the lobby that asked for
        // it is gone.
        if (visit % 3 == 2) EndVideo(game);
        game.Run(4, 0.1f);
        ASSERT_EQ(game.State(), FsmStateType::Decoration);
        // Counts are compared only after all three kinds of interruption have been met, that is
        // after visits 2, 5 and 8, which fill left[0], left[1] and left[2].
        if (visit % 3 != 2) continue;
        int nodes = 0;
        for (Ref<Node> root : Scene::Current().Roots()) nodes += NodesBelow(root);
        left[visit / 3] = Format("{0} nodes, {1} tweens", nodes, Tweens::Current().Count());
    }
    // The first round is recorded but not compared, so what is built once and then kept doesn't
    // fail the test. Growth between the second and third round does.
    EXPECT_EQ(left[2], left[1]);
    // Row 11 is bought on visits 1, 4 and 7 and brings 500 each time, though he left before it was
    // finished: 300 + 1500 = 1800. Neither the flying reward nor the video adds coins.
    EXPECT_EQ(BrenvikItem::GetCount(BrenvikItem::Coin), 300 + 3 * 500);
    EXPECT_EQ(game.errors, std::vector<Text>());
}

// The question is opened in the restaurants before the switch, and must outlive the clearing of
// windows that goes with it.
TEST(SecondGameSides, AQuestionThatIsOpenWhenHeComesStaysAboveTheLobby) {
    SeasideGame game;
    CommonUtils::OpenCommonConfirmWindow({.DescString = "Which save do you want?"});
    BrenvikEntryModel::EnterBrenvikHome();
    game.FinishSwitch();
    ASSERT_TRUE(BrenvikUI::FindView<HomePanel>() && UIManager::GetOpenedWindow<NoticeController>());
    EXPECT_FALSE(BrenvikQv6Layer::TopLiftedOrder()) << "the lobby hides it";
}

// Starts by the sea, then in the restaurants, according to the side he was on last. In between it
// checks what a start by the sea must not skip: lives that come back with time, and the login's
// data for the home screen.
TEST(SecondGameSides, TheNextStartOpensOnTheSideThatHeHasLeft) {
    SeasideGame game;
    game.GoToLobby(5);
    game.StartAgain();
    ASSERT_EQ(game.State(), FsmStateType::BrenvikHome);
    EXPECT_NE(Reported("SideSwitch").back().find("data1=launch data2=5"), std::string::npos);
    EXPECT_EQ(game.TextOf(game.Page("MainGroup/PlayBtn/LevelNum")), "5");
    EXPECT_EQ(BrenvikItem::GetCount(BrenvikItem::Coin), 300) << "the present comes once";
    ASSERT_TRUE(BrenvikItem::Cost(BrenvikItem::Life, 1, "PlayLevel"));
    // One life was spent, and twenty minutes are enough to bring it back. The short run afterwards
    // gives the game the ticks in which to notice.
    game.clock.Advance(20 * 60);
    game.Run(1.1f, 0.1f);
    EXPECT_TRUE(BrenvikItem::IsLiveFull()) << "lives come back here too";

    game.GoToRestaurants();
    game.Run(0.5f);
    ASSERT_TRUE(HomeScreen::Opened());
    // The launch went past the restaurants, so the login's data waits for the first visit. It is
    // used up there, and the next visit, below, must come without it.
    EXPECT_TRUE(HomeScreen::Opened()->WindowData().FromLogin)
        << "the restaurants still get what the login had for them";
    game.GoToLobby();
    game.GoToRestaurants();
    game.Run(0.5f);
    EXPECT_FALSE(HomeScreen::Opened()->WindowData().FromLogin);
    game.StartAgain();
    EXPECT_EQ(game.State(), FsmStateType::Decoration);
}

// The files of an area are missing when he wants to go home. He sees the loading screen, then the
// network error, and a retry that fails again must put him back in the lobby.
TEST(SecondGameSides, RestaurantsThatMustBeFetchedFirstTellHowFarTheyAreAndKeepNobodyOut) {
    SeasideGame game;
    game.GoToLobby(5);
    game.StartAgain();
    ASSERT_EQ(game.State(), FsmStateType::BrenvikHome);
    deco::MissFilesOfArea(game, 101);

    // Tapped directly, because GoToRestaurants waits only for the transition, and here the loading
    // screen has taken its place.
    game.Tap(game.Page("MainGroup/WdBtn"));
    game.Run(2);
    EXPECT_TRUE(account::UILoadingController::IsShown());
    EXPECT_FALSE(BrenvikTransition::IsShowing());
    game.Run(5, 0.05f);
    Ref<UINetworkErrorController> failure = UIManager::GetOpenedWindow<UINetworkErrorController>();
    ASSERT_TRUE(failure);
    EXPECT_FALSE(BrenvikHostCanvas::Root()->IsActiveInHierarchy());

    game.Tap(failure->node->Path() + "/Root/UI/RetryButton");
    game.Run(5, 0.05f);
    EXPECT_EQ(game.State(), FsmStateType::BrenvikHome) << "where he can play without a network";
}

TEST(SecondGameSides, AnotherSaveGetsItsPresentToo) {
    SeasideGame game;
    game.GoToLobby();
    game.GoToRestaurants();
    // Clearing these three flags and sums makes the running game look as if another save had been
    // loaded, without a restart. The present and the default settings must go by the save and not
    // by what this session has already done.
    BrenvikEnv::Save().BeginRewardGranted = false;
    BrenvikEnv::Save().Coin = 0;
    GetStorage<StorageBrenvikSetting>().DefaultsApplied = false;
    Brenvik::Settings::SetVibrateSwitch(false);
    game.GoToLobby();
    EXPECT_EQ(BrenvikItem::GetCount(BrenvikItem::Coin), 300);
    EXPECT_TRUE(Brenvik::Settings::VibrateSwitch());

    // DefaultsApplied has been set again by the visit above, so switching vibration off now must
    // survive the next one.
    Brenvik::Settings::SetVibrateSwitch(false);
    game.GoToRestaurants();
    game.GoToLobby();
    EXPECT_FALSE(Brenvik::Settings::VibrateSwitch()) << "the player's choice stays";
}

// Logs in again without restarting the program, while a seaside window is open, so nothing is
// cleared by a new process. The remembered side decides where the login leads.
TEST(SecondGameSides, ANewLoginLeavesNothingOfTheOldOneOpen) {
    for (HomeKind side : {HomeKind::Brenvik, HomeKind::Qv6}) {
        SeasideGame game;
        game.GoToLobby(5);
        UIBrenvikDeleteAccount::Open();
        game.Run(0.5f);
        HomeKindMemory::SetCurrent(side);
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
        game.Run(3);
        EXPECT_EQ(game.State(), side == HomeKind::Qv6 ? FsmStateType::Decoration : FsmStateType::BrenvikHome);
        // The restaurants must have no seaside window at all, and the lobby just one, so the
        // window for deleting the account can't have stayed.
        EXPECT_EQ(Brenvik::UIManager::Instance().OpenedCount(), side == HomeKind::Qv6 ? 0 : 1);
    }
}

// A failed download is announced first in the lobby and then in a level, and neither may answer it
// with the error window.
TEST(SecondGameSides, WhatCannotBeFetchedBehindHisBackLeavesHimInHisLevel) {
    SeasideGame game;
    game.GoToLobby(29);
    for (FsmStateType state : {FsmStateType::BrenvikHome, FsmStateType::Tessart}) {
        ASSERT_EQ(game.State(), state);
        EventDispatcher::Instance().DispatchEvent(EventEnum::DOWNLOAD_ERROR);
        game.Run(0.1f);
        EXPECT_FALSE(UIManager::GetOpenedWindow<UINetworkErrorController>()) << int(state);
        // The first round ends by starting level 29, which is what the second round expects. The
        // order of the states in the loop is therefore fixed.
        if (state == FsmStateType::BrenvikHome) game.Tap(game.Page("MainGroup/PlayBtn"));
        game.FinishSwitch();
    }
}

// Each case is a save and an answer of the server, and the first state after Login is the result.
// New players up to their third level or so are tested at 1, 2 and 4: 1 and 2 lead straight into a
// level, 4 leads to the lobby. An old player goes to the side he was on last, even at level 2.
TEST(SecondGameSides, TheLaunchChoosesByKindSideAndLives) {
    using enum FsmStateType;
    struct Case {
        const char* name;
        UserKind kind;
        HomeKind last;
        // Null means that the server has not answered, an empty object that it answered without
        // sending anybody away.
        const char* settings;
        int level, lives;
        bool hasAbandoned;
        FsmStateType expected;
    };
    // An abandoned level still owes a life. With two lives one is left to play with, so he goes
    // into the level, but with one life nothing is left and he lands in the lobby.
    const Case cases[] = {
        {"old", UserKind::Old, HomeKind::None, "{}", 1, 5, false, Decoration},
        {"new", UserKind::New, HomeKind::None, "{}", 1, 5, false, Tessart},
        {"new, sent away", UserKind::New, HomeKind::None, R"({"newUserToQv6":{"google":[1]}})", 1, 5, false,
         Decoration},
        {"new, no answer", UserKind::New, HomeKind::None, nullptr, 1, 5, false, Tessart},
        {"in his streak", UserKind::New, HomeKind::Brenvik, "{}", 2, 2, true, Tessart},
        {"his last life is owed", UserKind::New, HomeKind::Brenvik, "{}", 2, 1, true, BrenvikHome},
        {"past his streak", UserKind::New, HomeKind::Brenvik, "{}", 4, 5, false, BrenvikHome},
        {"old, by the sea", UserKind::Old, HomeKind::Brenvik, "{}", 2, 5, false, BrenvikHome},
    };
    for (const Case& each : cases) {
        RunningGame game;
        // The save is filled in at the moment of login, so that the launch chooses by these values
        // and not by what was there before.
        launch::LaunchPlan::Instance().WhenLoggedIn = [&] {
            BrenvikEnv::Save().UserKind = int(each.kind);
            BrenvikEnv::Save().LastHomeKind = int(each.last);
            BrenvikEnv::Save().IsPlaying = each.hasAbandoned;
            BrenvikEnv::SetCurrentMainLevel(each.level);
            EnergyModel::Instance().SetEnergy(each.lives);
            GMSettingModel::Instance().Ready = each.settings;
            if (each.settings) GMSettingModel::Instance().Settings = Json::Parse(each.settings);
        };
        MyMain::myGame().Fsm.ChangeState(Login);
        // Stops at the first state after Login, so a later change can't blur the result. The limit
        // of 40 steps also proves that a missing answer doesn't hold the launch up for ever.
        for (int step = 0; step < 40 && SeasideGame::State() == Login; ++step) game.Tick(0.1f);
        EXPECT_EQ(SeasideGame::State(), each.expected) << each.name;
    }
}

// The level is left by a new start instead of by its own exit, and the debt is settled at that
// start.
TEST(SecondGameSides, ALevelThatWasLeftOpenCostsALifeUnlessThoseWereEndless) {
    constexpr int64_t Minute = 60'000;
    for (int endlessMinutes : {0, 10}) {
        SeasideGame game;
        EnergyModel::Instance().SetEnergyUnlimitedTimeDirectly(endlessMinutes * Minute);
        game.GoToLobby(29);
        game.Tap(game.Page("MainGroup/PlayBtn"));
        game.FinishSwitch();
        ASSERT_EQ(game.State(), FsmStateType::Tessart);
        int lives = EnergyModel::Instance().EnergyNumber();

        // Eleven minutes outlast the ten endless ones, so these are over when the game starts
        // again. He still pays nothing, because lives were endless when the level began. Without
        // them one life goes.
        game.clock.utcMs += 11 * Minute;
        game.StartAgain();
        EXPECT_EQ(EnergyModel::Instance().EnergyNumber(), lives - (endlessMinutes > 0 ? 0 : 1)) << endlessMinutes;
    }
}

// The launch enters a level whose prefab lacks everything it needs. Left alone it gives up and
// goes to the restaurants, but if he has logged in again meanwhile, the old attempt must not pull
// him out of the lobby.
TEST(SecondGameSides, AStartIntoALevelThatCannotBeBuiltEndsInTheRestaurantsUnlessHeHasGotAway) {
    using enum FsmStateType;
    for (bool logsInAgain : {false, true}) {
        RunningGame game;
        game.assets.Put("tessart/prefabs/tessartroot.xml", R"(<template><node name="Empty"/></template>)");
        launch::LaunchPlan::Instance().WhenLoggedIn = [&] {
            BrenvikEnv::Save().UserKind = int(UserKind::New);
            BrenvikEnv::Save().LastHomeKind = int(HomeKind::Brenvik);
            BrenvikEnv::SetCurrentMainLevel(2);
        };
        auto logIn = [&] {
            MyMain::myGame().Fsm.ChangeState(Login);
            for (int step = 0; step < 40 && SeasideGame::State() == Login; ++step) game.Tick(0.1f);
        };
        logIn();
        ASSERT_EQ(SeasideGame::State(), Tessart);
        if (logsInAgain) {
            // Level 4 leads to the lobby, as in the table of launches above, so the second login
            // doesn't meet the broken prefab.
            BrenvikEnv::SetCurrentMainLevel(4);
            logIn();
            ASSERT_EQ(SeasideGame::State(), BrenvikHome);
        }
        // Twelve seconds, enough for the first attempt's way out to come due in both cases.
        for (int step = 0; step < 120; ++step) game.Tick(0.1f);
        EXPECT_EQ(SeasideGame::State(), logsInAgain ? BrenvikHome : Decoration);
    }
}

// Here the level's display is broken and not its root. A notice opens while the state is still
// Tessart, and it must be gone once the restaurants are reached.
TEST(SecondGameSides, AFirstStateThatFailsLeavesNoQuestionOverTheRestaurants) {
    RunningGame game;
    game.assets.Put("tessart/ui/tessarthud.xml", R"(<template><node name="Empty"/></template>)");
    launch::LaunchPlan::Instance().WhenLoggedIn = [] { BrenvikEnv::Save().UserKind = int(UserKind::New); };
    GMSettingModel::Instance().Ready = true;
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
    for (int step = 0; step < 100 && !UIManager::GetOpenedWindow<NoticeController>(); ++step) game.Tick(0.1f);
    EXPECT_TRUE(UIManager::GetOpenedWindow<NoticeController>());
    EXPECT_EQ(SeasideGame::State(), FsmStateType::Tessart);
    for (int step = 0; step < 120; ++step) game.Tick(0.1f);
    EXPECT_EQ(SeasideGame::State(), FsmStateType::Decoration);
    EXPECT_FALSE(UIManager::GetOpenedWindow<NoticeController>());
}

// The same broken prefab as at the launch, but entered from the lobby, so the lobby is where he
// returns, and the notice stays for him to read.
TEST(SecondGameSides, ALevelThatCannotBeBuiltLeadsBackToTheLobby) {
    SeasideGame game;
    game.GoToLobby(29);
    game.assets.Put("tessart/prefabs/tessartroot.xml", R"(<template><node name="Empty"/></template>)");
    game.Tap(game.Page("MainGroup/PlayBtn"));
    for (int step = 0; step < 30; ++step) game.Tick(0.1f);
    EXPECT_EQ(game.State(), FsmStateType::BrenvikHome);
    EXPECT_TRUE(BrenvikUI::FindView<HomePanel>());
    EXPECT_TRUE(UIManager::GetOpenedWindow<NoticeController>()) << "he is told";
}

TEST(SecondGameSides, TheServerListsVersionsInSeveralWays) {
    // All are asked about version 7 on google. Lists, a text with commas and a bare number are
    // accepted, blanks are trimmed, and an entry that is no number is passed over. Parts must
    // match as a whole, so neither 7a nor 17 is a hit, and a config that isn't an object never is.
    const std::pair<const char*, bool> cases[] = {{R"({"google":[3,7]})", true},
                                                  {R"({"google":["x","7"]})", true},
                                                  {R"({"google":"3 , 7"})", true},
                                                  {R"({"google":7})", true},
                                                  {R"({"google":"7a,17"})", false},
                                                  {R"({"apple":[7]})", false},
                                                  {R"([7])", false}};
    for (auto [config, isHit] : cases) EXPECT_EQ(NewUserQv6Switch::IsHit(Json::Parse(config), 7), isHit) << config;
}

TEST(SecondGameSides, WhoHasBegunByTheSeaFindsTheRestaurantsAfterLevelTwenty) {
    SeasideGame game;
    game.GoToLobby();
    BrenvikEnv::Save().UserKind = int(UserKind::New);
    // Each home has its own bit, and this leaves the seaside as the only one visited.
    BrenvikEnv::Save().VisitedHomeMask = 1 << int(HomeKind::Brenvik);
    for (int level : {20, 21}) {
        BrenvikEnv::SetCurrentMainLevel(level);
        // The lobby must be built anew for the button to follow the level. It is hidden at 20 and
        // shown at 21.
        BrenvikEntryModel::ReloadBrenvikHome();
        game.FinishSwitch();
        EXPECT_EQ(BrenvikUI::FindView<HomePanel>()->GetChildObj(HomePanel::Qv6EntryNode)->IsActive(), level == 21);
    }
}

// The counterpart of the test above: his first start is in the restaurants, so the button back is
// there at level 1. GoToRestaurants taps it, and the final state proves that it worked.
TEST(SecondGameSides, WhoHasBegunInTheRestaurantsFindsThemFromTheFirstLevelOn) {
    SeasideGame game;
    BrenvikEnv::Save().UserKind = int(UserKind::New);
    BrenvikEnv::Save().VisitedHomeMask = 0;
    game.StartAgain();
    ASSERT_EQ(game.State(), FsmStateType::Decoration);
    game.GoToLobby(1);
    game.GoToRestaurants();
    EXPECT_EQ(game.State(), FsmStateType::Decoration);
}

TEST(SecondGameSides, ASecondSwitchIsDroppedAndANewLanguageBuildsTheLobbyAnew) {
    SeasideGame game;
    BrenvikEntryModel::EnterBrenvikHome();
    // Called while the first switch is running. It must be dropped and not queued, or he would end
    // up in a level.
    BrenvikEntryModel::EnterLevel(1);
    game.FinishSwitch();
    ASSERT_EQ(game.State(), FsmStateType::BrenvikHome);

    Ref<HomePanel> first = BrenvikUI::FindView<HomePanel>();
    EventDispatcher::Instance().DispatchEvent(EventEnum::LANGUAGE_CHNAGE);
    // One tick lets the switch begin, since FinishSwitch has nothing to wait for until the
    // transition is showing.
    game.Tick();
    game.FinishSwitch();
    // A Ref turns false when its object is destroyed, so this proves a new panel and not the old
    // one with new texts.
    EXPECT_FALSE(first);
    EXPECT_TRUE(BrenvikUI::FindView<HomePanel>());
}

}  // namespace
}  // namespace second_game
