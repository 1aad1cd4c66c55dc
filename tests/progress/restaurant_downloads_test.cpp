/*
 * Downloads a restaurant that borrows another's art, once whole and twice with one file answered
 * by 404, and checks that exactly one ending is reported. The three endings go into a single list,
 * so a second report or a wrong one would show.
 */
#include <gtest/gtest.h>

#include "game/progress/asset_check_cooking.h"
#include "game/progress/models/restaurant_model.h"
#include "tests/assets/legacy/legacy_game.h"

namespace progress {
namespace {

struct DownloadWatcher : RestaurantDownloadingListener {
    List<Text> ends;
    void Prepare2Download(bool) override {}
    void OnDownloadVersionFileFailed() override { ends.push_back("no versions"); }
    void OnDownloadResFailed() override { ends.push_back("failed"); }
    void OnDownloadFinished() override { ends.push_back("finished"); }
    void OnDownloading(float) override {}
};

TEST(RestaurantDownloads, EndInOneReportAndFetchTheFilesOfTheMapThatLendsItsArt) {
    // The first name matches no published file, so that run has nothing broken.
    for (auto [broken, report] :
         {std::pair{"nothing", "finished"}, {"atlas.ab", "failed"}, {"Version.1.txt", "no versions"}}) {
        LegacyGame game;
        // Restaurant 7 is mapped to 2, and the files of 2 are the ones published. Its background
        // is still its own, as the last check shows.
        QVMapSetting::Instance().MapInfos = {{7, 2}, {7, 3}};
        game.packaged.ResGroups["MapRes"] = {};
        for (const Text& name : RestaurantModel::AllRes(2)) game.Publish("MapRes", name, name.ToString());
        game.server.Answer(broken, {.status = 404, .delay = 0});
        game.Ship();

        WorldMapConfig row{.MapId = 7};
        RestaurantModel restaurant(row, {}, {}, 1);
        EXPECT_EQ(restaurant.RestauResState, DownloadContentState::NeedDownload);
        DownloadWatcher watcher;
        VersionManager::Instance().Start(restaurant.DownloadRes(watcher));
        game.Run(20, 0.1f);
        EXPECT_EQ(watcher.ends, List<Text>{report});
        EXPECT_EQ(restaurant.RestauResState == DownloadContentState::Downloaded, TextView(report) == "finished");
        EXPECT_EQ(AssetCheckCooking::GetResRequired(7).back().resPath, "textures/mapbg/7.ab");
    }
}

}  // namespace
}  // namespace progress
