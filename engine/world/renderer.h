// Something to see in the scene, outside of any canvas: a sprite, a tile map, a figure. Every camera that draws its
// node's layer shows it, in one order with that camera's canvases: by sorting layer, then order, then from far to near.
#pragma once

#include "engine/base/geometry.h"
#include "engine/draw/material.h"
#include "engine/scene/node.h"

namespace engine {

class Painter;

class Renderer : public Component {
public:
    Renderer();
    ~Renderer() override;

    Shown<Colour> colour;  // times all that it draws; parts above 1 brighten
    Shown<Text> sortingLayer{"Default"};
    Shown<int> order{0};

    Shown<Ref<Material>> material;  // shared with others; none draws it as it is
    // For this renderer alone, in the place of its materials' values: its own material colour is "_Color" here.
    MaterialValues overrides;

    void Fields(FieldList& f) override;

    // One for each of its parts; the first is `material`.
    std::vector<Ref<Material>> Materials() const;
    void SetMaterials(const std::vector<Ref<Material>>& materials);

    // The box around it in the world, also while it is hidden.
    Box Bounds() const;
    // The rectangle around it, in units of its node. It is not drawn while that is far out of sight.
    virtual Rect LocalBounds() const = 0;

    // Paints it around (0, 0), in units of its node. The painter knows place, colour and material already. Called only
    // when something has changed, so whatever changes how it looks is a Shown value, or calls PictureChanged.
    virtual void Draw(Painter& painter) = 0;

    // What follows is painted with the material of that part. Gives its texture, which may be none.
    Texture UseMaterial(Painter& painter, size_t part) const;

    // All there are, live or not, in no order; and which of two was made first.
    static const std::vector<Renderer*>& All();
    uint64_t Serial() const { return serial; }

private:
    std::vector<Ref<Material>> furtherMaterials;
    uint64_t serial;
    size_t place;  // among all
};

}  // namespace engine
