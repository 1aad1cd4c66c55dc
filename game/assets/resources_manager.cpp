#include "game/assets/resources_manager.h"

#include "engine/draw/atlas.h"
#include "game/core/debug_util.h"

namespace assets {

Ref<Atlas> ResourcesManager::LoadSpriteAtlasVariant(TextView atlasName, bool forceBundle, bool ignoreErrorLog) {
    Text path = "sprites/" + AssetPath(atlasName.substr(atlasName.rfind('/') + 1));
    if (ignoreErrorLog && !Assets::Current().HasFile(path + ".atlas")) return nullptr;
    return LoadResource<Atlas>(path, forceBundle);
}

Ref<Sprite> ResourcesManager::GetSpriteVariant(TextView atlasName, TextView spriteName, bool forceBundle,
                                               bool ignoreErrorLog) {
    Ref<Atlas> atlas = LoadSpriteAtlasVariant(atlasName, forceBundle, ignoreErrorLog);
    if (atlas && atlas->Has(spriteName)) return atlas->Find(spriteName);
    if (!ignoreErrorLog)
        DebugUtil::LogError(atlas ? "sprite load error, atlas : {0}, sprite name : {1}" : "sprite load error:{0}:{1}",
                            atlasName, spriteName);
    return nullptr;
}

void ResourcesManager::AddCache(TextView path, Ref<Asset> asset) {
    if (asset) cache[AssetPath(path)] = asset;
}

void ResourcesManager::ReleaseRes(TextView path, bool free) {
    auto entry = cache.extract(AssetPath(path));
    if (entry && free) Assets::Current().Unload(entry.mapped());
}

}  // namespace assets
