// The one component of its type that everybody finds: `Single<CoinBank>()`. It is made on first use, on a node of its
// own named "<type> (Singleton)".
#pragma once

#include "engine/scene/scene.h"

namespace engine {

inline Text SingletonName(const ComponentType& type) { return Text(type.name) + " (Singleton)"; }

// `begin` runs once, after everybody can find the component, so it may ask for it itself. While the game ends nothing
// new is made: the answer may be none.
template <class T>
Ref<T> Single(void (*begin)(T&) = nullptr) {
    static Ref<T> known;
    if (known) return known;
    known = Scene::Current().First<T>();
    if (known || Scene::Current().IsQuitting()) return known;
    known = Node::Create(SingletonName(T::componentType))->template Add<T>();
    if (begin) begin(*known);
    return known;
}

}  // namespace engine
