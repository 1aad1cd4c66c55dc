/*
 * Two pools keep nodes copied from templates so that they can be used again. The first decides by
 * numbers: what is released is parked or destroyed on the spot, according to the free and total
 * capacities. The second decides by time: what is handed back waits in a queue with the time it
 * was parked, and a sweep destroys what has waited too long, down to the pool's least. Both hang
 * parked nodes, switched off, below a node of their own, and both drop references to nodes that
 * were destroyed elsewhere.
 */
#include "game/merge/common/object_pools.h"

#include "engine/assets/template.h"
#include "engine/motion/tween.h"
#include "engine/scene/engine.h"
#include "game/assets/resources_manager.h"
#include "game/core/collections/collections.h"
#include "game/merge/event/merge_activity_model.h"

namespace merge {

constexpr float PoolSweepSeconds = 5, PoolTimeoutSeconds = 120;
constexpr int FlyingIconsKept = 3;

static Ref<Node> CopyOfTemplate(const Text& path, Ref<Node> parent) {
    Ref<Template> model = path.IsEmpty() ? nullptr : ResourcesManager::Instance().LoadResource<Template>(path);
    return model ? model->Create(parent) : nullptr;
}

// --- by capacity -----------------------------------------------------------------------------------------------------

void SimpleSceneObjectPool::SetCapacity(const Text& path, int free, int total) {
    sharePoolDict[path].freeCapacity = free;
    sharePoolDict[path].totalCapacity = total;
}

Ref<Node> SimpleSceneObjectPool::Make(const Text& path) {
    Ref<Node> made = CopyOfTemplate(path, root);
    return sharePoolDict[path].all.emplace_back(made ? made : Node::Create("Pooled", root));
}

// Make does not switch the node off, and neither does this, so hiding a node made ahead is left to
// `setUp`.
void SimpleSceneObjectPool::CreateCache(const Text& path, const Function<void(Ref<Node>)>& setUp, int count) {
    List<Ref<Node>>& parked = sharePoolDict[path].parked;
    while (parked.size() < count) setUp(parked.emplace_back(Make(path)));
}

Ref<Node> SimpleSceneObjectPool::Create(const Text& path) {
    List<Ref<Node>>& parked = sharePoolDict[path].parked;
    if (parked.empty()) return Make(path);
    Ref<Node> object = parked.back();
    parked.pop_back();
    object->SetActive(true);
    return object;
}

bool SimpleSceneObjectPool::Release(Ref<Node> object) {
    if (!object) return true;
    for (auto& [path, pool] : sharePoolDict) {
        if (!root || !pool.all.Contains(object)) continue;
        // Destroyed nodes go first, or they would count towards the total capacity and have live
        // ones thrown away.
        pool.all.RemoveIf([](Ref<Node> known) { return !known; });
        // Both limits must be reached. With the defaults of 10 and 15, a node that comes back to
        // 10 parked and 14 known is still parked; with 15 known it is destroyed.
        if (pool.parked.size() >= pool.freeCapacity && pool.all.size() >= pool.totalCapacity) {
            pool.all.Remove(object);
            break;
        }
        object->SetActive(false);
        object->SetParent(root, Keep::Local);
        pool.parked.push_back(object);
        return false;
    }
    // Reached by a node over the capacities and by one that no pool knows, such as one that was
    // out when its pool was cleared.
    object->Destroy();
    return true;
}

void SimpleSceneObjectPool::Clear(const Text& path) {
    for (Ref<Node> object : sharePoolDict[path].parked)
        if (object) object->Destroy();
    sharePoolDict.erase(path);
}

void SimpleSceneObjectPool::ClearAll() {
    // Clear erases from the map, so the loop runs over the keys and not over the map itself.
    for (const Text& path : sharePoolDict.Keys()) Clear(path);
}

// --- by time ---------------------------------------------------------------------------------------------------------

Text ObjectPoolName::MergeItem() { return Activity().GetResFolder() + "/MergeItem"; }

void KD4ObjectPoolManager::Created() {
    CallEvery(this, PoolSweepSeconds, PoolSweepSeconds, &KD4ObjectPoolManager::Sweep);
}

void KD4ObjectPoolManager::InitPool() {
    // The name holds the running event's folder, so a pool made during one event is not found
    // under the name that another folder gives.
    CreatePool(ObjectPoolName::MergeItem(), FlyingIconsKept);
    CreatePool(ObjectPoolName::CommonHintStars, 0);
}

void KD4ObjectPoolManager::CreatePool(const Text& name, int least) {
    if (!subPoolCache.Add(name, {.least = least, .freeQueue = {}, .inUse = {}})) return;
    for (int i = 0; i < least; ++i)
        if (Ref<Node> object = CopyOfTemplate(name, node)) Park(subPoolCache[name], object);
}

void KD4ObjectPoolManager::Park(SubPool& pool, Ref<Node> object) {
    object->SetActive(false);
    object->SetParent(node, Keep::Nothing);
    // Added at the back with the present time, so the queue stays sorted by age with the oldest in
    // front. Sweep relies on that order.
    pool.freeQueue.push_back({object, Engine::Current().clock.realTime});
}

Ref<Node> KD4ObjectPoolManager::Spawn(const Text& name) {
    SubPool* pool = subPoolCache.Find(name);
    if (!pool) return nullptr;
    // The one parked longest goes out first. It still hangs below the manager, so the caller has
    // to move it to where it is wanted.
    Ref<Node> object = pool->freeQueue.empty() ? CopyOfTemplate(name, node) : pool->freeQueue.front().object;
    if (!pool->freeQueue.empty()) pool->freeQueue.RemoveAt(0);
    if (!object) return nullptr;
    object->SetActive(true);
    pool->inUse.push_back(object);
    return object;
}

void KD4ObjectPoolManager::DeSpawn(const Text& name, Ref<Node> object) {
    SubPool* pool = subPoolCache.Find(name);
    // Taking it off the list in use comes first: a second call for the same node finds nothing
    // there, so no node is parked twice.
    if (pool && pool->inUse.Remove(object) && object) Park(*pool, object);
}

void KD4ObjectPoolManager::Sweep() {
    double now = Engine::Current().clock.realTime;
    for (auto& [name, pool] : subPoolCache) {
        pool.inUse.RemoveIf([](Ref<Node> object) { return !object; });
        // Looking at the front is enough, since all behind it were parked later. With a least of 3
        // and 5 parked, at most two go, each after more than 120 seconds.
        while (pool.freeQueue.size() > pool.least && now - pool.freeQueue.front().since > PoolTimeoutSeconds) {
            pool.freeQueue.front().object->Destroy();
            pool.freeQueue.RemoveAt(0);
        }
    }
}

void KD4ObjectPoolManager::ClosePool(const Text& name) {
    SubPool* pool = subPoolCache.Find(name);
    if (!pool) return;
    // The parked ones join those in use, so that one loop destroys both. The emptied entry stays
    // in the map with its least, and a later Spawn makes a fresh copy.
    for (const Parked& parked : std::exchange(pool->freeQueue, {})) pool->inUse.push_back(parked.object);
    for (Ref<Node> object : std::exchange(pool->inUse, {}))
        if (object) object->Destroy();
    ResourcesManager::Instance().ReleaseRes(name);
}

void KD4ObjectPoolManager::DestoryPool() {
    for (const Text& name : subPoolCache.Keys()) ClosePool(name);
    subPoolCache.clear();
}

}  // namespace merge
