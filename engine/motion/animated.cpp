#include "engine/motion/animated.h"

#include "engine/base/error.h"
#include "engine/ui/drawing.h"

namespace engine {

static Animations* currentAnimations = nullptr;

void Animated::Fields(FieldList& f) {
    f("speed", speed);
    f("unscaled", unscaled);
}

void Animated::Enabled() {
    if (!std::exchange(isListed, true)) currentAnimations->listed.push_back(this);
}

Animations::Animations() { currentAnimations = this; }
Animations::~Animations() { currentAnimations = nullptr; }

// What appears within the step takes its first pose before it is drawn.
void Animations::Step(const FrameClock& clock) {
    size_t present = listed.size(), kept = 0;
    for (size_t i = 0; i < listed.size(); ++i) {
        Animated* one = listed[i].Get();
        if (!one || !(one->isListed = one->IsLive())) continue;
        if (kept != i) listed[kept] = listed[i];
        ++kept;
        float seconds = one->unscaled ? clock.unscaledFrameTime : clock.frameTime;
        if (i >= present || Drawing::Current().IsAwaited(*one->node)) seconds = 0;
        Guarded("an animation failed", [&] { one->Animate(seconds * one->speed); });
    }
    listed.resize(kept);
}

}  // namespace engine
