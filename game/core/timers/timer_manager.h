// The frame, and the application's focus and pause, for plain objects that have no component of their own:
//
//     TimerManager::Instance().AddDelegate(this, &Queue::Update);      // void Update(float deltaTime)
//
// Callbacks run in the order in which they were added, and end with their owner. One that is added while they run
// waits for the next time.
#pragma once

#include "engine/scene/callbacks.h"
#include "game/core/singletons.h"

namespace core {

class TimerManager : public Manager<TimerManager> {
    COMPONENT(TimerManager)
public:
    // Every frame, with the frame's time.
    void AddDelegate(auto* owner, auto code) { delegates.Add(owner, code); }
    void Frame() override;

private:
    Callbacks<float> delegates;
};

class GeneralUpdate : public Manager<GeneralUpdate> {
    COMPONENT(GeneralUpdate)
public:
    // Every frame.
    void Register(auto* owner, auto code) { updates.Add(owner, code); }
    void Frame() override { updates(); }

private:
    Callbacks<> updates;
};

class ManagerBehaviour : public Manager<ManagerBehaviour> {
    COMPONENT(ManagerBehaviour)
public:
    // With whether the application has the focus now.
    void AddApplicationFocusDelegate(auto* owner, auto code) { focusDelegates.Add(owner, code); }
    // With whether it is paused now.
    void AddApplicationPauseDelegate(auto* owner, auto code) { pauseDelegates.Add(owner, code); }

    void AppFocused(bool focus) override { focusDelegates(focus); }
    void AppPaused(bool pause) override { pauseDelegates(pause); }

private:
    Callbacks<bool> focusDelegates, pauseDelegates;
};

// Marks a node, and does nothing.
class SDKManager : public Component {
    COMPONENT(SDKManager)
};

}  // namespace core
