/*
 * Runs coroutines that are tied to a component and resumes each one when its wait is over. Start
 * takes the coroutine out of its Routine and runs it to the first wait; Step and StepEndOfFrame
 * later hand it back to Resume, and End destroys it. A finished run has a null `outermost` and
 * stays in `runs` until Sweep deletes it, so loops by index hold while routines start and stop
 * others.
 */
#include "engine/scene/routine.h"

#include "engine/base/error.h"
#include "engine/scene/engine.h"
#include "engine/scene/single.h"

namespace engine {

// Owns the coroutine through `outermost`. `current` is the innermost one, which Resume continues;
// a nested one is owned by the awaiter in the frame outside it.
struct RoutineRun {
    uint64_t id;
    Ref<Component> host;
    Routine::Handle outermost, current;
    const Wait* wait = nullptr;
    bool waitsForEndOfFrame = false;
    int64_t frameOfLastStep = 0;
    bool runs = false, stopped = false;
};

static Routines* currentRoutines = nullptr;

Routines::Routines() { currentRoutines = this; }
Routines::~Routines() {
    for (size_t i = 0; i < runs.size(); ++i) End(runs[i]);
    Sweep();
    currentRoutines = nullptr;
}
Routines& Routines::Current() { return *currentRoutines; }

RunningRoutine Routines::Start(Component* host, Routine routine) {
    // When this refuses, `routine` still owns its coroutine and destroys it unrun. The answer then
    // has id 0, which no run has, as ids start at 1.
    if (!routine.handle || !host || host->removed || !host->node->IsActiveInHierarchy()) return {};
    auto* run = new RoutineRun{++started, host, routine.handle, routine.handle};
    routine.handle.promise().run = run;
    routine.handle = nullptr;
    host->hasRoutines = true;
    runs.push_back(run);
    uint64_t id = run->id;
    Resume(run);
    return RunningRoutine(id);
}

// Runs on until the routine waits or ends. Nested routines are entered and left in this loop, not by calls.
void Routines::Resume(RoutineRun* run) {
    run->runs = true;
    run->frameOfLastStep = Engine::Current().clock.frame;
    while (true) {
        run->wait = nullptr;
        run->waitsForEndOfFrame = false;
        run->current.resume();
        if (run->current.done()) {
            if (!run->current.promise().outer) {
                run->stopped = true;
                if (std::exception_ptr error = run->current.promise().error)
                    Guarded("a routine failed", [&] { std::rethrow_exception(error); });
                break;
            }
            // The outer coroutine goes on in this same step. Its awaiter rethrows the nested one's
            // error there, so only an error that leaves the outermost is reported above.
            run->current = run->current.promise().outer;
        } else if (run->wait || run->waitsForEndOfFrame) {
            break;
        }
    }
    run->runs = false;
    if (run->stopped) End(run);
}

// A routine that stops itself runs on to its next wait.
void Routines::End(RoutineRun* run) {
    run->stopped = true;
    if (run->runs || !run->outermost) return;
    // Destroying the outermost frame destroys the nested ones through their awaiters. The handle
    // is cleared first, so a local object whose destructor stops this routine again finds nothing
    // to do.
    std::exchange(run->outermost, nullptr).destroy();
}

void Routines::Sweep() {
    std::erase_if(runs, [](RoutineRun* run) {
        if (run->outermost) return false;
        delete run;
        return true;
    });
}

void Routines::Step() {
    size_t present = runs.size();
    for (size_t i = 0; i < present; ++i) {
        RoutineRun* run = runs[i];
        // Whoever already ran in this frame is not asked again: a routine started in frame 7 is
        // asked in frame 8 at the earliest. Those waiting for the end of the frame have no `wait`.
        if (!run->outermost || !run->wait || run->frameOfLastStep == Engine::Current().clock.frame) continue;
        bool isOver = false;
        if (!Guarded("a routine's condition failed", [&] { isOver = run->wait->IsOver(); })) {
            End(run);
        } else if (isOver) {
            Resume(run);
        }
    }
    Sweep();
}

void Routines::StepEndOfFrame() {
    size_t present = runs.size();
    for (size_t i = 0; i < present; ++i)
        if (runs[i]->outermost && runs[i]->waitsForEndOfFrame) Resume(runs[i]);
    Sweep();
}

bool Routines::IsRunning(uint64_t id) const {
    for (const RoutineRun* run : runs)
        if (run->id == id) return !run->stopped;
    return false;
}

void Routines::Stop(uint64_t id) {
    for (size_t i = 0; i < runs.size(); ++i)
        if (runs[i]->id == id) return End(runs[i]);
}

void Routines::StopAll(Component* host) {
    host->hasRoutines = false;
    for (size_t i = 0; i < runs.size(); ++i)
        if (runs[i]->host == Ref<Component>(host)) End(runs[i]);
}

void Routine::promise_type::SetWait(const Wait* wait) {
    run->wait = wait;
    run->waitsForEndOfFrame = !wait;
}

void Routine::promise_type::Enter(Handle nested) {
    nested.promise().run = run;
    nested.promise().outer = Handle::from_promise(*this);
    run->current = nested;
}

bool RunningRoutine::IsRunning() const { return id && Routines::Current().IsRunning(id); }
void RunningRoutine::Stop() {
    if (id) Routines::Current().Stop(id);
}

RunningRoutine Component::Start(Routine routine) { return Routines::Current().Start(this, std::move(routine)); }
void Component::StopRoutines() { Routines::Current().StopAll(this); }

namespace {
class GlobalHost : public Component {
    COMPONENT(GlobalHost)
};
}  // namespace

RunningRoutine StartGlobally(Routine routine) {
    return Routines::Current().Start(Single<GlobalHost>().Get(), std::move(routine));
}

// While these counts are above zero, Scene::FreeRemoved deletes neither the component nor its
// node, so a coroutine can still read its host after that was removed.
HostPin::HostPin(Component* host) : host(host), node(host ? host->node : nullptr) {
    if (host) ++host->pins;
    if (node) ++node->pins;
}

HostPin::~HostPin() {
    if (host) --host->pins;
    if (node) --node->pins;
}

}  // namespace engine
