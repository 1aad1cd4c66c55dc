// Actions by key that wait for a quiet time, or start one. Times are real milliseconds, looked at about ten times a
// second of game time. Any thread may call, once the main thread has asked for the instance.
#pragma once

#include "engine/base/function.h"
#include "engine/base/locks.h"
#include "game/core/singletons.h"

namespace core {

// What the two managers share: keys that fall due, each with what then happens.
class DueActions : public Object {
public:
    DueActions();
    // Replaces the key's time and action.
    void Set(TextView key, int inMs, Function<void()> action);
    bool Has(TextView key) { return due.Find(key).has_value(); }

private:
    struct Due {
        double realTime = 0;
        Function<void()> action;
    };
    void Update(float deltaTime);
    void RunWhatIsDue();

    SharedMap<Text, Due> due;
    float sinceCheck = 0;
};

class DelayActionManager : public Singleton<DelayActionManager> {
public:
    // Runs the action in the main thread, once no call with this key has come for so long: the last call's action.
    // With no time it runs within the call.
    void DebounceInMainThread(TextView key, int timeMs, Function<void()> action);

private:
    DueActions waiting;
};

class SingleActionManager : public Singleton<SingleActionManager> {
public:
    // Runs the action within the call, and refuses others of this key for so long.
    void ExecuteOnceInFreezeTime(TextView key, int freezeTime, Function<void()> action);

private:
    DueActions frozen;
};

}  // namespace core
