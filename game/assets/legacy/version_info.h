// A version file: every bundle of one version of the resources, by group. One ships with the application, one lies in
// the download folder and one on the server; VersionManager compares them.
#pragma once

#include "game/assets/legacy/res_public_library.h"

namespace assets {

enum class AssetState { NotExist, ExistInDownLoad };

struct AssetBundleInfo {
    Text AssetBundleName;  // its path in the download folder: in lower case, with ".ab"
    List<Text> DependenciesBundleNames;
    Text HashString;  // of what is in it: changes when the bundle does
    Text Md5;         // of the file
    uint32_t Crc{};
    AssetState State{};
    bool FromOutside{};  // it comes from the public library, where it is known by the next three
    Text AssetBundleNameOutside, AssetBundleGroupOutside, AssetBundlePathOutside;
};

// One group.
struct VersionItemInfo {
    Map<Text, AssetBundleInfo> AssetBundles;
    Text Version;
    bool UpdateWholeGroup{};

    // A key that is there already is logged and changes nothing.
    void Add(const Text& key, const AssetBundleInfo& value);
    // Adds or replaces one bundle, or takes over exactly these.
    void Refresh(const Text& key, const AssetBundleInfo& value) { AssetBundles[key] = value; }
    void Refresh(const Map<Text, AssetBundleInfo>& remoteDict) { AssetBundles = remoteDict; }
};

struct VersionInfo {
    Text Version;  // names the bundles' folder on the server
    Map<Text, VersionItemInfo> ResGroups;
    Text UniqueID;  // of this build of the resources
    Text EngineVersion;
    List<ResPublicLibraryCommit> ResPublicLibraryCommits;

    VersionInfo Clone() const { return *this; }
    // A key that is there already is logged and changes nothing.
    void Add(const Text& key, const VersionItemInfo& value);
    // Adds a group, or writes its bundles into the one that is there.
    void Refresh(const Text& key, const VersionItemInfo& value);

    // By the group's key. What is missing is null or empty; a missing hash or digest is logged as an error.
    const VersionItemInfo* GetVersionItemInfo(TextView key) const { return ResGroups.Find(key); }
    List<Text> GetAssetBundlesByKey(TextView key) const;
    const AssetBundleInfo* FindBundle(TextView key, TextView name) const;
    Text GetAssetBundleByKeyAndName(TextView key, TextView name) const;
    Text GetAssetBundleHash(TextView key, TextView name) const;
    Text GetAssetBundleMd5(TextView key, TextView name) const;

    // From the first group that has the bundle.
    const AssetBundleInfo* FindBundle(TextView name) const;
    bool GetAssetBundleFromOutside(TextView name) const;
    Text GetAssetBundleNameOutside(TextView name) const;
};

}  // namespace assets
