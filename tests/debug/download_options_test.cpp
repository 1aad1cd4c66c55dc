/*
 * Runs the debug download options on a packaged game with an event bundle that isn't installed,
 * and reads each outcome from the status text. The fixture writes and publishes the package before
 * it starts the resources and the storage. The test follows the bundle from waiting to downloading
 * to ready, then clears the cache, restarts the game and expects it to be waiting again.
 */
#include "engine/scene/application.h"
#include "game/debug/console/debug_options.h"
#include "game/save/storage_manager.h"
#include "tests/assets/packaged_game.h"

namespace debug::download_options_test {

// A piggy bank's files are on the server.
class TheDownloadTools : public assets::PackagedGame {
protected:
    TheDownloadTools() {
        Write("package.xml", R"(<package>
            <bundle folder="base" tags="Install"/> <bundle folder="a" tags="act-PiggyBank"/>
        </package>)");
        Publish("2");
        Start();
    }
    void Start() {
        Await(ZupRes::InitAsync(false));
        StorageManager::Instance().Init();
    }
    // What the status says of the event.
    Text After(TextView action) {
        DebugOptions::Instance().Run(action);
        std::string status = DebugOptions::Instance()["zupStatus"].Value().Chars();
        // The length ends one byte before 资源版本, so the separator in front of it is left out.
        return status.substr(status.find("act-"), status.find("资源版本") - status.find("act-") - 1);
    }
};

TEST_F(TheDownloadTools, FetchAnEventsFilesAndForgetThemAgain) {
    EXPECT_EQ(After("zupRefreshStatus"), "act-PiggyBank：待下 585KB");
    EXPECT_EQ(After("zupDownloadActivity"), "act-PiggyBank：下载中 0/585KB");
    RunUntil([&] { return !ZupRes::NeedDownload({"act-PiggyBank"}); });
    EXPECT_EQ(After("zupRefreshStatus"), "act-PiggyBank：已就绪");

    DebugOptions::Instance().Run("zupClearCacheAndQuit");
    game.Tick();
    EXPECT_TRUE(Application::Current().HasQuit());
    game.Restart();
    Start();
    EXPECT_EQ(After("zupRefreshStatus"), "act-PiggyBank：待下 585KB");
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

}  // namespace debug::download_options_test
