/*
 * Keeps one pool for each path and makes it on first request. A copy finds its way back by the
 * path that its pool wrote on it when it was lent. The timed return of a particle effect ends in
 * the same RecycleSceneObject as a return by hand.
 */
#include "game/framework/scene/scene_object_pool_manager.h"

#include "engine/motion/particles.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"

namespace framework {

SceneObjectPool& SceneObjectPoolManager::GetSceneObjectPool(TextView path, int initialSize) {
    if (auto* known = pools.Find(path)) return **known;
    auto pool = std::make_shared<SceneObjectPool>(path, root, initialSize);
    pools[path] = pool;
    return *pool;
}

void SceneObjectPoolManager::PreloadSceneObjectAsync(TextView path, int count, Function<void()> callback) {
    GetSceneObjectPool(path, 0).PreloadObjectAysnc(count, std::move(callback));
}

void SceneObjectPoolManager::RecycleSceneObject(Ref<Node> copy) {
    if (IsGone(copy)) return;
    Ref<SpawnedObjectInfo> info = copy->Get<SpawnedObjectInfo>();
    // Two cases fall through to the error: a node that was never lent, which has no info, and one
    // whose path has no pool here.
    if (auto* pool = info ? pools.Find(info->assetPath) : nullptr) return (*pool)->RecycleObject(copy);
    DebugUtil::LogError("There is no pool for {0}: it is destroyed", info ? info->assetPath : copy->Name());
    copy->Destroy();
}

void SceneObjectPoolManager::RecycleAllSpawnedObjects() {
    for (const Text& path : pools.Keys()) pools.at(path)->RecycleAllObjects();
}

void ParticleSystemDestroyer::DelayRecycle(float delayTime) { Start(PlayAndRecycle(delayTime)); }

// The effect is stopped before it goes back, while this component still holds it as lent.
Routine ParticleSystemDestroyer::PlayAndRecycle(float seconds) {
    PlayParticles(node);
    co_await Seconds(seconds);
    StopParticles(node);
    SceneObjectPoolManager::Instance().RecycleSceneObject(node);
}

}  // namespace framework
