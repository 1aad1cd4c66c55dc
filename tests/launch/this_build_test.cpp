#include "game/launch/this_build.h"

#include <gmock/gmock.h>

#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/framework/my_main.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace launch {

namespace {

// As the program starts: on the real driver, with a log that goes to the console.
struct ThisBuild : testing::Test {
    LogTarget outerLog = SetLogTarget(ConsoleLog());
    ~ThisBuild() override { SetLogTarget(outerLog); }

    // What the game writes to the console until `then` has run.
    static std::string Start(VersionStatus type, const Function<void()>& then) {
        const ConfigurationController build{.version = type};
        testing::internal::CaptureStderr();
        SetLogOfBuild(build);
        Guarded("starting", [&] {
            // With a level among the options, no file of the player is touched.
            Driver driver(DriverSetupFor(build, {.headless = true, .level = 1011}));
            MyMain::Launch();
            then();
        });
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
