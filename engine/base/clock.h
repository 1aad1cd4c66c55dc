// The clocks of a frame. They never mix: see which one an operation uses before you compare two of them.
#pragma once

#include <cstdint>

namespace engine {

struct FrameClock {
    float frameTime = 0;  // seconds since the last frame, scaled; inside a fixed callback the length of the step
    float unscaledFrameTime = 0;  // the same, whatever the time scale
    double gameTime = 0;          // scaled seconds since start
    double unscaledTime = 0;
    double realTime = 0;  // runs on in the background and whatever the time scale is
    int64_t frame = 0;
    int64_t fixedSteps = 0;
    float timeScale = 1;  // writable; at 0 fixed steps, scaled waits and tweens stand still
};

constexpr float FixedStep = 0.02f;

}  // namespace engine
