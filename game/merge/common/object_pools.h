// The merge game's pools. Nodes are made from the template whose path names the pool.
#pragma once

#include "game/core/singletons.h"

namespace merge {

// Keeps so many plain objects for another use, and has the rest made.
template <class T>
class ClassObjectPool {
public:
    using Held = std::unique_ptr<T>;
    explicit ClassObjectPool(int capacity, Function<Held()> createMethod = {})
        : capacity(capacity), createMethod(std::move(createMethod)) {}

    void Push(Held object) {
        if (object && std::ssize(pool) < capacity) pool.push_back(std::move(object));
    }
    // Null when it is empty and can't make one.
    Held Pop() {
        if (pool.empty()) return createMethod();
        Held object = std::move(pool.back());
        pool.pop_back();
        return object;
    }
    void Clear() { pool.clear(); }

private:
    int capacity;
    Function<Held()> createMethod;
    std::vector<Held> pool;
};

// The board's item views: they are made ahead, and as many are kept as the capacities allow.
class SimpleSceneObjectPool {
public:
    explicit SimpleSceneObjectPool(Ref<Node> root) : root(root) {}

    // What comes back is kept while fewer than `free` are parked, or fewer than `total` exist.
    void SetCapacity(const Text& path, int free, int total);
    // Until so many are parked. Each new one is handed to `setUp`.
    void CreateCache(const Text& path, const Function<void(Ref<Node>)>& setUp, int count);
    // Shown, and still below the pool's root. Without a template it is a bare node.
    Ref<Node> Create(const Text& path);
    // True when it was destroyed instead of parked.
    bool Release(Ref<Node> object);
    // Destroys the parked ones, and forgets those that are out.
    void Clear(const Text& path);
    void ClearAll();

private:
    struct SharePool {
        int freeCapacity = 10, totalCapacity = 15;
        List<Ref<Node>> all, parked;
    };

    Ref<Node> Make(const Text& path);

    Ref<Node> root;
    Map<Text, SharePool> sharePoolDict;
};

namespace ObjectPoolName {

Text MergeItem();  // in the running event's folder
constexpr const char* MergePackageUnit = "Prefabs/UI/Merge/MergePackageUnit";
constexpr const char* CommonHintStars = "Prefabs/Effects/vfx_hint_stars_001";
constexpr const char* CommonTrail = "Prefabs/Effects/vfx_Trail_0";
constexpr const char* CommonNum = "Prefabs/Home/UIEffectGroup";
constexpr const char* CommonBgEffect = "Prefabs/Effects/vfx_Background_004";

}  // namespace ObjectPoolName

// Flying icons and effects. What has lain unused for two minutes is destroyed, down to each pool's least.
class KD4ObjectPoolManager : public Manager<KD4ObjectPoolManager> {
    COMPONENT(KD4ObjectPoolManager)
public:
    // Those that the running event needs.
    void InitPool();
    // A second one of that name changes nothing.
    void CreatePool(const Text& name, int least);
    // None without such a pool, or without its template.
    Ref<Node> Spawn(const Text& name);
    // What that pool has not handed out stays where it is.
    void DeSpawn(const Text& name, Ref<Node> object);
    // Destroys its nodes, also those that are out.
    void ClosePool(const Text& name);
    void DestoryPool();

    void Created() override;

private:
    struct Parked {
        Ref<Node> object;
        double since = 0;
    };
    struct SubPool {
        int least = 0;
        List<Parked> freeQueue;
        List<Ref<Node>> inUse;
    };

    void Park(SubPool& pool, Ref<Node> object);
    void Sweep();

    Map<Text, SubPool> subPoolCache;
};

}  // namespace merge
