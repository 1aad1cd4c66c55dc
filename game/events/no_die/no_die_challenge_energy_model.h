// The challenge's own lives. They come back by the device's clock, or all at once for gems.
#pragma once

#include "game/core/singletons.h"

namespace events::no_die {

class NoDieChallengeEnergyModel : public Manager<NoDieChallengeEnergyModel> {
    COMPONENT(NoDieChallengeEnergyModel)
public:
    int EnergyNumber();
    static int MaxEnergy();
    bool IsEnergyFull() { return EnergyNumber() >= MaxEnergy(); }
    bool IsEnergyEmpty() { return EnergyNumber() < 1; }

    // Each is false where it changes nothing. A change raises NO_DIE_CHALLENGE_ENERGY_CHANGED.
    bool SetEnergy(int num);
    bool AddEnergy(int addNum) { return addNum >= 1 && SetEnergy(EnergyNumber() + addNum); }
    bool CostEnergy(int costNum) { return costNum >= 1 && SetEnergy(EnergyNumber() - costNum); }
    bool BuyEnergyWithDiamond();

    // Milliseconds; the first is negative when a life is overdue.
    static int64_t LeftAutoAddEnergyTime();
    int64_t MilisecondsBeforeEnergyFull();
    // Adds what has come back by now.
    void AutoAddEnergy();

    // Such a time is only kept: lives are spent in it too.
    static void SetEnergyUnlimitedTimeDirectly(int64_t milliseconds);
    static int64_t EnergyUnlimitedLeftTime();

    void Frame() override;
};

inline NoDieChallengeEnergyModel& ChallengeLives() { return NoDieChallengeEnergyModel::Instance(); }

}  // namespace events::no_die
