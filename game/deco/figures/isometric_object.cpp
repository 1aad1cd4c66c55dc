/*
 * Works out a node's z from its y, its floorHeight and half the height of its tallest picture.
 */
#include "game/deco/figures/isometric_object.h"

#include "engine/world/mesh_renderer.h"
#include "engine/world/sprite_renderer.h"

namespace deco {

void IsometricObject::FirstFrame() {
    auto measure = [this](const auto& renderers) {
        for (Ref<Renderer> renderer : renderers)
            spriteLowerBound = std::max(spriteLowerBound, renderer->Bounds().Size().y / 2);
        return !renderers.empty();
    };
    // Meshes are measured only when there is no sprite.
    if (!measure(node->AllBelow<SpriteRenderer>(true))) measure(node->AllBelow<MeshRenderer>(true));
    Start(PlaceAtEndOfFrame());
}

Routine IsometricObject::PlaceAtEndOfFrame() {
    co_await EndOfFrame();
    CaculatePosition();
}

void IsometricObject::PlaceAt(Vec2 position) {
    // A y of 2 with a spriteLowerBound of 0.5 and no floorHeight gives 1.5 * 0.7265, about 1.09.
    Vec3 place{position, (position.y - spriteLowerBound + floorHeight) * TAN_30};
    if (place != node->Position()) node->SetPosition(place);
}

}  // namespace deco
