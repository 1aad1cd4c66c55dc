// Keeps things that are used again and again instead of making them anew.
#pragma once

#include <vector>

#include "engine/base/function.h"

namespace engine {

// `Thing` is a Ref or another handle that tests as none once the thing is gone: a parked thing that somebody else
// destroyed is dropped, not handed out.
template <class Thing>
class Pool {
public:
    struct Rules {
        Function<Thing()> make;
        Function<void(Thing)> taken, returned, destroy;
        size_t mostParked = 10000;  // what comes back beyond that is destroyed
    };
    explicit Pool(Rules rules) : rules(std::move(rules)) {}

    Thing Take() {
        Thing thing{};
        while (!thing && !parked.empty()) {
            thing = parked.back();
            parked.pop_back();
        }
        if (!thing) thing = rules.make();
        rules.taken(thing);
        return thing;
    }
    void Return(Thing thing) {
        if (!thing) return;
        rules.returned(thing);
        if (parked.size() < rules.mostParked) {
            parked.push_back(thing);
        } else {
            rules.destroy(thing);
        }
    }
    void Clear() {
        for (Thing& thing : parked)
            if (thing) rules.destroy(thing);
        parked.clear();
    }
    size_t Parked() const { return parked.size(); }

private:
    Rules rules;
    std::vector<Thing> parked;
};

}  // namespace engine
