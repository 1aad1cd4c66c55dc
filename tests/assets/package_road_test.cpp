/*
 * Asks for a bundle by its name through VersionManager and DownloadManager, as callers of the
 * older interface do, while the packages deliver it.
 */
#include "game/assets/download_manager.h"
#include "game/assets/version_manager.h"
#include "tests/assets/packaged_game.h"

namespace assets {
namespace {

using PackageRoad = PackagedGame;

TEST_F(PackageRoad, TakesTheRequestsOfThoseWhoKnowOnlyBundleNames) {
    AssetConfigController::Instance().Groups = {
        {.Paths = {{.Path = "Prefabs/Decoration/Building/101"}, {.Path = "base", .InInitialPacket = true}}}};
    Await(ZupRes::InitAsync(false));
    VersionManager& versions = VersionManager::Instance();
    Text bundle = "prefabs/decoration/building/101.ab";
    // The base bundle is in the initial packet, so nothing needs updating.
    EXPECT_TRUE(versions.GetUpdateFilesDict("Scene", "base.ab").empty());
    // Where a digest would stand, the bundle gets a tag with its package's name, which is handed
    // on to the download as it is.
    Text tag = versions.GetUpdateFilesDict("Scene", bundle).Get(bundle);
    EXPECT_EQ(tag, "res:prefabs/decoration/building/101");

    SharedDownload info = DownloadManager::Instance().DownloadInSeconds(bundle, tag, {});
    RunUntil([&] { return info->isFinished; });
    EXPECT_EQ(info->result, DownloadResult::Success);
    // Once the package is there, the same question finds nothing left to fetch.
    EXPECT_TRUE(versions.GetUpdateFilesDict("Scene", bundle).empty());
}

}  // namespace
}  // namespace assets
