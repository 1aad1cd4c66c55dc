// A town of which files are missing that can't be fetched.
#pragma once

#include "engine/base/json.h"
#include "game/assets/version_manager.h"
#include "game/deco/asset_check_decoration.h"
#include "tests/support/test_game.h"

namespace deco {

// On the older road, where a test can say what is missing.
inline void MissFilesOfArea(TestGame& game, int areaId) {
    VersionInfo server;
    for (const AssetGroup& group : AssetCheckDecoration::GetResRequired(areaId))
        server.ResGroups[group.groupName].AssetBundles[group.resPath] = {.AssetBundleName = group.resPath, .Md5 = "1"};
    game.assets.Put("versionfile/Version.txt", ToJson(server));
    VersionManager::SetZupMode(false);
    VersionManager::Instance().OfflineMode = true;
}

}  // namespace deco
