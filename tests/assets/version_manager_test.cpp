/*
 * Checks how VersionManager chooses among the shipped, the downloaded and the published version
 * file, what it keeps in the download folder after an install, and how it judges the app's own
 * version. In the tests on LegacyGame, `packaged` is what the build brings and `remote` what the
 * server offers, and single files are placed in the download folder beside them. The manager is a
 * singleton that belongs to the running game, so a game has to exist before it is used. Its
 * callbacks and routines advance as the game runs, hence the helpers that start something, run a
 * short time and then look. After a successful check the server is left alone for a while, and
 * EndProtect lets a test ask it again.
 */
#include "game/assets/version_manager.h"

#include <gtest/gtest.h>

#include "engine/base/preferences.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/legacy/version_files.h"
#include "game/core/events/event_manager.h"
#include "game/core/settings/configuration_controller.h"
#include "game/net/messages/others.h"
#include "game/save/storage_common.h"
#include "tests/assets/legacy/legacy_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/server_stand_in.h"

namespace assets {
namespace {

VersionManager& Versions() { return VersionManager::Instance(); }

// Tells three cases apart: true and false are what the callback reported, and an empty value means
// that it did not come within half a second of game time.
std::optional<bool> OutcomeOfVersionLoad(TestGame& game) {
    std::optional<bool> outcome;
    Versions().LoadVersionFile([&](bool success) { outcome = success; });
    game.Run(0.5f);
    return outcome;
}

TEST(PackageVersions, NeedNoServer) {
    TestGame game;
    // The underscores of the stored version become dots in the one that is displayed.
    AssetConfigController::Instance().RootVersion = "v3_1_4";
    EXPECT_EQ(OutcomeOfVersionLoad(game), true);
    EXPECT_EQ(Versions().GetResDesplayVersion(), "v3.1.4");
    EXPECT_TRUE(Versions().IsFirstInstall());
    // This preference marks that the package has been launched before, which ends the first
    // install.
    game.engine->preferences.SetInt(VersionManager::ZupLaunchedKey, 1);
    EXPECT_FALSE(Versions().IsFirstInstall());
    EXPECT_TRUE(game.server.requests.empty());
}

TEST(OfflineMode, LastsTenSecondsAndThenUntilThereIsANetwork) {
    TestGame game;
    Versions().StartOfflineMode();
    // Nine seconds are less than the ten, so the mode holds although there is a network.
    game.Run(9, 0.5f);
    EXPECT_TRUE(Versions().OfflineMode);
    game.device.reach = Reachability::None;
    // Now 18 seconds have passed, more than enough, but without a network the mode goes on.
    game.Run(9, 0.5f);
    EXPECT_TRUE(Versions().OfflineMode);
    game.device.reach = Reachability::Carrier;
    // Once the device has a network again, the mode ends within these three seconds.
    game.Run(3, 0.5f);
    EXPECT_FALSE(Versions().OfflineMode);
}

TEST(VersionFile, ComesFromTheServerOnceADayUnlessAModeForbidsIt) {
    LegacyGame game;
    game.Ship();
    // Protection alone has to be enough to answer without the server.
    Versions().StartProtect();
    EXPECT_EQ(OutcomeOfVersionLoad(game), true);
    // Lifts the protection so that the next load is decided by the offline mode alone.
    Versions().EndProtect();
    Versions().OfflineMode = true;
    EXPECT_EQ(OutcomeOfVersionLoad(game), true);
    EXPECT_TRUE(game.server.requests.empty());

    // Has to lift the offline mode set above as well, since the next load does reach the server.
    Versions().EndProtect();
    // Two loads but one request: the second is answered from what the first brought.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(OutcomeOfVersionLoad(game), true);
    EXPECT_EQ(game.server.requests.size(), 1u);
    EXPECT_EQ(Text(GetStorage<StorageCommon>().ResVersion), "v2");
    // Moves the clock by 86400 seconds, one full day, after which the loaded information counts as
    // outdated.
    game.engine->clock.gameTime += 86400;
    EXPECT_FALSE(Versions().IsVersionInfoValid());
}

TEST(VersionFile, ThatCannotBeHadGivesWayToThePackagedOne) {
    LegacyGame game;
    game.Ship();
    // A downloaded version file that breaks off in the middle, so it cannot stand in either and
    // the packaged one is left.
    game.PlaceDownloaded("Version.txt", "{\"Vers");
    // Four ways to fail: a missing file, a failed connection, a page that is not JSON, and valid
    // JSON that holds no version.
    for (const HttpReply& reply : {HttpReply{.status = 404}, HttpReply{.state = HttpState::Error},
                                   HttpReply{.body = "<html>"}, HttpReply{.body = "null"}}) {
        game.server.Answer("Version", reply);
        EXPECT_EQ(OutcomeOfVersionLoad(game), false);
        EXPECT_EQ(Versions().GetResRootVersion(), "v1");
        EXPECT_EQ(Versions().GetLocalVersion()->Version, "v1");
        // A failed attempt must not leave a version in the save.
        EXPECT_EQ(Text(GetStorage<StorageCommon>().ResVersion), "");
    }
}

TEST(VersionFile, ListsWhatChangedOrIsMissingUntilItIsDownloaded) {
    LegacyGame game;
    // Both groups get the same three bundles and differ only in UpdateWholeGroup, which decides
    // whether a request without a bundle name lists anything.
    for (Text group : {"Whole", "Single"}) {
        game.packaged.ResGroups[group].UpdateWholeGroup = group == "Whole";
        // same.ab is up to date, changed.ab has new content on the server, and lost.ab is
        // unchanged there but its file is not in the download folder.
        for (Text name : {"same.ab", "changed.ab", "lost.ab"}) {
            game.packaged.ResGroups[group].Add(name, game.Entry(name, "old"));
            game.Publish(group, name, name == "changed.ab" ? "new" : "old");
            if (name != "lost.ab") game.PlaceDownloaded(name, "old");
        }
    }
    // This group exists on the server alone, so the build knows neither the group nor its bundle.
    game.Publish("Fresh", "fresh.ab", "new");
    game.remote.ResGroups["Fresh"].UpdateWholeGroup = true;
    game.LoadVersions();

    struct Case {
        TextView group, bundle, wanted;
    };
    // An empty bundle name asks for the whole group. Whole then lists both outdated bundles, while
    // Single lists nothing and has to be asked for each bundle by name. Unknown bundles and groups
    // give an empty list and no error.
    for (auto [group, bundle, wanted] : {Case{"Whole", "", "changed.ab lost.ab"},
                                         {"Single", "", ""},
                                         {"Single", "same.ab", ""},
                                         {"Single", "changed.ab", "changed.ab"},
                                         {"Single", "lost.ab", "lost.ab"},
                                         {"Single", "unknown.ab", ""},
                                         {"Fresh", "", "fresh.ab"},
                                         {"Unknown", "same.ab", ""}})
        EXPECT_EQ(Join(Versions().GetUpdateFiles(group, bundle), " "), wanted) << group << " " << bundle;
    // The value beside the name is the MD5 of the published content, not that of the file already
    // there.
    EXPECT_EQ(Versions().GetUpdateFilesDict("Single", "changed.ab").Get("changed.ab"), Hex(Md5("new")));

    // The file has to be there before its entry is taken over, since an entry without its file
    // still counts as missing.
    game.PlaceDownloaded("fresh.ab", "new");
    Versions().RefreshRemoteToLocal({"fresh.ab"});
    Versions().RefreshRemoteToLocal("Single", "changed.ab");
    // Reads the local list from its file again, which shows that the refreshes were saved and not
    // just kept in memory.
    Versions().LoadLocalVersionFile();
    EXPECT_TRUE(Versions().GetUpdateFiles("Fresh").empty());
    EXPECT_TRUE(Versions().GetGroupVersion("Fresh")->UpdateWholeGroup);
    EXPECT_TRUE(Versions().GetUpdateFiles("Single", "changed.ab").empty());
    // Refreshing changed.ab in Single leaves the bundle of the same name in Whole outdated.
    EXPECT_EQ(Versions().GetUpdateFiles("Whole").size(), 2);
    Versions().RefreshRemoteToLocal("Whole");
    // The refresh takes over the published entries, which settles changed.ab. lost.ab is still
    // wanted because its file does not exist.
    EXPECT_EQ(Versions().GetUpdateFiles("Whole"), List<Text>{"lost.ab"});
}

TEST(VersionFile, KeepsDownloadedEntriesThatTheNewBuildLacks) {
    LegacyGame game;
    // The build brings shop.ab itself, so its entry has to win over the downloaded one, while
    // sale.ab and the group Maps are known from the download alone and have to be added.
    game.packaged.ResGroups["UI"].Add("shop.ab", game.Entry("shop.ab", "shipped"));
    game.Ship();
    for (Text name : {"shop.ab", "sale.ab"}) game.Publish("UI", name, "downloaded");
    game.Publish("Maps", "one.ab", "downloaded");
    Versions().StartProtectAndMergeDownloadedVersions(game.remote);
    EXPECT_EQ(Versions().GetAssetBundleInfo("shop.ab").Md5, Hex(Md5("shipped")));
    EXPECT_EQ(Versions().GetFilesInGroup("UI"), (List<Text>{"shop.ab", "sale.ab"}));
    EXPECT_TRUE(Versions().GetRemoteVersion()->FindBundle("one.ab"));
    // The merged list also has to be in the file in the download folder, where the next start
    // finds it.
    EXPECT_TRUE(Versions().LoadVersionFileInDownloadPath()->FindBundle("one.ab"));
}

TEST(VersionFile, KnowsTheAddressesOfOwnAndOfLibraryBundles) {
    LegacyGame game;
    // The Crc of 4000000000 is larger than a signed 32-bit number can hold, and reading the list
    // has to survive it. stray.ab names a library that is not among the commits.
    game.server.Answer("Version", {.body = R"({"Version": "v2", "ResGroups": {"UI": {"AssetBundles": {
        "own.ab": {"Crc": 4000000000, "State": 1},
        "lent.ab": {"FromOutside": true, "AssetBundleNameOutside": "art", "AssetBundlePathOutside": "x/y.ab"},
        "stray.ab": {"FromOutside": true, "AssetBundleNameOutside": "gone"}}}},
        "ResPublicLibraryCommits": [{"CustomName": "art", "Res_Server_URL_Release": "R", "Res_Server_URL_Beta": "B",
                                     "Commit": "c1"}]})"});
    game.LoadVersions();
    EXPECT_EQ(Versions().GetRemoteAssetBundleUrl("own.ab"), Text(game.ServerRoot) + "/v2/own.ab");
    // The address is put together from the library's server, the platform, the commit, a version
    // part and the path: B, android, c1 and x/y.ab come from the data above.
    EXPECT_EQ(Versions().GetRemoteAssetBundleUrl("lent.ab"), "B/android/c1/v10000_0_1/x/y.ab");
    EXPECT_TRUE(Versions().GetRemoteAssetBundleUrl("stray.ab").IsNone());
    // The build status chooses between the library's two servers, and the change takes effect
    // without loading the versions again.
    ConfigurationController::Instance().version = VersionStatus::RELEASE;
    EXPECT_EQ(Versions().GetRemoteAssetBundleUrl("lent.ab"), "R/android/c1/v10000_0_1/x/y.ab");
}

// An app installed over an earlier one. `before` becomes the version file which that one left in
// the download folder, and game.packaged describes the new build.
struct AfterAnInstall : testing::Test {
    LegacyGame game;
    VersionInfo before{.UniqueID = "earlier", .EngineVersion = "1.2.3"};

    // Declares a path as part of the initial packet and puts its bundle into the build: UI/Start
    // is listed as written, but its file is ui/start.ab. The 1000 bytes matter to the test of the
    // full disk.
    void Ship(const Text& path) {
        AssetConfigController::Instance().Groups.push_back({.Paths = {{.Path = path, .InInitialPacket = true}}});
        game.files.Place("built-in/assetpack/" + ToLower(path) + ".ab", Bytes(1000, 's'));
    }
    // Runs a routine for 0.3 seconds of game time and tells whether it has ended by then.
    bool EndsInTime(Routine routine) {
        RunningRoutine running = StartGlobally(std::move(routine));
        game.Run(0.3f);
        return !running.IsRunning();
    }
    // Leaves the old version file beside the new build, which is what calls for the patch, and
    // checks that the patch is not called for a second time.
    void Repair() {
        game.Ship();
        game.PlaceDownloaded("Version.txt", ToJson(before));
        EXPECT_TRUE(Versions().IsNeedPatchVersionAfterOverLayInstall());
        EXPECT_TRUE(EndsInTime(Versions().PatchVersionAfterOverLayInstall()));
        EXPECT_FALSE(Versions().IsNeedPatchVersionAfterOverLayInstall());
    }
};

TEST_F(AfterAnInstall, OnlyBundlesThatStillFitAreKept) {
    // The content "old" lies in the download folder under all four names. Where the new build
    // expects "old" too, the file fits. The unlisted ones are missing from the earlier list, so
    // the file itself has to decide about them.
    for (Text name : {"same.ab", "changed.ab", "unlisted_same.ab", "unlisted_changed.ab"}) {
        game.packaged.ResGroups["UI"].Add(name, game.Entry(name, Contains(name, "same") ? "old" : "new"));
        if (!Contains(name, "unlisted")) before.ResGroups["UI"].Add(name, game.Entry(name, "old"));
        game.PlaceDownloaded(name, "old");
    }
    // This name leads up out of the download folder to persistent/save, and its hash does not fit.
    // If the name were followed, the player's save would be deleted like changed.ab.
    game.packaged.ResGroups["UI"].Add("../../save", game.Entry("../../save", "other"));
    game.files.Place("persistent/save", "mine");
    Ship("UI/Start");
    Repair();
    // ui/start.ab was not downloaded before; the repair brings it out of the build.
    for (Text name : {"same.ab", "unlisted_same.ab", "ui/start.ab", "PatchLog.txt"})
        EXPECT_TRUE(game.Downloaded(name)) << name.View();
    for (Text name : {"changed.ab", "unlisted_changed.ab"}) EXPECT_FALSE(game.Downloaded(name)) << name.View();
    EXPECT_EQ(game.files.Read("persistent/save"), "mine");
    EXPECT_EQ(VersionFiles::Local()->FindBundle("same.ab")->State, AssetState::ExistInDownLoad);
    EXPECT_EQ(VersionFiles::Local()->FindBundle("changed.ab")->State, AssetState::NotExist);
}

TEST_F(AfterAnInstall, BundlesOfAnotherEngineGo) {
    struct Case {
        const char *id, *was, *is;
        bool isKept;
    };
    // Versions need not be equal: going from 2020.3.34f1 to 2020.4.1f1 keeps the bundle, while
    // 2020.3.9f1 to 2020.3.34f1 does not. Without an id the bundle goes even though the engine is
    // the same.
    for (auto [id, was, is, isKept] : {Case{"earlier", "2019.4.40f1", "2020.3.34f1", false},
                                       {"earlier", "2020.3.9f1", "2020.3.34f1", false},
                                       {"earlier", "2020.3.34f1", "2020.4.1f1", true},
                                       {"", "1.0.0", "1.0.0", false}}) {
        before = {.UniqueID = id, .EngineVersion = was};
        game.packaged.EngineVersion = is;
        // The packaged version file of the previous round may still be loaded and would hide the
        // one that Repair is about to ship.
        Assets::Current().UnloadBelow("versionfile");
        game.PlaceDownloaded("maps/one.ab", "old");
        Repair();
        EXPECT_EQ(game.Downloaded("maps/one.ab").has_value(), isKept) << was;
    }
}

TEST_F(AfterAnInstall, AFullDiskIsToldOnceAndTheExportRunsAgain) {
    game.Ship();
    Ship("one");
    Ship("two");
    // Counts the windows: two bundles fail to fit, but the player is to be told once.
    int dialogs = 0;
    EventManager::Instance().Subscribe<ConfirmWindowEvent>([&](const ConfirmWindowEvent&) { ++dialogs; });
    // Each bundle has 1000 bytes, so not even one fits into 500. The routine still has to end, not
    // wait for space.
    game.files.SetFreeSpace(500);
    EXPECT_TRUE(EndsInTime(Versions().CheckInInitialPacketExport(false)));
    EXPECT_EQ(dialogs, 1);

    // A negative value lifts the limit, and the export that failed before has to succeed now.
    game.files.SetFreeSpace(-1);
    EXPECT_TRUE(EndsInTime(Versions().CheckInInitialPacketExport(false)));
    EXPECT_TRUE(game.Downloaded("two.ab"));
    // A bundle that is already there may be newer than the shipped one, so another export must
    // leave it alone.
    game.PlaceDownloaded("two.ab", "updated");
    EXPECT_TRUE(EndsInTime(Versions().CheckInInitialPacketExport(false)));
    EXPECT_EQ(game.Downloaded("two.ab"), "updated");
}

// `called` collects what the caller of a check is told and `raised` what the event tells everybody
// else. The two can differ, since a caller may be answered before the server is.
struct AppVersionCheck : testing::Test {
    using enum AppUpdateResult;
    TestGame game;
    ServerStandIn api;
    List<AppUpdateResult> called, raised;

    AppVersionCheck() {
        // The installed version, which the tests compare with the number that the server gives
        // under "google".
        game.device.facts.versionCode = 118;
        game.Tick();
        EventManager::Instance().Subscribe<CheckUpdateEvent>(
            [this](const CheckUpdateEvent& event) { raised.push_back(event.updateResult); });
    }
    void Check() {
        Versions().CheckAppVersion([this](AppUpdateResult result) { called.push_back(result); }, 30);
    }
    void Answer(const Text& json) {
        ClientConfig config;
        config.json = json;
        SGetConfig answer;
        answer.config = config;
        api.Answer(answer);
    }
};

TEST_F(AppVersionCheck, ComparesWithTheLeastSupportedVersion) {
    // The app is version 118. A demand for 120 gives Suggested, or Force if "force" is true as
    // well, and a demand for 118 is met whatever "force" says. Numbers and flags may also come as
    // text, but a force of 1 does not count as true. A fraction or broken JSON gives Newest, so a
    // bad answer locks no player out.
    for (auto [json, result] : {std::pair{R"({"google": 120})", Suggested},
                                {R"({"google": 118, "force": {"google": true}})", Newest},
                                {R"({"google": 120, "force": {"google": true}})", Force},
                                {R"({"google": "120", "force": "{\"google\": \"true\"}"})", Force},
                                {R"({"google": 120, "force": {"google": 1}})", Suggested},
                                {R"({"google": 120.5})", Newest},
                                {"no JSON", Newest}})
        EXPECT_EQ(VersionManager::EvalMinSupportAppVer(json, 118), result) << json;
}

TEST_F(AppVersionCheck, WaitsForTheServerOnlyAfterAForce) {
    Check();
    game.Run(0.1f);
    EXPECT_EQ(api.Next<CGetConfig>().route, "minSupportAppVer");
    Answer(R"({"google": 120, "force": {"google": true}})");
    // Nothing was known before the first check, so the caller is told Newest. The demand in the
    // answer reaches the game through the event.
    EXPECT_EQ(called, List{Newest});
    EXPECT_EQ(raised, List{Force});
    // Sends no request, and its caller gets the remembered Force, the second entry in the last
    // line.
    Check();
    EXPECT_EQ(api.Waiting(), 0) << "once a day";

    // Makes a new request possible. As the last known answer is Force, the caller now has to wait
    // for the server, which may have withdrawn it.
    Versions().EndProtect();
    Check();
    game.Run(5, 1);
    Answer(R"({"google": 120})");
    // Runs on beyond the 30 given to the check, so a time-out that still fired after the answer
    // would add a fourth entry.
    game.Run(30, 1);
    EXPECT_EQ(called, (List{Newest, Force, Suggested}));
}

TEST_F(AppVersionCheck, ThatFailsBlocksNobody) {
    // Makes Suggested the last known answer, which is not strong enough to hold anybody up.
    Versions().ApplyMinSupportAppVer(R"({"google": 120})");
    Versions().EndProtect();
    Versions().CheckAppVersionSync([this](AppUpdateResult result) { called.push_back(result); });
    game.Run(1);
    // The failed request gives the caller Newest, although the answer applied before said
    // Suggested.
    api.Fail(ErrorCode::NetworkError);
    EXPECT_EQ(called, List{Newest});
    EXPECT_EQ(raised, List{Suggested});
}

}  // namespace
}  // namespace assets
