// The player's lives, which levels cost and time refills. Times are milliseconds of the device's clock. No pass raises
// their maximum yet.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/singletons.h"

namespace progress {

class EnergyModel : public Singleton<EnergyModel> {
public:
    int EnergyNumber() const;
    int MaxEnergy() const;
    bool IsEnergyFull() const { return EnergyNumber() >= MaxEnergy(); }
    bool IsEnergyEmpty() const { return EnergyNumber() <= 0 && !IsEnergyUnlimited(); }
    // Until the next life is due.
    int64_t LeftAutoAddEnergyTime() const;
    // Also beyond the maximum. False for less than 1.
    bool AddEnergy(int addNum, const ItemChangeReasonArgs& args);
    // False for less than 1 or more than there are. While lives are unlimited it takes none.
    bool CostEnergy(int costNum, const ItemChangeReasonArgs& args);
    // Fills them up. False when they are full, or the gems don't suffice.
    bool BuyEnergyWithDiamond();
    // From now on lives refill, also for the time in which the game did not run.
    void OnGameResReady();

    int64_t EnergyUnlimitedLeftTime() const;
    bool IsEnergyUnlimited() const { return EnergyUnlimitedLeftTime() > 0; }
    // "07:05" below an hour, then "3h" and "2d", rounded.
    Text GetUnlimiteLeftTimeString(int64_t leftTime) const;
    // On top of what is left.
    void SetEnergyUnlimitedTime(int64_t timeMillSecond, const ItemChangeReasonArgs& args);

private:
    void SetEnergy(int num);
    void Update(float deltaTime);
    void AutoAddEnergy();

    bool isReady = false;
    float sinceRefillCheck = 0;
};

}  // namespace progress
