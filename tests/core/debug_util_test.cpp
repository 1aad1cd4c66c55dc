/*
 * Sends messages through the DebugUtil functions and compares the game's whole log, in order, with
 * the expected lines.
 */
#include "game/core/debug_util.h"

#include <gmock/gmock.h>

#include "tests/support/test_game.h"

namespace core {

TEST(DebugUtil, WritesWhateverItIsGivenAndReturns) {
    TestGame game;
    DebugUtil::Log("level {0:D2} of {1}", 7, "Burger Corner");
    DebugUtil::LogWarning(R"({"json":{{1}}})");
    // A placeholder without its argument leaves the whole template as it is.
    DebugUtil::LogError("{0} and {1}", 1);
    DebugUtil::Assert(true, "holds");
    // Only a failed assertion leaves a line.
    DebugUtil::Assert(false, "fails");
    DebugUtil::ThrowException("no {0}", "oven");
    EXPECT_THAT(game.log, testing::ElementsAre("level 07 of Burger Corner", R"({"json":{{1}}})", "{0} and {1}",
                                               "[assert] fails", "[fatal] no oven"));
}

}  // namespace core
