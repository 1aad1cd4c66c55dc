// Something to see in a canvas: a picture, a text, a surface. It fills its node's rectangle.
#pragma once

#include "engine/draw/material.h"
#include "engine/ui/canvas_part.h"

namespace engine {

class Control;
class Painter;

class Graphic : public CanvasPart {
public:
    Graphic() : CanvasPart(Role::Graphic) {}

    Shown<Colour> colour;
    Shown<bool> takesHits{true};
    Shown<Ref<Material>> material;  // shared with others; none draws it as it is
    float touchMargin = 0;          // touches count this far around its rectangle

    void Fields(FieldList& f) override {
        f("colour", colour);
        f("takesHits", takesHits);
        f("touchMargin", touchMargin);
        f("material", material);
    }

    // Its material, to be changed for this graphic alone: a copy takes the place of a shared one.
    Ref<Material> OwnMaterial();

    // Paints it around (0, 0), the node's pivot, in units of the canvas. The painter knows the place, the groups'
    // opacity and the masks already. Called only when something has changed, so whatever changes how it looks is a
    // Shown value, or calls PictureChanged.
    virtual void Draw(Painter& painter) = 0;

protected:
    // The nearest button, toggle or slider that it was part of when the canvases were last walked, as for drawing.
    Ref<Control> control;
    bool IsOnGreyControl() const;

private:
    friend class Canvases;
    friend class Drawing;
    Ref<Material> ownMaterial;
};

}  // namespace engine
