/*
 * Turns colour text into four float channels and back. Both ways go through whole bytes from 0 to
 * 255, so a channel that lies between two steps comes back rounded.
 */
#include "engine/base/colour.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"

namespace engine {

namespace {

struct NamedColour {
    TextView name;
    uint32_t rgb;
};

constexpr NamedColour NamedColours[] = {
    {"aqua", 0x00FFFF},     {"black", 0x000000},     {"blue", 0x0000FF},   {"brown", 0xA52A2A},   {"cyan", 0x00FFFF},
    {"darkblue", 0x00008B}, {"fuchsia", 0xFF00FF},   {"gold", 0xFFD700},   {"gray", 0x808080},    {"green", 0x008000},
    {"grey", 0x808080},     {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},   {"magenta", 0xFF00FF}, {"maroon", 0x800000},
    {"navy", 0x000080},     {"olive", 0x808000},     {"orange", 0xFFA500}, {"pink", 0xFFC0CB},    {"purple", 0x800080},
    {"red", 0xFF0000},      {"silver", 0xC0C0C0},    {"teal", 0x008080},   {"white", 0xFFFFFF},   {"yellow", 0xFFFF00},
};

// Red is in the top byte and alpha in the lowest.
Colour FromBytes(uint32_t rgba) {
    auto channel = [rgba](int shift) { return static_cast<float>((rgba >> shift) & 0xFF) / 255; };
    return {channel(24), channel(16), channel(8), channel(0)};
}

}  // namespace

std::optional<Colour> ParseColour(TextView text) {
    if (text.starts_with('#')) {
        std::optional<uint64_t> digits = ParseHex(text.substr(1));
        // The size counts the "#": six digits make 7, eight make 9.
        if (!digits || (text.size() != 7 && text.size() != 9)) return {};
        // Six digits get an opaque alpha below them: "#FF8000" becomes 0xFF8000FF.
        return FromBytes(static_cast<uint32_t>(text.size() == 7 ? *digits << 8 | 0xFF : *digits));
    }
    // The table's names are in lower case.
    Text name = ToLower(text);
    for (const NamedColour& colour : NamedColours) {
        if (name == colour.name) return FromBytes(colour.rgb << 8 | 0xFF);
    }
    return {};
}

Text ColourText(const Colour& colour) {
    // Clamped first, as a channel above 1 would need more than two digits.
    auto byte = [](float channel) { return RoundToInt(Clamp01(channel) * 255); };
    Text opaque = Format("#{0:X2}{1:X2}{2:X2}", byte(colour.r), byte(colour.g), byte(colour.b));
    // Opacity is judged after rounding, so an alpha of 0.999 leaves no digits.
    return byte(colour.a) == 255 ? opaque : opaque + ToText(byte(colour.a), "X2");
}

}  // namespace engine
