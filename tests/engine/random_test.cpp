/*
 * Checks the limits of random draws and the listed source that replaces chance in tests.
 */
#include "engine/base/listed_random.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/base/error.h"

using namespace engine;

TEST(Random, EachKindOfDrawReachesItsEndsAndNoFarther) {
    Random random(7);
    // The first end is included and the second is not, also when counting down: from 2 to -1 gives
    // 2, 1 and 0. A thousand draws make it practically impossible to miss a value.
    std::set<int> below, upTo, backwards;
    for (int i = 0; i < 1000; ++i) {
        below.insert(random.IntBelow(-1, 2));
        upTo.insert(random.IntUpTo(-1, 2));
        backwards.insert(random.IntBelow(2, -1));
        float part = random.Float(0.1f, 0.3f);
        EXPECT_TRUE(part >= 0.1f && part <= 0.3f);
    }
    EXPECT_EQ(below, (std::set{-1, 0, 1}));
    EXPECT_EQ(upTo, (std::set{-1, 0, 1, 2}));
    EXPECT_EQ(backwards, (std::set{0, 1, 2}));
    // This range has 2^32 values, one more than 32 bits can count; the draw just has to return.
    random.IntUpTo(INT32_MIN, INT32_MAX);
}

TEST(Random, ListedDrawsComeInOrderAndAreCounted) {
    ListedRandom random({3, 0.1, 1});
    // A range with a single result takes nothing from the list.
    EXPECT_EQ(random.IntBelow(5, 5), 5);
    EXPECT_EQ(random.Float(2, 2), 2);
    EXPECT_EQ(random.Taken(), 0);
    EXPECT_EQ(random.IntBelow(0, 4), 3);
    EXPECT_EQ(random.Float(0.1f, 1), 0.1f);
    EXPECT_EQ(random.Unit(), 1);
    EXPECT_EQ(random.Taken(), 3);
    EXPECT_THROW(random.Unit(), Error);
    EXPECT_THROW(ListedRandom({4}).IntBelow(0, 4), Error);
    EXPECT_THROW(ListedRandom({0.5}).IntBelow(0, 4), Error);
}

TEST(Random, TheSharedSourceCanBeReplacedForAWhile) {
    ListedRandom draws({7});
    {
        ReplacedRandom replaced(draws);
        EXPECT_EQ(SharedRandom().IntUpTo(0, 9), 7);
    }
    SharedRandom().IntUpTo(0, 9);
    EXPECT_EQ(draws.Taken(), 1);
}

TEST(Random, Identifiers) {
    ListedRandom random({0x0123, 0x4567, 0x89ab, 0xcdef, 0xffff, 0, 1, 0xa});
    // The form of a random UUID: cdef becomes 4def for the version, and ffff becomes bfff because
    // its top two bits are fixed.
    EXPECT_EQ(NewIdentifier(random), "01234567-89ab-4def-bfff-00000001000a");
}
