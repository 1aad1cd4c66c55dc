// The kit's palette and its surfaces, by the sizes that they are drawn in.
#pragma once

#include "engine/base/text.h"
#include "engine/draw/surface.h"

namespace engine {

// A colour as it is written: 0x43B02E, and how opaque.
constexpr Colour Rgb(uint32_t code, float opacity = 1) {
    return {float(code >> 16 & 255) / 255, float(code >> 8 & 255) / 255, float(code & 255) / 255, opacity};
}

// A colour for things to tap: its face from top to bottom, and the lip that its edge and the outline of its text share.
struct Tone {
    Colour top, bottom, lip;
    bool operator==(const Tone&) const = default;
};

namespace tones {
constexpr Tone Leaf{Rgb(0x9BE04B), Rgb(0x43B02E), Rgb(0x27791F)};    // the one thing to do next
constexpr Tone Sun{Rgb(0xFFDD55), Rgb(0xFF9F1C), Rgb(0xC4620A)};     // coins, stars, won levels
constexpr Tone Sky{Rgb(0x6FD3FF), Rgb(0x2290E6), Rgb(0x155FA8)};     // help, pause, second choice
constexpr Tone Grape{Rgb(0xC592FF), Rgb(0x8246DE), Rgb(0x55249F)};   // videos, live events
constexpr Tone Tomato{Rgb(0xFF7A5C), Rgb(0xE63E2E), Rgb(0xA8231C)};  // close, quit, badges, awning, ribbon
constexpr Tone Rose{Rgb(0xFF9EC4), Rgb(0xF0558F), Rgb(0xB02A62)};    // gifts, clothes, spring
constexpr Tone Teal{Rgb(0x5FE0CC), Rgb(0x17A8A0), Rgb(0x0B6F72)};    // the store, summer, the least chest
constexpr Tone Lagoon{Rgb(0x5FE6D2), Rgb(0x14AEAE), Rgb(0x0B7380)};  // the sorting puzzle
constexpr Tone Stone{Rgb(0xDDD3C6), Rgb(0xB9AC9C), Rgb(0x8E8170)};   // not now
constexpr Tone Milk{Rgb(0xFFFDF6), Rgb(0xFFE9C4), Rgb(0xD9A561)};    // quiet buttons
constexpr Tone Cocoa{Rgb(0x6B3524), Rgb(0x4A2117), Rgb(0x5A2D1B)};   // pills, and labels over the town
}  // namespace tones

namespace colours {
constexpr Colour Cream = Rgb(0xFFF8E8), Butter = Rgb(0xFFE8BE), Well = Rgb(0xF8DBA8), Biscuit = Rgb(0xEBBF7F),
                 Crust = Rgb(0xC98F4E), Cocoa = Rgb(0x5A2D1B), Cocoa2 = Rgb(0x96603F), Track = Rgb(0x5B2E22),
                 Night = Rgb(0x2C1B45, 0.66f), Shade = Rgb(0x3C1914), StoneText = Rgb(0x6F6354);
}  // namespace colours

// "leaf", "sun"; none if no tone has that name.
const Tone* FindTone(TextView name);

enum class ButtonState { Normal, Pressed, Disabled };

// A button fills its area with face and lip; a pressed face sinks. Everything else is drawn as wide and high as its
// face.
struct ButtonParts {
    Rect face;
    SurfaceLook surface;
};
float ButtonLip(float height);
ButtonParts ButtonLook(Rect area, const Tone& tone, ButtonState state = ButtonState::Normal, float radius = 0);
SurfaceLook PanelLook(float radius = 32);
SurfaceLook WellLook(float radius = 24);
SurfaceLook BubbleLook(float radius = 28);
SurfaceLook TrackLook(float height);
SurfaceLook TrackFillLook(float height, const Tone& tone);
SurfaceLook CurrencyBarLook();
SurfaceLook BadgeLook(float height, const Tone& tone);

// Things of several parts.
class Painter;
void DrawAwning(Painter& painter, Rect area, const Tone& tone = tones::Tomato, int stripes = 0);  // 0: by its width
void DrawRibbon(Painter& painter, Rect area, const Tone& tone = tones::Tomato);                   // its tails stick out
void DrawKitStar(Painter& painter, Vec2 centre, float radius, bool won);

}  // namespace engine
