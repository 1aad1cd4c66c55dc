/*
 * Opens bundles from the download folder as asset sources and counts by name how many users each
 * has. Opening reads the bundle through a CryptoStream and registers the source with Assets;
 * closing removes it again. The manager takes bundles that are already open, and closes them when
 * their count runs out, by force, or all together.
 */
#include "game/assets/legacy/on_memory_asset_bundle_manager.h"

#include "engine/assets/bundle.h"
#include "engine/scene/outside.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/version_info.h"
#include "game/assets/package/bundle_crypto.h"

namespace assets {

static std::unique_ptr<ByteStream> StreamOfBundle(TextView name) {
    return BundleCrypto::CryptoStream::Open(FilePathTools::GetBundleLoadPath(name));
}

// The source belongs to Assets from here on, and the bundle holds a plain pointer to it until
// Close. Without a source there is no bundle.
static std::shared_ptr<AssetBundle> AddBundle(TextView name, std::unique_ptr<AssetSource> opened) {
    AssetSource* source = Assets::Current().AddSource(std::move(opened));
    return source ? std::make_shared<AssetBundle>(Replace(name, "/", "_"), source) : nullptr;
}

std::shared_ptr<AssetBundle> AssetBundle::Open(TextView name) {
    return AddBundle(name, OpenBundle(StreamOfBundle(name)));
}

Task<std::shared_ptr<AssetBundle>> AssetBundle::OpenAside(Text name) {
    struct Read {
        std::unique_ptr<ByteStream> stream;
        std::unique_ptr<AssetSource> source;
    };
    // The shared Read takes the stream into the job and brings the source back. Only OpenBundle
    // runs aside; the file is opened before it, and the source is added to Assets after the wait.
    auto read = std::make_shared<Read>(StreamOfBundle(name));
    co_await Aside([read] { read->source = OpenBundle(std::move(read->stream)); });
    co_return AddBundle(name, std::move(read->source));
}

// The pointer is cleared in the same step, so IsOpen is false for everyone who still holds the
// bundle.
void AssetBundle::Close() { Assets::Current().RemoveSource(std::exchange(source, nullptr)); }

void OnMemoryAssetBundleManager::AddAssetBundle(const std::shared_ptr<AssetBundle>& assetBundle,
                                                const AssetBundleInfo& abInfo) {
    if (!assetBundle || !assetBundle->IsOpen()) return;
    // Without a name in the info it is rebuilt from the bundle's own, so "maps_1.ab" is filed as
    // "maps/1.ab".
    Text name = abInfo.AssetBundleName.IsEmpty() ? Replace(assetBundle->name, "_", "/") : abInfo.AssetBundleName;
    bundles.Add(name, {assetBundle->name, assetBundle});
}

std::shared_ptr<AssetBundle> OnMemoryAssetBundleManager::GetAssetBundle(TextView assetBundleName) {
    OnMemoryAssetBundle* open = bundles.Find(assetBundleName);
    if (!open) return nullptr;
    open->AddRef();
    return open->AssetBundle;
}

List<Text> OnMemoryAssetBundleManager::GetNoOnMemoryNames(const List<Text>& assetBundleNames) const {
    List<Text> absent;
    for (const Text& name : assetBundleNames)
        if (!CheckAssetBundleExists(name)) absent.push_back(name);
    return absent;
}

void OnMemoryAssetBundleManager::Unload(TextView assetBundleName, bool force) {
    OnMemoryAssetBundle* open = bundles.Find(assetBundleName);
    if (!open) return;
    // The count falls even when the bundle is forced shut. From 2 it goes to 1 and the bundle
    // stays open; one that was added and never asked for goes from 0 to -1 and is closed.
    open->Unload();
    if (open->RefCount > 0 && !force) return;
    open->AssetBundle->Close();
    bundles.erase(assetBundleName);
}

// Counts don't matter here: every bundle is closed, even if others still hold it.
void OnMemoryAssetBundleManager::Clear() {
    for (auto& [name, open] : bundles) open.AssetBundle->Close();
    bundles.clear();
}

}  // namespace assets
