// A method of an object, to be called later. One that is made again of the same two is equal to the first, which is how
// the second game's buses and timers know their listeners: `{this, &Lobby::OnCoins}`. It ends with its owner.
#pragma once

#include <array>
#include <cstring>

#include "engine/base/function.h"
#include "engine/scene/object.h"
#include "game/rooms.h"

namespace second_game {

template <class Result, class... Args>
class HandlerOf {
public:
    HandlerOf() = default;
    template <class Owner, class Base>
    HandlerOf(Owner* self, Result (Base::*method)(Args...))
        : owner(self), call([self, method](Args... args) { return (self->*method)(args...); }) {
        static_assert(sizeof(method) == sizeof(identity));
        std::memcpy(identity.data(), &method, sizeof(method));
    }

    // False for an empty one, and once the owner is gone.
    explicit operator bool() const { return bool(owner); }
    Result operator()(Args... args) const { return owner ? call(args...) : Result(); }
    friend bool operator==(const HandlerOf& a, const HandlerOf& b) {
        return a.owner == b.owner && a.identity == b.identity;
    }

private:
    Ref<Object> owner;
    std::array<uintptr_t, 2> identity{};
    Function<Result(Args...)> call;
};

template <class... Args>
using Handler = HandlerOf<void, Args...>;

}  // namespace second_game
