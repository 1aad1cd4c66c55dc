// VersionManager: what the two version records say about bundles, and how a download is entered in the local one.
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/version_files.h"
#include "game/assets/package/zup_res_legacy.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"

namespace assets {

// Guards the methods that compare or merge, since ChangedBundles and both forms of
// RefreshRemoteToLocal use the two records without a null test of their own. `otherwise` is the
// line to log when either is null.
bool VersionManager::HasBothRecords(TextView otherwise) const {
    if (localVersionFile && remoteVersionFile) return true;
    DebugUtil::LogError(otherwise);
    return false;
}

// -- What must be downloaded ------------------------------------------------------------------------------------------

Map<Text, Text> VersionManager::GetUpdateFilesDict(TextView group, TextView bundle) const {
    // In zup mode neither version record is asked: the answer has at most one entry, and its value
    // is an on-demand tag where the other mode gives the remote Md5.
    if (!ZupMode()) return HasBothRecords() ? ChangedBundles(group, bundle, true) : Map<Text, Text>();
    if (!ZupResLegacy::NeedDownloadPath(bundle)) return {};
    return {{bundle, ZupResLegacy::OnDemandTagOf(bundle)}};
}

List<Text> VersionManager::GetUpdateFiles(TextView group, TextView bundle) const {
    // The false makes a whole group compare its hashes as they stand, so "a1" and "a1 " differ
    // here but are equal for GetUpdateFilesDict.
    return HasBothRecords("remoteVersion文件出错") ? ChangedBundles(group, bundle, false).Keys() : List<Text>();
}

// Takes an entry in the local record, a file on the device and equal hashes. A bundle that is
// recorded but whose file has gone is therefore listed again.
static bool IsUpToDate(TextView file, const AssetBundleInfo* local, const AssetBundleInfo& remote, bool trims) {
    if (!local || !FilePathTools::IsFileExists(file)) return false;
    return trims ? Trim(local->HashString) == Trim(remote.HashString) : local->HashString == remote.HashString;
}

Map<Text, Text> VersionManager::ChangedBundles(TextView group, TextView bundle, bool trimsWholeGroup) const {
    const VersionItemInfo* localGroup = localVersionFile->GetVersionItemInfo(group);
    const VersionItemInfo* remoteGroup = remoteVersionFile->GetVersionItemInfo(group);
    // A group missing on both sides is logged; one missing only from the remote record gives an
    // empty answer in silence, as there is nothing to fetch.
    if (!localGroup && !remoteGroup) DebugUtil::LogError("远端和本地的version文件都不包含:{0}", group);
    if (!remoteGroup) return {};

    Map<Text, Text> changed;
    // The local flag decides wherever the local record has the group. The remote flag counts just
    // for a group that is new here.
    if ((localGroup ? localGroup : remoteGroup)->UpdateWholeGroup) {
        // Goes through the remote bundles, so one that stands in the local record alone is never
        // listed. With a and b remote, and a present here with the same hash, only b is returned.
        for (const auto& [name, remote] : remoteGroup->AssetBundles)
            if (!IsUpToDate(name, localVersionFile->FindBundle(group, name), remote, trimsWholeGroup))
                changed[name] = remote.Md5;
        return changed;
    }
    const AssetBundleInfo* remote = remoteVersionFile->FindBundle(group, bundle);
    const AssetBundleInfo* local = localVersionFile->FindBundle(group, bundle);
    if (!remote || remote->AssetBundleName.IsEmpty()) return {};
    // A single bundle is compared with trimmed hashes whatever `trimsWholeGroup` says. `local`
    // must be tested first, because its name is read for the file check.
    if (local && IsUpToDate(local->AssetBundleName, local, *remote, true)) return {};
    return {{remote->AssetBundleName, remote->Md5}};
}

// -- What has been downloaded -----------------------------------------------------------------------------------------

void VersionManager::RefreshRemoteToLocal(const List<Text>& files) {
    if (ZupMode() || !HasBothRecords()) return;
    for (const auto& [key, group] : remoteVersionFile->ResGroups) {
        // Gathers the downloaded bundles of one group. The version and the flag set here reach the
        // local record only when the group is new there, since VersionInfo::Refresh otherwise
        // copies bundles alone.
        VersionItemInfo downloaded{.Version = group.Version, .UpdateWholeGroup = group.UpdateWholeGroup};
        for (const auto& [name, bundle] : group.AssetBundles)
            if (files.Contains(name)) downloaded.Refresh(name, bundle);
        // Without this test, a group with none of the files would enter the local record empty.
        if (!downloaded.AssetBundles.empty()) localVersionFile->Refresh(key, downloaded);
    }
    SaveVersionFile();
}

void VersionManager::RefreshRemoteToLocal(TextView group, TextView bundle) {
    if (ZupMode() || !HasBothRecords()) return;
    // Found through ResGroups because the group is changed in place. Unlike the form for a list of
    // files, this one doesn't add a group that the local record lacks.
    VersionItemInfo* localGroup = localVersionFile->ResGroups.Find(group);
    const VersionItemInfo* remoteGroup = remoteVersionFile->GetVersionItemInfo(group);
    if (!localGroup || !remoteGroup) return;
    // A group that updates as a whole becomes a copy of the remote set, which also drops local
    // entries that the server no longer has. Otherwise one entry is written and the rest stay.
    if (localGroup->UpdateWholeGroup)
        localGroup->Refresh(remoteGroup->AssetBundles);
    else if (const AssetBundleInfo* remote = remoteVersionFile->FindBundle(group, bundle))
        localGroup->Refresh(bundle, *remote);
    else
        return DebugUtil::Log("远端没有资源:{0}", bundle);
    SaveVersionFile();
}

// -- Looking up -------------------------------------------------------------------------------------------------------

List<Text> VersionManager::GetFilesInGroup(TextView group) {
    // The packaged record is kept as the local one, so later calls of the other methods see it
    // too.
    if (!localVersionFile) localVersionFile = VersionFiles::Packaged();
    if (const VersionItemInfo* found = GetGroupVersion(group)) return found->AssetBundles.Keys();
    DebugUtil::LogError("grounName {0}, Not Exsits!", group);
    return {};
}

const VersionItemInfo* VersionManager::GetGroupVersion(TextView group) const {
    return localVersionFile && !group.empty() ? localVersionFile->GetVersionItemInfo(group) : nullptr;
}

AssetBundleInfo VersionManager::GetAssetBundleInfo(TextView name) const {
    const AssetBundleInfo* bundle = localVersionFile ? localVersionFile->FindBundle(name) : nullptr;
    return bundle ? *bundle : AssetBundleInfo();
}

Text VersionManager::GetRemoteAssetBundleUrl(TextView abName) const {
    const AssetBundleInfo* bundle = remoteVersionFile ? remoteVersionFile->FindBundle(abName) : nullptr;
    if (!bundle) return {};
    if (!bundle->FromOutside)
        return Format("{0}/{1}/{2}", FilePathTools::AssetBundleDownloadPath(), remoteVersionFile->Version, abName);
    // An outside bundle names its commit by CustomName. When no commit has that name, the address
    // is empty, as for an unknown bundle.
    for (const ResPublicLibraryCommit& commit : remoteVersionFile->ResPublicLibraryCommits)
        if (commit.CustomName == bundle->AssetBundleNameOutside)
            return commit.GetResServerURL(false) + "/" + bundle->AssetBundlePathOutside;
    return {};
}

}  // namespace assets
