/*
 * Loads assets by path behind a cache that forgets them by age. Load and LoadAsync look in the
 * cache first, then ask ZupRes when the package is ready and the older bundle loading when it
 * isn't, and Remember the result if the caller wants that. Old entries go in TryClearCache, which
 * runs at a load that misses and in SweepPackage, the routine that InitImmediately starts.
 */
#include "game/assets/resources_manager.h"

#include "engine/scene/engine.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/package/zup_res.h"
#include "game/core/events/sdk_events.h"

namespace assets {

void ResourcesManager::InitImmediately() {
    EventManager::Instance().Subscribe(this, &ResourcesManager::OnNotify);
    AssetConfigController::Instance().UseAssetBundle = true;
    Start(SweepPackage());
}

Routine ResourcesManager::SweepPackage() {
    while (true) {
        // The wait is in real seconds, while the cache ages by the game's clock. With alwaysCache
        // on, unused assets are still unloaded.
        co_await RealSeconds(bundleCacheDuration);
        if (!alwaysCache) TryClearCache();
        ZupRes::UnloadUnusedAssets();
    }
}

// Holds until the next call.
TextView ResourcesManager::CacheKey(TextView path) {
    cacheKey = path;
    // Only A to Z are lowered: "UI\Shop" becomes "ui/shop", other letters stay.
    for (char& c : cacheKey) c = c == '\\' ? '/' : c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
    return cacheKey;
}

Ref<Asset> ResourcesManager::Cached(TextView path, TextView type) {
    const CacheObject* entry = dicCacheObject.Find(CacheKey(path));
    // The key holds no class, so one path has one entry: asking for another class misses, and
    // remembering that one replaces the first.
    return entry && entry->type == type && entry->obj && !entry->obj->IsReplaced() ? entry->obj : nullptr;
}

void ResourcesManager::Remember(TextView path, TextView type, Ref<Asset> asset) {
    if (asset) dicCacheObject[CacheKey(path)] = {asset, type, Engine::Current().clock.gameTime};
}

Ref<Asset> ResourcesManager::Load(TextView name, AssetClass type, bool forceBundle, bool addToCache,
                                  TextView assetDeepPath) {
    if (Ref<Asset> cached = Cached(name, type.name)) return cached;
    if (!alwaysCache) TryClearCache();
    Ref<Asset> loaded;
    Guarded("a load failed", [&] {
        loaded = ZupRes::Ready() ? ZupRes::LoadDetached(name, type)
                                 : LoadWithoutPackage(name, type, forceBundle, assetDeepPath);
    });
    if (addToCache) Remember(name, type.name, loaded);
    return loaded;
}

void ResourcesManager::LoadAsync(TextView name, AssetClass type, AssetCallback onFinished, bool isAddCache,
                                 bool isLoaderCache) {
    if (Ref<Asset> cached = Cached(name, type.name)) return onFinished(cached);
    if (!alwaysCache) TryClearCache();
    auto onLoaded = [self = Ref(this), name = Text(name), type, onFinished, isAddCache](Ref<Asset> loaded) {
        // The manager may be gone by the time the load ends; the callback is called all the same.
        if (self && isAddCache) self->Remember(name, type.name, loaded);
        onFinished(loaded);
    };
    if (ZupRes::Ready())
        ZupRes::LoadDetachedAsync(name, type, onLoaded);
    else
        LoadAsyncWithoutPackage(name, type, onLoaded, isLoaderCache);
}

void ResourcesManager::TryClearCache() {
    // Counted from storing, as a hit doesn't renew the time. With 120 seconds, an entry of time
    // 100 stays at 220 and goes at 221.
    double oldest = Engine::Current().clock.gameTime - objectCacheDuration;
    dicCacheObject.RemoveIf([oldest](const auto& entry) { return entry.value.time < oldest; });
}

void ResourcesManager::RemoveCacheByPath(TextView name) { dicCacheObject.erase(CacheKey(name)); }

void ResourcesManager::ReleaseRes(TextView path, bool free) {
    const CacheObject* entry = dicCacheObject.Find(CacheKey(path));
    if (!entry) return;
    // Taken before the entry is erased, which would leave `entry` dangling.
    Ref<Asset> asset = entry->obj;
    RemoveCacheByPath(path);
    if (free) Assets::Current().Unload(asset);
    AssetBundleCache.Unload(BundleOf(path), false);
}

void ResourcesManager::Clear() {
    // The cache goes first, since its references would keep the assets from being unused.
    dicCacheObject.clear();
    AssetBundleCache.Clear();
    ZupRes::UnloadUnusedAssets();
}

void ResourcesManager::RegisterTypeSuffix(AssetClass type, List<Text> suffixes) {
    if (type.Suffixes().empty()) registeredSuffixes.Add(type.name, std::move(suffixes));
}

void ResourcesManager::AddSuffix(AssetClass type, TextView name, List<Text>& list) const {
    for (const Text& suffix : registeredSuffixes.Get(type.name, type.Suffixes())) list.push_back(Text(name) + suffix);
}

}  // namespace assets
