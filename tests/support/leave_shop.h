// For tests in which too few gems lead to the shop.
#pragma once

#include <gtest/gtest.h>

#include "game/store/store_ui_controller.h"
#include "tests/support/test_game.h"

namespace store {

// The test fails if it isn't open.
inline void LeaveShop(TestGame& game) {
    EXPECT_TRUE(StoreUIController::GetUI());
    game.PressBack();
    game.Run(0.4f);
    EXPECT_FALSE(StoreUIController::GetUI());
}

}  // namespace store
