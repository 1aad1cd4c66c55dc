/*
 * Makes a graphic's nodes, remembers what is drawn and what moves in them, and drops them again.
 * Load obtains the root, gathers from it and only then calls OnLoad, so a subclass finds the lists
 * filled. Unload and ReturnToPool both end in ForgetNodes, after which Load can run anew. Two
 * flags, one for the rules and one for the streaming, are joined in ApplyVisible whenever either
 * is set.
 */
#include "game/deco/scene/deco_graphic.h"

#include "engine/assets/template.h"
#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "engine/world/tile_map.h"
#include "game/assets/op_utils.h"
#include "game/assets/resources_manager.h"
#include "game/core/scene/hierarchy.h"
#include "game/framework/scene/scene_object_pool_manager.h"

namespace deco {

void DecoGraphic::Load(Ref<Node> parent) {
    if (sceneObject) return;
    if (parent) parentTransform = parent;
    if (Text path = TEMPLATE_PATH(); !path.IsEmpty()) sceneObject = Obtain(path);
    if (sceneObject) CollectRenderers();
    // Both flags start afresh, so a graphic that was hidden when it was unloaded does not come
    // back hidden.
    spatialVisible = true;
    ShowGraphic(true);
    EnableAnimator(true);
    OnLoad();
}

Ref<Node> DecoGraphic::Obtain(const Text& path) const {
    if (useSpawnPool) {
        Ref<Node> borrowed = SceneObjectPoolManager::Instance().SpawnSceneObject(path);
        CommonUtils::AddChild(parentTransform, borrowed, false);
        return borrowed;
    }
    Ref<Template> original = ResourcesManager::Instance().LoadResource<Template>(path, false, false);
    return original ? original->Create(parentTransform) : nullptr;
}

// Gathered once: a renderer or figure that is added below the root later is not switched or
// coloured with the rest.
void DecoGraphic::CollectRenderers() {
    renderers = sceneObject->AllBelow<Renderer>(true);
    animator = sceneObject->Get<Animator>();
    skeletonAnimations = sceneObject->AllBelow<Figure>(true);
}

void DecoGraphic::Unload() {
    // The subclass goes first, while the nodes still stand.
    OnUnload();
    if (useSpawnPool) {
        SceneObjectPoolManager::Instance().ClearObjectPool(TEMPLATE_PATH());
    } else if (sceneObject) {
        OpUtils::UnloadObjFromBundleManager(TEMPLATE_PATH());
        sceneObject->DestroyNow();
    }
    ForgetNodes();
}

// OnUnload is not called on this way, so a subclass has to let go of its own references itself.
void DecoGraphic::ReturnToPool() {
    SceneObjectPoolManager::Instance().RecycleSceneObject(sceneObject);
    ForgetNodes();
}

void DecoGraphic::ForgetNodes() {
    sceneObject = nullptr;
    animator = nullptr;
    renderers.clear();
    skeletonAnimations.clear();
}

void DecoGraphic::ShowGraphic(bool show) {
    logicVisible = show;
    ApplyVisible();
}

void DecoGraphic::SetSpatialVisible(bool visible) {
    if (visible == spatialVisible) return;
    spatialVisible = visible;
    ApplyVisible();
    EnableAnimator(logicVisible && spatialVisible);
}

// Tiles are ground, and stay.
void DecoGraphic::ApplyVisible() {
    for (Ref<Renderer> renderer : renderers)
        if (renderer && !As<TileMap>(renderer.Get())) renderer->SetEnabled(logicVisible && spatialVisible);
}

void DecoGraphic::EnableAnimator(bool enable) {
    if (animator) animator->SetEnabled(enable);
    for (Ref<Figure> figure : skeletonAnimations)
        if (figure) figure->SetEnabled(enable);
}

void DecoGraphic::MarkColor(Colour colour) {
    for (Ref<Renderer> renderer : renderers)
        if (renderer) renderer->colour = colour;
}

}  // namespace deco
