#include "game/core/spare/component_bridge.h"

namespace core {

// The node is hidden meanwhile, so that the new components wake together and find each other.
void ComponentBridge::Created() {
    if (inited) return;
    node->SetActive(false);
    for (Component* component : std::vector(node->Components())) {
        ComponentBridge* bridge = As<ComponentBridge>(component);
        if (!bridge || bridge->inited) continue;
        if (Ref<Component> target = bridge->AddTargetComponent()) target->SetEnabled(bridge->IsEnabled());
        bridge->inited = true;
        bridge->Destroy();
    }
    node->SetActive(true);
}

Ref<Component> ComponentBridge::AddTargetComponent() { return nullptr; }

}  // namespace core
