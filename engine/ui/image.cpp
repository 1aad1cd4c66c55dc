/*
 * Shows a sprite or a whole texture in a node's rectangle. What an image measures and draws goes
 * by ShownSprite, where the override comes before the sprite. SpriteRect finds the area, and Draw
 * tints the painter, then paints the ground shadow and the sprite over it.
 */
#include "engine/ui/image.h"

#include "engine/draw/look_words.h"

namespace engine {

constexpr float GreyedOpacity = 0.75f;

// The shadow on the ground; lengths are parts of the sprite's height.
constexpr Colour GroundShadowColour = Rgb(0x462314, 0.3f);
constexpr Vec2 GroundShadowPlace{0.05f, 0.06f};
constexpr float GroundShadowDepth = 0.1f, GroundShadowBlur = 0.06f;

void DrawGroundShadow(Painter& painter, Rect area, float radius) {
    // For an area 100 wide and 200 high with radius 0.36, the ellipse lies 10 right of the centre
    // and 12 above the lower edge, with radii 36 and 20 and a blur of 12.
    painter.DrawEllipse(Vec2{area.Centre().x, area.y} + GroundShadowPlace * area.height,
                        {radius * area.width, GroundShadowDepth * area.height}, GroundShadowColour,
                        GroundShadowBlur * area.height);
}

void Image::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("sprite", sprite);
    f("overrideSprite", overrideSprite);
    f("keepAspect", keepAspect);
    f("border", border, ReadBorder);
    f("mirrored", mirrored);
    f("grey", grey);
    f("flat", flat);
    f("shadow", shadow);
    f("ground", ground);
    f("fill", fill, {"whole", "left", "right", "bottom", "top", "clockwise"});
    f("fillAmount", fillAmount);
}

void Image::SetSprite(TextView path) { sprite = Assets::Current().Load<Sprite>(path); }

void Image::SetNativeSize() {
    if (Ref<Sprite> shown = ShownSprite()) node->SetSize(shown->NativeSize());
}

Rect Image::SpriteRect() const {
    Rect area = node->LocalRect();
    Ref<Sprite> shown = ShownSprite();
    // A border is made to stretch, so such a sprite fills the node, as does one with nothing to
    // measure.
    if (!shown || !keepAspect || !ShownBorder(*shown).IsNone() || shown->IsMissing()) return area;
    Vec2 native = shown->region.size;
    // The tighter side decides: a 200 by 100 region in a 100 by 100 node is scaled by 0.5 to 100
    // by 50. With the pivot in the middle its corner is at (-50, -25).
    Vec2 size = native * std::min(area.width / native.x, area.height / native.y);
    Vec2 corner = -size * node->Pivot();
    return {corner.x, corner.y, size.x, size.y};
}

void Image::Draw(Painter& painter) {
    Ref<Sprite> shown = ShownSprite();
    if (!shown || shown->IsMissing()) return;
    Rect area = SpriteRect();
    painter.TintMore(colour);
    if (IsOnGreyControl()) painter.TintMore({1, 1, 1, GreyedOpacity});
    if (ground > 0) DrawGroundShadow(painter, area, ground);
    painter.DrawSprite(shown->region, area,
                       {.flat = flat,
                        .grey = grey || IsOnGreyControl() ? 1.0f : 0.0f,
                        .mirrored = mirrored,
                        .fill = fill,
                        .amount = FillAmount(),
                        .border = ShownBorder(*shown),
                        .borderScale = shown->NativeSize().x / shown->region.size.x,
                        .shadow = shadow});
}

LayoutSize Image::SizeAlong(Axis axis) const {
    Ref<Sprite> shown = ShownSprite();
    Vec2 size = shown ? shown->NativeSize() : Vec2();
    return {.preferred = axis == Axis::Horizontal ? size.x : size.y};
}

void RawImage::SetNativeSize() {
    if (!texture->IsNone()) node->SetSize(texture->Size());
}

void RawImage::Draw(Painter& painter) { painter.DrawSprite(*texture, node->LocalRect(), {.tint = colour}); }

}  // namespace engine
