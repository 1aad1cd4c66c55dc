/*
 * Builds the records that tell where a bundle lies locally and on the server, and finds or updates
 * them. The two constructors derive the paths from the version code in their own settings, and
 * UrlOn turns the download path into an address on a given server. Lookups and digest updates
 * compare paths without regard to case, since the records keep the case they were given.
 */
#include "game/assets/legacy/res_fake_info.h"

#include "engine/base/record.h"
#include "engine/scene/engine.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/cooking_game_config_controller.h"
#include "game/assets/legacy/home_room_config_controller.h"
#include "game/core/debug_util.h"

RECORD(assets::BaseVersionFileItem)
RECORD(assets::BaseFolderInfo)
RECORD(assets::CookingFolderInfo)
RECORD(assets::CookingMapInfo)
RECORD(assets::BaseResFakeInfo)

namespace assets {

// Only the path is put in lower case: "7/Maps/1.ab" is asked for as "7/maps/1.ab", while the
// server and platform parts stay as they are.
Text BaseResFakeInfo::UrlOn(TextView server) const {
    return Format("{0}{1}/{2}", server, FilePathTools::targetName, ToLower(DownloadABPath));
}

// With version code 7, "maps/1" and "r/1" give the local path "maps/1.ab" and the download and
// target path "7/r/1.ab". The code is read once, so a later change in the settings doesn't reach
// this record.
CookingGameFakeInfo::CookingGameFakeInfo(bool inInitialPacket, TextView localPath, TextView remotePath)
    : BaseResFakeInfo{.InInitialPacket = inInitialPacket} {
    VersionCode = CookingGameConfigController::Instance().ResVersionCode;
    LocalABPath = Format("{0}.ab", localPath);
    DownloadABPath = TargetPath = Format("{0}/{1}.ab", VersionCode, remotePath);
}

Text CookingGameFakeInfo::GetDownLoadUrl() const {
    return UrlOn(CookingGameConfigController::Instance().ResServerURL());
}

// This uses the beta server whatever the development switch says, unlike GetDownLoadUrl.
Text CookingGameFakeInfo::GetDownLoadUrlForInitial() const {
    return UrlOn(CookingGameConfigController::Instance().Res_Server_URL_Beta);
}

// With version code 7, the path "Home/101" and the item "Room" give "Home/101/Room.ab" locally and
// "7/Home/101/Room.ab" on the server.
RoomResFakeInfo::RoomResFakeInfo(const RoomFolderInfo& baseInfo, TextView itemName)
    : BaseResFakeInfo{.InInitialPacket = baseInfo.InInitialPacket} {
    VersionCode = HomeRoomConfigController::Instance().ResVersionCode;
    LocalABPath = Format("{0}/{1}.ab", baseInfo.Path, itemName);
    DownloadABPath = TargetPath = Format("{0}/{1}", VersionCode, LocalABPath);
    // The kind decides what else must be there, in any case of letters. An item needs the dummy
    // material; a room needs that and the item bundle of its own folder, here "home/101/item.ab";
    // other kinds need nothing.
    Text kind = ToLower(itemName);
    if (kind == "item" || kind == "room") DependenciesBundleNames.push_back("dummymaterial.ab");
    if (kind == "room") DependenciesBundleNames.push_back(ToLower(baseInfo.Path + "/item.ab"));
}

Text RoomResFakeInfo::GetDownLoadUrl() const { return UrlOn(HomeRoomConfigController::Instance().ResServerURL()); }

Text RoomResFakeInfo::GetDownLoadUrlForInitial() const {
    return UrlOn(HomeRoomConfigController::Instance().Res_Server_URL_Beta);
}

// If several records share a path, the first one wins.
std::optional<BaseResFakeInfo> FindByLocalPath(const List<BaseResFakeInfo>& records, TextView abPath) {
    for (const BaseResFakeInfo& record : records)
        if (ToLower(record.LocalABPath) == ToLower(abPath)) return record;
    return std::nullopt;
}

void RefreshDigests(List<BaseResFakeInfo>& records, const Map<Text, BaseVersionFileItem>& items, bool isIos) {
    for (BaseResFakeInfo& record : records) {
        // The map's keys aren't used: an item fits when both version code and target path agree,
        // so a digest of another version is never taken over. Each record searches the items from
        // the start.
        auto found = std::ranges::find_if(items, [&](const auto& item) {
            return item.value.versionCode == record.VersionCode &&
                   ToLower(item.value.targetPath) == ToLower(record.TargetPath);
        });
        if (found != items.end()) (isIos ? record.Md5Ios : record.Md5) = found->value.md5;
    }
}

// Calling this again changes nothing, as a folder or placeholder that exists is left alone.
void CommonResUtils::AddPlaceholderFile(TextView path) {
    Files& files = Engine::Current().files;
    if (!files.Exists(path) && files.CreateFolder(path)) DebugUtil::LogError("成功创建{0}", path);
    Text file = PathBelow(path, "placeholder.txt");
    if (!files.Exists(file) && !files.Write(file, "this is a placeholder_file for buildAssetBundles\n"))
        DebugUtil::LogError("{0} can't be written", file);
}

}  // namespace assets
