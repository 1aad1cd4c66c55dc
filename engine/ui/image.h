// Pictures in a canvas:
//
//     <Image sprite="food/burger" shadow="4"/>
//     <Image sprite="town/tree" ground="0.36"/>
//     <Image sprite="icons/clock" fill="clockwise" fillAmount="0.25"/>
#pragma once

#include "engine/draw/atlas.h"
#include "engine/draw/painter.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

namespace engine {

// Shows a sprite; without one it shows nothing, and still takes hits.
class Image : public Graphic, public LayoutSource {
    COMPONENT(Image)
public:
    Shown<Ref<Sprite>> sprite;
    Shown<Ref<Sprite>> overrideSprite;  // shown in its place, as long as it is set
    Shown<bool> keepAspect{true};       // as large as fits the node; a sprite with a border is always stretched
    Shown<Border> border;               // in place of the sprite's own
    Shown<bool> mirrored;
    Shown<bool> grey;
    Shown<Colour> flat{{1, 1, 1, 0}};              // takes the place of its colours, as far as it is opaque
    Shown<float> shadow;                           // on paper and buttons: its shape in soft black, this much lower
    Shown<float> ground;                           // on the ground: a shadow whose radius is this part of its width
    Shown<SpriteFill> fill{SpriteFill::FromLeft};  // "left", "right", "bottom", "top", "clockwise"

    // How much of it is shown, 0 to 1.
    float FillAmount() const { return Clamp01(fillAmount); }
    void SetFillAmount(float amount) { fillAmount = Clamp01(amount); }

    // Show the sprite of this path; none when it is missing.
    void SetSprite(TextView path);
    Ref<Sprite> ShownSprite() const { return *overrideSprite ? overrideSprite : sprite; }
    // Give the node the size that the sprite was drawn for.
    void SetNativeSize();
    // Where the sprite lies, around the pivot.
    Rect SpriteRect() const;

    void Fields(FieldList& f) override;
    void Draw(Painter& painter) override;
    LayoutSize SizeAlong(Axis axis) const override;

private:
    Border ShownBorder(const Sprite& shown) const { return border->IsNone() ? shown.border : *border; }
    Shown<float> fillAmount{1};
};

// Shows a whole texture, stretched over the node: a downloaded picture, what a camera sees.
class RawImage : public Graphic {
    COMPONENT(RawImage)
public:
    Shown<Texture> texture;

    // Give the node a unit for each pixel.
    void SetNativeSize();

    void Draw(Painter& painter) override;
};

// The shadow of something that stands on the lower edge of this area; its radius is a part of the width.
void DrawGroundShadow(Painter& painter, Rect area, float radius);

}  // namespace engine
