/*
 * Turns an atlas name into a path, loads the atlas from it and hands out its sprites, by two
 * separate routes. The Variant methods take an HD and an SD path from the atlas table and fall
 * back on a drawn atlas below sprites/, while the others try the name in the folders of
 * atlasPrefixList. Both routes share loadedAtlasDict, which is keyed by the resolved path and not
 * by the name, so unloading has to work out a path just as loading does.
 */
#include "engine/base/strings.h"
#include "engine/draw/atlas.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/package/zup_res.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/core/settings/atlas_config_controller.h"

namespace assets {

static Text DrawnAtlasPath(TextView atlasName) { return Text("sprites/") + FilePathTools::GetFileName(atlasName); }

// Asks the remembered drawn paths first, then the table, then looks below sprites/. Just a drawn
// atlas that is at hand is remembered, because the answer of PathOfVariant can change with
// useSdAtlas or when a download ends. An empty result means unknown or not downloaded yet.
Text ResourcesManager::GetExistingSpriteAtlasPath(TextView atlasName, bool ignoreErrorLog) {
    if (const Text* known = drawnAtlasPaths.Find(atlasName)) return *known;
    if (const AtlasPathNode* row = AtlasConfigController::Instance().GetAtlasPath(atlasName))
        return PathOfVariant(atlasName, row->HdPath, row->SdPath, ignoreErrorLog);

    Text path = DrawnAtlasPath(atlasName);
    if (AssetClass::Of<Atlas>().IsAtHand(path)) return drawnAtlasPaths[atlasName] = path;
    if (ZupRes::Exists<Atlas>(path)) return PathOfVariant(atlasName, path, path, ignoreErrorLog);
    if (!ignoreErrorLog) DebugUtil::LogError("SpriteAtlas Path Error:{0}", atlasName);
    return {};
}

// Until ZupRes is ready, the SD path is the fallback and comes back unchecked, so loading from it
// may still fail. After that a path must be available to be returned: if HD is wanted and just SD
// is there, SD is used and no download starts. With nothing usable the wanted one is fetched and
// the result is empty, so the caller has to ask again later. ignoreErrorLog silences the message,
// not the download.
Text ResourcesManager::PathOfVariant(TextView atlasName, const Text& hdPath, const Text& sdPath, bool ignoreErrorLog) {
    if (!ZupRes::Ready()) {
        bool hasHd = FilePathTools::IsFileExists(BundleOf(hdPath)) || AssetClass::Of<Atlas>().IsAtHand(hdPath);
        return hasHd && !useSdAtlas ? hdPath : sdPath;
    }
    if (!useSdAtlas && ZupRes::IsAvailable<Atlas>(hdPath)) return hdPath;
    if (ZupRes::IsAvailable<Atlas>(sdPath)) return sdPath;
    ZupRes::DownloadInBackground<Atlas>(useSdAtlas ? sdPath : hdPath);
    if (!ignoreErrorLog) DebugUtil::LogWarning("[ZupRes] 图集 {0} 所在的包还没下载，已在后台下载", atlasName);
    return {};
}

Text ResourcesManager::GetNormalSpriteAtlasPath(TextView atlasName) const {
    const AtlasPathNode* row = AtlasConfigController::Instance().GetAtlasPath(atlasName);
    return BundleOf(!row ? DrawnAtlasPath(atlasName) : useSdAtlas ? row->SdPath : row->HdPath);
}

Ref<Atlas> ResourcesManager::LoadAtlasAt(const Text& path, bool forceBundle) {
    if (Ref<Atlas> loaded = loadedAtlasDict.Get(path)) return loaded;
    Ref<Atlas> atlas = LoadResource<Atlas>(path, forceBundle);
    // A failed load is not stored, so the next call tries again.
    if (atlas) loadedAtlasDict[path] = atlas;
    return atlas;
}

Ref<Atlas> ResourcesManager::LoadSpriteAtlasVariant(TextView atlasName, bool forceBundle, bool ignoreErrorLog) {
    Text path = GetExistingSpriteAtlasPath(atlasName, ignoreErrorLog);
    if (path.IsEmpty()) {
        // Once ZupRes is ready, an empty path may just mean a download under way, and this message
        // would mislead.
        if (!ignoreErrorLog && !ZupRes::Ready()) DebugUtil::LogError("The atlas table has no atlas {0}", atlasName);
        return nullptr;
    }
    Ref<Atlas> atlas = LoadAtlasAt(path, forceBundle);
    if (!atlas && !ignoreErrorLog) DebugUtil::LogError("The atlas {0} was not found in the atlas list", path);
    return atlas;
}

Ref<Sprite> ResourcesManager::GetSpriteVariant(TextView atlasName, TextView spriteName, bool forceBundle,
                                               bool ignoreErrorLog) {
    Ref<Atlas> atlas = LoadSpriteAtlasVariant(atlasName, forceBundle, ignoreErrorLog);
    Ref<Sprite> sprite = atlas && atlas->Has(spriteName) ? atlas->Find(spriteName) : nullptr;
    if (!sprite && !ignoreErrorLog)
        DebugUtil::LogError(atlas ? "sprite load error, atlas : {0}, sprite name : {1}" : "sprite load error:{0}:{1}",
                            atlasName, spriteName);
    return sprite;
}

Text ResourcesManager::PathOfLoadedAtlas(TextView atlasName) {
    Text path = GetExistingSpriteAtlasPath(atlasName);
    if (path.IsEmpty()) DebugUtil::LogWarning("The atlas table has no atlas {0}", atlasName);
    return path;
}

void ResourcesManager::UnloadSpriteAtlasByName(TextView atlasName) {
    loadedAtlasDict.erase(PathOfLoadedAtlas(atlasName));
}

void ResourcesManager::UnloadSpriteAtlasImmediateVariant(TextView atlasName) {
    Text path = PathOfLoadedAtlas(atlasName);
    if (loadedAtlasDict.erase(path)) ReleaseAtlas(path, true);
}

// The order of atlasPrefixList is the order of search, so in LoadSpriteAtlas the first folder that
// has the atlas wins. SD is a suffix here and not a table column: hero becomes hero.SD.
List<Text> ResourcesManager::PathsInAtlasFolders(TextView name) const {
    List<Text> paths;
    for (const Text& prefix : atlasPrefixList)
        paths.push_back(FilePathTools::NormalizeDirectory(prefix) + name + (useSdAtlas ? ".SD" : ""));
    return paths;
}

Ref<Atlas> ResourcesManager::LoadSpriteAtlas(TextView name) {
    for (const Text& path : PathsInAtlasFolders(name))
        if (Ref<Atlas> atlas = LoadAtlasAt(path)) return atlas;
    DebugUtil::LogError("The atlas {0}{1} is in none of the atlas folders", name, useSdAtlas ? ".SD" : "");
    return nullptr;
}

void ResourcesManager::LoadSpriteAtlasAsync(TextView name, Function<void(Ref<Atlas>)> onFinished) {
    auto foldersLeft = std::make_shared<int>(atlasPrefixList.size());
    for (const Text& path : PathsInAtlasFolders(name)) {
        if (Ref<Atlas> loaded = loadedAtlasDict.Get(path)) return onFinished(loaded);
        LoadResourceAsync<Atlas>(path, [self = Ref(this), path, foldersLeft, onFinished](Ref<Atlas> atlas) {
            if (atlas) self->loadedAtlasDict[path] = atlas;
            // A hit does not lower the count, so null is passed on just when every folder has
            // missed. Three misses count 2, 1, 0 and the last one reports; one hit and two misses
            // stop at 1.
            if (atlas || --*foldersLeft == 0) onFinished(atlas);
        });
    }
}

Ref<Sprite> ResourcesManager::GetSprite(TextView atlasPath, TextView spriteName) {
    if (Ref<Atlas> atlas = LoadSpriteAtlas(atlasPath)) return atlas->Find(spriteName);
    DebugUtil::LogError("sprite load error:{0}:{1}", atlasPath, spriteName);
    return nullptr;
}

void ResourcesManager::UnloadSpriteAtlas(TextView name) {
    // The name does not tell which folder the atlas came from, so its path in each of them is
    // dropped.
    for (const Text& path : PathsInAtlasFolders(name)) loadedAtlasDict.erase(path);
}

void ResourcesManager::UnloadSpriteAtlasImmediate(TextView name) {
    for (const Text& path : PathsInAtlasFolders(name))
        if (loadedAtlasDict.erase(path)) ReleaseAtlas(path, true);
}

List<Text> ResourcesManager::GetAllCachedAtlasName() const {
    List<Text> names;
    for (const auto& [path, atlas] : loadedAtlasDict) names.push_back(FilePathTools::GetFileName(path));
    return names;
}

void ResourcesManager::InvalidateAtlasByAbPath(TextView abFileName) {
    if (!EndsWith(abFileName, ".ab")) return;
    // The final slash keeps neighbours out: ui/icons.ab gives ui/icons/, which does not match an
    // atlas in ui/icons2/.
    Text folder = AssetPath(abFileName.substr(0, abFileName.size() - 3)) + "/";
    // Goes over the keys, since erasing from the map while iterating over it would break the
    // iteration.
    for (const Text& path : loadedAtlasDict.Keys()) {
        if (!StartsWith(AssetPath(path), folder)) continue;
        loadedAtlasDict.erase(path);
        RemoveCacheByPath(path);
        // An atlas deeper in the folder can have a bundle of its own, so this need not be the one
        // unloaded after the loop.
        AssetBundleCache.Unload(BundleOf(path), true);
    }
    AssetBundleCache.Unload(abFileName, true);
    Assets::Current().ReplaceBelow(folder);
}

}  // namespace assets
