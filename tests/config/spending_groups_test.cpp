/*
 * Checks which spending group a player falls into, judged by the money spent, the time since the
 * last payment and the average payment. The groups are tried in order, with a default for players
 * who fit none.
 */
#include "game/config/spending_groups.h"

#include <gtest/gtest.h>

#include "game/config/config_document.h"
#include "game/save/storage_common.h"
#include "tests/support/saved_game.h"

namespace config {

TEST(SpendingGroups, ThePlayerGetsTheFirstThatFitsElseTheDefaultOne) {
    auto row = [](int id, const char* least, const char* most, const char* days, const char* average) {
        return Format(R"({{"Id": {0}, "PaymentAmountMin": "{1}", "PaymentAmountMax": "{2}", "LastPaymentTimeMin": "0",
                          "LastPaymentTimeMax": "{3}", "AvgPaymentMin": "0", "AvgPaymentMax": "{4}"}})",
                      id, least, most, days, average);
    };
    // Row 3 is the default, marked by its least amount of -1; it doesn't take part in the search,
    // or 500 cents would stop there and not reach row 4.
    Text table = Format("[{0},{1},{2},{3},{4}]", row(1, "", "99", "99", "99"), row(2, "5", "19.99", "7", "99"),
                        row(3, "-1", "99", "99", "99"), row(4, "0", "50", "30", "10"), row(5, "0", "50", "30", "99"));
    List<UserGroupConfig> groups = ConfigDocument(table).Rows<UserGroupConfig>();
    const struct {
        uint64_t cents;
        uint32_t payments;
        int64_t agoMs;
        int group;
    } cases[] = {
        {0, 0, DayMs, 3},        {500, 1, DayMs, 4},          {501, 1, DayMs, 2},
        {1998, 1, 7 * DayMs, 2}, {1998, 2, 7 * DayMs + 1, 4}, {1999, 1, DayMs, 5},
        {5000, 5, DayMs, 4},     {5001, 5, DayMs, 3},         {1000, 1, -DayMs, 3},
    };
    SavedGame game;
    game.clock.utcMs = 100 * DayMs;
    StorageCommon& player = GetStorage<StorageCommon>();
    for (const auto& c : cases) {
        player.RevenueUSDCents = c.cents;
        player.RevenueCount = c.payments;
        player.LastRevenueTime = game.clock.utcMs - c.agoMs;
        EXPECT_EQ(MatchSpendingGroup(groups)->Id, c.group) << c.cents << " cents, " << c.agoMs << " ms ago";
    }
    groups.RemoveAt(2);
    // Without a default row, the first row of the list is the answer.
    EXPECT_EQ(MatchSpendingGroup(groups)->Id, 1);
    EXPECT_EQ(MatchSpendingGroup(List<UserGroupConfig>()), nullptr);
}

}  // namespace config
