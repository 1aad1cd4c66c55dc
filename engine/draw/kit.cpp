/*
 * Gives the palette its names and describes the kit's surfaces by size and tone. The functions
 * ending in Look fill in a SurfaceLook and draw nothing, whereas the Draw functions paint at once,
 * from back to front. Heights count upwards: a lip lies below its face, and a larger y is higher.
 * The palette is named once, while the program starts.
 */
#include "engine/draw/kit.h"

#include "engine/assets/words.h"
#include "engine/draw/painter.h"

namespace engine {

namespace {

constexpr std::pair<const char*, Tone> NamedTones[] = {
    {"leaf", tones::Leaf},     {"sun", tones::Sun},   {"sky", tones::Sky},    {"grape", tones::Grape},
    {"tomato", tones::Tomato}, {"rose", tones::Rose}, {"teal", tones::Teal},  {"lagoon", tones::Lagoon},
    {"stone", tones::Stone},   {"milk", tones::Milk}, {"cocoa", tones::Cocoa}};

constexpr std::pair<const char*, Colour> PaperColours[] = {
    {"cream", colours::Cream}, {"butter", colours::Butter}, {"well", colours::Well},     {"biscuit", colours::Biscuit},
    {"crust", colours::Crust}, {"cocoa", colours::Cocoa},   {"cocoa2", colours::Cocoa2}, {"track", colours::Track},
    {"night", colours::Night}, {"shade", colours::Shade},   {"clear", Rgb(0xFFFFFF, 0)}};

// Templates know a tone's colours as "leaf.top", "leaf" and "leaf.lip".
[[maybe_unused]] const bool paletteIsNamed = [] {
    for (const auto& [name, tone] : NamedTones) {
        NameColour(Text(name) + ".top", tone.top);
        NameColour(name, tone.bottom);
        NameColour(Text(name) + ".lip", tone.lip);
    }
    for (const auto& [name, colour] : PaperColours) NameColour(name, colour);
    return true;
}();

}  // namespace

// The pointer leads into the constant table, so it stays valid and nobody has to free it.
const Tone* FindTone(TextView name) {
    for (const auto& [known, tone] : NamedTones)
        if (name == known) return &tone;
    return nullptr;
}

// 8.5% of the height, but at least 5: a button 100 high gets 8.5, one 40 high would get 3.4 and so
// gets 5.
float ButtonLip(float height) { return std::max(5.0f, 0.085f * height); }

// Returns the look together with the face's place, which is smaller than the area and moves when
// pressed. Whatever lies on the button should be placed by that face, not by the area.
ButtonParts ButtonLook(Rect area, const Tone& given, ButtonState state, float radius) {
    const Tone& tone = state == ButtonState::Disabled ? tones::Stone : given;
    float h = area.height, lip = ButtonLip(h);
    SurfaceLook s;
    // A radius of 0 means one by height, up to 28: 60 high gives 20.4, while 100 high would give
    // 34 and is held at 28.
    s.corners = radius > 0 ? radius : std::min(0.34f * h, 28.0f);
    s.lip = {lip, tone.lip};
    s.face = {tone.top, tone.bottom};
    s.edge = {3, tone.lip.WithAlpha(0.33f)};
    s.light = {std::max(5.0f, 0.07f * h) - 2, Rgb(0xFFFFFF, state == ButtonState::Disabled ? 0.35f : 0.62f)};
    s.gloss = {7, Rgb(0xFFFFFF, state == ButtonState::Pressed ? 0.08f : 0.17f)};
    // Pressed and disabled buttons get no shadow, so they don't seem to stand out.
    if (state == ButtonState::Normal) s.shadow = {lip + 7, 14, colours::Shade.WithAlpha(0.38f)};
    // The lip takes its height from the bottom of the area: at y 0 and 100 high, the face starts
    // at 8.5 and is 91.5 high.
    Rect face{area.x, area.y + lip, area.width, h - lip};
    if (state == ButtonState::Pressed) {
        constexpr Colour darker{0.92f, 0.92f, 0.92f, 1};
        // Sinks the face by as much as the lip shrinks, so the lip's lower edge stays where it
        // was. With a lip of 8.5 the face goes from 8.5 down to 1, above a lip of 1.
        face.y -= lip - 1;
        s.lip.width = 1;
        s.face = {tone.top * darker, tone.bottom * darker};
    }
    return {face, s};
}

SurfaceLook PanelLook(float radius) {
    SurfaceLook s;
    s.corners = radius;
    s.shadow = {18, 30, colours::Shade.WithAlpha(0.4f)};
    s.lip = {8, colours::Crust};
    s.face = {colours::Cream, colours::Butter};
    s.light = {7, Rgb(0xFFFFFF)};
    s.edge = {4, colours::Biscuit};
    return s;
}

// Buttons and panels have a white light; here it is a faint brown, and the lip is white instead,
// so the surface looks sunken.
SurfaceLook WellLook(float radius) {
    SurfaceLook s;
    s.corners = radius;
    s.lip = {2, Rgb(0xFFFFFF, 0.8f)};
    s.face = colours::Well;
    s.light = {4, Rgb(0x965A28, 0.22f)};
    s.edge = {2, Rgb(0x965A28, 0.1f)};
    return s;
}

SurfaceLook BubbleLook(float radius) {
    SurfaceLook s;
    s.corners = radius;
    s.shadow = {14, 18, colours::Shade.WithAlpha(0.35f)};
    s.lip = {7, Rgb(0xD9A561)};
    s.ring = {3, Rgb(0xE8BF85)};
    s.face = {Rgb(0xFFFFFF), Rgb(0xFFF0D6)};
    return s;
}

SurfaceLook TrackLook(float height) {
    SurfaceLook s;
    // Half the height makes the ends full half circles. TrackFillLook does the same with its own
    // height, so a lower fill keeps round ends within the track.
    s.corners = height / 2;
    s.ring = {3, Rgb(0xFFFFFF, 0.85f)};
    s.face = colours::Track;
    return s;
}

SurfaceLook TrackFillLook(float height, const Tone& tone) {
    SurfaceLook s;
    s.corners = height / 2;
    s.face = {tone.top, tone.bottom};
    s.light = {0.14f * height, Rgb(0xFFFFFF, 0.45f)};
    return s;
}

SurfaceLook CurrencyBarLook() {
    SurfaceLook s;
    s.corners = 21;
    s.shadow = {6, 10, colours::Shade.WithAlpha(0.35f)};
    s.ring = {3, Rgb(0xFFF4DE)};
    s.face = {tones::Cocoa.top, tones::Cocoa.bottom};
    s.light = {3, Rgb(0x000000, 0.28f)};
    return s;
}

SurfaceLook BadgeLook(float height, const Tone& tone) {
    SurfaceLook s;
    s.corners = height / 2;
    s.shadow = {4, 6, colours::Shade.WithAlpha(0.35f)};
    s.ring = {3, Rgb(0xFFFFFF)};
    s.face = {tone.top, tone.bottom};
    return s;
}

void DrawAwning(Painter& painter, Rect area, const Tone& tone, int stripes) {
    constexpr float outerCorner = 22, line = 5;
    float widest = Clamp(0.73f * area.height, 45.0f, 58.0f);
    // Enough stripes that none is wider than `widest`, and an odd number, so both ends are
    // coloured: 400 by 70 allows 51.1, which takes 8 stripes and becomes 9 of about 44.4. A number
    // that is given is taken as it is, even or odd.
    if (stripes <= 0) stripes = int(std::ceil(area.width / widest)) | 1;
    float width = area.width / stripes, round = width / 2;
    // One shadow for the whole awning, under a clear face and before the stripes. Shadows of
    // single stripes would fall on their neighbours.
    SurfaceLook shadow;
    shadow.corners = {outerCorner, outerCorner, round, round};
    shadow.shadow = {14, 14, colours::Shade.WithAlpha(0.3f)};
    shadow.face = Rgb(0, 0);
    painter.DrawSurface(area, shadow);
    for (int i = 0; i < stripes; ++i) {
        SurfaceLook stripe;
        // Corners go clockwise from the top left. Just the outermost stripes round an upper
        // corner; below, half a stripe's width makes each end in a half circle.
        stripe.corners = {i == 0 ? outerCorner : 0, i == stripes - 1 ? outerCorner : 0, round, round};
        if (i % 2 == 0) {
            stripe.face = {tone.top, tone.bottom};
            stripe.light = {line, Rgb(0xFFFFFF, 0.3f)};
            stripe.shade = {line, tone.lip.WithAlpha(0.4f)};
        } else {
            stripe.face = {Rgb(0xFFFFFF), Rgb(0xFFE7C6)};
            stripe.shade = {line, tones::Milk.lip.WithAlpha(0.3f)};
        }
        painter.DrawSurface({area.x + i * width, area.y, width, area.height}, stripe);
    }
}

void DrawRibbon(Painter& painter, Rect area, const Tone& tone) {
    float h = area.height, low = area.y - 0.22f * h, high = area.Top() - 0.26f * h, middle = (low + high) / 2;
    for (float side : {-1.0f, 1.0f}) {
        // `side` mirrors the tail: for a ribbon 100 high it starts 39 within the band's edge, ends
        // 54 beyond it and is notched by 30. The band is drawn later and hides the inner ends.
        float edge = side < 0 ? area.x : area.Right(), inner = edge - side * 0.39f * h, outer = edge + side * 0.54f * h;
        painter.DrawPolygon(
            {{inner, low}, {outer, low}, {outer - side * 0.3f * h, middle}, {outer, high}, {inner, high}}, tone.lip);
    }
    SurfaceLook s;
    s.corners = 14;
    s.shadow = {10, 16, colours::Shade.WithAlpha(0.4f)};
    s.face = {tone.top, tone.bottom};
    s.light = {5, Rgb(0xFFFFFF, 0.55f)};
    s.shade = {5, tone.lip.WithAlpha(0.33f)};
    s.edge = {3, tone.lip.WithAlpha(0.33f)};
    painter.DrawSurface(area, s);
}

void DrawKitStar(Painter& painter, Vec2 centre, float r, bool won) {
    constexpr float inner = 0.53f, round = 0.1f, edge = 0.18f;
    if (!won) {
        painter.DrawStar(centre, r, inner, edge * r, Rgb(0xA97C50));
        painter.DrawStar(centre, r, inner, round * r, {Rgb(0xD9B98C), Rgb(0xC7A06D)});
        return;
    }
    // The dark star is drawn twice, once a tenth of the radius lower, which shows as a lip under
    // the bright one.
    painter.DrawStar({centre.x, centre.y - 0.1f * r}, r, inner, edge * r, Rgb(0xC96A00));
    painter.DrawStar(centre, r, inner, edge * r, Rgb(0xC96A00));
    painter.DrawStar(centre, r, inner, round * r, {Rgb(0xFFF07A), Rgb(0xFFB300)});
    // Takes places in radii from the centre, so the gleam grows with the star: at radius 40,
    // (-0.05, 0.55) lies 2 to the left and 22 up.
    auto at = [&](float x, float y) { return centre + Vec2{x, y} * r; };
    painter.DrawCurve({at(-0.05f, 0.55f), at(-0.2f, 0.2f), at(-0.52f, 0.12f)}, 0.125f * r, Rgb(0xFFFFFF, 0.8f));
}

}  // namespace engine
