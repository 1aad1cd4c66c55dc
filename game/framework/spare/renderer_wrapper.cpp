/*
 * Remembers each renderer's materials when the wrapper is made, so that ResetMaterial can put them
 * back after SetMaterial. All changes go through Present, which first drops the renderers that are
 * gone. Overrides are separate from materials, and ResetMaterial doesn't touch them.
 */
#include "game/framework/spare/renderer_wrapper.h"

#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace framework {

namespace {

struct SharedPropertyBlock : Singleton<SharedPropertyBlock> {
    MaterialValues values;
};

}  // namespace

MaterialValues& MaterialPropertyBlockVisitor::Instance() {
    MaterialValues& block = SharedPropertyBlock::Instance().values;
    // Cleared on each request, so values from an earlier use can't leak into the next. A reference
    // kept from before is emptied as well.
    block.Clear();
    return block;
}

RendererWrapper::RendererWrapper(const List<Ref<Renderer>>& renderers) {
    if (renderers.IsNone()) DebugUtil::LogError("RendererWrapper: renderer is null");
    for (Ref<Renderer> renderer : renderers)
        if (renderer) wrapped.push_back({renderer, renderer->Materials()});
}

void RendererWrapper::SetVisible(bool visible) {
    for (const Wrapped& each : Present()) each.renderer->SetEnabled(visible);
}

void RendererWrapper::SetMaterialProperty(TextView name, Colour colour) {
    MaterialValues& block = MaterialPropertyBlockVisitor::Instance();
    block.SetColour(name, colour);
    for (const Wrapped& each : Present()) each.renderer->overrides = block;
}

void RendererWrapper::SetMaterial(Ref<Material> material) {
    // The list keeps its length: a renderer with three materials gets the same one three times.
    for (const Wrapped& each : Present())
        each.renderer->SetMaterials(std::vector(each.renderer->Materials().size(), material));
}

void RendererWrapper::ResetMaterial() {
    for (const Wrapped& each : Present()) each.renderer->SetMaterials(each.originalMaterials);
}

const List<RendererWrapper::Wrapped>& RendererWrapper::Present() {
    // Removed for good, so the loops of the callers can use each renderer without a check.
    wrapped.RemoveIf([](const Wrapped& each) { return !each.renderer; });
    return wrapped;
}

}  // namespace framework
