#include "engine/draw/kit.h"

namespace engine {

using namespace colours;

const Tone* FindTone(TextView name) {
    static const std::unordered_map<TextView, Tone> tones = {
        {"Leaf", tones::kLeaf},     {"Sun", tones::kSun},     {"Sky", tones::kSky},  {"Grape", tones::kGrape},
        {"Tomato", tones::kTomato}, {"Stone", tones::kStone}, {"Milk", tones::kMilk}};
    auto found = tones.find(name);
    return found == tones.end() ? nullptr : &found->second;
}

ButtonParts Button(Rect area, const Tone& given, ButtonState state, float radius) {
    const Tone& tone = state == ButtonState::Disabled ? tones::kStone : given;
    float h = area.height, lip = std::max(5.0f, 0.085f * h);
    Surface s;
    s.corners = radius > 0 ? radius : std::min(0.34f * h, 28.0f);
    s.lip = {lip, tone.lip};
    s.face = {tone.top, tone.bottom};
    s.edge = {3, tone.lip.WithAlpha(0.33f)};
    s.light = {std::max(5.0f, 0.07f * h) - 2, Rgb(0xFFFFFF, state == ButtonState::Disabled ? 0.35f : 0.62f)};
    s.gloss = {7, Rgb(0xFFFFFF, state == ButtonState::Pressed ? 0.08f : 0.17f)};
    if (state == ButtonState::Normal) s.shadow = {lip + 7, 14, kShade.WithAlpha(0.38f)};
    Rect face{area.x, area.y + lip, area.width, h - lip};
    if (state == ButtonState::Pressed) {
        constexpr Colour darker{0.92f, 0.92f, 0.92f, 1};
        face.y -= lip - 1;
        s.lip.width = 1;
        s.face = {tone.top * darker, tone.bottom * darker};
    }
    return {face, s};
}

Surface Panel(float radius) {
    Surface s;
    s.corners = radius;
    s.shadow = {18, 30, kShade.WithAlpha(0.4f)};
    s.lip = {8, kCrust};
    s.face = {kCream, kButter};
    s.light = {7, Rgb(0xFFFFFF)};
    s.edge = {4, kBiscuit};
    return s;
}

Surface Well(float radius) {
    Surface s;
    s.corners = radius;
    s.lip = {2, Rgb(0xFFFFFF, 0.8f)};
    s.face = kWell;
    s.light = {4, Rgb(0x965A28, 0.22f)};
    s.edge = {2, Rgb(0x965A28, 0.1f)};
    return s;
}

Surface Bubble(float radius) {
    Surface s;
    s.corners = radius;
    s.shadow = {14, 18, kShade.WithAlpha(0.35f)};
    s.lip = {7, Rgb(0xD9A561)};
    s.ring = {3, Rgb(0xE8BF85)};
    s.face = {Rgb(0xFFFFFF), Rgb(0xFFF0D6)};
    return s;
}

Surface Track(float height) {
    Surface s;
    s.corners = height / 2;
    s.ring = {3, Rgb(0xFFFFFF, 0.85f)};
    s.face = kTrack;
    return s;
}

Surface TrackFill(float height, const Tone& tone) {
    Surface s;
    s.corners = height / 2;
    s.face = {tone.top, tone.bottom};
    s.light = {0.14f * height, Rgb(0xFFFFFF, 0.45f)};
    return s;
}

Surface CurrencyBar() {
    Surface s;
    s.corners = 21;
    s.shadow = {6, 10, kShade.WithAlpha(0.35f)};
    s.ring = {3, Rgb(0xFFF4DE)};
    s.face = {Rgb(0x6B3524), Rgb(0x4A2117)};
    s.light = {3, Rgb(0x000000, 0.28f)};
    return s;
}

}  // namespace engine
