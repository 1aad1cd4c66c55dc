/*
 * Gives Label its runs from tagged text, then draws pictures and link underlines over the letters
 * that Label has drawn. A placed glyph's span is the index of its run, which leads from a spot in
 * the label to a sprite's path or a link's address. Links uses the same way to turn a tap into an
 * address.
 */
#include "engine/ui/rich_label.h"

#include "engine/draw/atlas.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"

namespace engine {

// Times the size of the letters.
constexpr float LetterBoxBelow = 0.27f, LetterBoxHeight = 1.28f;
constexpr float UnderlineBelow = 0.2f, UnderlineHeight = 0.07f;

// The room that a letter has in its line.
static Rect LetterBox(const PlacedGlyph& glyph, Vec2 origin) {
    // For a size of 100 the box starts 27 below the glyph's place and ends 101 above it.
    Vec2 at = origin + glyph.at;
    return {at.x, at.y - LetterBoxBelow * glyph.size, glyph.advance, LetterBoxHeight * glyph.size};
}

static void DrawInlineSprite(Painter& painter, TextView path, Rect box, float alpha) {
    Ref<Sprite> sprite = Assets::Current().Load<Sprite>(path);
    if (!sprite || sprite->IsMissing()) return;
    Vec2 native = sprite->region.size;
    // The smaller ratio keeps the picture whole: 64 by 32 in a box of 32 by 64 becomes 32 by 16,
    // centred.
    Vec2 size = native * std::min(box.width / native.x, box.height / native.y), corner = box.Centre() - size / 2;
    painter.DrawSprite(sprite->region, {corner.x, corner.y, size.x, size.y}, {.tint = {1, 1, 1, alpha}});
}

void RichLabel::ReadRuns(std::vector<TextRun>& runs) const {
    if (text->View().find('<') == TextView::npos) return Label::ReadRuns(runs);
    runs = ReadRichText(*text, size);
}

Text RichLabel::LinkAt(Vec2 point) const {
    const Setting& setting = ShownSetting();
    Vec2 origin = Origin();
    for (const PlacedGlyph& glyph : setting.block.glyphs)
        if (LetterBox(glyph, origin).Contains(point)) return setting.runs[glyph.span].link;
    return {};
}

void RichLabel::Draw(Painter& painter) {
    Label::Draw(painter);
    const Setting& setting = ShownSetting();
    Vec2 origin = Origin();
    const TextLook& look = ShownLook();
    for (const PlacedGlyph& glyph : setting.block.glyphs) {
        const TextRun& run = setting.runs[glyph.span];
        // Only the label's alpha is passed on, so the picture keeps its own colours.
        if (glyph.isGap) DrawInlineSprite(painter, run.sprite, LetterBox(glyph, origin), colour->a);
        if (run.link.IsEmpty()) continue;
        Vec2 left = origin + glyph.at - Vec2{0, UnderlineBelow * glyph.size};
        // One piece per glyph, as wide as its advance, so that the pieces join into a line.
        painter.DrawCurve({left, left + Vec2{glyph.advance, 0}}, UnderlineHeight * glyph.size, look.spans[glyph.span]);
    }
}

// The RichLabel must be on the node by now. Without hits no tap would reach the links.
void Links::Created() { node->Get<RichLabel>()->takesHits = true; }

void Links::OnClick(const PointerEvent& event) {
    std::optional<Vec2> point = ScreenToLocal(event.position, *node, CameraOf(*node));
    Text address = point ? node->Get<RichLabel>()->LinkAt(*point) : Text();
    if (!address.IsEmpty()) clicked(address);
}

}  // namespace engine
