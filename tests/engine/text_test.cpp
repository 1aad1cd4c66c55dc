/*
 * Checks that a none text equals an empty one yet can be told apart, and that length counts UTF-16
 * units, not bytes.
 */
#include "engine/base/text.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Text, NoneReadsAsEmptyButTellsItselfApart) {
    Text none, empty = "";
    EXPECT_TRUE(none.IsNone());
    EXPECT_FALSE(empty.IsNone());
    EXPECT_TRUE(none == empty);
    EXPECT_TRUE(none == "");
}

TEST(Text, LengthCountsUtf16Units) {
    EXPECT_EQ(Text("Ñandú").Length(), 5);
    EXPECT_EQ(Text("完美").Length(), 2);
    EXPECT_EQ(Text("🍔").Length(), 2);
}
