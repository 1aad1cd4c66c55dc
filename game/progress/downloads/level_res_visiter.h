// Tells which files a restaurant's map or a room of the town still needs, and tells the player when they can't be had.
#pragma once

#include "game/core/sub_system.h"

namespace progress {

class LevelResVisiter : public GlobalSystem<LevelResVisiter> {
public:
    static constexpr const char* sceneResGroupName = "Scene";
    static constexpr const char* uiResGroupName = "UI";
    static constexpr const char* cookingMapDataGroupName = "MapRes";

    struct FileInfo {
        Text group;  // of the version file
        Text key;    // the bundle's name
        Text md5;    // in package mode the tag that holds it
    };

    // With `checkMd5` also those that are here and out of date.
    List<FileInfo> GetCookingNeedDownloadRes(int mapId, bool checkMd5) const;
    List<FileInfo> GetRoomNeedDownloadRes(int roomId, bool checkMd5) const;
    // Old files will do.
    bool IsCookingResReady(int mapId) const { return GetCookingNeedDownloadRes(mapId, false).empty(); }
    bool IsRoomResReady(int roomId) const { return GetRoomNeedDownloadRes(roomId, false).empty(); }

    void TipDownLoadError() const;
    // True when the room isn't ready, which a message box says then.
    bool TryShowHomeLackRes(int roomId) const;
};

}  // namespace progress
