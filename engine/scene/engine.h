// The running program: one tree of nodes, its clocks, and the order of a frame. A test makes one and ticks it by hand.
#pragma once

#include "engine/base/clock.h"
#include "engine/scene/callbacks.h"
#include "engine/scene/node.h"

namespace engine {

class AssetSource;
class Files;
class Http;
class HttpTransport;
class OutsideService;
class Preferences;
class Speaker;
class WallClock;

// What the engine is given from outside. It outlives the engine, so a test restarts the game by making another engine
// over the same things.
struct Surroundings {
    WallClock* clock = nullptr;        // none: time passes with the frames only
    Files* files = nullptr;            // none: in memory
    AssetSource* content = nullptr;    // none: no built-in assets
    HttpTransport* network = nullptr;  // none: no connection
    Speaker* speaker = nullptr;        // none: silence
    bool isDevelopment = false;
    // Device, store, ads and the like (engine/outside); what is not among them is absent.
    std::vector<OutsideService*> services;
};

class Engine {
private:
    struct Parts;
    std::unique_ptr<Parts> parts;

public:
    explicit Engine(Surroundings surroundings = {});
    ~Engine();
    static Engine& Current();

    // One frame, this many unscaled seconds long.
    void Tick(float seconds);

    // Once, when the start-up has built the scene: before all else in the first frame.
    Callbacks<> sceneLoaded;

    // Keeps an object as long as the game runs: it ends after the scene and the tasks, before what was kept earlier.
    void Keep(std::unique_ptr<Object> object) { kept.push_back(std::move(object)); }

    FrameClock clock;
    const WallClock& wallClock;
    Files& files;
    Preferences& preferences;
    Http& http;
    bool isDevelopment;

private:
    void RunFixedSteps();
    std::vector<std::unique_ptr<Object>> kept;
    double untilFixedStep = FixedStep;
};

}  // namespace engine
