// How a motion gathers and loses its speed.
#pragma once

#include <optional>

#include "engine/base/text.h"

namespace engine {

// "In" starts gently, "Out" ends gently. Back swings past its goal once, Elastic several times.
// clang-format off
enum class Ease {
    SineIn, SineOut, SineInOut,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    BackIn, BackOut, BackInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    Linear,
    Jump,  // stays at the start, and is there at the end
};
// clang-format on

constexpr float UsualBackStrength = 1.70158f;  // swings a tenth too far

struct Easing {
    Ease ease = Ease::QuadOut;
    float strength = UsualBackStrength;  // of the Back eases

    // The share of the way after a share of the time: exactly 0 up to the start and exactly 1 from the end on.
    float At(float time) const;
};

// As content writes it: "linear", "quad-in", "sine-in-out", "back-out 2.5", "jump". None for anything else.
std::optional<Easing> ParseEasing(TextView text);

}  // namespace engine
