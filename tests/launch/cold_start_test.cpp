// The start as a player meets it, against the real server.
#include <gmock/gmock.h>

#include <thread>

#include "engine/base/preferences.h"
#include "engine/ui/pointer.h"
#include "game/account/account_manager.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/account/windows/ui_loading_controller.h"
#include "game/account/windows/ui_save_your_progress_controller.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/app_events.h"
#include "game/core/events/sdk_events.h"
#include "game/core/firebase_state.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"
#include "game/framework/start_hooks.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/teaching.h"
#include "game/launch/start/login_controller.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/level/play_one.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/services/gm_setting_model.h"
#include "game/ui/notice_controller.h"
#include "game/ui/ui_manager.h"
#include "tests/cooking/level_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/home_game.h"
#include "tests/support/real_server.h"
#include "tests/support/reports.h"

namespace launch::cold_start_test {

const Text Windows = "Main/UI/Canvas/Root/";
const Text Consent = Windows + "PrivacyPolicy(Clone)/PrivacyPolicy/UI/";
const Text Notice = Windows + "Notice(Clone)/notice/";
const Text Choice = Windows + "ChooseProgress(Clone)/ChooseProgress/";
const Text Confirmation = Windows + "UIChooseTip(Clone)/Root/ContentGroup/";
constexpr float Step = 0.05f;
// Gems that binding the account brings. They come on top of the 77 in the test where the second
// phone keeps its own save.
constexpr int BindingReward = 20;

bool IsAtHome() { return MyMain::myGame().IsInDecoration() && !UILoadingController::IsShown(); }
bool IsNoticeOpen() { return bool(UIManager::GetOpenedWindow<NoticeController>()); }

// Nothing about its start is hurried, but no story follows it.
struct Phone : TestGame {
    // Sets up the device and the services before Restart, since that launches the game at once.
    // Phones with a server sign in with the same identity, 3001, whatever their id, which is how
    // two of them come to share one account. Without a server there is no token to sign in with.
    explicit Phone(RealServer* server, const Text& id = "first") {
        device.facts.uniqueId = id;
        services.systemSignIn.isSupported = true;
        if (server) {
            server->Serve(*this);
            services.systemSignIn.credential.identityToken = server->signer.SignInToken(SignInKind::System, {"3001"});
        }
        Restart();
    }
    // Teaching is switched off between the new engine and the launch: earlier the instance would
    // be the old game's, later the first story might have begun.
    void Restart() override {
        TestGame::Restart();
        Teaching::Instance().IsOff = true;
        MyMain::Launch();
    }
    // Ends the game but keeps the phone's files and clock, so that Restart can go on from them.
    void SwitchOff() { engine.reset(); }

    // Answers the seconds that it took.
    float RunUntil(const Function<bool()>& isSo, float atMostSeconds = 15) {
        // Asks before each tick, so a condition that already holds costs 0 seconds. When time runs
        // out the check fails with the logged errors, but the test goes on. The condition is asked
        // once more at the end and must bear that.
        float waited = 0;
        for (; !isSo() && waited < atMostSeconds; waited += Step) Tick(Step);
        EXPECT_TRUE(isSo()) << testing::PrintToString(errors);
        return waited;
    }
    void TapSoon(const Text& path) {
        Run(0.5f, Step);
        Tap(path);
    }
    void AgreeAndGoHome() {
        TapSoon(Consent + "AgreeButton");
        RunUntil(IsAtHome);
        RunUntil([] { return !TouchLock::IsHeld(); });  // the town introduces itself
    }
    void Upload() {
        StorageManager& save = StorageManager::Instance();
        save.SyncForceRemote = true;
        // The version is taken once, when the wait begins, so changes made during it do not
        // prolong it. The wait ends when the server has acknowledged that version or a later one.
        RunUntil([&, version = save.LocalVersion()] { return save.RemoteVersionACK() >= version; });
    }
    void Win(int levelId, int gems) {
        ClientMgr::Instance().FinishLevel(levelId);
        // AddRes takes a difference: from 30 gems to 77 it adds 47. The upload comes last, so that
        // the server gets level and gems together.
        UserDataMoudule::AddRes(ResourceId::Gem, gems - Gems(), {}, true);
        Upload();
    }
    void SignIn() {
        UISaveYourProgressController::Open()->InitInGame();
        TapSoon(Windows + "UISaveYourProgress(Clone)/Root/ButtonGroup/AppleButton");
        Run(1, Step);
    }
    void Type(TextView text) {
        TapSoon(Confirmation + "InputField");
        Input::Current().ReportTyped(text);
        Run(0.1f, Step);
    }
    void Choose(TextView button) {
        TapSoon(Choice + button);
        // The code has to be complete: after 11 the window still shows its grey button.
        Type("111");
        Tap(Confirmation + "ButtonGroup/ConfirmButton");
    }
    void AnswerNotice(TextView key) {
        RunUntil(IsNoticeOpen);
        EXPECT_EQ(TextOf(Notice + "Text/Text"), LocalizationManager::Instance().GetLocalizedString(key));
        TapSoon(Notice + "ButtonObject/RetryButton");
        Run(1, Step);
    }
};

TEST(AColdStart, WaitsForConsentThenLogsInAndAsksNeverAgain) {
    RealServer server;
    Phone phone(&server);
    EXPECT_TRUE(UILoadingController::IsShown());
    phone.TapSoon(Consent + "BtnPolicyTerm");
    // Reading the terms and pressing back do not count as consent: five seconds later no login has
    // been sent.
    phone.PressBack();
    phone.Run(5, Step);
    EXPECT_THAT(phone.device.openedAddresses, testing::ElementsAre("https://saffron.example/terms"));
    EXPECT_EQ(server.Count("CLogin"), 0);

    FirebaseState::Instance().Initialized = true;
    phone.AgreeAndGoHome();
    EXPECT_NE(GetStorage<StorageCommon>().PlayerId, 0u);
    EXPECT_EQ(server.Count("CCreateProfile"), 1);
    EXPECT_EQ(Gems(), 30);
    EXPECT_FALSE(GMSettingModel::Instance().Settings["newUserToQv6"].IsNone());
    for (TextView once : {"FtePrivacyPop", "FtePrivacyAccept", "FteLaunchApp", "FteLoginTapPlay", "LoadingFinish",
                          "FteConnectSeverSuccess", "FteCreateProfileSuccess", "FteEnterGameLoadingStart"})
        EXPECT_EQ(Reported(once).size(), 1u) << once;
    auto isLastStep = [](const auto& event) { return event.name.View().ends_with("_LAUNCH_0011"); };
    EXPECT_EQ(std::ranges::count_if(phone.services.analytics.events, isLastStep), 1);

    phone.Restart();
    phone.RunUntil(IsAtHome);
    EXPECT_TRUE(AccountManager::Instance().HasLogin());
    EXPECT_EQ(server.Count("CLogin"), 1) << "the stored token is still good";
    EXPECT_EQ(Gems(), 30);
    EXPECT_THAT(phone.errors, testing::IsEmpty());
}

TEST(AColdStart, TakesNoLongerWithoutAServerAndLogsInOnceThereIsOne) {
    RealServer server;
    float seconds[2];
    // First with a server, then without. The bool is also the index, so seconds[true] is the start
    // with a server.
    for (bool isServed : {true, false}) {
        Phone phone(isServed ? &server : nullptr);
        phone.TapSoon(Consent + "AgreeButton");
        second_game::HomeKindMemory::SetCurrent(second_game::HomeKind::Qv6);  // or the server is asked where he begins
        seconds[isServed] = phone.RunUntil(IsAtHome);
        if (isServed) continue;
        EXPECT_FALSE(AccountManager::Instance().HasLogin());
        // The server appears while the game is already running, and the login has to succeed by
        // itself within 31 seconds.
        server.Serve(phone);
        phone.RunUntil([] { return AccountManager::Instance().HasLogin(); }, 31);
    }
    // A missing server may cost less than half a second, so the start cannot be sitting out a long
    // time-out.
    EXPECT_LT(seconds[false], seconds[true] + 0.5f);
}

TEST(AColdStart, OfANewPlayerWithoutAServerEndsInThePuzzle) {
    Phone phone(nullptr);
    phone.TapSoon(Consent + "AgreeButton");
    // The second round begins with a restart and no tap, so it also shows that consent is not
    // asked for again.
    for (int start = 0; start < 2; ++start, phone.Restart())
        phone.RunUntil([] { return second_game::PlayOne::GetCurrentActive() && !UILoadingController::IsShown(); });
}

TEST(AColdStart, GoesOnWithTheLocalSaveWhenNoAnswerComesAndIgnoresALateOne) {
    RealServer server;
    Phone phone(&server);
    // One after the other the answers take 19 + 9 + 9 = 37 seconds, longer than the 30 or so that
    // the login state waits. Each alone would be in time.
    server.faults.Add("Login=delay:19000");
    server.faults.Add("GetProfile=delay:9000");
    server.faults.Add("CreateProfile=delay:9000");
    phone.TapSoon(Consent + "AgreeButton");
    phone.RunUntil([] { return MyMain::myGame().Fsm.CurrentType() == FsmStateType::Login; });
    EXPECT_NEAR(phone.RunUntil([] { return MyMain::myGame().IsInDecoration(); }, 40), 30.25f, 0.5f);
    EXPECT_THAT(phone.errors, testing::Contains("login timeout, enter game with local storage"));
    // Ten seconds more reach past 37, so the last answer arrives in the running game. It is
    // reported, but the loading does not finish a second time.
    phone.Run(10, 0.25f);
    EXPECT_EQ(Reported("FteCreateProfileSuccess").size(), 1u);
    EXPECT_EQ(Reported("LoadingFinish").size(), 1u);
}

TEST(AColdStart, StillWaitsForTheLoginWhenItWasPutAwayMeanwhile) {
    RealServer server;
    Phone phone(&server);
    server.faults.Add("Login=delay:1000");
    phone.TapSoon(Consent + "AgreeButton");
    phone.RunUntil([] { return MyMain::myGame().Fsm.CurrentType() == FsmStateType::Login; });
    phone.Leave();
    // A minute away is longer than the login's time-out. If it counted, the game would go on
    // without the login and log an error.
    phone.clock.Advance(60);
    phone.Return();
    phone.RunUntil([] { return MyMain::myGame().Fsm.CurrentType() != FsmStateType::Login; });
    EXPECT_TRUE(AccountManager::Instance().HasLogin());
    EXPECT_EQ(server.Count("CCreateProfile"), 1);
    EXPECT_THAT(phone.errors, testing::IsEmpty());
}

TEST(AColdStart, KeepsWhatWasPlayedAfterTheAnswerToItsFirstProfileWasLost) {
    RealServer server;
    Phone phone(&server);
    // The request arrives and its answer is lost: the server counts one profile, though the phone
    // does not hear of it.
    server.faults.Add("CreateProfile=drop");
    phone.AgreeAndGoHome();
    UserDataMoudule::AddRes(ResourceId::Gem, 70, {}, true);
    phone.Run(70, 0.25f);
    EXPECT_EQ(server.Count("CCreateProfile"), 1);
    EXPECT_EQ(Gems(), 100);
    EXPECT_FALSE(IsNoticeOpen());
    phone.Upload();
}

TEST(AColdStart, OverAnOlderBuildForgetsTheLoginAndClearsItsBundlesAway) {
    RealServer server;
    Phone phone(&server);
    phone.AgreeAndGoHome();
    // Without this entry the next start takes itself for the first of a new build over an old one.
    phone.engine->preferences.Delete("ZupRes.LaunchedBuildin");
    const Text folder = "persistent/DownLoad/android/";
    for (TextView name : {"maps/one.ab", "two.ab.part", "Version.txt", "notes.txt"})
        ASSERT_TRUE(phone.files.Write(folder + name, "x"));
    phone.Restart();
    auto isLeft = [&](TextView name) { return phone.files.Exists(folder + name); };
    // Workers delete them, in real time.
    phone.RunUntil(
        [&] {
            // Ticks move the game's clock, not the workers'. At 0.05 a tick, 120 seconds are 2400
            // rounds, and with 200 microseconds each they leave the workers about half a second of
            // real time.
            std::this_thread::sleep_for(std::chrono::microseconds(200));
            return IsAtHome() && !isLeft("maps/one.ab") && !isLeft("two.ab.part") && !isLeft("Version.txt");
        },
        120);
    EXPECT_EQ(server.Count("CLogin"), 2);
    EXPECT_TRUE(phone.files.Exists(folder + "notes.txt"));
}

TEST(AColdStart, AfterANewInstallationSpeaksThePlayersLanguageAtOnce) {
    RealServer server;
    Phone phone(&server);
    phone.AgreeAndGoHome();
    // Set before Win, whose upload carries it to the server.
    GetStorage<StorageCommon>().Locale = "de";
    phone.Win(1022, 500);
    phone.SwitchOff();

    // Another Phone has files of its own but the same id, "first", by which the server finds the
    // old player.
    Phone wiped(&server);
    wiped.AgreeAndGoHome();
    EXPECT_EQ(LocalizationManager::Instance().GetCurrentLocale(), "de");
    EXPECT_EQ(ClientMgr::Instance().MainMaxLevel(), 1022);
    EXPECT_EQ(Gems(), 500);
}

TEST(AColdStart, OfAnUnsupportedVersionLeadsToTheStore) {
    for (bool isForced : {false, true}) {
        RealServer server;
        // Put in place before the phone starts and asks for it. 9999 is meant to lie above the
        // device's version, so that this build counts as unsupported.
        server.data.Put("config/Settings.json", Text(R"({"newUserToQv6":{"google":[1]},)") +
                                                    R"("minSupportAppVer":{"google":9999,"force":{"google":)" +
                                                    (isForced ? "true}}}" : "false}}}"));
        Phone phone(&server);
        phone.AgreeAndGoHome();
        // MapButton is the way past the notice, and a forced update does not offer it.
        EXPECT_EQ(phone.Find(Notice + "ButtonObject")->Find("MapButton")->IsActive(), !isForced);
        phone.AnswerNotice("UI_update_app_desc_text");
        EXPECT_EQ(phone.device.openedAddresses.size(), 1);
    }
}

// The first has won 1022 and bound the account; the second has won 1011 as a player of its own, and now signs in.
struct TwoPhones : testing::Test {
    TwoPhones() {
        first.AgreeAndGoHome();
        first.SignIn();
        // Language and music come before Win, so that they are in the upload which the second
        // phone later receives.
        GetStorage<StorageCommon>().Locale = "de";
        GetStorage<StorageGlobal>().MusicClose = true;
        first.Win(1022, 123'456'789);
        playerId = GetStorage<StorageCommon>().PlayerId;
        first.SwitchOff();
        second.emplace(&server, "second");
        second->AgreeAndGoHome();
    }
    void MeetTheChoice() {
        second->Win(1011, 77);
        second->SignIn();
        // A failed ASSERT leaves this function alone; the test that called it goes on.
        ASSERT_TRUE(ChooseProgressController::IsOpenWindow());
    }
    void BackToTheFirst() {
        second->SwitchOff();
        first.Restart();
    }

    // Declared first, so that it is destroyed after the phones that use it.
    RealServer server;
    Phone first{&server};
    // Built later, because a Phone launches as soon as it is constructed, and the first has to be
    // switched off by then.
    std::optional<Phone> second;
    uint64_t playerId = 0;
};

TEST_F(TwoPhones, ShowBothSavesAndChangeNeitherUntilTheCodeIsTyped) {
    MeetTheChoice();
    // Progress1 is the server's save, with the first phone's 1022 shown as 2-2, and Progress2 the
    // one on this phone.
    EXPECT_EQ(second->TextOf(Choice + "Progress1/Rows/RewardCell/Text"), "123,456,789");
    EXPECT_EQ(second->TextOf(Choice + "Progress1/Rows/LevelCell/Level"), "2-2");
    EXPECT_EQ(second->TextOf(Choice + "Progress2/Rows/LevelCell/Level"), "1-1");
    int uploads = server.Count("CUpdateProfile");
    second->PressBack();
    second->TapSoon(Choice + "Progress1/ButtonGreen");
    // One digit short of the code, so the confirm button stays grey and tapping it changes
    // nothing.
    second->Type("11");
    second->Tap(Confirmation + "ButtonGroup/ConfirmGreyButton");
    second->Tap(Confirmation + "ButtonGroup/CancelButton");
    // Forty seconds pass without an upload: the open choice holds back the save as well.
    second->Run(40, 0.25f);
    EXPECT_TRUE(ChooseProgressController::IsOpenWindow());
    EXPECT_EQ(server.Count("CUpdateProfile"), uploads);
    EXPECT_EQ(Gems(), 77);

    second->Restart();
    second->RunUntil(ChooseProgressController::IsOpenWindow, 45);
    EXPECT_EQ(Gems(), 77);
}

TEST_F(TwoPhones, TakeTheServersSaveAndStartOverWithIt) {
    MeetTheChoice();
    int askedForSales = server.Count("CGetNewResBundles");
    second->Choose("Progress1/ButtonGreen");
    second->AnswerNotice("UI_profile_force_use_server_profile_desc");
    second->RunUntil(IsAtHome);
    second->Run(1, 0.25f);
    EXPECT_GT(server.Count("CGetNewResBundles"), askedForSales) << "the offers are another player's";
    EXPECT_EQ(Reported("ChooseProfileSelect"), Lines{"GameEvent GameEventChooseProfileSelect data1=server"});
    // The step restarts the phone, so round one checks the save just taken and round two what was
    // kept of it.
    for (int start = 0; start < 2; ++start, second->Restart(), second->RunUntil(IsAtHome)) {
        EXPECT_EQ(ClientMgr::Instance().MainMaxLevel(), 1022);
        EXPECT_EQ(Gems(), 123'456'789);
        EXPECT_EQ(GetStorage<StorageCommon>().PlayerId, playerId);
        EXPECT_EQ(LocalizationManager::Instance().GetCurrentLocale(), "de");
        EXPECT_TRUE(AudioLogicManager::Instance().MusicClose());
    }
}

TEST_F(TwoPhones, KeepTheLocalSaveAndTheOtherPhoneIsAskedInItsTurn) {
    MeetTheChoice();
    second->Choose("Progress2/Button");
    second->Upload();
    EXPECT_FALSE(ChooseProgressController::IsOpenWindow());

    // Its token has expired, and the renewal in the first frame learns that the other phone has taken over.
    first.clock.Advance(2 * 86'400);
    BackToTheFirst();
    first.RunUntil([] { return UIManager::GetOpenedWindow<ChooseProgressController>() && IsNoticeOpen(); });
    EXPECT_EQ(Gems(), 123'456'789);
    first.AnswerNotice("UI_errmsg_duplicate_login_native");
    first.Run(35, 0.25f);
    EXPECT_EQ(MyMain::myGame().Fsm.CurrentType(), FsmStateType::Login) << "the time-out waits for the choice";
    first.Choose("Progress1/Button");
    first.RunUntil(IsAtHome);
    EXPECT_EQ(ClientMgr::Instance().MainMaxLevel(), 1011);
    // The first phone gives up its own 1022 for the other's save: 77 gems and 20 for the binding
    // make 97.
    EXPECT_EQ(Gems(), 77 + BindingReward);
}

TEST_F(TwoPhones, NeedNoQuestionWhenOneHasWonNothing) {
    second->SignIn();
    second->AnswerNotice("UI_profile_force_use_server_profile_desc");
    second->RunUntil(IsAtHome);
    EXPECT_EQ(ClientMgr::Instance().MainMaxLevel(), 1022);
}

TEST_F(TwoPhones, AskAlsoWhoHasPlayedOnlyThePuzzle) {
    // Level 30 of the puzzle counts as progress, though no restaurant level is won, so the save is
    // not replaced without asking.
    second_game::BrenvikEnv::SetCurrentMainLevel(30);
    second->Upload();
    second->SignIn();
    EXPECT_TRUE(ChooseProgressController::IsOpenWindow());
}

TEST(AProfileOfANewerBuild, GivesAPlayableGameAndIsNotHarmed) {
    constexpr int UnknownLevel = 19011;
    RealServer server;
    HomeGame game({.pastLevel = 1153, .has = "501,15", .around = server.Serving(), .logsIn = true});
    StorageCook& cook = GetStorage<StorageCook>();
    cook.MaxLevel = UnknownLevel;
    // Map 19, from 19011 / 1000, is filled as well, so that the highest level and the entry for
    // its map agree.
    cook.MaxPassedLevelId.Set(UnknownLevel / 1000, UnknownLevel);
    game.Restart();
    game.Run(3, Step);
    EXPECT_EQ(GetStorage<StorageCook>().MaxLevel, UnknownLevel);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheLoginScreen, TakesOneTapInThreeSecondsAndLeadsHomeWhateverTheLoginAnswers) {
    RunningGame game;
    Ref<LoginController> screen = LoginController::Open();
    screen->OnClickPlayButton();
    screen->OnClickPlayButton();
    EXPECT_EQ(Reported("CommonGameEvent LoginStart").size(), 1u);
    game.Run(1, Step);
    EXPECT_TRUE(MyMain::myGame().IsInDecoration());

    GetStorage<StorageGlobal>().StorageNativeVersion = game.device.facts.versionCode + 1;
    LoginController::CheckClientVersion();
    EXPECT_TRUE(IsNoticeOpen());
}

// --- the save on the disk --------------------------------------------------------------------------------------------

constexpr const char* Copies[] = {"persistent/preferences.recent", "persistent/preferences",
                                  "persistent/preferences.older"};

// A player who has come as far as that, and the copies of his save.
struct PlayedPhone : Phone {
    // The copies are read after SwitchOff, when the game no longer writes them. All three must
    // exist by then, since the result of each Read is dereferenced; the 130 seconds of play see to
    // that.
    PlayedPhone() : Phone(nullptr) {
        TapSoon(Consent + "AgreeButton");
        second_game::HomeKindMemory::SetCurrent(second_game::HomeKind::Qv6);
        RunUntil([] { return MyMain::myGame().Fsm.CurrentType() > FsmStateType::Login; });
        GetStorage<StorageCook>().MaxLevel = 1063;
        Run(130, 1);  // into the older copy too
        SwitchOff();
        for (const char* copy : Copies) whole.push_back(*files.Read(copy));
    }
    // Cuts the first byte off as many files, in the order of Copies: 2 leave the .older one whole,
    // 3 leave none.
    void Damage(int count) {
        for (int copy = 0; copy < count; ++copy) files.Place(Copies[copy], whole[copy].substr(1));
    }
    void ExpectNotice(TextView key) {
        RunUntil(IsNoticeOpen);
        EXPECT_EQ(TextOf(Notice + "Text/Text"), LocalizationManager::Instance().GetLocalizedString(key));
    }
    List<Bytes> whole;
};

TEST(ADamagedSave, WaitsForThePlayersWordAndIsKeptWhenHeBeginsAnew) {
    for (bool comesBack : {true, false}) {
        PlayedPhone phone;
        phone.Damage(3);
        phone.Restart();
        phone.ExpectNotice("&key.UI_save_lost_text");
        // Neither the back key nor a retry over files still damaged gets past the question; the
        // same notice returns.
        phone.PressBack();
        phone.TapSoon(Notice + "ButtonObject/RetryButton");
        phone.Run(5, Step);
        phone.ExpectNotice("&key.UI_save_lost_text");
        // One whole copy out of three is enough for the retry to find the save again.
        if (comesBack) phone.files.Place(Copies[1], phone.whole[1]);
        phone.TapSoon(Notice + (comesBack ? "ButtonObject/RetryButton" : "ButtonObject/MapButton"));
        if (!comesBack) phone.TapSoon(Consent + "AgreeButton");
        phone.RunUntil([] { return MyMain::myGame().Fsm.CurrentType() > FsmStateType::Login; });
        EXPECT_EQ(GetStorage<StorageCook>().MaxLevel, comesBack ? 1063 : 0);
        phone.Restart();
        EXPECT_EQ(GetStorage<StorageCook>().MaxLevel, comesBack ? 1063 : 0);
        // Both ways keep the damaged bytes beside the save, exactly as Damage left them.
        EXPECT_EQ(phone.files.Read(Text(Copies[2]) + ".damaged"), phone.whole[2].substr(1));
    }
}

TEST(ADamagedSave, IsReplacedByItsOlderCopyWithAWord) {
    PlayedPhone phone;
    phone.Damage(2);
    phone.Restart();
    phone.ExpectNotice("&key.UI_save_older_text");
    EXPECT_EQ(GetStorage<StorageCook>().MaxLevel, 1063);
}

TEST(ASaveThatCannotBeWritten, IsToldOfAfterTheLevelAndAgainWhenThatGoesOn) {
    cooking::LevelGame game;
    game.files.SetFreeSpace(0);
    Engine::Current().preferences.SetText("more", std::string(1000, 'x'));
    game.Run(10, Step);
    EXPECT_FALSE(IsNoticeOpen());
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Dress);
    // Once closed, the notice stays away for 250 seconds and is back by 303, so the gap lies
    // between the two.
    for (int time = 0; time < 2; ++time) {
        game.Run(3, Step);
        ASSERT_TRUE(IsNoticeOpen());
        game.PressBack();
        game.Run(250, 1);
        EXPECT_FALSE(IsNoticeOpen());
        game.Run(50, 1);
    }
    game.PressBack();
    // -1 lifts the limit. The 400 seconds after it are longer than the gap measured above, so
    // silence means that saving works again.
    game.files.SetFreeSpace(-1);
    game.Run(400, 1);
    EXPECT_FALSE(IsNoticeOpen());
}

TEST(Downloads, ThatFillTheDiskAreToldOfOnlyAfterTheLevel) {
    cooking::LevelGame game;
    // The event falls into the level and has to be remembered until Dress, since it is not sent
    // again.
    EventManager::Instance().Trigger<DiskFullEvent>().Trigger();
    game.Run(1, Step);
    EXPECT_FALSE(IsNoticeOpen());
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Dress);
    game.Run(3, Step);
    EXPECT_TRUE(IsNoticeOpen());
}

TEST(Downloads, AreReportedOneByOneAndAnnouncedOnceForABurst) {
    struct Listener : Object {
        int bursts = 0;
    } listener;
    RunningGame game;
    // Counts bursts rather than files: the four events below come without a frame between them and
    // are announced together.
    EventDispatcher::Instance().AddEventListener(DownloadFinishEvent::Name, &listener, [&] { ++listener.bursts; });
    int looksAtSales = 0;
    StartHooks::CheckSaleResState.Enter([&] { ++looksAtSales; });
    // "head_abort" is taken apart: head goes before the name, as headmap, and abort becomes the
    // last field. "unknown" yields no report, so four events leave three lines.
    for (TextView stage : {"finish", "head_abort", "unknown", "finish"})
        EventManager::Instance().Trigger<DownloadFileEvent>().Data("map", Text(stage), 12, "x").Trigger();
    game.Run(2, Step);
    EXPECT_EQ(listener.bursts, 1);
    EXPECT_EQ(looksAtSales, 1);
    EXPECT_EQ(Reported("GameEventDownload"),
              (Lines{"GameEvent GameEventDownloadFinish data1=map data2=12 data3=x",
                     "GameEvent GameEventDownloadFailure data1=headmap data2=12 data3=abort",
                     "GameEvent GameEventDownloadFinish data1=map data2=12 data3=x"}));
}

}  // namespace launch::cold_start_test
