/*
 * Runs one linear tween of the share from 0 to 1 and turns it into an offset from the node's own
 * place; the flight doesn't move the node.
 */
#include "engine/ui/fly_in.h"

namespace engine {

constexpr float Rise = 40;

void FlyIn::From(Vec3 place, float seconds, Function<void()> landed) {
    flight.Kill();
    start = place;
    share = 0;
    flight = ChangeTo(this, share, 1, seconds).Ease(Ease::Linear);
    flight.OnComplete(this, [this, landed] {
        if (landed && IsLive()) landed();
    });
}

Vec3 FlyIn::Shift() const {
    float left = 1 - share;
    // The arc is highest at half the way, where 4 * 0.5 * 0.5 is 1: Rise, times the node's scale
    // upwards.
    Vec3 up{0, 4 * Rise * node->ToWorld().up.Length(), 0};
    return (start - node->Position()) * left + up * (share * left);
}

}  // namespace engine
