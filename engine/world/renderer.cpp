/*
 * Keeps a list of the living renderers and gives derived classes their materials and bounds. The
 * first material lies apart from the further ones, so the methods here join, split and index the
 * two as if they were one list.
 */
#include "engine/world/renderer.h"

#include "engine/draw/effect.h"
#include "engine/draw/painter.h"

namespace engine {

static std::vector<Renderer*> allRenderers;
static uint64_t renderersMade = 0;

Renderer::Renderer() : serial(++renderersMade), place(allRenderers.size()) { allRenderers.push_back(this); }

// The last one moves into the gap, so nothing is searched or shifted: if place 1 of five goes, the
// one at 4 gets place 1.
Renderer::~Renderer() {
    allRenderers[place] = allRenderers.back();
    allRenderers[place]->place = place;
    allRenderers.pop_back();
}

const std::vector<Renderer*>& Renderer::All() { return allRenderers; }

void Renderer::Fields(FieldList& f) {
    f("colour", colour);
    f("sortingLayer", sortingLayer);
    f("order", order);
    f("material", material);
}

std::vector<Ref<Material>> Renderer::Materials() const {
    std::vector<Ref<Material>> all = furtherMaterials;
    all.insert(all.begin(), *material);
    return all;
}

void Renderer::SetMaterials(const std::vector<Ref<Material>>& materials) {
    if (materials == Materials()) return;
    material = materials.empty() ? nullptr : materials.front();
    // The negation counts as 1 or 0, so the first is skipped only if there is one.
    furtherMaterials.assign(materials.begin() + !materials.empty(), materials.end());
    PictureChanged();
}

Box Renderer::Bounds() const {
    Rect local = LocalBounds();
    const Matrix& toWorld = node->ToWorld();
    Vec3 first = toWorld.Point({local.x, local.y});
    return Box{first, first}
        .Merged(toWorld.Point({local.Right(), local.y}))
        .Merged(toWorld.Point({local.x, local.Top()}))
        .Merged(toWorld.Point({local.Right(), local.Top()}));
}

// A part beyond the materials has the last one.
Texture Renderer::UseMaterial(Painter& painter, size_t part) const {
    // With two further materials, part 5 becomes 2 and takes furtherMaterials[1].
    part = std::min(part, furtherMaterials.size());
    const Material* used = part == 0 ? material->Get() : furtherMaterials[part - 1].Get();
    Effect effect = EffectOf(used, overrides, used ? LocalBounds() : Rect());
    effect.tint = effect.tint * colour;
    painter.UseEffect(effect);
    return used && !overrides.Has("_MainTex") ? used->GetTexture("_MainTex") : overrides.GetTexture("_MainTex");
}

}  // namespace engine
