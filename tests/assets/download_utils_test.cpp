/*
 * Starts DownloadUtils::DownloadRes as a coroutine on a component that listens to it, and checks
 * which outcomes the listener hears. The words it collects show both what was told and how often.
 */
#include "game/assets/download_utils.h"

#include <gtest/gtest.h>

#include "game/assets/version_manager.h"
#include "tests/support/fake_device.h"
#include "tests/support/test_game.h"

namespace assets {
namespace {

class DownloadWatcher : public Component, public DownloadingListener {
    COMPONENT(DownloadWatcher)
public:
    void OnDownloadVersionFileFailed() override { heard += "no versions "; }
    void OnDownloadResFailed() override { heard += "failed "; }
    void OnDownloadFinished() override { heard += "finished "; }
    void OnDownloading(float) override {}
    std::string heard;
};

struct FileSetDownload : testing::Test {
    TestGame game;

    // A new watcher for each call starts with an empty record. The test server offers none of the
    // files, so a list that is not empty fails.
    std::string OutcomeOf(Map<Text, Text> files) {
        Ref<DownloadWatcher> watcher = Node::Create("Watcher")->Add<DownloadWatcher>();
        watcher->Start(DownloadUtils::DownloadRes(watcher.Get(), files, "map"));
        game.Run(1);
        return watcher->heard;
    }
};

TEST_F(FileSetDownload, TellsOneOutcome) {
    EXPECT_EQ(OutcomeOf({}), "finished ");
    // Two files fail, yet the listener is told once.
    EXPECT_EQ(OutcomeOf({{"a.ab", "1"}, {"b.ab", "2"}}), "failed ");
}

TEST_F(FileSetDownload, NeedsTheNetworkAndEndsTheProtection) {
    // Offline, the listener hears nothing at all, not even a failure.
    VersionManager::Instance().StartOfflineMode();
    EXPECT_EQ(OutcomeOf({}), "");
    // With the protection on, the same call ends it and goes through. Losing the network
    // afterwards brings the silence back.
    VersionManager::Instance().ProtectMode = true;
    EXPECT_EQ(OutcomeOf({}), "finished ");
    game.device.reach = Reachability::None;
    EXPECT_EQ(OutcomeOf({}), "");
}

}  // namespace
}  // namespace assets
