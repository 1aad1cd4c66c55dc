/*
 * Counts frames until their summed time exceeds the interval, then divides count by time.
 */
#include "game/framework/systems/profiler_system.h"

namespace framework {

void ProfilerSystem::Update(float deltaTime) {
    if (!Enable) return;
    ++frameCount;
    timePass += deltaTime;
    if (timePass <= FpsInterval) return;
    fps = static_cast<float>(frameCount) / timePass;
    frameCount = 0;
    // Keeps the excess: 1.02 seconds leave 0.02 for the next interval.
    timePass = std::fmod(timePass, FpsInterval);
}

}  // namespace framework
