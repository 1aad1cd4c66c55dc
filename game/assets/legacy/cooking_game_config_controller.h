// The settings of the restaurants' own set of bundles.
#pragma once

#include "game/assets/legacy/res_fake_info.h"

namespace assets {

// Holds the servers, folders, maps and fake version records of one set of bundles, and leaves
// searching them and renewing their digests to the helpers that the home rooms' settings use too.
struct CookingGameConfigController {
    static constexpr const char* Path = "Settings/CookingGameConfigController";

    Text VersionFileName = "pathfile/pathfile_cooking.json";
    Text Res_Server_URL_Release, Res_Server_URL_Beta;
    List<CookingFolderInfo> FolderPaths;
    List<CookingMapInfo> MapInfos;
    int ResVersionCode = 0;
    List<BaseResFakeInfo> FakeVersionInfos;

    static CookingGameConfigController& Instance();
    const Text& ResServerURL() const;
    static Text AssetBundleDownloadPath();

    // Case doesn't count in the path. The answer is a copy, so changing it leaves FakeVersionInfos
    // as it was.
    std::optional<CookingGameFakeInfo> GetRoomResInfoByABPath(TextView abPath) const {
        return FindByLocalPath(FakeVersionInfos, abPath);
    }
    // Renews the digest of one platform only.
    void RefreshMd5(const Map<Text, CookingGameVersionFileItem>& items, bool isIos) {
        RefreshDigests(FakeVersionInfos, items, isIos);
    }
};

}  // namespace assets
