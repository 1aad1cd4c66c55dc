// Components that play something: animators, figures, particles. They step after routines and tweens, before the late
// callbacks.
#pragma once

#include <vector>

#include "engine/base/clock.h"
#include "engine/scene/component.h"

namespace engine {

class Animated : public Component {
public:
    float speed = 1;  // 0 pauses
    bool unscaled = false;

    // Whoever overrides these calls them.
    void Fields(FieldList& f) override;
    void Enabled() override;

protected:
    // Once a frame while it is live, with its own share of the time. That may be 0.
    virtual void Animate(float seconds) = 0;

private:
    friend class Animations;
    bool isListed = false;
};

class Animations {
public:
    Animations();
    ~Animations();
    void Step(const FrameClock& clock);

private:
    friend class Animated;
    std::vector<Ref<Animated>> listed;
};

}  // namespace engine
