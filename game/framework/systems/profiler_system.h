// Measures the frame rate.
#pragma once

#include "game/core/sub_system.h"

namespace framework {

class ProfilerSystem : public GlobalSystem<ProfilerSystem>, public IUpdatable {
public:
    static constexpr float FpsInterval = 1;

    // Of the last interval that was measured; 0 during the first.
    float FPS() const { return fps; }
    void Update(float deltaTime) override;

private:
    int frameCount = 0;
    float timePass = 0, fps = 0;
};

}  // namespace framework
