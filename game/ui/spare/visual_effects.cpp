/*
 * Drives materials, drawing orders and figure animations from component callbacks. The shine and
 * the water each write to their own copy of a material, made in FirstFrame, and do nothing if none
 * was made. The order component records the template's orders in Created and adds the canvas's
 * order to them whenever that changes.
 */
#include "game/ui/spare/visual_effects.h"

#include "engine/base/strings.h"
#include "engine/motion/figure.h"
#include "engine/motion/particles.h"
#include "engine/scene/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/world/mesh_renderer.h"
#include "engine/world/sprite_renderer.h"

namespace ui {

constexpr float RippleSpeed = 1.5f;

// --- the band of light -----------------------------------------------------------------------------------------------

void ShinyEffect::Fields(FieldList& f) {
    f("location", location);
    f("width", width);
    f("softness", softness);
    f("brightness", brightness);
    f("rotation", rotation);
    f("highlight", highlight);
    f("highlightThreshold", highlightThreshold);
    f("highlightSoftFactor", highlightSoftFactor);
    f("shinyColor", shinyColor);
}

// In shares of its texture.
static Vec4 AreaOfSprite(const Sprite& sprite) {
    // A sprite at 256, 0 of 128 by 64 pixels in a texture of 512 by 256 gives 0.5, 0, 0.25, 0.25.
    Rect pixels = sprite.region.pixels;
    Vec2 whole = sprite.region.texture.Size();
    return {pixels.x / whole.x, pixels.y / whole.y, pixels.Size().x / whole.x, pixels.Size().y / whole.y};
}

// Gives an image or a renderer a shine material of its own; none if it has no sprite, or another kind of material.
static Ref<Material> OwnShineMaterial(auto picture) {
    Ref<Sprite> sprite = picture->sprite;
    Ref<Material> shared = picture->material;
    if (!sprite || sprite->IsMissing() || !shared || !Contains(shared->Shader(), "Shiny")) return nullptr;
    // Without a copy, every picture that shares the material would shine along with this one.
    Ref<Material> own = shared->Copy();
    own->SetVector("_SpriteText_Rect", AreaOfSprite(*sprite));
    picture->material = own;
    return own;
}

void ShinyEffect::FirstFrame() {
    if (Ref<Image> image = node->Get<Image>())
        effectMaterial = OwnShineMaterial(image);
    else if (Ref<SpriteRenderer> renderer = node->Get<SpriteRenderer>())
        effectMaterial = OwnShineMaterial(renderer);
}

// After the clips have had their turn.
void ShinyEffect::LateFrame() {
    // All values are written each frame, because a clip may have changed any of the fields.
    if (effectMaterial) UpdateMaterialProperty(*effectMaterial);
}

void ShinyEffect::UpdateMaterialProperty(Material& material) const {
    material.SetFloat("_ShinyLocation", location);
    material.SetFloat("_ShinyWidth", width);
    material.SetFloat("_ShinyRotation", rotation);
    material.SetFloat("_ShinyHighlight", highlight);
    material.SetFloat("_ShinySoftness", softness);
    material.SetFloat("_ShinyBrightness", brightness);
    material.SetColour("_ShinyColor", shinyColor);
    material.SetFloat("_HighlightThreshold", highlightThreshold);
    material.SetFloat("_HighlightSoftFactor", highlightSoftFactor);
}

// --- water -----------------------------------------------------------------------------------------------------------

void RippleWater::FirstFrame() {
    Ref<MeshRenderer> water = node->Get<MeshRenderer>();
    if (water && *water->material) water->material = material = (*water->material)->Copy();
}

void RippleWater::FixedFrame() {
    // Game time is scaled, so 10 seconds give a u_time of 15.
    if (material) material->SetFloat("u_time", float(Engine::Current().clock.gameTime) * RippleSpeed);
}

// --- order -----------------------------------------------------------------------------------------------------------

void ParticalOrderInLayer::Created() {
    // The orders are recorded before RefreshSortingOrder first overwrites them. Renderers added
    // below this node later are not in the map and keep their own order.
    for (Ref<Renderer> renderer : node->AllBelow<Renderer>(true)) renderers[renderer] = renderer->order;
    // Particles without an order of their own are drawn with the canvas anyway.
    for (Ref<Particles> source : node->AllBelow<Particles>(true))
        if (Ref<Canvas> own = source->node->Get<Canvas>(); own && own->ownOrder) particles[own] = own->order;
}

// The nearest one above whose order counts.
static Ref<Canvas> OrderingCanvasAbove(const Node& node) {
    // The search starts at the parent, which passes over a canvas on the node itself. Each further
    // call therefore starts above the canvas just turned down, and the climb ends at the outermost
    // one or where there is none.
    Ref<Canvas> canvas = node.Parent() ? node.Parent()->GetAbove<Canvas>() : nullptr;
    return !canvas || canvas->ownOrder || canvas->IsOutermost() ? canvas : OrderingCanvasAbove(*canvas->node);
}

void ParticalOrderInLayer::RefreshSortingOrder() {
    parentCanvas = OrderingCanvasAbove(*node);
    if (!parentCanvas) return;
    parentOrder = parentCanvas->order;
    // The sum starts from the recorded order, so repeated refreshes don't add up: a renderer of
    // order 2 gets 102 under a canvas of 100, and 202 when that moves to 200. Entries whose
    // renderer is gone are skipped.
    for (const auto& [renderer, order] : renderers)
        if (renderer) renderer->order = order + parentOrder;
    for (const auto& [canvas, order] : particles)
        if (canvas) canvas->order = order + parentOrder;
}

void ParticalOrderInLayer::Frame() {
    // The canvas itself is looked up only in a refresh, so a move to another parent canvas is
    // noticed here only if the old one's order changes too.
    if (parentCanvas && *parentCanvas->order != parentOrder) RefreshSortingOrder();
}

// --- figures ---------------------------------------------------------------------------------------------------------

void SkeletonAnimTwoStep::Fields(FieldList& f) {
    f("firstStep", firstStep);
    f("secondStep", secondStep);
}

void SkeletonAnimTwoStep::Enabled() {
    Ref<Figure> figure = node->Get<Figure>();
    if (!figure) return;
    // The first animation plays once, and the queued one then repeats. Enabled runs this anew each
    // time, so the figure starts over with the first step.
    figure->Play(firstStep, false);
    figure->Queue(secondStep, true);
}

}  // namespace ui
