/*
 * Downloads whole groups of bundles through AssetManager and follows the codes given to its
 * callback. The groups come from the shipped list, their files from the server's list, so tests
 * load the versions before asking. Files already there with the right digest are not fetched
 * again.
 */
#include "game/assets/legacy/asset_manager.h"

#include <gtest/gtest.h>

#include "tests/assets/legacy/legacy_game.h"

namespace assets {
namespace {

struct GroupDownloads : testing::Test {
    using Code = DownloadResultCode;
    LegacyGame game;
    List<Code> codes;
    ResultCallBack note = [this](Code code) { codes.push_back(code); };

    GroupDownloads() {
        for (Text group : {"UI", "Maps", "Empty"}) game.packaged.ResGroups[group].UpdateWholeGroup = true;
        // Each file's content is its own name, so a test can place a fitting copy by hand.
        for (Text name : {"shop.ab", "icons_hd.ab", "icons_sd.ab"}) game.Publish("UI", name, name.ToString());
        for (Text name : {"one.ab", "two.ab"}) game.Publish("Maps", name, name.ToString());
        game.Ship();
    }
    static AssetManager& Groups() { return AssetManager::Instance(); }
};

TEST_F(GroupDownloads, FetchWhatIsNeededAndReportOnce) {
    game.PlaceDownloaded("one.ab", "one.ab");
    game.LoadVersions();
    // Empty has nothing to fetch and gets no task, which leaves two.
    EXPECT_EQ(Groups().DownloadGroupList({"UI", "Empty", "Maps"}, note).size(), 2);
    // The group is already on its way, so this caller hears Downloading at once; asked again after
    // the run, it hears AlreadyDownload.
    Groups().DownloadGroup("UI", note);
    game.Run(1);
    Groups().DownloadGroup("UI", note);
    EXPECT_EQ(codes, (List{Code::Downloading, Code::Success, Code::AlreadyDownload}));
    // Of the two icon bundles only the hd one belongs to the group here.
    EXPECT_EQ(VersionManager::Instance().GetFilesInGroup("UI"), (List<Text>{"shop.ab", "icons_hd.ab"}));
    EXPECT_EQ(game.RequestsFor("one.ab"), 0);
    EXPECT_EQ(Groups().GetGroupTask("Maps")->DownloadProgress, 1);
}

TEST_F(GroupDownloads, OfAListWaitForAllAlsoWhenTheFirstNeedsNothingAnyMore) {
    game.LoadVersions();
    // Makes the task while its files are still missing. They appear before the list is asked for,
    // and the list must still wait for UI.
    Groups().GetGroupTask("Maps");
    for (TextView name : {"one.ab", "two.ab"}) game.PlaceDownloaded(name, name);
    Groups().DownloadGroupList({"Maps", "UI"}, note);
    EXPECT_TRUE(codes.empty());
    game.Run(1);
    EXPECT_EQ(codes, List{Code::Success});
}

TEST_F(GroupDownloads, ThatFailedCanBeTakenUpAgain) {
    game.server.Answer("two.ab", {.status = 404});
    game.LoadVersions();
    Groups().DownloadGroupList({"UI", "Maps"}, note);
    game.Run(2);
    // Publishing again replaces the 404 answer. The second try fetches two.ab alone, as one.ab was
    // kept from the first.
    game.Publish("Maps", "two.ab", "two.ab");
    Groups().DownloadGroup("Maps", note);
    game.Run(1);
    EXPECT_EQ(codes, (List{Code::DownloadError, Code::Success}));
    EXPECT_EQ(game.RequestsFor("one.ab"), 1);
}

TEST_F(GroupDownloads, NeedTheVersionFile) {
    VersionManager& versions = VersionManager::Instance();
    // With both modes on, the protection is reported first; the offline mode shows once it is off.
    versions.ProtectMode = versions.OfflineMode = true;
    Groups().DownloadGroup("UI", note);
    versions.ProtectMode = false;
    Groups().DownloadGroup("UI", note);
    versions.EndProtect();
    game.server.Answer("Version", {.status = 500});
    Groups().DownloadGroup("UI", note);
    game.Run(1);
    EXPECT_EQ(codes, (List{Code::InProtectMode, Code::InOfflineMode, Code::VersionFileLoadFailed}));
}

}  // namespace
}  // namespace assets
