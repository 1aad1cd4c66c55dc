/*
 * Holds the bundles of one version by group and answers lookups in them. Those with a group key go
 * through the FindBundle of two arguments, and those with a bundle name alone try it on one group
 * after another. Add leaves an existing entry as it is, while Refresh overwrites it, which is how
 * downloads enter the local record.
 */
#include "game/assets/legacy/version_info.h"

#include "engine/base/record.h"
#include "game/core/debug_util.h"

RECORD(assets::AssetBundleInfo)
RECORD(assets::VersionItemInfo)
RECORD(assets::VersionInfo)

namespace assets {

void VersionItemInfo::Add(const Text& key, const AssetBundleInfo& value) {
    if (!AssetBundles.Add(key, value)) DebugUtil::Log("AssetBundle重名:{0}", key);
}

void VersionInfo::Add(const Text& key, const VersionItemInfo& value) {
    if (!ResGroups.Add(key, value)) DebugUtil::Log("资源组重名:{0}", key);
}

// A group that exists keeps its Version and UpdateWholeGroup. If it has a and b, and `value`
// brings b and c, then a stays, b is replaced and c is added.
void VersionInfo::Refresh(const Text& key, const VersionItemInfo& value) {
    VersionItemInfo* group = ResGroups.Find(key);
    if (!group) return Add(key, value);
    for (const auto& [name, bundle] : value.AssetBundles) group->Refresh(name, bundle);
}

List<Text> VersionInfo::GetAssetBundlesByKey(TextView key) const {
    const VersionItemInfo* group = GetVersionItemInfo(key);
    return group ? group->AssetBundles.Keys() : List<Text>();
}

// The pointer leads into this record's own map, so it must not be kept beyond the record or a
// change of the group.
const AssetBundleInfo* VersionInfo::FindBundle(TextView key, TextView name) const {
    const VersionItemInfo* group = GetVersionItemInfo(key);
    return group && !name.empty() ? group->AssetBundles.Find(name) : nullptr;
}

Text VersionInfo::GetAssetBundleByKeyAndName(TextView key, TextView name) const {
    const AssetBundleInfo* bundle = FindBundle(key, name);
    return bundle ? bundle->AssetBundleName : "";
}

static Text LogMissingBundle(const VersionInfo& version, TextView operation, TextView key, TextView name) {
    // "error2" means that the group is there and lacks the bundle; "error" stands for an unknown
    // group or an empty name.
    bool isOnlyTheBundle = version.GetVersionItemInfo(key) && !name.empty();
    DebugUtil::LogError("{0} {1}:{2}->{3}", operation, isOnlyTheBundle ? "error2" : "error", key, name);
    return "";
}

Text VersionInfo::GetAssetBundleHash(TextView key, TextView name) const {
    const AssetBundleInfo* bundle = FindBundle(key, name);
    return bundle ? bundle->HashString : LogMissingBundle(*this, "GetAssetBundleHash", key, name);
}

Text VersionInfo::GetAssetBundleMd5(TextView key, TextView name) const {
    const AssetBundleInfo* bundle = FindBundle(key, name);
    return bundle ? bundle->Md5 : LogMissingBundle(*this, "GetAssetBundleMd5", key, name);
}

const AssetBundleInfo* VersionInfo::FindBundle(TextView name) const {
    for (const auto& group : ResGroups)
        if (const AssetBundleInfo* bundle = FindBundle(group.key, name)) return bundle;
    return nullptr;
}

// False means either a bundle that isn't from outside or one that no group has; neither is logged.
bool VersionInfo::GetAssetBundleFromOutside(TextView name) const {
    const AssetBundleInfo* bundle = FindBundle(name);
    return bundle && bundle->FromOutside;
}

Text VersionInfo::GetAssetBundleNameOutside(TextView name) const {
    if (const AssetBundleInfo* bundle = FindBundle(name)) return bundle->AssetBundleNameOutside;
    DebugUtil::LogError("can not find : {0} in GetAssetBundleNameOutside", name);
    return "";
}

}  // namespace assets
