/*
 * Turns the texts of a group row into numeric bounds and takes the player's figures from the save,
 * for MatchSpendingGroup to compare. Both sides use cents and milliseconds.
 */
#include "game/config/spending_groups.h"

#include <cmath>

#include "engine/base/calendar.h"
#include "engine/base/numbers.h"
#include "game/core/device/device_helper.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace config {

// UpgradeBundleUserGroupConfig is an alias of StepBundleUserGroupConfig, so it has no entry of its
// own.
RECORD(UserGroupConfig)
RECORD(SpecialBundleUserGroupConfig)
RECORD(StepBundleUserGroupConfig)

double SpendingBounds::Cents(TextView dollars) { return ParseDouble(dollars).value_or(NAN) * 100; }
// A text that is no number becomes NaN; every comparison with it is false, so Fits rejects the
// row.
double SpendingBounds::Milliseconds(TextView days) { return ParseDouble(days).value_or(NAN) * DayMs; }

PlayerSpending PlayerSpending::Now() {
    const StorageCommon& player = GetStorage<StorageCommon>();
    double paid = double(uint64_t{player.RevenueUSDCents});
    uint32_t payments = player.RevenueCount;
    // A clock that was set back before the payment wraps round, to longer ago than any bound.
    uint64_t sinceLast = DeviceHelper::CurrentTimeMillis() - player.LastRevenueTime;
    // 3000 cents in 4 payments average 750; without payments the average is 0, which avoids
    // dividing by zero.
    return {paid, double(sinceLast), payments > 0 ? paid / payments : 0};
}

// A negative minimum marks the default group, which must not match here. Lower bounds are
// exclusive, so a player who has paid 0 fits no group and is left to the default one.
bool PlayerSpending::Fits(const SpendingBounds& group) const {
    return group.RevenueUSDCentsMin >= 0 &&
           IsWithinSpendingBounds(paid, group.RevenueUSDCentsMin, group.RevenueUSDCentsMax) &&
           IsWithinSpendingBounds(sinceLast, group.RevenueTimeMin, group.RevenueTimeMax) &&
           IsWithinSpendingBounds(average, group.AvgRevenueUSDCentsMin, group.AvgRevenueUSDCentsMax);
}

}  // namespace config
