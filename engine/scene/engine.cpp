/*
 * Owns the game's parts and takes them through a frame. Tick moves the clocks, hears the outside,
 * runs tasks, fixed steps, frame callbacks, routines and motion, then lays out, removes what is
 * doomed and draws.
 */
#include "engine/scene/engine.h"

#include "engine/assets/assets.h"
#include "engine/audio/audio_listener.h"
#include "engine/base/error.h"
#include "engine/base/fake_http.h"
#include "engine/base/memory_files.h"
#include "engine/base/preferences.h"
#include "engine/base/threads.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/motion/animated.h"
#include "engine/motion/tweens.h"
#include "engine/outside/service.h"
#include "engine/physics/bodies.h"
#include "engine/scene/application.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene.h"
#include "engine/scene/task.h"
#include "engine/ui/canvases.h"
#include "engine/ui/drawing.h"
#include "engine/ui/input.h"
#include "engine/ui/layouts.h"
#include "engine/ui/pointers.h"
#include "engine/ui/scroll_view.h"

namespace engine {

// In the order in which they begin; they end the other way round.
struct Engine::Parts {
    explicit Parts(const Surroundings& given)
        : clock(given.clock ? *given.clock : frameClock),
          files(given.files ? *given.files : memory),
          listener(given.speaker),
          preferences(files),
          http(given.network ? *given.network : noNetwork, files, given.isDevelopment),
          services(given.services) {
        assets.SetBuiltIn(given.content);
    }

    // Used where the surroundings give none. They stand before the references and parts that may
    // use them, so they are made earlier and end later.
    ManualClock frameClock;
    MemoryFiles memory;
    FakeHttp noNetwork;

    WallClock& clock;
    Files& files;
    AudioListener listener;
    Threads threads;
    Preferences preferences;
    Http http;
    OutsideServices services;
    Application application;
    Display display;
    Tweens tweens;
    Animations animations;
    Tasks tasks;
    Routines routines;
    Input input;
    Pointers pointers;
    Canvases canvases;
    Layouts layouts;
    ScrollViews scrollViews;
    Drawing drawing;
    Scene scene;
    Assets assets;
};

static Engine* currentEngine = nullptr;

Engine& Engine::Current() {
    if (!currentEngine) throw Error("no engine is running");
    return *currentEngine;
}

// The comma sets the current engine before Parts is built, so that constructors of parts can
// already call Current. As parts is the first member, the references below find it ready, but the
// engine's other members don't exist yet while it is built.
Engine::Engine(Surroundings surroundings)
    : parts((currentEngine = this, std::make_unique<Parts>(surroundings))),
      wallClock(parts->clock),
      files(parts->files),
      preferences(parts->preferences),
      http(parts->http),
      isDevelopment(surroundings.isDevelopment) {}

Engine::~Engine() {
    parts->scene.Quit();
    parts->tasks.EndAll();
    // Last kept, first ended. Each is taken off the list before it ends, so its destructor doesn't
    // meet it there, and whatever that destructor keeps is ended too.
    while (!kept.empty()) {
        std::unique_ptr<Object> last = std::move(kept.back());
        kept.pop_back();
    }
    // Current still answers while the parts end.
    parts.reset();
    currentEngine = nullptr;
}

void Engine::Tick(float seconds) {
    ++clock.frame;
    clock.unscaledFrameTime = seconds;
    clock.frameTime = seconds * clock.timeScale;
    clock.unscaledTime += seconds;
    parts->frameClock.Advance(seconds);
    // Comes after Advance: without a given clock, wallClock is frameClock and would lag a frame
    // behind.
    clock.realTime = wallClock.RealSeconds();
    clock.gameTime += clock.frameTime;
    parts->threads.SetTime(clock.realTime);

    if (clock.frame == 1) sceneLoaded();
    parts->application.Step();
    parts->canvases.FitToScreen();
    parts->input.Step();
    parts->threads.RunPosted(clock.realTime);
    parts->tasks.Step();
    parts->pointers.Step();
    RunFixedSteps();
    parts->scene.RunFrame();
    parts->routines.Step();
    parts->tweens.Step(clock);
    parts->animations.Step(clock);
    parts->scene.RunLate();
    parts->canvases.FitToScreen();
    parts->layouts.Step();
    parts->scrollViews.Step(seconds);
    parts->layouts.Step();  // the rows that scrolling has brought
    parts->scene.ReportSizes();
    parts->scene.RemoveDoomed();
    parts->drawing.Step();
    parts->routines.StepEndOfFrame();
    // A second time, for what the end-of-frame routines have doomed.
    parts->scene.RemoveDoomed();
    parts->scene.FreeRemoved();
    parts->preferences.WriteChanges(clock.realTime);
}

// Inside a fixed callback the frame time is the length of the step.
void Engine::RunFixedSteps() {
    float frameTime = clock.frameTime;
    // With a step of 0.02 s and a frame of 0.05 s, 0.02 falls to -0.03 and two steps bring it to
    // 0.01, so the next step is due 0.01 s into the next frame. At a time scale of 0 nothing is
    // subtracted and no step runs.
    untilFixedStep -= frameTime;
    while (untilFixedStep <= 0) {
        untilFixedStep += FixedStep;
        ++clock.fixedSteps;
        clock.frameTime = FixedStep;
        parts->scene.RunFixed();
        StepBodies(FixedStep);
    }
    // The frame callbacks that follow need the length of the whole frame again.
    clock.frameTime = frameTime;
}

}  // namespace engine
