// Notes how long the steps of a start on this side take, until the first screen stands; then it writes them to the log.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/core/singletons.h"

namespace second_game {

class LaunchProfiler : public Singleton<LaunchProfiler> {
public:
    static bool Active() { return !Instance().finished; }
    static void Mark(const Text& name);
    static void Finish(const Text& name);

private:
    struct Entry {
        double Time;  // real seconds since the engine started
        int64_t Frame;
        Text Name;
    };
    void Print() const;

    List<Entry> marks;
    bool finished = false;
};

}  // namespace second_game
