// A week of rewards that repeats. Each calendar day on which the player looks in moves it on by one, claimed or not;
// days away don't count. It is silent during a new player's welcome week (beginner_sign_in_model.h).
#pragma once

#include "game/core/singletons.h"

namespace config {
struct TableDailyBonus;
}

namespace home {

class DailyBonusModel : public Singleton<DailyBonusModel> {
public:
    static constexpr int DailyDays = 7;
    enum class BonusState { NotCanClaim, CanClaim, NextDayCanClaim };

    // Of a day from 1; null where the table has none.
    static const TableDailyBonus* RowOf(int day);

    bool IsOpen() const;
    // Counts today, and answers the days so far.
    int CheckConsecutiveLoginDays();
    // Of a day from 1. Asking counts today.
    BonusState GetDailyBonusState(int day);
    // Also tells the home screen's button and its red point.
    bool CheckIsHaveCanClaim();
    // The same, but not before its level nor during the welcome week.
    bool AnnounceIfDue();
    // Opens the window when a day is due; true when it did.
    bool CheckDailyBonus();
    // Grants `ratio` times the day's reward. False, and nothing changes, unless that day is due.
    bool ClaimBonus(int day, bool disEvent, int ratio);
    void ResetDailyBonus();
};

}  // namespace home
