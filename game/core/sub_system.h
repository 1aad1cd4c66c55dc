// Subsystems: long-lived services with a place in the application's life. The registry makes them, in the order of
// game/launch/application.cpp, and calls each for the capabilities that it has:
//
//     class Weather : public GlobalSystem<Weather>, public IUpdatable {
//     public:
//         void Update(float deltaTime) override;
//     };
//
//     Weather::Instance().IsRaining();
#pragma once

#include <source_location>

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace core {

class IInitable {
public:
    // When it is registered: those before it can be found, itself not yet.
    virtual void Init() = 0;
    // When the game ends, the last one first.
    virtual void Release() {}

protected:
    ~IInitable() = default;
};

class IStart {
public:
    // Once, before the first frame.
    virtual void Start() = 0;

protected:
    ~IStart() = default;
};

class IUpdatable {
public:
    virtual void Update(float deltaTime) = 0;

protected:
    ~IUpdatable() = default;
};

class IPauseListener {
public:
    // True when the application goes to the background, false when it returns.
    virtual void OnPauseChanged(bool pauseStatus) = 0;

protected:
    ~IPauseListener() = default;
};

class IGlobal {
public:
    // Makes it the one that everybody finds.
    virtual void ToGlobal() = 0;

protected:
    ~IGlobal() = default;
};

class SubSystem : public Object {
public:
    SubSystem() = default;
    SubSystem(const SubSystem&) = delete;

    bool Enable = true;  // for the subsystem itself to consult: the registry doesn't
};

[[noreturn]] void FailOnUnregistered(std::source_location asked = std::source_location::current());

// A subsystem that is found by its type. Unlike a singleton it is not made on first use: asking too early is an error.
template <class T>
class GlobalSystem : public SubSystem, public IGlobal {
public:
    static T& Instance() {
        if (!instance) FailOnUnregistered();
        return *Existing();
    }
    // Null until it is registered.
    static T* Existing() { return static_cast<T*>(instance); }

    void ToGlobal() override { instance = this; }

protected:
    ~GlobalSystem() override {
        if (instance == this) instance = nullptr;
    }

private:
    inline static GlobalSystem* instance = nullptr;
};

}  // namespace core
