// What plugins ask of lists beyond what List and Map do themselves, and pools of plain objects.
#pragma once

#include <memory>
#include <unordered_set>

#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace analytics {

namespace ArrayExtensions {

// A copy with more elements.
template <class T>
List<T> AppendEnumerable(List<T> array, const auto& collection) {
    for (const auto& element : collection) array.push_back(element);
    return array;
}
template <class T>
T GetWithDefault(const List<T>& array, int index, std::type_identity_t<T> def) {
    return index >= 0 && index < array.size() ? array[index] : def;
}

}  // namespace ArrayExtensions

namespace IEnumerableExtensions {

// The elements that the judge accepts, or what the selector makes of them.
auto Select(const auto& collection, auto judger, auto selector) {
    List<std::remove_cvref_t<decltype(selector(*std::begin(collection)))>> selected;
    for (const auto& element : collection)
        if (judger(element)) selected.push_back(selector(element));
    return selected;
}
auto Select(const auto& collection, auto judger) { return Select(collection, judger, std::identity()); }

template <class T>
std::unordered_set<T> ToHashSet(const List<T>& collection) {
    return {collection.begin(), collection.end()};
}

// "name = {", an element a line, "}".
Text ToStringEx(const auto& collection, TextView name, auto toString) {
    Text text = Text(name) + " = {\n";
    for (const auto& element : collection) text = Format("{0}\t{1},\n", text, toString(element));
    return text + "}";
}
Text ToStringEx(const auto& collection, TextView name) { return ToStringEx(collection, name, std::identity()); }

}  // namespace IEnumerableExtensions

class IObjectPool {
public:
    virtual ~IObjectPool() = default;
    virtual void Shrink() = 0;
};

// Objects come out as they went in, the latest first.
template <class T>
class ObjectPoolImp : public IObjectPool {
public:
    std::unique_ptr<T> AllocTyped() {
        if (cachedObjects.empty()) return std::make_unique<T>();
        std::unique_ptr<T> object = std::move(cachedObjects.back());
        cachedObjects.pop_back();
        return object;
    }
    void Free(std::unique_ptr<T> object) {
        if (object) cachedObjects.push_back(std::move(object));
    }
    void Shrink() override { cachedObjects.resize(cachedObjects.size() / 2); }

private:
    std::vector<std::unique_ptr<T>> cachedObjects;
};

// One pool a type, for the run.
class ObjectPool : public Singleton<ObjectPool> {
public:
    template <class T>
    static ObjectPoolImp<T>& Get() {
        auto& allPools = Instance().allPools;
        for (auto& pool : allPools)
            if (auto* found = dynamic_cast<ObjectPoolImp<T>*>(pool.get())) return *found;
        return static_cast<ObjectPoolImp<T>&>(*allPools.emplace_back(std::make_unique<ObjectPoolImp<T>>()));
    }
    // Halves every pool.
    static void Shrink() {
        DebugUtil::Log("ObjectPool.Shrink");
        for (auto& pool : Instance().allPools) pool->Shrink();
    }

private:
    std::vector<std::unique_ptr<IObjectPool>> allPools;
};

}  // namespace analytics
