// The candy jar: every few hours it has candy, the boost SmallFood, to collect. Levels bought with gems raise how much
// it gives and holds. Times are milliseconds of the device's clock.
#pragma once

#include "game/config/cooking/home_rows.h"
#include "game/core/singletons.h"

namespace services {

class HourlyBonusModel : public Singleton<HourlyBonusModel> {
public:
    bool ShouldShowHourlyBonusIcon() const;

    // Levels count from 1. One that the table lacks is a row of zeros.
    int GetMaxLevel() const;
    int GetHourlyBonusLevel() const;
    HourlyBonusConfig GetOneTaskCfg(int id) const;
    HourlyBonusConfig CurrentConfig() const { return GetOneTaskCfg(GetHourlyBonusLevel()); }
    HourlyBonusConfig GetNextLevelConfig() const { return GetOneTaskCfg(GetHourlyBonusLevel() + 1); }
    int GetRewardNum() const { return CurrentConfig().ProduceCount; }
    int SmallMagicFoodMaxCount() const { return CurrentConfig().SmallMagicFoodMaxCount; }
    // False, and nothing changes, when the gems don't suffice.
    bool UpLevel();

    // The candy that the player holds; at the level's maximum the jar offers none.
    int Stock() const;
    bool IsFull() const { return Stock() >= SmallMagicFoodMaxCount(); }

    // When it is due, and how long that is from now: 0 or less once it is.
    int64_t GetHourlyBonusTime() const;
    int64_t GetRefreshTime() const;
    // Starts the wait anew where the clock was ahead when it began: it would be longer than the jar ever takes.
    void ForgetWrongClock();
    // Grants the candy and starts the wait anew: if it is due, or with `useDiamond`, for which the caller takes the
    // gems.
    void GetReward(bool useDiamond);
    // The gems for skipping that wait; more than anybody has where the table names no price.
    int GetItNowDiamondNumber(int64_t milliseconds) const;
};

}  // namespace services
