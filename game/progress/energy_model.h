// The player's lives. Times are milliseconds of the device's clock. Lives are only granted yet: none is spent or
// refills.
#pragma once

#include "game/core/singletons.h"
#include "game/framework/item_change_reason_args.h"

namespace progress {

class EnergyModel : public Singleton<EnergyModel> {
public:
    int EnergyNumber() const;
    int MaxEnergy() const;
    bool IsEnergyFull() const { return EnergyNumber() >= MaxEnergy(); }
    // Until the next life is due.
    int64_t LeftAutoAddEnergyTime() const;
    // Also beyond the maximum. False for less than 1.
    bool AddEnergy(int addNum, const ItemChangeReasonArgs& args);

    int64_t EnergyUnlimitedLeftTime() const;
    bool IsEnergyUnlimited() const { return EnergyUnlimitedLeftTime() > 0; }
    // "07:05" below an hour, then "3h" and "2d", rounded.
    Text GetUnlimiteLeftTimeString(int64_t leftTime) const;
    // On top of what is left.
    void SetEnergyUnlimitedTime(int64_t timeMillSecond, const ItemChangeReasonArgs& args);
};

}  // namespace progress
