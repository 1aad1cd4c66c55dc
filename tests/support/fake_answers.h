// No fake answers at once: that would hide every fault of code that has to wait.
#pragma once

#include "engine/outside/service.h"

namespace engine {

constexpr float FakeAnswerSeconds = 0.1f;

// In real time, as the frames tell it. What is not yet due when the game ends never happens.
inline void AfterSeconds(float seconds, Function<void()> action) {
    OneShot(static_cast<int>(seconds * 1000), std::move(action));
}

// The answer is worked out when it is due.
template <class Code>
auto AnswerSoon(Code code) {
    TaskSource<decltype(code())> source;
    AfterSeconds(FakeAnswerSeconds, [source, code] { source.Finish(code()); });
    return source.GetTask();
}

}  // namespace engine
