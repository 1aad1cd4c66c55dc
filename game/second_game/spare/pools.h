// Things that are borrowed and given back. For copies of templates see scene_object_pool.h.
#pragma once

#include <memory>
#include <set>
#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/scene/node.h"
#include "engine/scene/pool.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace second_game {

namespace Brenvik {

// What has a Dispose() hears of its return. The newest comes out first. `Handle` is a Ref or a shared pointer.
template <class Handle>
class CustomObjectPool {
public:
    explicit CustomObjectPool(Function<Handle()> create, Function<void(Handle)> onGet = {},
                              Function<void(Handle)> onRelease = {})
        : pool({create, onGet, onRelease, {}}) {}

    Handle Get() {
        Handle item = pool.Take();
        parked.Remove(item);
        return item;
    }
    void Release(Handle item) {
        if (!item) return;
        if (parked.Contains(item))
            return DebugUtil::LogError("ObjectPool释放了重复的对象，这可能造成非常严重的错误，已自动终止Release。");
        if constexpr (requires { item->Dispose(); }) item->Dispose();
        parked.push_back(item);
        pool.Return(item);
    }
    // Forgets what it holds.
    void Clear() {
        parked.clear();
        pool.Clear();
    }

private:
    Pool<Handle> pool;
    List<Handle> parked;
};

// One for each type. Containers come out empty.
template <class TItem>
class ObjectPool : public Singleton<ObjectPool<TItem>> {
public:
    using Handle = std::shared_ptr<TItem>;
    static Handle Get() { return ObjectPool::Instance().pool.Get(); }
    static void Release(Handle item) { ObjectPool::Instance().pool.Release(item); }
    static void Dispose() { ObjectPool::Instance().pool.Clear(); }

private:
    static void Empty(Handle item) {
        if constexpr (requires { item->clear(); }) item->clear();
    }
    CustomObjectPool<Handle> pool{[] { return std::make_shared<TItem>(); }, {}, Empty};
};

// For what one owner has borrowed: it keeps what he releases, and gives it all back when it ends.
template <class TItem>
class ObjectPoolInstance {
public:
    using Handle = ObjectPool<TItem>::Handle;
    ObjectPoolInstance() = default;
    ObjectPoolInstance(const ObjectPoolInstance&) = delete;
    ~ObjectPoolInstance() { Dispose(); }
    Handle Get() { return ObjectPool<TItem>::Get(); }
    void Release(Handle item) { released.push_back(item); }
    void Dispose() {
        for (Handle& item : std::exchange(released, {})) ObjectPool<TItem>::Release(item);
    }

private:
    List<Handle> released;
};

template <class TItem>
using ListPool = ObjectPool<List<TItem>>;
template <class TItem>
using HashSetPool = ObjectPool<std::set<TItem>>;

template <class TItem>
struct ArrayPool {
    using Pooled = ObjectPool<std::vector<TItem>>;
    static Pooled::Handle Get(int length) {
        auto array = Pooled::Get();
        array->resize(length);
        return array;
    }
    static void Release(Pooled::Handle array) { Pooled::Release(array); }
    static void Clear() { Pooled::Dispose(); }
};

// Copies of one node, and components on nodes of their own. Both stay where they are when they are given back.
struct AssetPool : CustomObjectPool<Ref<Node>> {
    explicit AssetPool(Ref<Node> asset, Function<void(Ref<Node>)> onGet = {}, Function<void(Ref<Node>)> onRelease = {})
        : CustomObjectPool([asset] { return asset ? asset->Copy() : nullptr; }, onGet, onRelease) {}
};

template <class TComponent>
struct ComponentPool : CustomObjectPool<Ref<TComponent>> {
    static Ref<TComponent> NewItem() {
        return Node::Create(Text("PoolItem->") + TComponent::componentType.name)->template Add<TComponent>();
    }
    ComponentPool() : CustomObjectPool<Ref<TComponent>>(NewItem) {}
};

}  // namespace Brenvik

}  // namespace second_game
