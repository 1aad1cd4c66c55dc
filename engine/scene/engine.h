// The running program: one tree of nodes, its clocks, and the order of a frame. A test makes one and ticks it by hand.
#pragma once

#include "engine/base/clock.h"
#include "engine/scene/node.h"

namespace engine {

class Routines;
class Scene;
class Tasks;

class Engine {
public:
    Engine();
    ~Engine();
    static Engine& Current();

    // One frame, this many unscaled seconds long.
    void Tick(float seconds);

    FrameClock clock;

private:
    struct Parts;
    void RunFixedSteps();
    std::unique_ptr<Parts> parts;
    double untilFixedStep = FixedStep;
};

}  // namespace engine
