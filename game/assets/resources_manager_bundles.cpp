/*
 * Opens asset bundles with their dependencies and loads assets from them, at once or over several
 * frames. The direct way runs from LoadWithoutPackage through SubLoadResource to LoadBundle, which
 * recurses into the dependencies. The asynchronous way makes or reuses a loader that the next
 * Frame starts; Frame also serves requestQueue as long as requestRemain leaves a slot, and
 * LoadComplete or LoadError gives the slot back. Both ways put opened bundles into
 * AssetBundleCache, and a finished download removes the old one from it.
 */
#include "engine/base/files.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/asset_bundle_async_loader.h"
#include "game/assets/resources_manager.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/sdk_events.h"

namespace assets {

// The test is for more than this: a call at depth 6 still loads, and its dependencies at 7 are
// refused.
constexpr int MAX_DEPENDENCY_DEEP = 6;

// Without a download folder the content is all there is, and what that lacks is no fault of a bundle.
static bool HasDownloadFolder() { return Engine::Current().files.Exists(FilePathTools::persistentDataPath_Platform); }

// The bundle is named after the asset's own folder, unless assetDeepPath tells how deep the asset
// lies inside it: a/b/c/d with c/d gives a/b.ab. A match at 0 has no folder before it, and deep -
// 1 would wrap around.
Text ResourcesManager::BundleOf(TextView asked, TextView assetDeepPath) {
    Text path = AssetPath(asked);
    if (assetDeepPath.empty()) return FilePathTools::GetDirectoryName(path) + ".ab";
    size_t deep = path.View().find(AssetPath(assetDeepPath));
    if (deep == TextView::npos || deep == 0) throw Error(Format("{0} lies in no folder of {1}", assetDeepPath, asked));
    return Text(path.View().substr(0, deep - 1)) + ".ab";
}

Ref<Asset> ResourcesManager::LoadWithoutPackage(TextView name, AssetClass type, bool forceBundle,
                                                TextView assetDeepPath) {
    if (forceBundle || AssetConfigController::Instance().UseAssetBundle)
        return SubLoadResource(name, type, assetDeepPath);
    List<Text> candidates;
    AddSuffix(type, name, candidates);
    for (const Text& candidate : candidates)
        if (Ref<Asset> asset = SubLoadResource(candidate, type)) return asset;
    return nullptr;
}

Ref<Asset> ResourcesManager::SubLoadResource(TextView path, AssetClass type, TextView assetDeepPath) {
    List<Text> opened;
    // A bundle that does not open is no error yet, as the asset may be at hand without it. The
    // error is logged below if it is not.
    bool lacksBundle = HasDownloadFolder() && !LoadBundle(BundleOf(path, assetDeepPath), opened);
    // Holds just what this call opened, so a bundle that was already in the cache is not scheduled
    // for unloading here.
    if (!alwaysCache && !opened.empty()) Start(UnloadAssetbundle(opened));
    if (type.IsAtHand(path)) return Assets::Current().Load(type.name, path);
    if (lacksBundle) DebugUtil::LogError("Asset not found at path:{0}", AssetPath(path));
    return nullptr;
}

void ResourcesManager::LoadAsyncWithoutPackage(TextView name, AssetClass type, AssetCallback onFinished,
                                               bool isLoaderCache) {
    // Without bundles the whole load happens in this call, and onFinished runs before it returns.
    if (!AssetConfigController::Instance().UseAssetBundle) {
        Ref<Asset> asset = LoadWithoutPackage(name, type, false, {});
        if (!asset) DebugUtil::LogError("{0}.LoadResourceAsync, asset not found : {1}", "ResourcesManager", name);
        return onFinished(asset);
    }
    // Keeps a copy of the name, because the view may be gone by the time the loader reports.
    auto load = [name = Text(name), type, onFinished] {
        if (!type.IsAtHand(name)) return onFinished(nullptr);
        type.loadAsync(name, onFinished);
    };
    Text bundle = BundleOf(name);
    if (!HasDownloadFolder() || AssetBundleCache.GetAssetBundle(bundle)) return load();
    if (type.IsAtHand(name) && !FilePathTools::IsFileExists(bundle)) return load();
    LoadAssetBundleAsync(
        bundle,
        [load](AssetBundleAsyncLoader* loader) {
            // A null loader was logged in CreateLoader already. In either case load() still runs,
            // so onFinished gets its answer.
            if (loader && !loader->AssetBundle()) DebugUtil::LogError("LoadFromAssetBundle error: null, bundle = null");
            load();
        },
        isLoaderCache);
}

// Returns null if this bundle itself cannot be had; a dependency that fails is passed over. A
// cached bundle has its dependencies walked too, since they may have been unloaded on their own.
// Bundles opened during this walk are listed in bundles and skipped, which ends a cycle among
// them. Cached ones are not listed, so two of them that need each other go round until the depth
// limit.
std::shared_ptr<AssetBundle> ResourcesManager::LoadBundle(TextView path, List<Text>& bundles, int stackSizeForCheck) {
    if (stackSizeForCheck > MAX_DEPENDENCY_DEEP) {
        DebugUtil::LogWarning(
            "{0}.LoadBundle, path = {1}, dependency stack reach max count({2}, check if its a bad bundle strategy or a "
            "dead code cycle!)",
            "ResourcesManager", path, MAX_DEPENDENCY_DEEP);
        return nullptr;
    }
    AssetBundleInfo info = VersionManager::Instance().GetAssetBundleInfo(path);
    std::shared_ptr<AssetBundle> bundle = AssetBundleCache.GetAssetBundle(path);
    if (!bundle) {
        bundle = AssetBundle::Open(path);
        if (!bundle) return nullptr;
        bundles.push_back(path);
        if (info.AssetBundleName.IsEmpty()) info.AssetBundleName = path;  // its own name would lose every "_"
        AssetBundleCache.AddAssetBundle(bundle, info);
    }
    for (const Text& dependency : info.DependenciesBundleNames)
        if (!std::ranges::count(bundles, dependency)) LoadBundle(dependency, bundles, stackSizeForCheck + 1);
    return bundle;
}

// Takes the list by value, as the caller's own is gone when the wait ends.
Routine ResourcesManager::UnloadAssetbundle(List<Text> bundles) {
    co_await Seconds(float(bundleCacheDuration));
    for (const Text& name : bundles) AssetBundleCache.Unload(name, false);
}

ResourcesManager::Loader ResourcesManager::LoadAssetBundleAsync(TextView path,
                                                                Function<void(AssetBundleAsyncLoader*)> handler,
                                                                bool isLoaderCache) {
    Loader loader = CreateLoader(AssetPath(path), isLoaderCache);
    if (!loader) {
        handler(nullptr);
        return nullptr;
    }
    loader->onComplete.push_back(handler);
    // A kept loader that is asked for twice before the next Frame must not be started twice.
    if (!std::ranges::count(newLoaders, loader)) newLoaders.push_back(loader);
    return loader;
}

ResourcesManager::Loader ResourcesManager::CreateLoader(TextView abFileName, bool isLoaderCache) {
    if (Loader kept = loaderCache.Get(abFileName)) {
        if (kept->IsComplete() && !(kept->AssetBundle() && kept->AssetBundle()->IsOpen())) kept->OnBundleUnload();
        return kept;
    }
    AssetBundleInfo info = VersionManager::Instance().GetAssetBundleInfo(abFileName);
    if (info.AssetBundleName.IsEmpty()) {
        DebugUtil::LogError("### abInfo Error: ###{0}", abFileName);
        return nullptr;
    }
    auto loader = std::make_shared<AssetBundleAsyncLoader>(std::move(info));
    if (isLoaderCache) loaderCache[abFileName] = loader;
    return loader;
}

void ResourcesManager::Frame() {
    // The list is swapped out first, so a loader added from within Start() waits for the next call
    // instead of changing the list under the loop.
    for (const Loader& loader : std::exchange(newLoaders, {})) loader->Start();
    while (requestRemain > 0 && !requestQueue.empty()) {
        Loader loader = requestQueue.front();
        requestQueue.erase(requestQueue.begin());
        if (loader->IsComplete()) continue;
        // Taken before the load, which might end at once. With requestRemain at MAX_REQUEST,
        // LoadComplete would cap its + 1, and a decrement after that would lose a slot.
        --requestRemain;
        loader->LoadBundle();
    }
}

void ResourcesManager::LoadComplete(const AssetBundleAsyncLoader& loader) {
    requestRemain = std::min(requestRemain + 1, MAX_REQUEST);  // one that only reports again has taken none
    AssetBundleCache.AddAssetBundle(loader.AssetBundle(), loader.assetBundleInfo);
}

void ResourcesManager::LoadError(const AssetBundleAsyncLoader& loader) {
    DebugUtil::LogError("### Cant load AB : {0} ###", loader.assetBundleInfo.AssetBundleName);
    // Gives the slot back. Otherwise each failure would cost one for good, until Frame took
    // nothing more from the queue.
    LoadComplete(loader);
}

void ResourcesManager::OnNotify(const DownloadFileEvent& event) {
    if (event.stage != "finish") return;
    // Not left to InvalidateAtlasByAbPath, which ignores a name that does not end in .ab.
    AssetBundleCache.Unload(event.name, true);
    InvalidateAtlasByAbPath(event.name);
}

}  // namespace assets
