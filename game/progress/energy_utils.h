// The player's lives, as most features ask for them.
#pragma once

#include "game/progress/energy_model.h"

namespace progress {

// Holds no state of its own. Each call goes straight to the one EnergyModel with the same rules
// and results, so callers may use either.
class EnergyUtils {
public:
    static void OnGameResReady() { EnergyModel::Instance().OnGameResReady(); }
    static int EnergyNumber() { return EnergyModel::Instance().EnergyNumber(); }
    static bool IsEnergyUnlimited() { return EnergyModel::Instance().IsEnergyUnlimited(); }
    static bool IsEnergyFull() { return EnergyModel::Instance().IsEnergyFull(); }
    static EnergyState GetEnergyState() { return EnergyModel::Instance().GetEnergyState(); }
    static int64_t LeftAutoAddEnergyTime() { return EnergyModel::Instance().LeftAutoAddEnergyTime(); }
    static bool BuyEnergyWithDiamond() { return EnergyModel::Instance().BuyEnergyWithDiamond(); }
    // Takes an int where the model takes 64 bits, so the longest time is 2147483647 milliseconds,
    // a little under 25 days. Longer times must go to the model directly.
    static void SetEnergyUnlimitedTimeDirectly(int timeMillSecond) {
        EnergyModel::Instance().SetEnergyUnlimitedTimeDirectly(timeMillSecond);
    }
    static bool AddEnergy(int addNum, const ItemChangeReasonArgs& args) {
        return EnergyModel::Instance().AddEnergy(addNum, args);
    }
    // The result must be heeded: false means that nothing was taken.
    static bool CostEnergy(int costNum, const ItemChangeReasonArgs& args) {
        return EnergyModel::Instance().CostEnergy(costNum, args);
    }
};

}  // namespace progress
