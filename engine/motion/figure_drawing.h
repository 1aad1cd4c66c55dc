// The two components that show the Figure on their node. Their colour tints all of it.
#pragma once

#include "engine/ui/graphic.h"
#include "engine/world/renderer.h"

namespace engine {

// In a canvas, around the node's pivot.
class FigureGraphic : public Graphic {
    COMPONENT(FigureGraphic)
public:
    FigureGraphic() { takesHits = false; }
    void Draw(Painter& painter) override;
};

// In the scene.
class FigureRenderer : public Renderer {
    COMPONENT(FigureRenderer)
public:
    Rect LocalBounds() const override;
    void Draw(Painter& painter) override;
};

}  // namespace engine
