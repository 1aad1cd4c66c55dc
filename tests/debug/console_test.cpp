/*
 * Drives the debug console by touch and its options by name, and checks what they do to the save,
 * the events, the town and the server. Most tests start a game at the home screen or inside an
 * event, run an option, let some game time pass and then read the models or the logged errors. Two
 * broad tests run long lists of options just to see that they log no error, and the others check
 * single effects. Options that claim to change the save are checked after a restart in several
 * tests, since only then does the stored state count.
 */
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <unistd.h>

#include "engine/scene/application.h"
#include "game/config/cooking/level_progress.h"
#include "game/core/debug_util.h"
#include "game/core/settings/configuration_controller.h"
#include "game/debug/console/debug_console.h"
#include "game/debug/console/log_socket.h"
#include "game/debug/console/town_tools.h"
#include "game/debug/menus/debug_cmd_execute.h"
#include "game/deco/deco_area.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_world.h"
#include "game/events/christmas/christmas_activity_model.h"
#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/piggy_bank/piggy_bank_model.h"
#include "game/events/roulette/roulette_draw_new_activity_model.h"
#include "game/framework/my_main.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/save/storage_common.h"
#include "game/second_game/offers/seven_sign.h"
#include "game/ui/notice_controller.h"
#include "tests/debug/gui_hand.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/fake_services.h"
#include "tests/support/real_server.h"

namespace debug::console_test {

using home::AtHome;
using home::Held;
using testing::IsEmpty;

// Taps one fixed spot, and lets the given game time pass after the last tap as well.
void Knock(TestGame& game, int times, float secondsBetween) {
    for (int knock = 0; knock < times; ++knock) {
        game.Tap(Vec2{6, 744});
        game.Run(secondsBetween);
    }
}

TEST(TheConsole, OpensForThreeQuickKnocksAndItsOptionsWorkByTouch) {
    AtHome game;
    DebugConsole& console = DebugConsole::Instance();
    // Three taps a second apart are too slow to count as knocking; 0.05 seconds apart they open
    // the console.
    Knock(game, 3, 1);
    EXPECT_FALSE(console.IsShown());
    Knock(game, 3, 0.05f);
    ASSERT_TRUE(console.IsShown());

    GuiHand hand{game, console.node};
    int coins = Held(ResourceId::Coin);
    hand.Tap("背包");
    hand.Tap("addCoin");
    EXPECT_EQ(Held(ResourceId::Coin), coins + 10'000);
    game.Run(2);
    // The bar is read two seconds after the payment; 10,200 is the 200 coins held at the start
    // plus the 10,000 added.
    EXPECT_EQ(game.BarText("HomeCoinNum"), "10,200");
    hand.Tap("分组预测");
    hand.Type("AdsPredictUserGroup", "3");
    // The 5 is not taken, so the group typed before it is what gets stored.
    hand.Type("AdsPredictUserGroup", "5");
    hand.Tap("SetAdsPredictUserGroup");
    EXPECT_EQ(GetStorage<StorageCommon>().AdsPredictUserGroup, 3);

    game.Back();
    EXPECT_FALSE(console.IsShown());
    // Once closed, the console must not go on catching the taps meant for the game.
    EXPECT_TRUE(game.TakesTaps());
    console.Show();
    hand.Tap("Common");
    hand.Tap("DiskFullPopup");
    // The option hides the console, or the notice it opens would lie beneath it.
    EXPECT_FALSE(console.IsShown());
    EXPECT_TRUE(home::IsUp<NoticeController>());
    // In a release version the key must leave the console closed.
    ConfigurationController::Instance().version = VersionStatus::RELEASE;
    Input::Current().ReportKey("F1");
    game.Run(0.1f);
    EXPECT_FALSE(console.IsShown());
}

// These write what they find out as errors, so that it stands out.
const List<Text> Reporting = {"LogFirebasePredictUserGroup", "GetPlayerPurchaseType", "GetAdsPredictUserGroup",
                              "zupDownloadActivity", "disableGpuRuntimeAtlas"};
// Left out of the run over the options below, where they would end the game midway.
// ClearServerStorage and ClearLocalStorage have tests of their own further down.
const List<Text> Quitting = {"ClearServerStorage", "ClearLocalStorage", "ClearCookingData", "zupClearCacheAndQuit"};

TEST(TheConsole, RunsEveryOptionWithoutAnError) {
    AtHome game({.pastLevel = 2021});
    // Names are kept instead of pointers, and each option is looked up again when its turn comes,
    // so nothing here depends on an option outliving a restart.
    List<Text> names;
    for (const Text& category : DebugOptions::Instance().Categories())
        for (DebugOption* option : DebugOptions::Instance().OptionsOf(category)) {
            // Options are run by name, so two of the same name could not be told apart.
            EXPECT_FALSE(names.Contains(option->name)) << option->name.Chars();
            // Writes back what the option reads, as a check that the two fit together. Nothing
            // clears the errors before the first run below, so one logged here would show up
            // there.
            option->Write(option->Value());
            if (option->action && !Quitting.Contains(option->name) && option->name != "enterTessart")
                names.push_back(option->name);
        }
    for (const Text& name : names) {
        // Set again for each option, so that neither a restart nor an earlier option leaves
        // UpgradeMap without a map to work on.
        DebugOptions::Instance()["UpgradeMapId"].Write("1");
        DebugOptions::Instance().Run(name);
        // An option may have switched logging off, and then the errors this test looks for would
        // go unseen.
        DebugUtil::LogEnable = true;
        game.Run(0.2f, 0.1f);
        // Works in both directions: a reporting option that logs nothing fails just as a quiet one
        // that logs an error does.
        EXPECT_EQ(game.errors.empty(), !Reporting.Contains(name))
            << name.Chars() << testing::PrintToString(game.errors);
        // The next option needs a home screen that is open and not paused. The errors are cleared
        // after the restart, so those logged while starting again are not blamed on the next
        // option.
        if (!HomeScreen::Opened() || HomeScreen::Opened()->Pausing || name == "clearDecoStorage") game.Restart();
        game.errors.clear();
    }
}

TEST(TheConsole, RunsTheEventsOptionsWithoutAnErrorWhileTheirEventRuns) {
    const std::pair<int, List<Text>> optionsOfKinds[] = {
        {29, {"OpenEasterRestaurant", "OpenSpringDay", "OpenTicketShop", "ResetActivityRestaurant", "ResetSpringDay"}},
        {30, {"OpenSummerDay", "FinishLevels", "SetSummerDayCurrentMapLevel", "ResetSummerDayShopRewardState"}},
        {31, {"SetBattlePassExp", "ResetBattlePass"}},
        {50, {"Reset", "OpenHalloweenMain", "ResetHalloween"}},
        {51,
         {"ConfirmCurrentNumber", "SetCurrentTaskDone", "GetAllAvailableReward", "GetAllAvailableRewardOnActivityEnd",
          "ResetChristmas"}},
        {14, {"SetPiggyBankUserGroup", "SetPiggyBankDiamond", "ResetPiggy"}},
        {48, {"IncreaseMagicHatWinCount", "MagicHatRandom100", "ResetMagicHat"}},
        {54, {"SetStepBundleActivityConfigId", "OpenStepBundle", "ResetStepBundle"}},
        {55, {"SetRouletteProgress", "SetRouletteDrawWeight", "PlayRouletteDraw10Count", "ResetRouletteDraw"}},
        {59, {"OpenFoodAdventure", "ResetFoodAdventure"}},
        {63, {"SetExpressCompeteScore", "ResetExpressCompete"}}};
    for (const auto& [kind, names] : optionsOfKinds) {
        // A fresh game for each kind, so that no event sees what the options of another have
        // changed.
        live::EventGame game{EActivityType(kind)};
        ASSERT_TRUE(game.Model().IsActivityOpened());
        for (const Text& name : names) {
            // Closes what the option before left open over the home screen. The limit of five
            // keeps a window that ignores the back button from hanging the test.
            for (int presses = 0; presses < 5 && HomeScreen::Opened()->Pausing; ++presses)
                game.PressBack(), game.Run(0.4f, 0.1f);
            DebugOptions::Instance().Run(name);
            game.Run(1.2f, 0.1f);
            // Takes the errors out as it checks them, so each option answers only for its own.
            EXPECT_THAT(std::exchange(game.errors, {}), IsEmpty()) << name.Chars();
        }
    }
}

TEST(TheConsole, SetsAndResetsWhatAnEventKeeps) {
    using namespace events;
    using piggy_bank::PiggyBankActivityModel;
    // The value's name serves twice: on its own it is the field to fill in, and with "Set" in
    // front the option that applies it, as in "PiggyBankDiamond" and "SetPiggyBankDiamond".
    struct Case {
        int kind;
        Text value, resetting;
        // A function and not a number, because the models may only be asked once the game of that
        // row exists.
        int (*kept)();
    };
    const Case cases[] = {{14, "PiggyBankDiamond", "ResetPiggy",
                           [] { return int(PiggyBankActivityModel::Instance().GetPiggyBankData().Diamond); }},
                          {31, "BattlePassExp", "ResetBattlePass", [] { return Held(pass::Pass().EventCoinId()); }},
                          {55, "RouletteProgress", "ResetRouletteDraw",
                           [] { return int(roulette::NewRoulette().GetStorageActivityData().Progress); }}};
    for (const auto& [kind, value, resetting, kept] : cases) {
        live::EventGame game{EActivityType(kind)};
        // Read from the fresh game, so the reset is held to the event's real starting value and
        // not to an assumed zero.
        int atFirst = kept();
        DebugOptions::Instance()[value].Write("17");
        DebugOptions::Instance().Run(Text("Set") + value);
        EXPECT_EQ(kept(), 17) << value.Chars();
        DebugOptions::Instance().Run(resetting);
        EXPECT_EQ(kept(), atFirst) << resetting.Chars();
    }
}

TEST(TheConsole, MovesTheProgressAndTheDeviceToWhereItsOptionsSay) {
    // The rows share one game and build on each other: from level 2021 the first three lead to
    // 2032, 2152 and 3061. Moving or adding a row changes what the later ones should expect.
    struct Case {
        TextView option, value;
        int (*reading)();
        int expected;
    };
    // Captures nothing, so it converts to the plain function pointer that the table holds.
    static constexpr auto LastWon = [] { return ClientMgr::Instance().MainMaxLevel(); };
    const Case cases[] = {
        {"FinishRound", "", LastWon, 2032},
        {"FinishMap", "", LastWon, 2152},
        {"zupUnlockWorldList", "", LastWon, 3061},
        {"UpgradeMap", "UpgradeMapId", [] { return FCUpgradeManager::Instance().GetUpgradeItemLevel(1, 101); }, 2},
        {"setDeviceLevel", "device_level", [] { return Application::Current().qualityLevel; }, 1}};
    AtHome game({.pastLevel = 2021});
    for (auto [option, value, reading, expected] : cases) {
        // Rows without a value name an option that needs no input; the others are given 1.
        if (!value.empty()) DebugOptions::Instance()[value].Write("1");
        DebugOptions::Instance().Run(option);
        EXPECT_EQ(reading(), expected) << option;
    }
    // The bars get time to catch up with the progress that the options set behind their back.
    game.Run(2);
    EXPECT_EQ(game.BarText("KeyNum"), ToText(Held(ResourceId::Key)));
    EXPECT_EQ(game.TextOf(home::BarsPath + "PersonalGroup/PersonalBg/Level/Text"), "37");
}

TEST(TheConsole, PaysTheChristmasTasksAsAtTheEventsEnd) {
    live::EventGame game{EActivityType::OPS_EVENT_TYPE_XMAS2021};
    int coins = Held(ResourceId::Coin);
    for (int task = 1; task <= 2; ++task) DebugOptions::Instance().Run("SetCurrentTaskDone");
    DebugOptions::Instance().Run("GetAllAvailableRewardOnActivityEnd");
    EXPECT_GT(Held(ResourceId::Coin), coins);
    // The payout must raise the coins and still leave this task running.
    EXPECT_EQ(events::christmas::Christmas().TaskItemData(1).TaskState, ChristmasTaskState::Running);
}

TEST(TheConsole, LetsTheEventsRestaurantBeginAnew) {
    live::EventGame game{EActivityType(29)};
    DebugOptions::Instance().Run("OpenEasterRestaurant");
    // Despite its name this id moves on as levels are passed. That is why passing the level
    // changes it, and why getting the old id back proves that the progress is gone.
    int firstLevel = CookingDataUtils::FindActivityLevel(eRestaurantType::SpringDay)->FirstLevelId;
    CommonUtils::LevelPassed(firstLevel);
    EXPECT_NE(CookingDataUtils::FindActivityLevel(eRestaurantType::SpringDay)->FirstLevelId, firstLevel);
    DebugOptions::Instance().Run("ResetActivityRestaurant");
    EXPECT_EQ(CookingDataUtils::FindActivityLevel(eRestaurantType::SpringDay)->FirstLevelId, firstLevel);
}

TEST(TheConsole, FillsAndEmptiesTheBag) {
    using enum ResourceId;
    // Each row fills first and empties second, although the emptying option comes first in the
    // row. "Reset" is a filling one: it adds 1000 HalloweenCoin, which "ResetHalloween" then takes
    // away.
    const std::tuple<TextView, TextView, ResourceId, int> cases[] = {
        {"ClearCoin", "makeRich", Coin, 10'000},
        {"ClearCash", "makeRich", Gem, 10'000},
        {"ClearRedGem", "makeRich", RedGem, 10'000},
        {"ClearKey", "makeRich", NewKey, 100},
        {"ResetGachaCoin", "makeRich", GachaCoin, 10'000},
        {"ResetRouletteDrawCoin", "makeRich", RouletteDrawDiamondCoin, 100},
        {"ResetFoodAdventureCoin", "makeRich", FoodAdventureCoin, 100},
        {"ResetTicket", "addTicket", SummerDayTicket, 100},
        {"ResetSummerDayCoin", "AddSummerDayCoin", SummerDayCoin, 10'000},
        {"ResetHalloween", "Reset", HalloweenCoin, 1000}};
    AtHome game;
    for (auto [emptying, filling, id, amount] : cases) {
        // Read again for each row, because makeRich runs for seven of them and adds to several
        // resources each time. Emptying has to reach 0, not just the count from before.
        int before = Held(id);
        DebugOptions::Instance().Run(filling);
        EXPECT_EQ(Held(id), before + amount) << emptying;
        DebugOptions::Instance().Run(emptying);
        EXPECT_EQ(Held(id), 0) << emptying;
    }
}

TEST(TheConsole, LogsWhatWasSetFromAfar) {
    AtHome game({.around = [](TestGame& game) { game.services.settings.values["greeting"] = "hello"; }});
    DebugOptions::Instance().Run("LogFirebasePredictUserGroup");
    // The option reports through the error log, so the line is looked for there among whatever
    // else was logged.
    EXPECT_THAT(game.errors, testing::Contains(Text("FirebaseRemoteConfig  key : greeting , value : hello")));
}

TEST(TheConsole, MovesTheSignInADayOnOnceItHasBegun) {
    AtHome game;
    game.clock.utcMs = live::MorningOfEvents;
    DebugOptions& options = DebugOptions::Instance();
    // Runs the option before it reads the state, which the comma guarantees.
    auto stateAfter = [&](TextView name) { return options.Run(name), options["signState"].Value(); };
    // The state says "not unlocked / not shown yet": until the popup has been noted, moving on a
    // day has no effect.
    EXPECT_EQ(stateAfter("signNextDay"), "未解锁/未弹过");
    second_game::SevenSignModel::NotePopup();
    // Day 2, with today's reward not yet taken. Signing in changes only the second half,
    // signClearToday takes that back without changing the day, and signReset returns to the start.
    EXPECT_EQ(stateAfter("signNextDay"), "第 2 天，今天未领");
    second_game::SevenSignModel::SignSuccess();
    EXPECT_EQ(options["signState"].Value(), "第 2 天，今天已领");
    EXPECT_EQ(stateAfter("signClearToday"), "第 2 天，今天未领");
    EXPECT_EQ(stateAfter("signReset"), "未解锁/未弹过");
}

TEST(TheConsole, FinishesOneAreaOfTheTownAtATime) {
    AtHome game;
    for (int times = 0; times < 2; ++times) {
        Ref<DecoArea> area = FirstUnfinishedArea();
        DebugOptions::Instance().Run("unlockCurrentArea");
        EXPECT_TRUE(area->IsFinish()) << area->Id;
        // The next round uses the area found here without asking, so the test has to stop if none
        // is left.
        ASSERT_TRUE(FirstUnfinishedArea()) << area->Id;
    }
}

TEST(TheConsole, ClearsTheSaveOnThePhoneForGood) {
    // The id and count of a resource: 601 is the RedGem read at the end.
    AtHome game({.has = "601,77"});
    DebugOptions::Instance().Run("ClearLocalStorage");
    game.Run(0.2f, 0.1f);
    EXPECT_TRUE(Application::Current().HasQuit());
    game.Restart();
    // A new save may hold some gems of its own, so only the old count is ruled out.
    EXPECT_NE(Held(ResourceId::RedGem), 77);
}

TEST(TheConsole, EntersAPuzzleLevelAndSetsTheProgressFromThere) {
    AtHome game;
    DebugOptions& options = DebugOptions::Instance();
    options["tessartLevel"].Write("7");
    options.Run("enterTessart");
    game.Run(3, 0.1f);
    EXPECT_EQ(MyMain::myGame().Fsm.CurrentType(), FsmStateType::Tessart);
    // Still level 1 while level 7 is being played: entering a level does not set the progress.
    // setTessartProgress does so from the same field, and leads back home.
    EXPECT_THAT(options["tessartProgress"].Value().Chars(), testing::StartsWith("第 1 关"));
    options.Run("setTessartProgress");
    game.Run(3, 0.1f);
    EXPECT_EQ(MyMain::myGame().Fsm.CurrentType(), FsmStateType::BrenvikHome);
    EXPECT_THAT(options["tessartProgress"].Value().Chars(), testing::StartsWith("第 7 关"));
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheConsole, AdvancesThroughRestaurantsAndTownToAnArea) {
    AtHome game;
    DebugOptions& options = DebugOptions::Instance();
    options["zupTargetArea"].Write("108");
    options.Run("zupAdvanceToArea");
    // The checks come after a restart, so the progress has to have reached the save and not only
    // the running game.
    game.Restart();
    EXPECT_TRUE(DecoWorld::AreaLib().Get(102)->IsFinish());
    EXPECT_TRUE(DecoWorld::AreaLib().Get(108)->IsUnlock());
    // The target itself is opened but left undone, while area 102 on the way is finished.
    EXPECT_FALSE(DecoWorld::AreaLib().Get(108)->IsFinish());
    EXPECT_TRUE(ClientMgr::Instance().IsFinishedRestaurant(2, false));

    DebugOptions::Instance().Run("changeGroup3");
    EXPECT_TRUE(DecoWorld::ItemLib().Get(1010013)->IsOwned());
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheConsole, ClearsTheServersSaveBeforeItQuits) {
    // Declared before the game and so destroyed after it, since the game talks to it for as long
    // as it lives.
    RealServer server;
    AtHome game({.has = "601,77", .around = server.Serving(), .logsIn = true});
    StorageManager::Instance().SyncForceRemote = true;
    game.Run(1, 0.1f);
    // Counted only after a second of play, so that uploads made while logging in are not taken for
    // the one the option makes.
    int uploads = server.Count("CUpdateProfile");
    DebugOptions::Instance().Run("ClearServerStorage");
    game.Run(2, 0.1f);
    // Exactly one more upload, the emptied save. If the game quit before sending it, the next
    // login could bring the 77 gems back.
    EXPECT_EQ(server.Count("CUpdateProfile"), uploads + 1);
    EXPECT_TRUE(Application::Current().HasQuit());
    game.Restart();
    EXPECT_EQ(Held(ResourceId::RedGem), 0);
}

TEST(TheQuickCommands, ClearASaveThatTheServerWouldHandBack) {
    RealServer server;
    AtHome game({.pastLevel = 2021, .around = server.Serving(), .logsIn = true});
    StorageManager::Instance().SyncForceRemote = true;
    game.Run(1, 0.1f);
    DebugCmdExecute::Find("ClearStorage")(0, 0);
    game.Run(5, 0.1f);
    // The progress must be gone in the running game, and again after a restart that logs in to the
    // same server.
    EXPECT_EQ(ClientMgr::Instance().MainMaxLevel(), 0);
    game.Restart();
    EXPECT_EQ(ClientMgr::Instance().MainMaxLevel(), 0);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheLogSocket, SendsErrorsOnlyAndOutlivesItsListener) {
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    // No port is given, so the system picks a free one, and getsockname reads it back for the
    // address used below.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    // A waiting connection is completed by the system, so Switch can connect from this same thread
    // before accept is called.
    listen(listener, 1);

    TestGame game;
    LogSocket& log = LogSocket::Instance();
    // Covers a text with no port, a port that is not a number, and a port on which nothing is
    // expected to listen.
    for (const char* wrong : {LogSocket::ExampleAddress, "nowhere", "127.0.0.1:port", "127.0.0.1:1"}) {
        log.Switch(wrong);
        EXPECT_FALSE(log.IsConnected()) << wrong;
    }
    log.Switch(Format("127.0.0.1:{0}", ntohs(address.sin_port)));
    ASSERT_TRUE(log.IsConnected());
    int tester = accept(listener, nullptr, nullptr);
    // Logged before the error: if warnings were sent too, the first eight bytes would not be
    // "this___\n".
    LogWarning("not this");
    LogError("this");
    // Eight characters and the closing zero. MSG_WAITALL is needed because the bytes may arrive in
    // pieces.
    char heard[9] = "";
    recv(tester, heard, 8, MSG_WAITALL);
    EXPECT_STREQ(heard, "this___\n");
    EXPECT_EQ(game.errors.size(), 1u);

    close(tester);
    close(listener);
    // The first send after the other end has closed can still succeed, and the failure shows only
    // on a later one. So it tries for about a second instead of checking once.
    for (int tries = 0; tries < 1000 && log.IsConnected(); ++tries) LogError("to nobody"), usleep(1000);
    EXPECT_FALSE(log.IsConnected());
}

}  // namespace debug::console_test
