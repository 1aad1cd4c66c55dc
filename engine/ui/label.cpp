/*
 * Lays out a text with runs of different looks, shrinks it to fit its node and draws it. Questions
 * about size go through SetIn, which keeps the last result in the slot it is given and calls Fit
 * only when the wish differs. Slots are separate for the unbroken text, for the height at the
 * node's width and for what is shown, so that measuring for a layout doesn't throw away the shown
 * setting. Origin, TextRect and TextEnd place the shown block in the room within the margins, and
 * ShownLook adds colours and outlines for Draw.
 */
#include "engine/ui/label.h"

#include <algorithm>
#include <limits>

#include "engine/assets/words.h"
#include "engine/draw/look_words.h"

namespace engine {

namespace {

constexpr std::pair<TextView, float> TypeStyles[] = {
    {"title", 64}, {"head", 44}, {"label", 36}, {"text", 28}, {"small", 22}};

constexpr float ShrinkStep = 0.04f;
constexpr float LeastToKeepWords = 0.8f;  // Chinese and Japanese shrink by this before a word is split
constexpr float FitTolerance = 0.01f;     // a node that was given the text's own size must hold it

// Times the size.
constexpr float OutlineOnColour = 0.085f, ShadowOnColour = 0.06f;
constexpr float BoldFattening = 0.02f;
constexpr float InlineSpriteWidth = 1.25f;

constexpr float ThinnestOutline = 2;
constexpr float Unlimited = std::numeric_limits<float>::max();

std::optional<float> ReadTypeStyle(TextView name) {
    for (const auto& [style, size] : TypeStyles)
        if (style == name) return size;
    // What isn't a known style is read as a number, so both "head" and "44" give 44.
    return Words(name).NextNumber();
}

Scratch<TextSpan> SpansOf(const std::vector<TextRun>& runs, float scale) {
    Scratch<TextSpan> spans;
    for (const TextRun& run : runs) {
        float size = run.size * scale;
        // A run with a sprite reserves room for it: at size 28 and scale 0.5 it is 14 * 1.25 =
        // 17.5 wide.
        spans.push_back({run.text, size, run.step * scale, run.sprite.IsEmpty() ? 0 : size * InlineSpriteWidth});
    }
    return spans;
}

TextLook LookOnTone(const Tone& tone, Colour colour, float size) {
    if (tone == tones::Milk) return {.colour = colour};
    // Compared without opacity, so that faded ink also turns white and keeps its fading.
    bool isPaperInk = colour.WithAlpha(1) == colours::Cocoa;
    return {.colour = isPaperInk ? Rgb(0xFFFFFF, colour.a) : colour,
            .outline = {std::max(ThinnestOutline, OutlineOnColour * size),
                        tone == tones::Stone ? colours::StoneText : tone.lip},
            .drop = std::max(ThinnestOutline, ShadowOnColour * size)};
}

}  // namespace

Label::Label() {
    colour = colours::Cocoa;
    takesHits = false;
}

void Label::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("text", text);
    f("size", size);
    // Writes the same field as "size", but also knows the names of the type styles.
    f("style", size, ReadTypeStyle);
    f("align", align, ReadAnchor);
    f("margins", margins, ReadBorder);
    f("wraps", wraps);
    f("shrinks", shrinks);
    f("minimumSize", minimumSize);
    f("fatter", fatter);
    f("on", on, ReadTone);
    f("outline", outline, ReadLine);
    f("shadow", shadow, +[](TextView number) { return Words(number).NextNumber(); });
    f("font", font);
    f("fontMaterial", fontMaterial);
}

// An empty room makes Fit stop after the first layout, which is unbroken and at full size.
float Label::PreferredWidth() const { return SetIn({}, unbroken).block.width + margins->left + margins->right; }

float Label::PreferredHeight() const {
    // Height 0 counts as unlimited, so only the width makes the text wrap or shrink.
    return SetIn({Room().width, 0}, atWidth).block.height + margins->bottom + margins->top;
}

float Label::ShownSize() const { return size * ShownSetting().scale; }

int Label::LineCount() const { return static_cast<int>(ShownSetting().block.lines.size()); }

LayoutSize Label::SizeAlong(Axis axis) const {
    return {.preferred = axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight()};
}

float Label::FilledWidth(float given) const {
    float margin = margins->left + margins->right;
    // Works in the slot of the shown setting, so a width that differs from the last one there lays
    // the text out again.
    return SetIn({given - margin, Room().height}, shown).block.width + margin;
}

Rect Label::Room() const {
    Rect area = node->LocalRect();
    return {area.x + margins->left, area.y + margins->bottom, area.width - margins->left - margins->right,
            area.height - margins->bottom - margins->top};
}

// The wish has to hold all that the layout depends on besides the runs read from the text; what is
// missing there would leave an old setting in use. The reference points into the slot and changes
// with its next different wish.
const Label::Setting& Label::SetIn(Vec2 room, Kept& kept) const {
    Wish wish{.text = text,
              .font = &ShownFont(),
              .room = room,
              .size = size,
              .leastScale = shrinks && size > minimumSize ? minimumSize / size : 1,
              .align = align->x < 0.5f   ? TextAlign::Left
                       : align->x > 0.5f ? TextAlign::Right
                                         : TextAlign::Centre,
              .wraps = wraps};
    if (wish == kept.wish) return kept.setting;
    kept.wish = wish;
    ReadRuns(kept.setting.runs);
    Fit(wish, kept.setting);
    return kept.setting;
}

// Tries the unbroken text at full size first and is done if that fits or there is no width.
// Otherwise it lays the text out at smaller and smaller scales until it fits or the least scale is
// reached; at that scale it stays, even if too large.
void Label::Fit(const Wish& wish, Setting& setting) {
    const float width = wish.room.x + FitTolerance, height = wish.room.y > 0 ? wish.room.y + FitTolerance : Unlimited;
    const TextBlock& block = setting.block;
    auto set = [&](float scale, float wrapAt, bool keepsWords = false) {
        setting.scale = scale;
        wish.font->LayOutInto(setting.block, SpansOf(setting.runs, scale),
                              {.width = wrapAt, .align = wish.align, .keepsWords = keepsWords});
    };
    // The block is a reference to the setting's own, so this judges the latest layout. A single
    // line is measured by its width alone.
    auto isTooLarge = [&] { return block.width > width || (block.lines.size() > 1 && block.height > height); };
    set(1, 0);
    if (wish.room.x <= 0 || !isTooLarge()) return;
    // Unbroken lines fit at this scale; above it more of them are tried.
    const float unbroken = wish.room.x / block.width, wrapAt = wish.wraps ? width : 0;
    auto shrink = [&](float leastScale, bool keepsWords) {
        set(wish.wraps ? 1 : std::max(leastScale, std::min(1.0f, unbroken)), wrapAt, keepsWords);
        while (isTooLarge() && setting.scale > leastScale) {
            float next = setting.scale - ShrinkStep;
            // Keeps a step from jumping over the scale at which no line needs breaking: from 0.76
            // it goes to 0.75, not to 0.72.
            if (setting.scale > unbroken) next = std::max(next, unbroken);
            set(std::max(leastScale, next), wrapAt, keepsWords);
        }
        return !isTooLarge();
    };
    // All others end their lines between words anyway.
    const bool mayEndWithinWords =
        std::ranges::any_of(setting.runs, [](const TextRun& run) { return HoldsFullWidth(run.text); });
    // The first pass keeps words whole and goes no lower than 0.8. If that isn't enough, the
    // second starts over and may split words, down to the wish's own least scale.
    if (!mayEndWithinWords || !shrink(std::max(wish.leastScale, LeastToKeepWords), true))
        shrink(wish.leastScale, false);
}

Vec2 Label::Origin() const {
    const TextBlock& block = ShownSetting().block;
    Rect room = Room();
    // The spare height is shared out by the alignment: 40 high in a room of 100 at 0.5, the middle
    // lies 50 above the lower edge.
    float middle = room.y + block.height / 2 + (room.height - block.height) * align->y;
    return {room.x + room.width * align->x, middle + block.BaselineFromCentre()};
}

Rect Label::TextRect() const {
    const TextBlock& block = ShownSetting().block;
    Rect room = Room();
    return {room.x + (room.width - block.width) * align->x, room.y + (room.height - block.height) * align->y,
            block.width, block.height};
}

Vec2 Label::TextEnd() const {
    const TextBlock& block = ShownSetting().block;
    const TextLine& line = block.lines.back();
    // An empty last line has no glyph to measure from, so its left end counts.
    float x = line.count > 0 ? block.glyphs.back().at.x + block.glyphs.back().advance : line.left;
    // Half a capital above the baseline, which is the middle of the letters' height.
    return Origin() + Vec2{x, line.baseline + block.capitals / 2};
}

const TextLook& Label::ShownLook() const {
    static const FontMaterial plain;
    const FontMaterial& shared = *fontMaterial ? **fontMaterial : plain;
    std::optional<Tone> tone = *on ? *on : shared.on;
    // Only a label that has a tone turns to stone; one without keeps its plain colour on a grey
    // control.
    if (tone && IsOnGreyControl()) tone = tones::Stone;
    const TextLook usual = tone ? LookOnTone(*tone, colour, ShownSize()) : TextLook{.colour = colour};
    // Also empties the spans and fatter lists of the last call, which would otherwise grow with
    // each one.
    look = usual;
    // The label's own value wins, then the shared font material's, then what the tone brings.
    look.outline = outline->value_or(shared.outline.value_or(look.outline));
    look.outline.colour.a *= colour->a;
    look.drop = shadow->value_or(shared.shadow.value_or(look.drop));
    for (const TextRun& run : ShownSetting().runs) {
        // A run's own colour fades with the label: 0.5 within 0.5 gives 0.25.
        look.spans.push_back(run.colour ? run.colour->WithAlpha(run.colour->a * colour->a) : look.colour);
        look.fatter.push_back(fatter + (run.bold ? BoldFattening : 0));
    }
    return look;
}

void Label::Draw(Painter& painter) {
    if (!text->IsEmpty()) painter.DrawText(ShownFont(), ShownSetting().block, Origin(), ShownLook());
}

}  // namespace engine
