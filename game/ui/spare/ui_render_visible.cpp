/*
 * Switches a child on and off by testing the collider's bounds against the camera planes each
 * frame. FirstFrame starts the watch, and ForceActive suspends it through openAABB, which both
 * routines share.
 */
#include "game/ui/spare/ui_render_visible.h"

#include "game/ui/ui_root.h"

namespace ui {

constexpr float ForcedVisibleSeconds = 5;

void UIRenderVisible::FirstFrame() {
    box = node->Get<PolygonCollider>();
    if (!firstChild) firstChild = node->Find("RenderNode");
    openAABB = true;
    Start(Watch());
}

void UIRenderVisible::ForceActive() {
    // A running Watch ends when it next tests this flag, so it doesn't hide the child again during
    // the wait.
    openAABB = false;
    if (firstChild) firstChild->SetActive(true);
    Start(WatchLater());
}

Routine UIRenderVisible::WatchLater() {
    co_await Seconds(ForcedVisibleSeconds);
    openAABB = true;
    Start(Watch());
}

// Layouts need two frames to put it in place.
Routine UIRenderVisible::Watch() {
    co_await EndOfFrame();
    co_await EndOfFrame();
    while (openAABB && firstChild) {
        firstChild->SetActive(IsInSight());
        co_await NextFrame();
    }
}

// Without a shape there is no telling, and the child stays.
bool UIRenderVisible::IsInSight() const {
    if (!box || box->corners.empty()) return true;
    // The box starts at a real corner, since one starting at the origin would always include that
    // point too.
    Vec3 first = node->ToWorld().Point(Vec3(box->corners[0]));
    Box bounds{first, first};
    for (Vec2 corner : box->corners) bounds = bounds.Merged(node->ToWorld().Point(Vec3(corner)));
    return UIRoot::Instance().CameraPlanes.Sees(bounds);
}

}  // namespace ui
