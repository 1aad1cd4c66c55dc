// A group whose children come one after the other whenever it is shown, each from a little lower. The first is there at
// once: it is the ground on which the others lie. A touch brings them all to rest.
//
// Only their picture does so. No node moves, so touches, layouts and tweens never notice.
#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/group.h"

namespace engine {

class Arrival : public Group {
    COMPONENT(Arrival)
public:
    static constexpr float Rise = 24;
    // Of the way of that child: 0 unseen, 1 in its place, and a little more on the way there.
    float ShareOf(int place) const;

    void Enabled() override;
    void Disabled() override { coming.Kill(); }

private:
    void EndOnTouch();

    Shown<float> seconds;  // since it was shown
    Tween coming;
};

}  // namespace engine
