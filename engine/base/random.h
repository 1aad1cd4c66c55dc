// Draws by chance. Whoever draws is given its source, so that a test can say what comes.
#pragma once

#include <cstdint>

#include "engine/base/text.h"

namespace engine {

// If both ends are the same, that is the answer and nothing is drawn. They may stand in either order.
class Random {
public:
    Random();  // seeded by the device
    explicit Random(uint64_t seed) : state(seed) {}
    virtual ~Random() = default;

    int IntBelow(int first, int end);    // first is possible, end is not: IntBelow(0, list.size())
    int IntUpTo(int first, int last);    // both are possible: IntUpTo(1, 6)
    float Float(float low, float high);  // both are possible
    float Unit() { return Float(0, 1); }

protected:
    virtual int DrawInt(int low, int high);  // both are possible; low < high
    virtual float DrawFloat(float low, float high);

private:
    uint64_t Next();
    uint64_t state;
};

// The source for all that has none of its own: one for each thread, seeded once.
Random& SharedRandom();

// Puts another source in the place of this thread's shared one, until it ends.
class ReplacedRandom {
public:
    explicit ReplacedRandom(Random& replacement);
    ~ReplacedRandom();
    ReplacedRandom(const ReplacedRandom&) = delete;

private:
    Random* previous;
};

// A new identifier, such as "3f2b8c1e-77a0-4d52-9c3b-0e1f5a6b7c8d".
Text NewIdentifier(Random& random);

}  // namespace engine
