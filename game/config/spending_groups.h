// Offers that go by what the player has spent. An event's member "usergroup" is a table of such rows:
//
//     const UserGroupConfig* group = MatchSpendingGroup(rows);    // none only if there are no rows
#pragma once

#include "game/rooms.h"

namespace config {

// Above the lower bound and at most the upper one, in doubles: 1999 cents lie above 19.99 dollars.
inline bool IsWithinSpendingBounds(double figure, double lower, double upper) {
    return figure > lower && figure <= upper;
}

// Amounts are dollars and times days, written as numbers.
#define SPENDING_GROUP_COLUMNS                                     \
    Text AvgPaymentMax, AvgPaymentMin, Desc;                       \
    int Id{};                                                      \
    Text LastPaymentTimeMax, LastPaymentTimeMin, PaymentAmountMax; \
    Text PaymentAmountMin; /* below 0: the group of those who fit no other */

struct UserGroupConfig {
    SPENDING_GROUP_COLUMNS
    int PiggyId{};
};
struct SpecialBundleUserGroupConfig {
    SPENDING_GROUP_COLUMNS
    int BundleId{};
};
struct StepBundleUserGroupConfig {
    SPENDING_GROUP_COLUMNS
    int ActivityConfigId{};
};
using UpgradeBundleUserGroupConfig = StepBundleUserGroupConfig;

#undef SPENDING_GROUP_COLUMNS

// A row's bounds in cents and milliseconds. One that is no number admits nobody.
struct SpendingBounds {
    template <class Row>
    explicit SpendingBounds(const Row& row)
        : RevenueUSDCentsMin(Cents(row.PaymentAmountMin)),
          RevenueUSDCentsMax(Cents(row.PaymentAmountMax)),
          RevenueTimeMin(Milliseconds(row.LastPaymentTimeMin)),
          RevenueTimeMax(Milliseconds(row.LastPaymentTimeMax)),
          AvgRevenueUSDCentsMin(Cents(row.AvgPaymentMin)),
          AvgRevenueUSDCentsMax(Cents(row.AvgPaymentMax)) {}

    double RevenueUSDCentsMin, RevenueUSDCentsMax;
    double RevenueTimeMin, RevenueTimeMax;
    double AvgRevenueUSDCentsMin, AvgRevenueUSDCentsMax;

private:
    static double Cents(TextView dollars);
    static double Milliseconds(TextView days);
};

struct PlayerSpending {
    double paid = 0, sinceLast = 0, average = 0;  // cents, milliseconds, cents

    // By the save and the device's clock.
    static PlayerSpending Now();
    bool Fits(const SpendingBounds& group) const;
};

// The first group that the player fits, else the default group, else the first row.
template <class Row>
const Row* MatchSpendingGroup(const List<Row>& groups, const PlayerSpending& player = PlayerSpending::Now()) {
    for (const Row& group : groups)
        if (player.Fits(SpendingBounds(group))) return &group;
    for (const Row& group : groups)
        if (SpendingBounds(group).RevenueUSDCentsMin < 0) return &group;
    return groups.empty() ? nullptr : &groups.front();
}

}  // namespace config
