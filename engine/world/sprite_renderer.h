// A sprite in the scene, with its pivot on the node: <SpriteRenderer sprite="town/tree" ground="0.36"/>
#pragma once

#include "engine/draw/atlas.h"
#include "engine/world/renderer.h"

namespace engine {

class SpriteRenderer : public Renderer {
    COMPONENT(SpriteRenderer)
public:
    Shown<Ref<Sprite>> sprite;
    Shown<bool> mirrored{false};  // about its pivot
    Shown<float> ground{0.0f};    // a shadow on the ground, whose radius is this part of its width

    void Fields(FieldList& f) override;
    Rect LocalBounds() const override;
    void Draw(Painter& painter) override;

    // Whether the drawing, not just its box, is at a point of the world.
    bool Contains(Vec3 worldPoint) const;
};

}  // namespace engine
