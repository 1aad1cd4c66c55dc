/*
 * Lends out copies of one template and takes them back. A copy moves from the free list to the
 * spawned list when it is lent, and back when it is returned. Park fills the free list, either at
 * once through Grow or later, when an asynchronous load has ended. The spawned list decides
 * whether a return is accepted.
 */
#include "game/framework/scene/scene_object_pool.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"

namespace framework {

namespace {

void ReportSecondReturn(const Node& copy) {
    const std::string rule(62, '#');
    DebugUtil::LogError(rule);
    DebugUtil::LogError("#### 试图重复归还对象:{0} ####", copy.Name());
    DebugUtil::LogError(rule);
}

}  // namespace

SceneObjectPool::SceneObjectPool(TextView assetPath, Ref<Node> parent, int initialSize)
    : assetPath(assetPath), parking(Node::Create(assetPath, parent)) {
    if (initialSize > 0) Grow(initialSize);
}

Ref<Node> SceneObjectPool::SpawnObject() {
    Ref<Node> copy = TakeFree();
    // A lost template isn't loaded again for each spawn. The mark goes when a preload finds the
    // template, or with ClearObject.
    if (!copy && !templateIsLost) {
        // A pool made with size 0 grows by 1, then 2, then 4; one made with 3 grows by 6 next.
        // Preloaded copies don't count, since Grow alone raises lastBatch.
        Grow(std::max(2 * lastBatch, 1));
        copy = TakeFree();
    }
    if (!copy) return nullptr;

    // Listed before OnSpawn runs, so that a copy given back from there is already known as lent.
    spawned.push_back(copy);
    bool isReady = Guarded("spawning from a pool", [&] {
        copy->GetOrAdd<SpawnedObjectInfo>()->assetPath = assetPath;
        copy->SetActive(true);
        if (PoolableComponent* poolable = copy->Get<PoolableComponent>()) poolable->OnSpawn();
    });
    return isReady ? copy : nullptr;
}

void SceneObjectPool::RecycleObject(Ref<Node> copy) {
    if (IsGone(copy)) return;
    // Taken off the list before OnDespawn, so a nested return of the same copy is refused and
    // can't park it twice.
    if (!spawned.Remove(copy)) return ReportSecondReturn(*copy);
    if (PoolableComponent* poolable = copy->Get<PoolableComponent>())
        Guarded("returning to a pool", [&] { poolable->OnDespawn(); });
    // OnDespawn may have destroyed the copy, so it is checked again before it is parked.
    if (IsGone(copy)) return;
    copy->SetActive(false);
    copy->SetParent(parking, Keep::Local);
    free.push_back(copy);
}

void SceneObjectPool::RecycleAllObjects() {
    // One copy may give others back as it goes.
    for (Ref<Node> copy : List(spawned))
        if (spawned.Contains(copy)) RecycleObject(copy);
}

void SceneObjectPool::PreloadObjectAysnc(int count, Function<void()> callback) {
    ResourcesManager::Instance().LoadResourceAsync<Template>(
        assetPath, [self = Ref(this), count, callback](Ref<Template> original) {
            if (self && self->Park(original, count)) callback();
        });
}

void SceneObjectPool::ClearObject() {
    // Each list is emptied before its copies are destroyed, so a return made meanwhile doesn't
    // find them there.
    for (List<Ref<Node>>* copies : {&free, &spawned})
        for (Ref<Node> copy : std::exchange(*copies, {}))
            if (copy) copy->Destroy();
    lastBatch = 0;
    templateIsLost = false;
}

// Copies that somebody else has destroyed are passed over.
Ref<Node> SceneObjectPool::TakeFree() {
    while (!free.empty()) {
        Ref<Node> copy = free.front();
        free.RemoveAt(0);
        if (!IsGone(copy)) return copy;
    }
    return nullptr;
}

void SceneObjectPool::Grow(int count) {
    // Lent copies that others destroyed never come back through RecycleObject, so they are dropped
    // here.
    spawned.RemoveIf(&IsGone);
    ResourcesManager& resources = ResourcesManager::Instance();
    Park(resources.LoadResource<Template>(assetPath, false, false), count);
    resources.ReleaseRes(assetPath);
    lastBatch = count;
}

bool SceneObjectPool::Park(Ref<Template> original, int count) {
    templateIsLost = !original;
    if (templateIsLost) {
        DebugUtil::LogError("The template of a pool is lost: {0}", assetPath);
        return false;
    }
    for (int i = 0; i < count; ++i) {
        Ref<Node> copy = original->Create(parking);
        copy->SetActive(false);
        free.push_back(copy);
    }
    return true;
}

}  // namespace framework
