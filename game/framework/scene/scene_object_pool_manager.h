// Short-lived things (effects, flying icons, bubbles) are borrowed and given back, not made and destroyed. There is one
// pool for each template's path.
//
//     Ref<Node> sparks = SceneObjectPoolManager::Instance().SpawnSceneObject("effects/sparks");
//     sparks->SetParent(dish, Keep::Local);
//     sparks->GetOrAdd<ParticleSystemDestroyer>()->DelayRecycle(2);      // or RecycleSceneObject(sparks)
#pragma once

#include "game/core/singletons.h"
#include "game/framework/scene/scene_object_pool.h"

namespace framework {

class SceneObjectPoolManager : public Singleton<SceneObjectPoolManager> {
public:
    // "ObjectPoolRoot", below which the free copies are parked.
    Ref<Node> Root() const { return root; }
    // The size counts only for a pool that is new. Paths compare exactly.
    SceneObjectPool& GetSceneObjectPool(TextView path, int initialSize);

    // None when the template is missing.
    Ref<Node> SpawnSceneObject(TextView path) { return GetSceneObjectPool(path, 1).SpawnObject(); }
    void PreloadSceneObjectAsync(TextView path, int count, Function<void()> callback = {});
    // What belongs to no pool is destroyed, with an error in the log. None is harmless.
    void RecycleSceneObject(Ref<Node> copy);
    void RecycleAllSpawnedObjects();
    // Destroys all copies of that path, also those that are out.
    void ClearObjectPool(TextView path) { GetSceneObjectPool(path, 0).ClearObject(); }

private:
    Ref<Node> root = Node::Create("ObjectPoolRoot");
    Map<Text, std::shared_ptr<SceneObjectPool>> pools;
};

// On a pooled particle effect.
class ParticleSystemDestroyer : public Component {
    COMPONENT(ParticleSystemDestroyer)
public:
    // Plays the effect, and gives it back after so many game seconds, unless it is hidden before.
    void DelayRecycle(float delayTime);

private:
    Routine PlayAndRecycle(float seconds);
};

}  // namespace framework
