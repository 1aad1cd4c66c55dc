// What ends a callback, a routine or a task that cannot go on. The frame catches it, logs it with its place, and
// everything else runs on.
#pragma once

#include <source_location>

#include "engine/base/text.h"

namespace engine {

class Error {
public:
    explicit Error(Text message, std::source_location place = std::source_location::current())
        : message(std::move(message)), place(place) {}
    const Text& Message() const { return message; }
    const std::source_location& Place() const { return place; }

private:
    Text message;
    std::source_location place;
};

// Inside a catch block: log whatever was thrown, naming what it ended.
void LogCaught(TextView what);

// Run code that may fail without harm to the caller; false when it did, after logging it.
template <class Code>
bool Guarded(TextView what, Code&& code) {
    try {
        code();
        return true;
    } catch (...) {
        LogCaught(what);
        return false;
    }
}

}  // namespace engine
