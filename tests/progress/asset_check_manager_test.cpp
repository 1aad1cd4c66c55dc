#include "game/progress/downloads/asset_check_manager.h"
#include "game/config/decoration_config_manager.h"

#include "game/account/windows/ui_network_error_controller.h"
#include "game/assets/background_task_manager.h"
#include "game/assets/download_manager.h"
#include "game/assets/map_download_mgr.h"
#include "game/assets/version_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/deco/asset_check_decoration.h"
#include "game/home/ui_world_main_controller.h"
#include "game/launch/launch_plan.h"
#include "game/live/activity_type.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_manager.h"
#include "game/ui/notice_controller.h"
#include "game/ui/waiting_windows.h"
#include "tests/assets/packaged_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/home_game.h"

namespace progress::asset_check_manager_test {

using account::UINetworkErrorController, framework::FsmStateType, framework::MyMain, ui::NoticeController,
    ui::UIManager;

// Open, but with nothing on it: there is no application here.
class BareHomeScreen : public home::UIWorldMainController {
    COMPONENT(BareHomeScreen)
    void PrivateAwake() override {}
    // The overrides leave out the parent's own work, so the window counts as the home screen by
    // its type alone.
    void Enabled() override {}
    void OnOpenWindow(const ui::UIWindowData&) override {}
    void FixedFrame() override {}
};

// Area 101 of world 1 is unlocked, and its building is on the server.
class AssetCheck : public PackagedGame {
protected:
    AssetCheck() : PackagedGame({{"Prefabs/UI/Home.xml", R"(<template><node name="Home"/></template>)"}}) {
        AssetConfigController::Instance().Groups = {{.Paths = {{"Prefabs/Decoration/Building/101"}}}};
        Await(ZupRes::InitAsync(true));
        StorageManager::Instance().Init();
        DecorationConfigManager::Instance().WorldConfigs = {{.id = 1, .areaIds = {100, 101, 109}}};
        StorageWorld& world = GetStorage<StorageDecoration>().WorldMap.Add(1);
        world.State = 1;
        world.AreasData.Add(101).State = 1;
    }
    // Waits for the whole request and gives both flags as one text. The reported fractions pile up
    // in the member over several calls and are not cleared between them.
    Text EnterTown() {
        auto onProgress = [this](float fraction, const Text&) { progress.push_back(fraction); };
        return Await(check.DownloadLevelRequiredResAsync(onProgress)).ToString();
    }

    // The qualifier still finds the namespace although a member of the same name follows: lookup
    // before a double colon skips variables.
    progress::AssetCheckManager& check = progress::AssetCheckManager::Instance();
    std::vector<float> progress;
};

// Three visits to one town: a locked area needs nothing, the unlocked one is fetched, and the
// third visit finds the files in place. When nothing is required, success is also False, so that
// flag alone does not mean a failure.
TEST_F(AssetCheck, TheTownFetchesWhatItsUnlockedAreasLackOnce) {
    // A reference into the save, so each assignment below changes what the next check reads.
    SavedNow<int>& areaState = GetStorage<StorageDecoration>().WorldMap[1].AreasData[101].State;
    areaState = 0;
    EXPECT_EQ(EnterTown(), "DownloadRequired:False DownloadSuccess:False");
    areaState = 1;
    EXPECT_EQ(EnterTown(), "DownloadRequired:True DownloadSuccess:True");
    EXPECT_EQ(progress.back(), 1);
    EXPECT_FALSE(TextAt("Prefabs/Decoration/Building/101/inn").IsNone());
    EXPECT_EQ(EnterTown(), "DownloadRequired:False DownloadSuccess:False");
}

TEST_F(AssetCheck, AFailureOpensTheErrorWindowButNotOnTheHomeScreen) {
    game.server.Answer("/resources/", {.status = 500});
    // Protection is switched on first, otherwise the check below that the failure has ended it
    // would prove nothing.
    VersionManager::Instance().StartProtect();
    EXPECT_EQ(EnterTown(), "DownloadRequired:True DownloadSuccess:False");
    EXPECT_FALSE(VersionManager::Instance().ProtectMode);
    // Closing the window both proves that it was open and clears it away, so that the last check
    // can only find one opened by the second failure.
    EXPECT_TRUE(UIManager::CloseWindow<UINetworkErrorController>());

    // The name matches the Home template that the fixture packs.
    UIManager::OpenWindow<BareHomeScreen>("Home");
    EnterTown();
    EXPECT_FALSE(UIManager::GetOpenedWindow<UINetworkErrorController>());
}

// Of the areas in world 1 only 101 is unlocked, so asking for the area and for the world comes to
// the same files. The lists hold shared pointers: equal lists mean the very same downloads, not
// just similar ones.
TEST_F(AssetCheck, TwoWhoAskForTheSameShareOneDownload) {
    int arrivals = 0;
    List<SharedDownload> first = check.DownloadAreaFiles(101, [&](bool hasArrived) { arrivals += hasArrived; });
    EXPECT_EQ(check.DownloadWorldFiles(1, [&](bool hasArrived) { arrivals += hasArrived; }), first);
    RunUntil([&] { return first[0]->isFinished; });
    // A true adds 1 and a false adds 0, so 2 means that both callbacks heard of a success.
    EXPECT_EQ(arrivals, 2);
}

TEST_F(AssetCheck, SomeAreasAndEventsNeedLess) {
    // Only the first pair has to name its type, the braces after it take it over. Area 999 is in
    // no config here and yields an empty list.
    for (auto [area, bundles] : {std::pair(100, 4), {109, 5}, {101, 6}, {999, 0}})
        EXPECT_EQ(deco::AssetCheckDecoration::GetResRequired(area).size(), bundles) << area;
    using enum live::EActivityType;
    // Two events are asked for and one group comes back, so an event may add nothing to the list.
    List<AssetGroup> groups =
        deco::AssetCheckDecoration::GetActivityResRequired({OPS_EVENT_TYPE_SPRING_DAY, OPS_EVENT_TYPE_XMAS2021});
    ASSERT_EQ(groups.size(), 1);
    EXPECT_EQ(groups[0].resPath, "prefabs/decoration/building/christmas.ab");
}

TEST(AssetCheckManager, ProgressIsToldAsFarAsItIsKnown) {
    constexpr int M = 1 << 20;
    // The first row adds up: 1.5M of 12M is 0.125. In the second one size is still 0, so the
    // fraction comes from the known file and the text stays empty. In the third the file with more
    // done than its total is left out of both sums, leaving 1M of 2M. In the last no size is known
    // and the callback is not called.
    const std::pair<std::vector<std::pair<int, int>>, const char*> cases[] = {
        {{{M, 4 * M}, {M / 2, 8 * M}}, "0.125 1.5M/12.0M"},
        {{{M, 2 * M}, {0, 0}}, "0.5 "},
        {{{M, 2 * M}, {2 * M, M}}, "0.5 1.0M/2.0M"},
        {{{0, 0}}, "nothing"},
    };
    for (const auto& [sizes, expected] : cases) {
        List<SharedDownload> downloads;
        for (auto [done, total] : sizes) {
            DownloadInfo& info = *downloads.emplace_back(std::make_shared<DownloadInfo>());
            info.downloadedSize = done;
            info.downloadSize = total;
        }
        // Stays as it is when the callback is never run, which is what the last row expects.
        Text told = "nothing";
        progress::AssetCheckManager::UpdateProgressFromDownloadInfoList(
            downloads, [&](float fraction, const Text& text) { told = Format("{0} {1}", fraction, text); });
        EXPECT_EQ(told, expected);
    }
}

// One bundle, "map.ab", on the older road.
class OlderRoad : public PackagedGame {
protected:
    OlderRoad() {
        VersionManager::SetZupMode(false);
        game.assets.Put("versionfile/Version.txt", R"({"Version": "v1_0_0", "ResGroups": {"G": {"AssetBundles": {
            "map.ab": {"AssetBundleName": "map.ab", "Md5": ")" +
                                                       md5 + R"("}}}}})");
        VersionManager::Instance().StartProtect();
        // The content must be the very text that md5 was made from; change both together.
        game.files.Place("data/server/map.ab", "map");
    }
    // Declared below the constructor, yet set before its body runs, so the version file above can
    // already use it.
    Text md5 = Hex(Md5("map"));
};

TEST_F(OlderRoad, WhoAsksForAFileOnItsWayIsToldWhenItHasArrived) {
    progress::AssetCheckManager& check = progress::AssetCheckManager::Instance();
    // The filter takes pairs of group and bundle and keeps what is lacking, as bundle name to
    // expected hash.
    progress::AssetCheckManager::NeedSet needs = check.resDownloadFitter({{"G", "map.ab"}});
    ASSERT_EQ(needs.Get("map.ab"), md5);
    std::optional<bool> second;
    List<SharedDownload> first = check.DownloadFiles(needs, {}, true);
    // The second request comes while the first is under way: it gets the same list back, and its
    // callback has to wait for the arrival.
    EXPECT_EQ(check.DownloadFiles(needs, [&](bool hasArrived) { second = hasArrived; }, true), first);
    EXPECT_FALSE(second.has_value());
    RunUntil([&] { return second.has_value(); });
    EXPECT_TRUE(*second);
    // By the time the callback has run the file counts as present, so the same question now yields
    // nothing.
    EXPECT_TRUE(check.resDownloadFitter({{"G", "map.ab"}}).empty());
}

TEST_F(OlderRoad, AnAbortedRequestAnswersFalseAndOpensNoWindow) {
    // The delay keeps the request open beyond the tick below, so that the abort meets a download
    // in flight.
    Delay("map.ab", 5);
    std::optional<bool> answer;
    progress::AssetCheckManager::Instance().DownloadFiles(
        {{"map.ab", md5}}, [&](bool hasArrived) { answer = hasArrived; }, true);
    game.Tick();
    DownloadManager::Instance().AbortAllDownloadTask();
    game.Run(0.1f);
    // An empty optional is not equal to false, so this also fails if the callback was never run.
    EXPECT_EQ(answer, false);
    EXPECT_FALSE(UIManager::GetOpenedWindow<UINetworkErrorController>());
}

TEST_F(OlderRoad, ABackgroundDownloadThatKeepsFailingIsTriedEverMoreSeldom) {
    game.server.Answer("map.ab", {.status = 500});
    BackgroundTaskManager background;
    background.AddDownloadTask("map.ab", md5);
    background.StartDownload();
    game.Run(200, 0.25f);
    // The server's list grows through the whole test, hence the subtraction for the second span,
    // which is as long as the first. With 10 early requests, 1 to 4 late ones would pass.
    size_t early = game.server.requests.size();
    game.Run(200, 0.25f);
    size_t late = game.server.requests.size() - early;
    EXPECT_GT(late, 0u);
    EXPECT_LT(late, early / 2);
}

TEST_F(OlderRoad, AFailedBackgroundDownloadWaitsForTheNetwork) {
    game.server.Answer("map.ab", {.status = 500});
    game.device.reach = Reachability::None;
    BackgroundTaskManager background;
    background.AddDownloadTask("map.ab", md5);
    background.StartDownload();
    game.Run(60, 0.1f);
    size_t firstTry = game.server.requests.size();
    game.Run(60, 0.1f);
    EXPECT_EQ(game.server.requests.size(), firstTry);

    // Takes the place of the failing answer, without which the file below could not arrive. The
    // task was not dropped while the network was away: it goes on by itself once there is a
    // connection.
    Delay("map.ab", 0);
    game.device.reach = Reachability::Carrier;
    RunUntil([&] { return game.files.Exists("persistent/DownLoad/android/map.ab"); });
}

TEST(MapDownloadMgr, TellsTheMeanUntilAllHaveEndedAlsoToACallbackThatFails) {
    TestGame game;
    List<SharedDownload> two{std::make_shared<DownloadInfo>(), std::make_shared<DownloadInfo>()};
    std::vector<float> told;
    MapDownloadMgr& maps = MapDownloadMgr::Instance();
    // The callback notes the value before it throws. A second entry in the list therefore shows
    // that the exception did not end the task.
    maps.AddTask("map", two, [&](float progress) {
        told.push_back(progress);
        throw Error("its window is gone");
    });
    // Adding the same name again, with no downloads, does not replace the task that is running.
    maps.AddTask("map", {}, {});
    two[0]->currProgress = 1;
    two[0]->isFinished = true;
    game.Tick();
    EXPECT_TRUE(maps.HaveTask());
    // Its currProgress is left at 0, so the mean stays (1 + 0) / 2 = 0.5 in the second report too:
    // the flag ends the task but does not count as progress.
    two[1]->isFinished = true;
    game.Run(0.1f);
    EXPECT_THAT(told, testing::ElementsAre(0.5f, 0.5f));
    EXPECT_FALSE(maps.HaveTask());
}

TEST(Launch, APackageThatCannotStartIsShownToThePlayer) {
    // The lambda runs on the surroundings before the game starts, so the empty package is already
    // there at launch.
    framework::RunningGame game([](TestGame& around) { around.files.Place("built-in/assetpack/zup/Main/torn", ""); });
    game.Run(1);
    Ref<UINetworkErrorController> window = UIManager::GetOpenedWindow<UINetworkErrorController>();
    ASSERT_TRUE(window);
    game.Tap(window->node->Path() + "/Root/UI/RetryButton");
    game.Run(1);
    // The reference turns false when its window is gone. The retry has closed it, but the game is
    // still in the launch state.
    EXPECT_FALSE(window);
    EXPECT_EQ(MyMain::myGame().Fsm.CurrentType(), FsmStateType::Launch);
}

// Needs an open error window that stays open for the half second before the tap, because its path
// is read from the window itself.
static void PressRetry(TestGame& game) {
    game.Run(0.5f, 0.1f);
    game.Tap(UIManager::GetOpenedWindow<UINetworkErrorController>()->node->Path() + "/Root/UI/RetryButton");
}

TEST_F(AssetCheck, TheLaunchTellsOfAFailedInstallDownloadUntilItHasArrived) {
    auto isTold = [] { return bool(UIManager::GetOpenedWindow<UINetworkErrorController>()); };
    game.Restart();
    Write("base/sign.txt", "new");
    Publish("2");
    game.server.Answer("/base", {.status = 500});
    launch::LaunchPlan::Instance().Hurry();
    launch::LaunchPlan::Instance().StopsBeforeLogin = true;
    MyMain::Launch();
    RunUntil(isTold);
    PressRetry(game);
    // The server still fails, so the first retry has to lead to the window again.
    RunUntil(isTold);

    Delay("/base", 0);
    double healed = game.clock.realSeconds;
    PressRetry(game);
    // Small steps keep the measured time close to the moment of arrival.
    RunUntil([&] { return TextAt("base/sign") == "new"; }, 0.0005f);
    EXPECT_LT(game.clock.realSeconds - healed, 2) << "an impatient player is answered at once";
    RunUntil([&] { return !isTold(); });
}

TEST_F(AssetCheck, TheLaunchSaysThatTheDiskIsFull) {
    game.Restart();
    Write("base/sign.txt", "new");
    Publish("2");
    // The space runs out only when the request comes in and the answer itself is good, so what
    // fails is the writing and not the network.
    game.server.Answer("/base", [this](const HttpRequest& request) {
        game.files.SetFreeSpace(0);
        return Serve(request);
    });
    launch::LaunchPlan::Instance().Hurry();
    launch::LaunchPlan::Instance().StopsBeforeLogin = true;
    MyMain::Launch();
    RunUntil([] { return bool(UIManager::GetOpenedWindow<NoticeController>()); });
    EXPECT_EQ(UIManager::GetOpenedWindow<NoticeController>()->Data.DescString,
              config::LocalizationManager::Instance().GetLocalizedString("UI_storagefull_notice_text"));
}

TEST(NetworkError, RetryLogsInAnewUnlessTheHomeScreenIsOpen) {
    for (bool isAtHome : {false, true}) {
        framework::HomeGame game;
        framework::Fsm& fsm = MyMain::myGame().Fsm;
        if (!isAtHome) UIManager::Instance().ClearAllWindows();
        // Opened after the clearing, which would have taken it too. It serves as a witness: a
        // retry away from home removes it, a retry at home leaves it alone.
        Ref<ui::UIWindow> ofTheTown = UIManager::OpenWindow<ui::WaitingController>("Basic/Waiting", ui::WaitingData{});
        UINetworkErrorController::Open();
        PressRetry(game);
        EXPECT_FALSE(UIManager::GetOpenedWindow<UINetworkErrorController>());
        EXPECT_EQ(bool(ofTheTown), isAtHome);
        EXPECT_EQ(fsm.CurrentType(), FsmStateType::Decoration);
    }
}

}  // namespace progress::asset_check_manager_test
