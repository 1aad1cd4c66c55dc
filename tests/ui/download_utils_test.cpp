/*
 * Downloads sets of files from a fake server and checks the outcome that a listening component
 * hears. Published puts files on the server, OutcomeOf runs one download and returns the words
 * heard, and the tests then look at the recorded versions, the files and the requests.
 */
#include "game/ui/spare/download_utils.h"

#include <gtest/gtest.h>

#include "game/assets/map_download_mgr.h"
#include "game/config/texts/localization_manager.h"
#include "tests/assets/legacy/legacy_game.h"
#include "tests/support/fake_device.h"

namespace ui::download_utils_test {
namespace {

// Adds a word for each call, so an outcome told twice or not at all shows in the string. It is a
// component because the download runs as a coroutine started on it.
class DownloadWatcher : public Component, public ui::DownloadingListener {
    COMPONENT(DownloadWatcher)
public:
    void OnDownloadVersionFileFailed() override { heard += "no versions "; }
    void OnDownloadResFailed() override { heard += "failed "; }
    void OnDownloadFinished() override { heard += "finished "; }
    void OnDownloading(float rate) override { progress = rate; }
    std::string heard;
    float progress = 0;
};

struct FileSetDownload : testing::Test {
    LegacyGame game;
    Ref<DownloadWatcher> watcher;

    FileSetDownload() {
        // The group exists in the packaged version but is empty, so the files a test publishes are
        // new to the game.
        game.packaged.ResGroups["MapRes"] = {};
        game.Ship();
    }
    // Files on the server, each with its name for its content.
    Map<Text, Text> Published(std::initializer_list<Text> names) {
        Map<Text, Text> files;
        for (const Text& name : names) {
            game.Publish("MapRes", name, name.ToString());
            // The content is the name itself, so the hash of the name is the one the downloaded
            // file must have.
            files[name] = Hex(Md5(name));
        }
        return files;
    }
    static bool IsRecorded(TextView name) {
        return VersionManager::Instance().GetLocalVersion()->FindBundle("MapRes", name);
    }
    std::string OutcomeOf(Map<Text, Text> files) {
        // Each download gets a new watcher, or the words of an earlier one in the same test would
        // be counted again.
        watcher = Node::Create("Watcher")->Add<DownloadWatcher>();
        watcher->Start(ui::DownloadUtils::DownloadRes(watcher.Get(), files, "map"));
        // If nothing is told within these 3 s, the result is an empty string.
        game.Run(3, 0.05f);
        return watcher->heard;
    }
};

TEST_F(FileSetDownload, TellsOneOutcome) {
    EXPECT_EQ(OutcomeOf({}), "finished ");
    // Neither file is on the server, and two failures still make one word.
    EXPECT_EQ(OutcomeOf({{"a.ab", "1"}, {"b.ab", "2"}}), "failed ");
}

TEST_F(FileSetDownload, BringsAndRecordsEveryFileAndTellsItsProgress) {
    EXPECT_EQ(OutcomeOf(Published({"a.ab", "b.ab"})), "finished ");
    for (const char* name : {"a.ab", "b.ab"}) {
        EXPECT_EQ(game.Downloaded(name), name);
        EXPECT_TRUE(IsRecorded(name));
    }
    EXPECT_EQ(watcher->progress, 1);
    EXPECT_FALSE(MapDownloadMgr::Instance().HaveTask());
}

TEST_F(FileSetDownload, AFailureIsToldOnceAndTheOtherFilesStillCome) {
    // With one download at a time, the file that fails must free the only place, or the other
    // would never come.
    DownloadManager::Instance().SetMaxDownloadsCount(1);
    Map<Text, Text> files = Published({"a.ab", "b.ab"});
    game.server.Answer("/a.ab", {.status = 404, .delay = 0});
    EXPECT_EQ(OutcomeOf(files), "failed ");
    EXPECT_FALSE(IsRecorded("a.ab"));
    EXPECT_TRUE(IsRecorded("b.ab"));
}

TEST_F(FileSetDownload, AsksForNoFileWithoutTheVersionFile) {
    game.server.Answer("/Version.1.txt", {.status = 500});
    EXPECT_EQ(OutcomeOf(Published({"a.ab"})), "no versions ");
    // The version file is asked for first; when that fails, not even a HEAD request goes out for
    // the file.
    EXPECT_EQ(game.RequestsFor("a.ab", "HEAD"), 0);
}

TEST_F(FileSetDownload, NeedsTheNetworkAndEndsTheProtection) {
    VersionManager::Instance().StartOfflineMode();
    // The listener hears nothing at all; the player gets the notice about the missing network
    // instead.
    EXPECT_EQ(OutcomeOf({}), "");
    EXPECT_EQ(game.TextOf("UI/Canvas/Root/Notice(Clone)/notice/Text/Text"),
              LocalizationManager::Instance().GetLocalizedString("UI_no_internet_tips"));
    VersionManager::Instance().ProtectMode = true;
    EXPECT_EQ(OutcomeOf({}), "finished ");
    // A device without a connection is turned away just like the offline mode above, though the
    // same empty set has just finished.
    game.device.reach = Reachability::None;
    EXPECT_EQ(OutcomeOf({}), "");
}

}  // namespace
}  // namespace ui::download_utils_test
