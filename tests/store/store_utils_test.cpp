/*
 * Checks the payment caps, price texts and visit counter of `CommonUtils` against a saved game,
 * without a screen.
 */
#include "game/store/store_utils.h"

#include <gtest/gtest.h>

#include "game/config/tables/store_tables.h"
#include "game/save/storage_common.h"
#include "tests/support/saved_game.h"

namespace store {

// Neighbouring cents pin each threshold from both sides: 198 still gives 0 and 199 gives 5, 498
// gives 5 and 499 gives 10.
TEST(StoreUtils, TiersBeginAtTheirCent) {
    SavedGame game;
    for (auto [cents, cap] : {std::pair{198, 0}, {199, 5}, {498, 5}, {499, 10}, {4998, 10}, {4999, 20}}) {
        GetStorage<StorageCommon>().RevenueUSDCents = cents;
        EXPECT_EQ(CommonUtils::GetPaymentCap(), cap) << cents;
    }
}

TEST(StoreUtils, APriceIsInDollarsUntilTheStoreHasTold) {
    SavedGame game;
    TableShop row;
    row.price = 4.99f;
    EXPECT_EQ(CommonUtils::GetLocalizedPriceString(&row), "$4.99");
    EXPECT_EQ(CommonUtils::GetLocalizedPriceString(nullptr), "");
}

// The call returns the count after adding: 1, then 2 after the restart, and 1 again after the
// reset.
TEST(StoreUtils, VisitsWithoutPaymentAreCountedAcrossRuns) {
    SavedGame game;
    CommonUtils::IncreaseOpenStoreTimesWithoutPayment();
    game.Restart();
    EXPECT_EQ(CommonUtils::IncreaseOpenStoreTimesWithoutPayment(), 2);
    CommonUtils::ResetOpenStoreTimesWithoutPayment();
    EXPECT_EQ(CommonUtils::IncreaseOpenStoreTimesWithoutPayment(), 1);
}

}  // namespace store
