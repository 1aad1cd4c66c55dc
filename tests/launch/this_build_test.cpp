/*
 * Starts the game the way the program does, in a debug or a release build, and checks what depends
 * on that choice: logging, the network, the first steps of a new player and the version it
 * reports. Start wraps a whole run, from capturing the console to taking the driver down, and
 * calls the test's function once the game has launched. The runs of one test share its home
 * folder, so a second run finds the files of the first.
 */
#include "game/launch/this_build.h"

#include <gmock/gmock.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "game/account/privacy_model.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/framework/my_main.h"
#include "game/net/api_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/sorting_puzzle/state_tessart.h"

namespace launch {

namespace {

// As the program starts: on the real driver, with a log that goes to the console.
struct ThisBuild : testing::Test {
    // SetLogTarget returns the target it replaces, which the destructor puts back for the tests
    // that follow.
    LogTarget outerLog = SetLogTarget(ConsoleLog());
    // The process id keeps test programs that run side by side out of each other's folder.
    std::filesystem::path home = testing::TempDir() + "saffron-build-" + std::to_string(getpid());
    ~ThisBuild() override {
        SetLogTarget(outerLog);
        std::filesystem::remove_all(home);
    }

    std::string Written(const char* name) const {
        // A file that isn't there reads as an empty text.
        return (std::stringstream() << std::ifstream(home / name).rdbuf()).str();
    }

    // What the game writes to the console until `then` has run.
    std::string Start(VersionStatus type, const Function<void()>& then, Options options = {}) {
        const ConfigurationController build{.version = type};
        options.headless = true;
        testing::internal::CaptureStderr();
        Guarded("starting", [&] {
            DriverSetup setup = DriverSetupFor(build, options);
            setup.home = home.string();
            // Opened before the driver, the log is also destroyed after it, so it is still there
            // while the driver shuts down.
            std::unique_ptr<LogFile> log = OpenLog(setup, options.log);
            Driver driver(setup);
            MyMain::Launch();
            then();
        });
        // The driver and the log are gone by now, so the text takes in the shutdown too.
        return testing::internal::GetCapturedStderr();
    }
};

}  // namespace

TEST_F(ThisBuild, WritesALogUnlessItIsARelease) {
    auto fail = [] {
        DebugUtil::LogError("from the game");
        LogError("from the engine");
    };
    EXPECT_THAT(Start(VersionStatus::DEBUG, fail), testing::ContainsRegex("from the game.*from the engine"));
    EXPECT_EQ(Start(VersionStatus::RELEASE, fail), "");
}

TEST_F(ThisBuild, KeepsTheConsoleQuietAndTheLastTwoLogsBesideTheSave) {
    EXPECT_THAT(Start(VersionStatus::DEBUG, [] { LogInfo("first run"); }),
                testing::Not(testing::HasSubstr("first run")));
    EXPECT_THAT(Start(VersionStatus::DEBUG, [] { LogInfo("second run"); }, {.log = true}),
                testing::HasSubstr("second run"));
    EXPECT_THAT(Written("log.txt"), testing::HasSubstr("second run"));
    // The second start moved the first log aside before it began its own.
    EXPECT_THAT(Written("log.txt.old"), testing::HasSubstr("first run"));
}

TEST_F(ThisBuild, StartsNoServerWhereTheDiskTakesNothing) {
    EXPECT_TRUE(HasRoomForServer(home.string()));
    // A write beyond the size limit raises this signal, which by default ends the process.
    // Ignored, it leaves the write to fail with an error that can be handled.
    auto outer = std::signal(SIGXFSZ, SIG_IGN);
    rlimit usual{}, none{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Only the soft limit drops to 0. A process without privileges could not raise a lowered hard
    // limit again, and later tests could write no files.
    none.rlim_max = usual.rlim_max;
    setrlimit(RLIMIT_FSIZE, &none);
    EXPECT_FALSE(HasRoomForServer(home.string()));
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, outer);
    // The probe has to clean up after itself, both when it succeeds and when it fails.
    EXPECT_TRUE(std::filesystem::is_empty(home));
}

// With a network, analytics would use up its retries on a server that is not there, and drop the events.
TEST_F(ThisBuild, HasNoNetworkWhenItIsPlayedOffline) {
    for (bool isOffline : {false, true}) {
        // It begins as the opposite of what is expected, so the test also fails if the function is
        // never called.
        bool hasNetwork = isOffline;
        Start(VersionStatus::DEBUG, [&] { hasNetwork = APIManager::Instance().HasNetwork(); }, {.offline = isOffline});
        EXPECT_EQ(hasNetwork, !isOffline);
    }
}

// It has no server and none of a phone's services, so nobody sends him to the restaurants.
TEST_F(ThisBuild, AsAReleaseLeadsANewPlayerIntoHisFirstPuzzle) {
    DriverSetup setup =
        DriverSetupFor({.version = VersionStatus::RELEASE}, {.headless = true, .fps = 20, .offline = true});
    setup.home = home.string();
    SetLogTarget({});
    Driver driver(setup);
    ConfigurationController::Instance().version = VersionStatus::RELEASE;
    MyMain::Launch();
    driver.Run(0.5f);
    PrivacyModel::Instance().SetPrivacyAgreed(true);
    // It allows up to 30 seconds of game time and stops as soon as the puzzle is there.
    for (int seconds = 0; seconds < 30 && !sorting_puzzle::StateTessart::Controller(); ++seconds) driver.Run(1);
    EXPECT_TRUE(sorting_puzzle::StateTessart::Controller());
}

TEST_F(ThisBuild, TellsTheSaveAndTheServerItsVersion) {
    int savedVersion = 0;
    Text userAgent;
    Start(VersionStatus::DEBUG, [&] {
        savedVersion = GetStorage<StorageGlobal>().LastLoginVersion;
        userAgent = DeviceHelper::GetUserAgent();
    });
    EXPECT_GT(savedVersion, 0);
    EXPECT_THAT(userAgent.ToString(), testing::MatchesRegex("Saffron/Google/[0-9.]+"));
}

}  // namespace launch
