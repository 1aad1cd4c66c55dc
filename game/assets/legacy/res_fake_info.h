// Bundles that no version file lists: a set of them has a server, a version code and a settings file of its own, which
// holds these records.
#pragma once

#include "game/rooms.h"

namespace assets {

struct BaseVersionFileItem {
    Text batchName, sourcePath, targetPath, md5;
    int versionCode{};
};
using CookingGameVersionFileItem = BaseVersionFileItem;
using HomeRoomVersionFileItem = BaseVersionFileItem;

struct BaseFolderInfo {
    Text Path;
    bool InInitialPacket{};
};
using RoomFolderInfo = BaseFolderInfo;

struct CookingFolderInfo {
    Text LocalPath, RemotePath;
};

struct CookingMapInfo {
    int LocalId{}, RemoteId{};
    bool InInitialPacket{};
};

// One bundle, as the settings file has it. Each set derives from it what knows the set's server.
struct BaseResFakeInfo {
    Text DownloadABPath;  // on the server
    Text LocalABPath;     // on the device
    bool InInitialPacket{};
    int VersionCode{};
    Text Md5, Md5Ios;
    Text TargetPath;
    List<Text> DependenciesBundleNames;

    const Text& GetPlatformMd5() const { return Md5; }
    // Its address on a server whose own address ends in "/".
    Text UrlOn(TextView server) const;
};

struct CookingGameFakeInfo : BaseResFakeInfo {
    CookingGameFakeInfo(BaseResFakeInfo record = {}) : BaseResFakeInfo(std::move(record)) {}
    // Of the set's present version. The paths are without ".ab".
    CookingGameFakeInfo(bool inInitialPacket, TextView localPath, TextView remotePath);

    Text GetDownLoadUrl() const;
    // For packing the application: always on the beta server.
    Text GetDownLoadUrlForInitial() const;
};

struct RoomResFakeInfo : BaseResFakeInfo {
    RoomResFakeInfo(BaseResFakeInfo record = {}) : BaseResFakeInfo(std::move(record)) {}
    // One child folder of a room, of the set's present version.
    RoomResFakeInfo(const RoomFolderInfo& baseInfo, TextView itemName);

    Text GetDownLoadUrl() const;
    Text GetDownLoadUrlForInitial() const;
};

// What both sets ask of their records. Paths count in any case.
std::optional<BaseResFakeInfo> FindByLocalPath(const List<BaseResFakeInfo>& records, TextView abPath);
// Each takes the digest of the first item with its version and target; one without such an item stays.
void RefreshDigests(List<BaseResFakeInfo>& records, const Map<Text, BaseVersionFileItem>& items, bool isIos);

namespace CommonResUtils {

// Keeps a folder from being empty, so that a bundle is made of it.
void AddPlaceholderFile(TextView path);
// These sets number their maps as the game does.
inline int GetRemoteResMapId(int localId) { return localId; }
inline int GetLocalResMapId(int remoteId) { return remoteId; }

}  // namespace CommonResUtils

}  // namespace assets
