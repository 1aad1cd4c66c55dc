/*
 * Lends out nodes from the host's pools and keeps a list of those that are out. Get adds to it,
 * and Release accepts only what it finds there.
 */
#include "game/second_game/framework/scene_object_pool.h"

#include "game/core/debug_util.h"
#include "game/framework/scene/scene_object_pool_manager.h"

namespace second_game {

namespace Brenvik {

Ref<Node> SceneObjectPool::Get(TextView templatePath, Ref<Node> parent, bool active) {
    SceneObjectPool& pool = Instance();
    if (pool.unavailableTemplates.Contains(templatePath)) return nullptr;
    Ref<Node> instance = SceneObjectPoolManager::Instance().SpawnSceneObject(templatePath);
    if (!instance) {
        // Clear does not take the path off this list, so it stays refused.
        pool.unavailableTemplates.push_back(templatePath);
        return nullptr;
    }
    instance->SetParent(parent, Keep::Local);
    instance->SetActive(active);
    // Nodes destroyed while they were out leave empty entries, which are dropped here.
    pool.handedOut.RemoveIf([](Ref<Node> other) { return !other; });
    pool.handedOut.push_back(instance);
    return instance;
}

bool SceneObjectPool::Release(Ref<Node> instance) {
    if (!instance) return false;
    // Leaves the list before it is recycled, so a second Release can't hand the same node back
    // twice.
    if (!Instance().handedOut.Remove(instance)) {
        DebugUtil::LogWarning("无法找到实例{0}的池子，请确保该SceneObject是由{1}.Get创建的，或该对象已被{2}。",
                              instance->Name(), "SceneObjectPool", "Release");
        return false;
    }
    SceneObjectPoolManager::Instance().RecycleSceneObject(instance);
    return true;
}

void SceneObjectPool::Clear(TextView templatePath) { SceneObjectPoolManager::Instance().ClearObjectPool(templatePath); }

}  // namespace Brenvik

}  // namespace second_game
