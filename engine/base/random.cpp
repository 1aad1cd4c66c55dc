/*
 * Turns random bits into numbers within a range. The public methods put the ends in order, answer
 * equal ends without a draw and leave the rest to DrawInt and DrawFloat, which ListedRandom
 * overrides to give results from a list. SharedRandom hands out one source for each thread, unless
 * a ReplacedRandom has put another in its place.
 */
#include "engine/base/random.h"

#include <random>

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/listed_random.h"
#include "engine/base/maths.h"

namespace engine {

namespace {

uint64_t DeviceSeed() {
    std::random_device device;
    return static_cast<uint64_t>(device()) << 32 | device();
}

thread_local Random* replacedRandom = nullptr;

}  // namespace

Random::Random() : Random(DeviceSeed()) {}

// SplitMix64: small, fast, and even in all its bits.
uint64_t Random::Next() {
    uint64_t mixed = state += 0x9E3779B97F4A7C15;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
    return mixed ^ (mixed >> 31);
}

int Random::IntBelow(int first, int end) {
    if (first == end) return first;
    // Downwards the end is left out too: IntBelow(5, 2) draws from 3 to 5.
    return end > first ? IntUpTo(first, end - 1) : IntUpTo(end + 1, first);
}

int Random::IntUpTo(int first, int last) {
    if (first == last) return first;
    return DrawInt(std::min(first, last), std::max(first, last));
}

float Random::Float(float low, float high) {
    if (low == high) return low;
    return DrawFloat(std::min(low, high), std::max(low, high));
}

int Random::DrawInt(int low, int high) {
    // In 64 bits, as the whole range of int has 2^32 numbers. From 1 to 6 the count is 6, and a
    // remainder of 0 to 5 is added to 1.
    uint64_t count = static_cast<uint64_t>(static_cast<int64_t>(high) - low) + 1;
    return static_cast<int>(low + static_cast<int64_t>(Next() % count));
}

float Random::DrawFloat(float low, float high) {
    constexpr uint64_t Largest = (1 << 24) - 1;  // as many steps as a float can tell apart
    // Divided by Largest, not by 2^24, so that part can be exactly 1 and high can come.
    float part = static_cast<float>(Next() & Largest) / static_cast<float>(Largest);
    return Clamp(low * (1 - part) + high * part, low, high);
}

int ListedRandom::DrawInt(int low, int high) {
    double result = Take();
    if (result < low || result > high || result != std::floor(result)) Refuse(result, low, high);
    return static_cast<int>(result);
}

float ListedRandom::DrawFloat(float low, float high) {
    // Narrowed before it is compared: the double 0.1 is below the float 0.1 and would be refused
    // at that low end.
    auto result = static_cast<float>(Take());
    if (result < low || result > high) Refuse(result, low, high);
    return result;
}

double ListedRandom::Take() {
    if (taken == results.size()) throw Error(Format("Only {0} draws are listed", taken));
    return results[taken++];
}

void ListedRandom::Refuse(double result, double low, double high) const {
    throw Error(Format("Draw {0} lies between {1} and {2} and cannot give {3}", taken, low, high, result));
}

Random& SharedRandom() {
    static thread_local Random own;
    return replacedRandom ? *replacedRandom : own;
}

// Nested ones must end in reverse order, as each puts back the source it found.
ReplacedRandom::ReplacedRandom(Random& replacement) : previous(std::exchange(replacedRandom, &replacement)) {}
ReplacedRandom::~ReplacedRandom() { replacedRandom = previous; }

Text NewIdentifier(Random& random) {
    int parts[8];
    for (int& part : parts) part = random.IntUpTo(0, 0xFFFF);
    // 0x7ABC becomes 0x4ABC here, and in the next part 0x5123 becomes 0x9123.
    parts[3] = (parts[3] & 0x0FFF) | 0x4000;  // marks it as made by chance,
    parts[4] = (parts[4] & 0x3FFF) | 0x8000;  // in the usual layout
    return Format("{0:x4}{1:x4}-{2:x4}-{3:x4}-{4:x4}-{5:x4}{6:x4}{7:x4}", parts[0], parts[1], parts[2], parts[3],
                  parts[4], parts[5], parts[6], parts[7]);
}

}  // namespace engine
