// The part that an effect adds to a shader program, and the numbers that it takes. For the sources of this room.
#pragma once

#include <string>

#include "engine/draw/effect.h"

namespace engine {

// No effect, then one for each kind of change; the first of those only tints.
constexpr int EffectKinds = 1 + std::variant_size_v<decltype(Effect::change)>;

struct PlacedEffect {
    static constexpr int Rows = 6;
    int kind = 0;
    // Target pixels to the effect's units: the x and y axis; the origin. Then the tint, then what its kind needs.
    Vec4 numbers[Rows];
};

// `across` and `origin` take a pixel of the target to the units in which the effect is given.
PlacedEffect PlaceEffect(const Effect& effect, Vec4 across, Vec2 origin);

// Defines vec4 Finish(vec4 painted), for colours that are multiplied by their opacity.
std::string EffectSource(int kind);

}  // namespace engine
