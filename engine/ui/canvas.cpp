/*
 * Sizes and places a canvas that fills the screen, and finds a node's canvas and camera by
 * climbing its parents. A canvas is fitted when it is created, and while enabled it stands in the
 * list of Canvases, which fits it again. The place last applied is remembered, so the node is
 * touched only when a new one comes out. The safe area does likewise with anchors.
 */
#include "engine/ui/canvas.h"

#include "engine/draw/display.h"
#include "engine/ui/canvases.h"

namespace engine {

// What fits into a tablet's shape still does in a window that is narrower, which then shows more above and below.
constexpr float LeastWidthShown = 0.74f;

void Canvas::Fields(FieldList& f) {
    f("camera", camera);
    f("fillsScreen", fillsScreen);
    f("distance", distance);
    f("reference", reference);
    f("fit", fit, {"match", "expand"});
    f("match", match);
    f("ownOrder", ownOrder);
    f("sortingLayer", sortingLayer);
    f("order", order);
    f("takesTouches", takesTouches);
}

void Canvas::Created() { FitToScreen(); }

void Canvas::Enabled() {
    isWhole = false;
    Canvases::Current().Add(this);
}

void Canvas::Disabled() { Canvases::Current().Remove(this); }

bool Canvas::IsOutermost() const { return !node->Parent() || !node->Parent()->GetAbove<Canvas>(); }

Ref<Camera> Canvas::ShownBy() const { return camera || fillsScreen ? camera : Camera::Main(); }

Canvas::Place Canvas::WorkOutPlace() const {
    Vec2 screen = camera ? camera->PictureSize() : Display::Current().Size();
    Vec2 growth{screen.x / reference->x, screen.y / reference->y};
    float pixelsPerUnit = fit == CanvasFit::Expand ? std::min(growth.x, growth.y)
                                                   : std::pow(growth.x, 1 - match) * std::pow(growth.y, match);
    // With a reference of 1334 by 750, match 1 and a screen of 667 by 750, growth is 0.5 and 1,
    // which gives 1 pixel per unit. The cap of 0.5 / 0.74 lowers that to about 0.68, and the
    // canvas becomes about 987 by 1110 units.
    pixelsPerUnit = std::min(pixelsPerUnit, growth.x / LeastWidthShown);
    Place place{screen / pixelsPerUnit, screen / 2, {}, pixelsPerUnit};
    if (const Camera* from = camera.Get()) {
        place.position = from->node->Position() + from->node->Forward() * distance;
        place.rotation = from->node->Rotation();
        place.scale *= from->PixelAt(distance);
    }
    return place;
}

void Canvas::FitToScreen() {
    // Comes before the returns, since a canvas that isn't fitted here can change its camera too.
    if (camera != knownCamera) PictureChanged();
    knownCamera = camera;
    if (!fillsScreen || !IsOutermost()) return;
    Place place = WorkOutPlace();
    if (place == placed) return;
    placed = place;
    float outer = node->Parent() ? node->Parent()->Scale().y : 1;
    node->SetPivot({0.5f, 0.5f});
    // The parent's scale multiplies this one again, so it is divided out beforehand, unless it is
    // 0.
    node->SetLocalScale(outer == 0 ? place.scale : place.scale / outer);
    node->SetSize(place.size);
    node->SetRotation(place.rotation);
    node->SetPosition(place.position);
}

Ref<Canvas> CanvasOf(const Node& node) { return node.GetAbove<Canvas>(); }

Ref<Canvas> OutermostCanvasOf(const Node& node) {
    // Where IsOutermost() is false there is a parent with a canvas above it, so the loop can
    // follow Parent().
    Ref<Canvas> canvas = node.GetAbove<Canvas>();
    while (canvas && !canvas->IsOutermost()) canvas = canvas->node->Parent()->GetAbove<Canvas>();
    return canvas;
}

Ref<Camera> CameraOf(const Node& node) {
    Ref<Canvas> canvas = OutermostCanvasOf(node);
    return canvas ? canvas->ShownBy() : Camera::Main();
}

void SafeArea::FitToScreen() {
    Vec2 screen = Display::Current().Size();
    Rect safe = Display::Current().SafeArea();
    Vec2 nowLow{safe.x / screen.x, safe.y / screen.y}, nowHigh{safe.Right() / screen.x, safe.Top() / screen.y};
    if (nowLow == low && nowHigh == high) return;
    low = nowLow;
    high = nowHigh;
    node->SetAnchors(low, high);
    node->SetOffsets({}, {});
}

}  // namespace engine
