// Text in a canvas. It is Cocoa on paper; on one of the kit's tones it turns white and gets that tone's outline:
//
//     <Label text="Next guest" align="left"/>
//     <Label text="Play" style="head" on="leaf"/>
//
// Text that is too long for its node wraps, and shrinks only when its lines are too high or a word would be cut. A node
// without width sets no limit: the text stands at that point, as it is aligned.
#pragma once

#include "engine/draw/font_asset.h"
#include "engine/draw/painter.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"
#include "engine/ui/rich_text.h"

namespace engine {

class Label : public Graphic, public LayoutSource {
    COMPONENT(Label)
public:
    Label();

    Shown<Text> text;
    Shown<float> size{28};            // or style: "title" 64, "head" 44, "label" 36, "text" 28, "small" 22, a number
    Shown<Vec2> align{{0.5f, 0.5f}};  // "left", "top right"
    Shown<Border> margins;
    Shown<bool> wraps{true};
    Shown<bool> shrinks{true};
    Shown<float> minimumSize{18};
    Shown<float> fatter;  // added around the letters, times the size; below 0 for fine print

    Shown<std::optional<Tone>> on;          // what it stands on: "leaf"; "cocoa" over the town
    Shown<std::optional<Line>> outline;     // in place of the tone's: "3 cocoa"
    Shown<std::optional<float>> shadow;     // likewise: a copy of the outline, this much lower
    Shown<Ref<FontAsset>> font;             // none: the kit's
    Shown<Ref<FontMaterial>> fontMaterial;  // gives those of the three above that aren't set here

    // The room that the text would like: in unbroken lines, and at the node's present width. Right at once after any
    // change, as is all below.
    float PreferredWidth() const;
    float PreferredHeight() const;
    // The size that is left after shrinking, and the lines that the text takes in its node.
    float ShownSize() const;
    int LineCount() const;
    // What its lines cover, around the pivot.
    Rect TextRect() const;
    // Where a further letter would begin, around the pivot and half as high as a capital.
    Vec2 TextEnd() const;
    // How it is painted: colour, outline and shadow as they follow from all of the above.
    const TextLook& ShownLook() const;

    void Fields(FieldList& f) override;
    void Draw(Painter& painter) override;
    LayoutSize SizeAlong(Axis axis) const override;
    float FilledWidth(float given) const override;

protected:
    // The text as it is set in some room; each span of the block is one of the runs.
    struct Setting {
        std::vector<TextRun> runs;
        TextBlock block;
        float scale = 1;
    };

    virtual void ReadRuns(std::vector<TextRun>& runs) const { runs.assign(1, {.text = text, .size = size}); }
    const Setting& ShownSetting() const { return SetIn(Room().Size(), shown); }
    // Where the block's first baseline lies, around the pivot.
    Vec2 Origin() const;

private:
    // All that a setting follows from.
    struct Wish {
        Text text;
        const Font* font = nullptr;
        Vec2 room;
        float size = 0, leastScale = 1;
        TextAlign align{};
        bool wraps = false;
        bool operator==(const Wish&) const = default;
    };
    struct Kept {
        Wish wish;
        Setting setting;
    };

    const Font& ShownFont() const { return *font ? *(*font)->font : KitFont(); }
    Rect Room() const;
    const Setting& SetIn(Vec2 room, Kept& kept) const;
    static void Fit(const Wish& wish, Setting& setting);

    mutable Kept shown, unbroken, atWidth;
    mutable TextLook look;  // kept for the memory of its lists
};

}  // namespace engine
