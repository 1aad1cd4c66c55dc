// The way by which a room calls one that stands on it. The lower room declares the hook, and the feature enters its
// function in its enter.cpp, which game/launch/features.cpp runs at every start:
//
//     inline Hook<void(int mapId)> LevelWindow;                  // below
//     Doors::LevelWindow.Enter(&LevelWindowController::Open);    // above
//     Doors::LevelWindow(mapId);
//
// An empty hook does nothing and answers as an absent feature would: false, 0, none. A test fails for one that stays
// empty in the whole game.
#pragma once

#include <source_location>

#include "engine/base/function.h"
#include "game/core/singletons.h"

namespace core {

class AnyHook {
public:
    AnyHook(const AnyHook&) = delete;

    explicit operator bool() const { return bool(entry); }

    // All hooks of the program, as a chain.
    inline static const AnyHook* first = nullptr;
    const AnyHook* const next;
    const std::source_location place;

protected:
    AnyHook(std::source_location place) : next(std::exchange(first, this)), place(place) {}

    Ref<Object> entry;  // ends with the run
};

template <class Signature>
class Hook;

template <class Result, class... Args>
class Hook<Result(Args...)> : public AnyHook {
public:
    Hook(std::source_location place = std::source_location::current()) : AnyHook(place) {}

    // In place of what was entered before.
    void Enter(Function<Result(Args...)> code) {
        Entry* made = new Entry;
        made->code = std::move(code);
        KeepForTheRun(made);
        entry = made;
    }

    Result operator()(Args... args) const {
        if (!entry) return Result();
        return static_cast<Entry*>(entry.Get())->code(std::forward<Args>(args)...);
    }

private:
    struct Entry : Object {
        Function<Result(Args...)> code;
    };
};

}  // namespace core
