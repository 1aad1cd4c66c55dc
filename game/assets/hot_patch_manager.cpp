#include "game/assets/hot_patch_manager.h"

#include "engine/base/ciphers.h"
#include "engine/base/strings.h"
#include "engine/patches/patches.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/core/settings/configuration_controller.h"

namespace assets {

namespace {

struct LoadedPatches : Singleton<LoadedPatches> {
    std::optional<Patches> patches;
};

Text PatchResourcePath(TextView name) { return Text(HotPatchManager::ASSET_PATH) + "/" + name; }

// Nothing of it stays loaded, so that the next Init reads what has arrived meanwhile.
std::optional<Bytes> TakePatchResource(TextView name) {
    Ref<TextAsset> asset = HotPatchManager::LoadAsset(name);
    if (!asset) return std::nullopt;
    Bytes content = asset->content;
    ResourcesManager::Instance().ReleaseRes(PatchResourcePath(name), true);
    return content;
}

}  // namespace

void HotPatchManager::Init() {
    Clear();
    std::optional<Bytes> list = TakePatchResource(PATCH_LIST);
    if (!list) return;
    Patches& patches = LoadedPatches::Instance().patches.emplace(
        FromBase64(ConfigurationController::Instance().PatchPublicKey).value_or(""));
    for (const Text& name : Split(*list, "\n", EmptyPieces::Drop)) {
        if (std::optional<Bytes> patch = TakePatchResource(name))
            patches.Load(Replace(name, ".patch", ""), *patch);
        else
            DebugUtil::LogError("The patch {0} is listed but missing", name);
    }
}

void HotPatchManager::Clear() { LoadedPatches::Instance().patches.reset(); }

Ref<TextAsset> HotPatchManager::LoadAsset(TextView name) {
    return ResourcesManager::Instance().LoadResource<TextAsset>(PatchResourcePath(name));
}

}  // namespace assets
