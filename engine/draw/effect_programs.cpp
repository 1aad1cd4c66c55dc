/*
 * Turns an Effect into rows of numbers and into the shader text that reads them. PlaceEffect fills
 * rows 0 to 2 with the pixel mapping and the tint, and the matching WriteEffect fills rows from 3
 * on, which the text calls A, B and C. A kind is one more than the variant's index, so the variant
 * and EffectChanges must keep the same order.
 */
#include "engine/draw/effect_programs.h"

namespace engine {

namespace {

// p is the pixel's place in the effect's units; pixel is how far p.x can move over one target
// pixel, which sets how wide the smoothed edges are.
constexpr const char* EffectBeginning = R"(
uniform vec4 effect[6];
#define A effect[3]
#define B effect[4]
#define C effect[5]
float Lightness(vec3 colour) { return dot(colour, vec3(0.299, 0.587, 0.114)); }
vec4 Finish(vec4 c) {
    vec2 p = vec2(dot(effect[0].xy, gl_FragCoord.xy), dot(effect[0].zw, gl_FragCoord.xy)) - effect[1].xy;
    float pixel = length(effect[0].xy);
)";

constexpr const char* EffectEnding = R"(
    return vec4(c.rgb * effect[2].rgb, c.a) * effect[2].a;
})";

// In the order of Effect::change.
constexpr const char* EffectChanges[EffectKinds - 1] = {
    "",
    R"(
    float d = 1e9;
    if (A.z > 0.0 && A.w > 0.0) {
        vec2 scaled = (p - A.xy) / A.zw;
        float reach = max(length(scaled), 1e-3);
        d = B.z > 0.0 ? (reach - 1.0) * reach / max(length(scaled / A.zw), 1e-6) : Box(p - A.xy, A.zw, B.x);
    }
    if (C.z > 0.0) d = min(d, distance(p, C.xy) - C.z);
    c *= smoothstep(-0.5 * pixel, B.y + 0.5 * pixel, d);)",
    R"(
    float band = 1.0 - smoothstep(A.w * (1.0 - B.x), A.w + pixel * length(A.xy), abs(dot(p, A.xy) - A.z));
    float light = Lightness(c.rgb) / max(c.a, 1e-3);
    band *= mix(1.0, light, B.y) * smoothstep(B.z - B.w - 1e-3, B.z, light);
    c.rgb += C.rgb * band * c.a;)",
    R"(
    c.rgb = mix(vec3(Lightness(c.rgb)), c.rgb, A.x) * A.y;
    c.rgb = clamp(mix(vec3(0.5 * c.a), c.rgb, A.z), 0.0, c.a);)",
    R"(
    vec2 q = p * A.y * vec2(1.0, 2.6);
    float wave = sin(q.y + 0.9 * sin(q.x + A.x) + 0.6 * A.x) * sin(0.55 * q.x - 0.8 * A.x + 1.7 * sin(0.37 * q.y));
    c.rgb = mix(c.rgb * (1.0 + 0.04 * wave), vec3(c.a), 0.5 * smoothstep(0.72, 0.84, wave));)",
};

void WriteEffect(std::monostate, Vec4*) {}

void WriteEffect(const Hole& hole, Vec4* rows) {
    rows[0] = {hole.centre.x, hole.centre.y, hole.halfSize.x, hole.halfSize.y};
    // The corner can't exceed the shorter half side: 20 in a hole of half size 30 by 10 becomes
    // 10.
    rows[1] = {std::min({hole.corner, hole.halfSize.x, hole.halfSize.y}), std::max(hole.softness, 0.0f),
               float(hole.isEllipse)};
    rows[2] = {hole.circleCentre.x, hole.circleCentre.y, hole.circleRadius};
}

// The way across the area counts from 0 to 1.
void WriteEffect(const Shine& shine, Vec4* rows) {
    Vec2 way = (Quat::Euler({0, 0, shine.degrees}) * Vec3(1, 0)).XY();
    // Scaled so that the area's extent along the way is 1. For an area from x 0 to 200 at 0
    // degrees and a width of 0.25, the middle runs from -0.125 to 1.125, so the band lies just
    // outside at both ends.
    way = way / std::max(std::fabs(way.x) * shine.area.width + std::fabs(way.y) * shine.area.height, 1e-6f);
    float middle = Dot(way, shine.area.Centre()) + (shine.place - 0.5f) * (1 + shine.width);
    float strength = shine.brightness * shine.colour.a;
    rows[0] = {way.x, way.y, middle, shine.width / 2};
    rows[1] = {Clamp01(shine.softness), shine.highlight, shine.threshold, shine.thresholdSoftness};
    rows[2] = {shine.colour.r * strength, shine.colour.g * strength, shine.colour.b * strength};
}

void WriteEffect(const Grading& grading, Vec4* rows) {
    rows[0] = {grading.saturation, grading.brightness, grading.contrast};
}

// All waves are back where they began after five turns, which keeps the time small enough for a phone's shaders.
void WriteEffect(const Ripples& ripples, Vec4* rows) {
    constexpr float Turn = 2 * float(M_PI);
    // The shader multiplies the time by 1, 0.6 and 0.8, which makes 5, 3 and 4 whole turns here,
    // so the jump back to 0 doesn't show.
    rows[0] = {std::fmod(ripples.seconds, 5 * Turn), Turn / std::max(ripples.waveLength, 1e-6f)};
}

}  // namespace

PlacedEffect PlaceEffect(const Effect& effect, Vec4 across, Vec2 origin) {
    const Colour& tint = effect.tint;
    PlacedEffect placed{1 + int(effect.change.index()),
                        {across, {origin.x, origin.y}, {tint.r, tint.g, tint.b, tint.a}}};
    std::visit([&](const auto& change) { WriteEffect(change, placed.numbers + 3); }, effect.change);
    return placed;
}

// Kind 0 has no entry in EffectChanges, hence the index of kind - 1; its macro hands the colour
// back untouched.
std::string EffectSource(int kind) {
    if (kind == 0) return "\n#define Finish(c) c\n";
    return std::string(EffectBeginning) + EffectChanges[kind - 1] + EffectEnding;
}

}  // namespace engine
