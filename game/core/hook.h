// The way by which a room calls one that stands on it. The lower room declares the hook, and the feature enters its
// function in its enter.cpp, which game/launch/features.cpp runs at every start:
//
//     inline Hook<void(int mapId)> LevelWindow;                  // below
//     Doors::LevelWindow.Enter(&LevelWindowController::Open);    // above
//     Doors::LevelWindow(mapId);
//
// An empty hook does nothing and answers as an absent feature would: false, 0, none. One whose feature is yet to be
// built is declared with {NotYet}; a test fails for any other that is empty, and for such a one that is not.
#pragma once

#include <source_location>

#include "engine/base/function.h"
#include "game/core/singletons.h"

namespace core {

inline constexpr struct NotYetMark {
} NotYet;

class AnyHook {
public:
    AnyHook(const AnyHook&) = delete;

    explicit operator bool() const { return bool(entry); }

    // All hooks of the program, as a chain.
    inline static const AnyHook* first = nullptr;
    const AnyHook* const next;
    const bool awaitsFeature;
    const std::source_location place;

protected:
    AnyHook(bool awaitsFeature, std::source_location place)
        : next(std::exchange(first, this)), awaitsFeature(awaitsFeature), place(place) {}

    Ref<Object> entry;  // ends with the run
};

template <class Signature>
class Hook;

template <class Result, class... Args>
class Hook<Result(Args...)> : public AnyHook {
public:
    Hook(std::source_location place = std::source_location::current()) : AnyHook(false, place) {}
    Hook(NotYetMark, std::source_location place = std::source_location::current()) : AnyHook(true, place) {}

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
