// The one loader through which the game gets assets by path. What is missing is none.
//
//     Ref<Template> shop = ResourcesManager::Instance().LoadResource<Template>("Prefabs/UI/Shop");
//     Ref<Sprite> coin = ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", "coin");
//
// Once the package is ready (package/zup_res.h) everything comes from there. Before, an asset a/b/icon comes from the
// bundle a/b.ab of the download folder if there is one, and else from the content folder.
#pragma once

#include "game/assets/asset_class.h"
#include "game/assets/legacy/on_memory_asset_bundle_manager.h"
#include "game/core/singletons.h"

namespace engine {
class Atlas;
class Sprite;
}  // namespace engine

namespace core {
struct DownloadFileEvent;
}

namespace assets {

class AssetBundleAsyncLoader;

class ResourcesManager : public Manager<ResourcesManager> {
    COMPONENT(ResourcesManager)
public:
    int bundleCacheDuration = 20;   // seconds until the bundles of a load are released, and between two sweeps
    int objectCacheDuration = 120;  // seconds that an asset stays in the cache
    bool alwaysCache = false;       // on: loads neither sweep the cache nor release their bundles
    bool useSdAtlas = false;        // on a weak device

    // -- Assets (resources_manager.cpp) --

    // With a deep path, the bundle is that of the folder above it.
    template <class T>
    Ref<T> LoadResource(TextView name, bool forceBundle = false, bool addToCache = true, TextView assetDeepPath = {}) {
        return AssetAs<T>(Load(name, AssetClass::Of<T>(), forceBundle, addToCache, assetDeepPath));
    }
    // The callback comes exactly once, possibly before the call returns.
    template <class T>
    void LoadResourceAsync(TextView name, Function<void(Ref<T>)> onFinished = {}, bool isAddCache = true,
                           bool isLoaderCache = true) {
        LoadAsync(name, AssetClass::Of<T>(), AssetClass::Taking(onFinished), isAddCache, isLoaderCache);
    }

    template <class T>
    void AddCache(TextView path, Ref<T> asset) {
        Remember(path, T::AssetType, asset);
    }
    // Forgets what has been cached for too long.
    void TryClearCache();
    void RemoveCacheByPath(TextView name);
    // Forgets what is cached under that path and gives its bundle back; with `free` it is unloaded too, also under
    // those who still use it.
    void ReleaseRes(TextView path, bool free = false);
    void ReleaseAtlas(TextView path, bool free = false) { ReleaseRes(path, free); }
    // Unloads all that nothing refers to.
    void UnLoadAllCache() { Assets::Current().UnloadUnused(); }
    // Forgets all assets and closes all bundles.
    void Clear();

    // For a class of assets that has no extensions yet.
    void RegisterTypeSuffix(AssetClass type, List<Text> suffixes);
    // Appends the name with each extension of the class.
    void AddSuffix(AssetClass type, TextView name, List<Text>& list) const;

    // -- Atlases (resources_manager_atlases.cpp) --

    // By its name, or the last part of it: content/sprites/NAME.xml, unless the atlas table has paths for it.
    Ref<Atlas> LoadSpriteAtlasVariant(TextView atlasName, bool forceBundle = false, bool ignoreErrorLog = false);
    Ref<Sprite> GetSpriteVariant(TextView atlasName, TextView spriteName, bool forceBundle = false,
                                 bool ignoreErrorLog = false);
    // The variant to load. None for an unknown atlas, and for one that is not downloaded: that is fetched then.
    Text GetExistingSpriteAtlasPath(TextView atlasName, bool ignoreErrorLog = false);
    // The bundle of the wanted variant.
    Text GetNormalSpriteAtlasPath(TextView atlasName) const;
    void UnloadSpriteAtlasByName(TextView atlasName);  // only forgets it
    void UnloadSpriteAtlasImmediateVariant(TextView atlasName);
    void UnloadSpriteAtlasImmediateExist(TextView atlasName) { UnloadSpriteAtlasImmediateVariant(atlasName); }

    // The same by searching folders, "SpriteAtlas/" first.
    void AddAtlasPrefix(TextView prefix) { atlasPrefixList.push_back(prefix); }
    Ref<Atlas> LoadSpriteAtlas(TextView name);
    // The callback comes for each folder that has it, or once with none.
    void LoadSpriteAtlasAsync(TextView name, Function<void(Ref<Atlas>)> onFinished = {});
    Ref<Sprite> GetSprite(TextView atlasPath, TextView spriteName);
    void UnloadSpriteAtlas(TextView name);  // only forgets it
    void UnloadSpriteAtlasImmediate(TextView name);

    List<Text> GetAllCachedAtlasName() const;
    // The bundle has changed: its atlases, and all else in it, are read anew. Who shows the old keeps it.
    void InvalidateAtlasByAbPath(TextView abFileName);

    // -- Bundles of the download folder (resources_manager_bundles.cpp) --

    using Loader = std::shared_ptr<AssetBundleAsyncLoader>;

    OnMemoryAssetBundleManager AssetBundleCache;

    // With all that it depends on; those that had to be opened are appended to `bundles`.
    std::shared_ptr<AssetBundle> LoadBundle(TextView path, List<Text>& bundles, int stackSizeForCheck = 0);
    // Gives a reference to each back, after bundleCacheDuration.
    Routine UnloadAssetbundle(List<Text> bundles);
    // Begins in the next frame. Null, for the handler too, when the version file doesn't know the bundle.
    Loader LoadAssetBundleAsync(TextView path, Function<void(AssetBundleAsyncLoader*)> handler = {},
                                bool isLoaderCache = true);

    // For the loaders.
    Loader CreateLoader(TextView abFileName, bool isLoaderCache = true);
    void Enqueue(Loader loader) { requestQueue.push_back(std::move(loader)); }
    void LoadComplete(const AssetBundleAsyncLoader& loader);
    void LoadError(const AssetBundleAsyncLoader& loader);

    void OnNotify(const DownloadFileEvent& event);
    void Frame() override;

private:
    static constexpr int MAX_REQUEST = 50;  // bundles that are read at once

    struct CacheObject {
        Ref<Asset> obj;
        TextView type;
        double time = 0;
    };

    void InitImmediately() override;
    Routine SweepPackage();
    TextView CacheKey(TextView path);
    Ref<Asset> Cached(TextView path, TextView type);
    void Remember(TextView path, TextView type, Ref<Asset> asset);
    Ref<Asset> Load(TextView name, AssetClass type, bool forceBundle, bool addToCache, TextView assetDeepPath);
    void LoadAsync(TextView name, AssetClass type, AssetCallback onFinished, bool isAddCache, bool isLoaderCache);

    Text PathOfVariant(TextView atlasName, const Text& hdPath, const Text& sdPath, bool ignoreErrorLog);
    Text PathOfLoadedAtlas(TextView atlasName);
    List<Text> PathsInAtlasFolders(TextView name) const;
    Ref<Atlas> LoadAtlasAt(const Text& path, bool forceBundle = false);

    static Text BundleOf(TextView path, TextView assetDeepPath = {});
    Ref<Asset> LoadWithoutPackage(TextView name, AssetClass type, bool forceBundle, TextView assetDeepPath);
    Ref<Asset> SubLoadResource(TextView path, AssetClass type, TextView assetDeepPath = {});
    void LoadAsyncWithoutPackage(TextView name, AssetClass type, AssetCallback onFinished, bool isLoaderCache);

    Map<Text, CacheObject> dicCacheObject;
    std::string cacheKey;  // kept, so that a cached load allocates nothing
    Map<Text, List<Text>> registeredSuffixes;

    Map<Text, Ref<Atlas>> loadedAtlasDict;  // by path
    Map<Text, Text> drawnAtlasPaths;        // by name, of those that are at hand and in no table
    List<Text> atlasPrefixList{"SpriteAtlas/"};

    int requestRemain = MAX_REQUEST;
    std::vector<Loader> newLoaders, requestQueue;
    Map<Text, Loader> loaderCache;
};

}  // namespace assets
