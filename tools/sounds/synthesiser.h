// Plays a score. Whatever the recipe says, the result is as loud as all others but for its level, begins and ends in
// silence, or, if it loops, lets its end ring on into its beginning.
#pragma once

#include <vector>

#include "tools/sounds/score.h"

constexpr int SamplesPerSecond = 44100;
using Samples = std::vector<float>;

Samples Play(const Score& score);

// Both as parts of the loudest that a file can hold. Loudness is that of the loudest moment.
float Peak(const Samples& samples);
float Loudness(const Samples& samples);
