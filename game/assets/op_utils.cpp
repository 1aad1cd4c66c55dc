/*
 * Hands art back to ResourcesManager: a single asset by its path in lower case, and a sprite atlas
 * by its name, once a path for it has been found.
 */
#include "game/assets/op_utils.h"

#include "engine/base/strings.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"

namespace assets {

void OpUtils::UnloadObjFromBundleManager(TextView path) {
    if (path.empty()) return;
    try {
        ResourcesManager::Instance().ReleaseRes(ToLower(path), true);
    } catch (const std::exception& failure) {
        DebugUtil::LogError("{0}", path);
        DebugUtil::LogError("{0}", failure.what());
    }
}

void OpUtils::UnloadSpriteAtlas(TextView atlasName) {
    ResourcesManager& resources = ResourcesManager::Instance();
    // Asked for before the atlas is unloaded by name, as ReleaseAtlas needs the path afterwards.
    Text path = resources.GetExistingSpriteAtlasPath(atlasName, true);
    if (path.IsEmpty()) return;  // a screen without art of its own
    resources.UnloadSpriteAtlasByName(atlasName);
    resources.ReleaseAtlas(path);
}

}  // namespace assets
