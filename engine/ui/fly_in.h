// A group that comes flying to its place, in an arc and above all that lies around it. As with an Arrival only its
// picture does, so rules, touches and layouts find it where it belongs from the first moment on.
#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/group.h"

namespace engine {

class FlyIn : public Group {
    COMPONENT(FlyIn)
public:
    // From a place in the world. A second flight takes the place of the first. `landed` is left out when the group is
    // out of sight by then.
    void From(Vec3 place, float seconds, Function<void()> landed = {});
    bool IsFlying() const { return share < 1; }
    // Of the picture from its place in the world.
    Vec3 Shift() const;

private:
    Vec3 start;
    Shown<float> share{1.0f};  // of the way
    Tween flight;
};

}  // namespace engine
