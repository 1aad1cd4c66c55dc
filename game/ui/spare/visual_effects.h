// Small components that drawn templates carry, for how things look. No code calls them.
#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/material.h"
#include "game/core/spare/skeleton_animation_change.h"

namespace engine {
class Canvas;
class Renderer;
}  // namespace engine

namespace ui {

// Beside an image or a sprite renderer with a "UI/Shiny" material: a clip that moves `location` sweeps a band of light
// over it. It writes to a copy of the material.
class ShinyEffect : public Component {
    COMPONENT(ShinyEffect)
public:
    float location = 0, width = 0.25f, softness = 1, brightness = 1, rotation = 0;
    float highlight = 1, highlightThreshold = 0, highlightSoftFactor = 0;
    Colour shinyColor;

    void UpdateMaterialProperty(Material& material) const;

    void Fields(FieldList& f) override;
    void FirstFrame() override;
    void LateFrame() override;

private:
    Ref<Material> effectMaterial;
};

// Beside a mesh renderer with a "World/Water" material: keeps its waves going.
class RippleWater : public Component {
    COMPONENT(RippleWater)
public:
    void FirstFrame() override;
    void FixedFrame() override;

private:
    Ref<Material> material;
};

// Within a canvas: the renderers and particles below it count their order from that of the canvas, wherever a window's
// opening puts that.
class ParticalOrderInLayer : public Component {
    COMPONENT(ParticalOrderInLayer)
public:
    void RefreshSortingOrder();

    void Created() override;
    void Enabled() override { RefreshSortingOrder(); }
    void Frame() override;

private:
    Ref<Canvas> parentCanvas;
    int parentOrder = 0;
    // With the orders that the template gave them.
    Map<Ref<Renderer>, int> renderers;
    Map<Ref<Canvas>, int> particles;
};

class SkeletonAnimChange : public SkeletonAnimationChange {
    COMPONENT(SkeletonAnimChange)
};

// Beside a figure: whenever it is shown, it plays one animation, and then another for ever.
class SkeletonAnimTwoStep : public Component {
    COMPONENT(SkeletonAnimTwoStep)
public:
    Text firstStep = "appear", secondStep = "loop";

    void Fields(FieldList& f) override;
    void Enabled() override;
};

// An effect on all that a camera sees is a component beside it.
namespace PostProcessingUtils {

template <class T>
Ref<T> AddPostProcessing(Ref<Camera> camera) {
    return camera->node->GetOrAdd<T>();
}
template <class T>
void RemovePostProcessing(Ref<Camera> camera) {
    if (Ref<T> effect = camera->node->Get<T>()) effect->Destroy();
}

}  // namespace PostProcessingUtils

}  // namespace ui
