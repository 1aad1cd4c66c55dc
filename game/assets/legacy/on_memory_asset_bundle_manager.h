// The bundles of the download folder that are open, and how many want each to stay so.
#pragma once

#include "engine/assets/assets.h"
#include "engine/base/map.h"
#include "engine/scene/task.h"
#include "game/rooms.h"

namespace assets {

struct AssetBundleInfo;

// While it is open, its files lie over the content. What was loaded from it outlives it.
class AssetBundle {
public:
    // By its name in the download folder ("maps/1.ab"); null when there is no whole bundle of that name.
    static std::shared_ptr<AssetBundle> Open(TextView name);
    // The same, while the frames go on.
    static Task<std::shared_ptr<AssetBundle>> OpenAside(Text name);
    AssetBundle(Text name, AssetSource* source) : name(std::move(name)), source(source) {}

    bool IsOpen() const { return source; }
    void Close();

    const Text name;  // with "_" for "/"

private:
    AssetSource* source;
};

struct OnMemoryAssetBundle {
    Text AssetBundleName;
    std::shared_ptr<assets::AssetBundle> AssetBundle;
    int RefCount = 0;

    void AddRef() { ++RefCount; }
    void Unload() { --RefCount; }
};

class OnMemoryAssetBundleManager {
public:
    // Without a reference. A name that is present keeps its bundle.
    void AddAssetBundle(const std::shared_ptr<AssetBundle>& assetBundle, const AssetBundleInfo& abInfo);
    // Null, or the bundle with one more reference.
    std::shared_ptr<AssetBundle> GetAssetBundle(TextView assetBundleName);
    bool CheckAssetBundleExists(TextView assetBundleName) const { return bundles.contains(assetBundleName); }
    List<Text> GetNoOnMemoryNames(const List<Text>& assetBundleNames) const;
    // Gives a reference back, and closes the bundle when none is left or by force.
    void Unload(TextView assetBundleName, bool force);
    void Clear();

private:
    Map<Text, OnMemoryAssetBundle> bundles;
};

}  // namespace assets
