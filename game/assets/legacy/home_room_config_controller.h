// The settings of the home rooms' own set of bundles.
#pragma once

#include "game/assets/legacy/res_fake_info.h"

namespace assets {

// Keeps the servers, room folders and fake version records of one set of bundles, and passes
// searches and digest updates on to helpers that work on any list of such records.
struct HomeRoomConfigController {
    static constexpr const char* Path = "Settings/HomeRoomConfigController";

    Text VersionFileName = "pathfile/pathfile_scene.json";
    Text Res_Server_URL_Release, Res_Server_URL_Beta;
    List<RoomFolderInfo> RoomFolderInfos;
    List<Text> RoomChildFolders = {"2DRes", "Item", "Room"};
    bool UseCommonAnimator = false;
    int ResVersionCode = 0;
    List<BaseResFakeInfo> FakeVersionInfos;

    static HomeRoomConfigController& Instance();
    const Text& ResServerURL() const;
    static Text AssetBundleDownloadPath();

    // Finds the first record with this local path, whatever its case, or nothing. The caller gets
    // a copy.
    std::optional<RoomResFakeInfo> GetRoomResInfoByABPath(TextView abPath) const {
        return FindByLocalPath(FakeVersionInfos, abPath);
    }
    // Records without a matching item keep the digest they have, and the other platform's digest
    // isn't touched.
    void RefreshMd5(const Map<Text, HomeRoomVersionFileItem>& items, bool isIos) {
        RefreshDigests(FakeVersionInfos, items, isIos);
    }
};

}  // namespace assets
