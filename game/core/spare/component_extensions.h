// The components of a node, or of a component's node, where that may be none: then so is the answer.
#pragma once

#include "game/core/scene/hierarchy.h"

namespace core {

namespace SceneObjectExtensions {

using CommonUtils::GetOrCreateComponent;

template <class T>
Found<T> SafeGetComponent(Ref<Node> node) {
    return node ? node->Get<T>() : nullptr;
}

}  // namespace SceneObjectExtensions

namespace Component_Extension {

template <class T>
Ref<T> GetOrCreateComponent(Ref<Component> component) {
    return component ? component->node->GetOrAdd<T>() : nullptr;
}
template <class T>
Found<T> SafeGetComponent(Ref<Component> component) {
    return component ? component->node->Get<T>() : nullptr;
}

}  // namespace Component_Extension

namespace BehaviourExtensions {

template <class T>
Ref<T> AddComponent(Ref<Component> behaviour) {
    return behaviour ? behaviour->node->Add<T>() : nullptr;
}
template <class T>
Found<T> GetComponent(Ref<Component> behaviour) {
    return Component_Extension::SafeGetComponent<T>(behaviour);
}

}  // namespace BehaviourExtensions

}  // namespace core
