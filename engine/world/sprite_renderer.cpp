/*
 * Draws one sprite from a rectangle laid around its pivot, which also carries the ground shadow.
 * Hits are tested against the sprite itself, in the node's units.
 */
#include "engine/world/sprite_renderer.h"

#include "engine/ui/image.h"

namespace engine {

void SpriteRenderer::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("sprite", sprite);
    f("mirrored", mirrored);
    f("ground", ground);
}

Rect SpriteRenderer::LocalBounds() const {
    const Sprite* shown = sprite->Get();
    if (!shown) return {};
    Vec2 size = shown->Size();
    // Mirrored, the pivot counts from the other side: at 0.25 of a width of 4 the left edge is -1,
    // mirrored -3.
    return {-(mirrored ? 1 - shown->pivot.x : shown->pivot.x) * size.x, -shown->pivot.y * size.y, size.x, size.y};
}

void SpriteRenderer::Draw(Painter& painter) {
    const Sprite* shown = sprite->Get();
    if (!shown || shown->IsMissing()) return;
    Rect area = LocalBounds();
    if (ground > 0) DrawGroundShadow(painter, area, ground);
    painter.DrawSprite(shown->region, area, {.mirrored = mirrored});
}

bool SpriteRenderer::Contains(Vec3 worldPoint) const {
    Vec2 point = node->FromWorld().Point(worldPoint).XY();
    return *sprite && (*sprite)->Contains({mirrored ? -point.x : point.x, point.y});
}

}  // namespace engine
