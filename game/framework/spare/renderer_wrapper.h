// Switches the look of several renderers at once, and back. Those that are missing or gone are passed over.
#pragma once

#include "engine/base/list.h"
#include "engine/world/renderer.h"
#include "game/rooms.h"

namespace framework {

// One shared set of a renderer's overrides, empty whenever it is asked for: fill it and apply it at once.
class MaterialPropertyBlockVisitor {
public:
    static MaterialValues& Instance();
};

class RendererWrapper {
public:
    // A list that is none is logged.
    explicit RendererWrapper(const List<Ref<Renderer>>& renderers);

    void SetVisible(bool visible);
    // In the place of all their overrides so far.
    void SetMaterialProperty(TextView name, Colour colour);
    // For every part of each.
    void SetMaterial(Ref<Material> material);
    // Back to those that they had when the wrapper was made.
    void ResetMaterial();

private:
    struct Wrapped {
        Ref<Renderer> renderer;
        std::vector<Ref<Material>> originalMaterials;
    };
    const List<Wrapped>& Present();
    List<Wrapped> wrapped;
};

}  // namespace framework
