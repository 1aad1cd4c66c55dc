/*
 * Lights the bays a shuffle may pick by moving their objects to a layer of their own. The main
 * camera leaves that layer out and draws the board with a dark sheet over it; the overlay camera
 * then draws the layer on top. LateFrame rebuilds the set each frame while picking lasts, and
 * otherwise calls Hide, which returns the objects to the board's layer.
 */
#include "game/sorting_puzzle/display/pick_highlight.h"

#include "engine/scene/layers.h"
#include "engine/ui/canvas.h"
#include "engine/ui/surface.h"
#include "game/core/debug_util.h"

namespace sorting_puzzle {

constexpr int DimOrder = 32767;

void TessartPickHighlight::Bind(Ref<GameController> controller) {
    ctrl = controller;
    layer = NodeLayers().Index(LayerName);
    // With the layer still negative, LateFrame goes straight to Hide, so the shift by it is never
    // reached.
    if (layer < 0)
        return DebugUtil::LogError("[Tessart] There is no layer {0}: a shuffle's bays can't be lit", LayerName);
    if (ctrl->Cam) ctrl->Cam->layers = ctrl->Cam->layers & ~(1 << layer);
}

void TessartPickHighlight::LateFrame() {
    if (layer < 0 || !ctrl->ShufflePicking() || !ctrl->IsPlaying() || !ctrl->Cam) return Hide();
    baseLayer = ctrl->Board->node->Layer();
    Show();
    SyncOverlayCamera();
    List<Ref<Node>> objects;
    for (const BayRuntime& bay : ctrl->Runtime()->Bays)
        if (ctrl->Runtime()->CanShuffle(bay)) ctrl->Board->CollectBayObjects(bay, objects);
    LightUp(objects);
}

void TessartPickHighlight::Show() {
    if (!dim) {
        dim = Node::Create("PickDim", node);
        Ref<Canvas> canvas = dim->Add<Canvas>();
        canvas->camera = ctrl->Cam;
        canvas->fillsScreen = true;
        // Just beyond the near plane, so that the sheet lies in front of the board without being
        // clipped.
        canvas->distance = ctrl->Cam->near + 0.01f;
        canvas->order = DimOrder;
        Ref<Node> mask = Node::Create("Mask", dim);
        mask->SetAnchors({0, 0}, {1, 1});
        Ref<Surface> black = mask->Add<Surface>();
        black->face = std::optional<Gradient>(Colour{0, 0, 0, ctrl->ShuffleDimAlpha});
        // Taps have to pass through the sheet to the bays.
        black->takesHits = false;
        // On the board's layer the main camera draws the sheet; on the lit layer it would cover
        // the bays too.
        SetLayerBelow(*dim, baseLayer);
        overlay = Node::Create("PickHighlightCamera", ctrl->Cam->node)->Add<Camera>();
    }
    dim->SetActive(true);
    overlay->node->SetActive(true);
}

void TessartPickHighlight::SyncOverlayCamera() {
    const Camera& main = *ctrl->Cam;
    overlay->orthographic = main.orthographic;
    overlay->halfHeight = main.halfHeight;
    overlay->fieldOfView = main.fieldOfView;
    overlay->near = main.near;
    overlay->far = main.far;
    // Drawn after the main camera, and so over its dimmed picture.
    overlay->order = main.order + 1;
    overlay->layers = 1 << layer;
}

// In place of those before.
void TessartPickHighlight::LightUp(const List<Ref<Node>>& objects) {
    for (Ref<Node> object : lit)
        if (object && !objects.Contains(object)) SetLayerBelow(*object, baseLayer);
    lit = objects;
    for (Ref<Node> object : lit) SetLayerBelow(*object, layer);
}

void TessartPickHighlight::Hide() {
    // This runs on each frame without picking, so layers are touched only if something is still
    // lit.
    if (!lit.empty()) LightUp({});
    if (dim) dim->SetActive(false);
    if (overlay) overlay->node->SetActive(false);
}

}  // namespace sorting_puzzle
