/*
 * Registers component types by name, learns where their fields lie, and switches or ends single
 * components. Types enter the table as their static componentType is constructed; beginning,
 * ending and removing a component is left to the scene.
 */
#include "engine/scene/component.h"

#include "engine/base/log.h"
#include "engine/scene/component_types.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene.h"

namespace engine {

namespace {
// Made on first use, because types register during static initialisation, whose order across files
// isn't fixed; never deleted, so it is still there at exit.
std::unordered_map<TextView, const ComponentType*>& ComponentTypes() {
    static auto* types = new std::unordered_map<TextView, const ComponentType*>;
    return *types;
}
}  // namespace

ComponentType::ComponentType(const char* name, Component* (*make)(), bool (*includes)(const Component*),
                             uint32_t overrides)
    : name(name), make(make), includes(includes), overrides(overrides) {
    // The first type keeps the name; a second one is logged and can't be found.
    if (!ComponentTypes().emplace(name, this).second)
        LogError(Text("two components are called \"") + name + "\": name one with COMPONENT_NAMED");
}

const ComponentType* ComponentType::Find(TextView name) {
    auto found = ComponentTypes().find(name);
    return found == ComponentTypes().end() ? nullptr : found->second;
}

std::vector<const ComponentType*> AllComponentTypes() {
    std::vector<const ComponentType*> types;
    for (const auto& [name, type] : ComponentTypes()) types.push_back(type);
    return types;
}

const std::vector<Field>& ComponentType::Fields() const {
    if (!fieldsKnown) {
        fieldsKnown = true;
        // The sample, never put on a node, only shows where each field lies; the offsets hold for
        // other components of the type.
        std::unique_ptr<Component> sample(make());
        FieldList list(sample.get(), fields);
        sample->Fields(list);
    }
    return fields;
}

Field& FieldList::Add(const char* name, FieldKind kind, void* value) {
    Field& field = fields.emplace_back();
    field.name = name;
    field.kind = kind;
    field.offset = static_cast<uint32_t>(static_cast<char*>(value) - reinterpret_cast<char*>(component));
    return field;
}

void Component::SetEnabled(bool on) {
    if (on == enabled) return;
    enabled = on;
    PictureChanged();
    if (!node || removed) return;
    if (on) {
        Scene::Current().Begin(this);
    } else {
        Scene::Current().End(this);
    }
}

void Component::Destroy() {
    if (doomed || removed) return;
    doomed = true;
    // The node forgets it at once, while the scene removes it later; the doomed flag keeps it from
    // being listed twice.
    std::erase(node->components, this);
    Scene::Current().doomedComponents.push_back(this);
    PictureChanged();
}

void Component::DestroyNow() {
    Destroy();
    Scene::Current().Remove(this);
}

}  // namespace engine
