// The one loader through which the game gets assets by path. What is missing is none, with a line in the log.
//
//     Ref<Template> shop = ResourcesManager::Instance().LoadResource<Template>("Prefabs/UI/Shop");
//     Ref<Sprite> coin = ResourcesManager::Instance().GetSpriteVariant("icons", "coin");
//
// It knows only the built-in assets yet: no packages, no bundles and no table of atlases.
#pragma once

#include "engine/assets/assets.h"
#include "game/core/singletons.h"

namespace engine {
class Atlas;
class Sprite;
}  // namespace engine

namespace assets {

class ResourcesManager : public Manager<ResourcesManager> {
    COMPONENT(ResourcesManager)
public:
    bool alwaysCache = true;  // off: the cache may be cleared before a load
    bool useSdAtlas = false;  // on a weak device

    template <class T>
    Ref<T> LoadResource(TextView name, [[maybe_unused]] bool forceBundle = false, bool addToCache = true,
                        [[maybe_unused]] TextView assetDeepPath = {}) {
        Ref<T> loaded = Assets::Current().Load<T>(name);
        if (addToCache) AddCache(name, loaded);
        return loaded;
    }
    // The callback comes exactly once, possibly before the call returns.
    template <class T>
    void LoadResourceAsync(TextView name, Function<void(Ref<T>)> onFinished = {}, bool isAddCache = true,
                           [[maybe_unused]] bool isLoaderCache = true) {
        Assets::Current().Load<T>(name, [self = Ref(this), name = Text(name), onFinished, isAddCache](Ref<T> loaded) {
            if (self && isAddCache) self->AddCache(name, loaded);
            onFinished(loaded);
        });
    }

    Ref<Atlas> LoadSpriteAtlasVariant(TextView atlasName, bool forceBundle = false, bool ignoreErrorLog = false);
    Ref<Sprite> GetSpriteVariant(TextView atlasName, TextView spriteName, bool forceBundle = false,
                                 bool ignoreErrorLog = false);

    void AddCache(TextView path, Ref<Asset> asset);
    // Forgets what is cached under that path; with `free` it is unloaded too, also under those who still use it.
    void ReleaseRes(TextView path, bool free = false);
    // Unloads all that nothing refers to.
    void UnLoadAllCache() { Assets::Current().UnloadUnused(); }

private:
    std::unordered_map<Text, Ref<Asset>> cache;
};

}  // namespace assets
