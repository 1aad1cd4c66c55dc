/*
 * Checks when ConflictDialogManager makes a window wait for those already open, using a small
 * order table that includes a window listed twice.
 */
#include "game/config/conflict_dialog_manager.h"

#include <gtest/gtest.h>

#include "tests/support/test_game.h"

namespace config {

TEST(WindowOrder, AWindowWaitsForAnOpenOneOfAHigherOrderUnlessItIsItsFriend) {
    TestGame game;
    game.assets.Put("Configs/Cooking/CommonConfig/conflict.json", R"({"order": [
        {"OrderId": 5, "DialogName": "Win", "Friends": ["Gift"]},
        {"OrderId": 3, "DialogName": "Sale"}, {"OrderId": 9, "DialogName": "Sale"},
        {"OrderId": 3, "DialogName": "Gift"},
        {"OrderId": 1, "DialogName": "Common/Pause"},
        {"OrderId": 0, "DialogName": "Tip"}]})");
    auto& order = ConflictDialogManager::Instance();
    order.InitConfigs();

    // Sale conflicts with Win because its first row counts, 3 against 5; the second row's 9 would
    // let it through. Gift has the same order 3, so it doesn't hold Sale back.
    EXPECT_TRUE(order.CheckConflict("Sale", {"Unknown", "Win"}));
    EXPECT_FALSE(order.CheckConflict("Sale", {"Gift"}));
    for (const char* window : {"Gift", "Common/Pause", "Tip", "Unknown"})
        EXPECT_FALSE(order.CheckConflict(window, {"Win"})) << window;
    EXPECT_EQ(order.GetWindowOrder("Unknown"), -1);
}

}  // namespace config
