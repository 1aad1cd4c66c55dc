/*
 * Turns a map or room id into a fixed list of bundle paths and keeps those that still have to be
 * fetched. Each path first becomes a bundle name. Package mode then looks for the tag that holds
 * it, and otherwise the remote and local version files and the disk decide. An empty list means
 * that nothing is to be fetched, and the readiness checks rest on that. The last two methods only
 * choose a message for the player and start no download.
 */
#include "game/progress/downloads/level_res_visiter.h"

#include "engine/outside/device.h"
#include "engine/scene/outside.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/package/zup_res_legacy.h"
#include "game/assets/path_manager.h"
#include "game/assets/version_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/progress/remote_map_ids.h"
#include "game/ui/common_windows.h"
#include "game/ui/ui_interface.h"

namespace progress {

namespace {

// The extension is measured on the file name alone, so a dot in a folder's name is not taken for
// one. "SpriteAtlas/Cooking/Map3Atlas" becomes "spriteatlas/cooking/map3atlas.ab".
Text BundleNameOfPath(TextView path) {
    path.remove_suffix(FilePathTools::GetFileExtension(FilePathTools::GetFileName(path)).Bytes());
    return ToLower(path) + ".ab";
}

// These two answer what to download a bundle by; none when it is not needed.

Text NeededTagOf(const Text& bundle) {
    return ZupResLegacy::NeedDownloadPath(bundle) ? ZupResLegacy::OnDemandTagOf(bundle) : Text();
}

Text NeededDigestOf(TextView group, const Text& bundle, bool checkMd5) {
    // A version file that isn't loaded or doesn't list the bundle gives an empty entry, so the
    // comparisons below need no null checks.
    auto entryIn = [&](const VersionInfo* version) {
        const AssetBundleInfo* entry = version ? version->FindBundle(group, bundle) : nullptr;
        return entry ? *entry : AssetBundleInfo();
    };
    AssetBundleInfo remote = entryIn(VersionManager::Instance().GetRemoteVersion());
    AssetBundleInfo local = entryIn(VersionManager::Instance().GetLocalVersion());
    bool isCurrent = Trim(remote.HashString) == Trim(local.HashString);
    // A file on disk is enough unless `checkMd5` is set; then its hash must match as well. This
    // comes before the error below, so a bundle that needs no download logs nothing.
    if (FilePathTools::IsFileExists(bundle) && (!checkMd5 || isCurrent)) return {};
    if (remote.AssetBundleName.IsEmpty() || (checkMd5 && remote.HashString.IsEmpty())) {
        DebugUtil::LogError("{0}, version file cannot find ab, name = {1}, remote name = {2}, hash = {3}",
                            "LevelResVisiter", bundle, remote.AssetBundleName, remote.HashString);
        return {};
    }
    // HashString decides whether a bundle is out of date, but the download is asked for by Md5.
    return remote.Md5;
}

List<LevelResVisiter::FileInfo> NeededFilesOf(TextView group, std::initializer_list<Text> paths, bool checkMd5) {
    List<LevelResVisiter::FileInfo> files;
    for (const Text& path : paths) {
        Text bundle = BundleNameOfPath(path);
        // `checkMd5` has no effect in package mode, where the tag lookup alone decides.
        Text md5 = VersionManager::ZupMode() ? NeededTagOf(bundle) : NeededDigestOf(group, bundle, checkMd5);
        if (!md5.IsNone()) files.push_back({group, bundle, md5});
    }
    return files;
}

}  // namespace

List<LevelResVisiter::FileInfo> LevelResVisiter::GetCookingNeedDownloadRes(int mapId, bool checkMd5) const {
    // The paths are built from the remote id, which may differ from `mapId`.
    int map = CommonUtils::GetRemoteResMapId(mapId);
    return NeededFilesOf(
        cookingMapDataGroupName,
        {Format("SpriteAtlas/Cooking/Map{0}Atlas", map), Format("SpriteAtlas/Cooking/Map{0}GameAtlas", map),
         Format("{0}Map{1}", PathManager::CookingTemplatePrefix, map), Format("Audios/BGM/bgm_map{0}", map)},
        checkMd5);
}

List<LevelResVisiter::FileInfo> LevelResVisiter::GetRoomNeedDownloadRes(int roomId, bool checkMd5) const {
    return NeededFilesOf(
        sceneResGroupName,
        {PathManager::GetRoom3DResAB(roomId), PathManager::GetItem2DResAB(roomId), PathManager::GetItem3DResAB(roomId),
         PathManager::GetRoomAnimationResAB(roomId), PathManager::GetRoomBGMResAB(roomId)},
        checkMd5);
}

void LevelResVisiter::TipDownLoadError() const {
    bool isOffline = Outside<HostDevice>().Reach() == Reachability::None || VersionManager::Instance().OfflineMode;
    TextView key = isOffline ? "&key.UI_no_internet_tips" : "&key.UI_download_resources_error";
    CommonUtils::OpenCommonConfirmWindow({.DescString = LocalizationManager::Instance().GetLocalizedString(key)});
}

bool LevelResVisiter::TryShowHomeLackRes(int roomId) const {
    if (IsRoomResReady(roomId)) return false;
    // A different test from the one in TipDownLoadError: here the API manager says whether there
    // is a network, and the offline mode isn't asked.
    bool isOnline = APIManager::Instance().HasNetwork();
    LocalizationManager& texts = LocalizationManager::Instance();
    ui::UIInterface::Instance().ShowMsgBox({
        .title = texts.GetLocalizedString(isOnline ? "&key.UI_POPUP_MESSAGE_Title" : "&key.UI_NTWORKXNET_Title"),
        .content =
            texts.GetLocalizedString(isOnline ? "&key.UI_POPUP_RESERROR_Content" : "&key.UI_NTWORKOVERTIME_Content"),
        .txtOk = texts.GetLocalizedString("&key.UI_BUTTON_Ok"),
    });
    return true;
}

}  // namespace progress
