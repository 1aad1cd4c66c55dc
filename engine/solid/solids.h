// What stands in space and hides what is behind it. A camera draws the solids of its layers with a depth of its own, so
// a later camera's lie on top of an earlier one's. They come over its flat renderers and canvases of an order below 0,
// and under the others.
//
//     <ShapeRenderer shape="Kitchen/shapes/loaf" paint="#F0384A"/>
//     <BlobShadow size="2 1" radius="0.3"/>
//     <node at="0 1 0" turn="90 0 0"><SpriteCard sprite="icons/star"/></node>       in space a node turns about x, y
//     and z
#pragma once

#include "engine/draw/atlas.h"
#include "engine/scene/node.h"
#include "engine/solid/shape.h"

namespace engine {

class SolidPainter;

class Solid : public Component {
public:
    Solid();
    ~Solid() override;

    Shown<Colour> colour;  // times all of it

    void Fields(FieldList& f) override;
    void Enabled() override { PictureChanged(); }
    void Disabled() override { PictureChanged(); }

    virtual Box LocalBounds() const = 0;
    Box Bounds() const { return PlacedBox(LocalBounds(), node->ToWorld()); }  // also while it is hidden
    // How far from its start a ray enters the box around it, as that is turned. None when it misses.
    std::optional<float> HitBy(const Ray& ray) const;

    virtual void Draw(SolidPainter& painter) const = 0;
    // All there are, live or not, in the order in which they were made.
    static const std::vector<Solid*>& All();
};

// An opaque shape in the light.
class ShapeRenderer : public Solid {
    COMPONENT(ShapeRenderer)
public:
    Shown<Ref<SolidShape>> shape;
    Shown<Colour> paint;  // of the parts that take paint
    // A picture printed on its top, from above and around its node, upright for the camera however the shape is turned.
    Shown<Ref<Sprite>> sign;
    Shown<float> signSize{1.0f};

    void Fields(FieldList& f) override;
    Box LocalBounds() const override;
    void Draw(SolidPainter& painter) const override;
};

// A sprite in its node's x-y plane, unlit. Turned by 90 degrees about x it lies on its back.
class SpriteCard : public Solid {
    COMPONENT(SpriteCard)
public:
    Shown<Ref<Sprite>> sprite;
    Shown<float> width{1.0f};

    void Fields(FieldList& f) override;
    Box LocalBounds() const override;
    void Draw(SolidPainter& painter) const override;
};

// One centred line in its node's x-y plane, unlit.
class TextCard : public Solid {
    COMPONENT(TextCard)
public:
    Shown<Text> text;
    Shown<float> size{1.0f};
    Shown<float> outline{0.0f};  // times the size
    Shown<Colour> outlineColour;

    void Fields(FieldList& f) override;
    Box LocalBounds() const override;
    void Draw(SolidPainter& painter) const override;
};

// A soft rounded patch in its node's x-z plane. It falls a little away from the light.
class BlobShadow : public Solid {
    COMPONENT(BlobShadow)
public:
    Shown<Vec2> size{{1, 1}};
    Shown<float> radius{0.3f}, softness{0.22f};

    void Fields(FieldList& f) override;
    Box LocalBounds() const override;
    void Draw(SolidPainter& painter) const override;
};

// Shines along its node's forward axis. A shape shows its colour times the ambient light and this one, as far as it
// faces it; of several the first counts. Without any, shapes have their plain colours.
class Light : public Component {
    COMPONENT(Light)
public:
    Shown<Colour> colour{{0.4f, 0.4f, 0.4f}};
    Shown<Colour> ambient{{0.7f, 0.7f, 0.7f}};

    void Fields(FieldList& f) override;
    void Enabled() override;
    void Disabled() override;

    static Ref<Light> Current();
};

}  // namespace engine
