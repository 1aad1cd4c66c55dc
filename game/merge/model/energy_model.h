// The merge game's energy, which has nothing to do with the player's lives: it refills by itself up to five, may be
// given beyond that, and may be unlimited for a while. Times are milliseconds of the merge clock.
#pragma once

#include "game/core/singletons.h"

namespace merge::KD4 {

class EnergyModel : public Manager<EnergyModel> {
    COMPONENT_NAMED(EnergyModel, "MergeEnergyModel")
public:
    static constexpr int MaxEnergyNum = 5, EnergyPerRefill = 5, RefillMs = 5000;

    int UnlimitedDelayShowTime = 0;  // held back from the time that is shown

    int EnergyNumber() const;
    bool IsEnergyFull() const { return EnergyNumber() >= MaxEnergyNum; }
    bool IsEnergyEmpty() const { return EnergyNumber() <= 0 && !IsEnergyUnlimited(); }
    // Each refuses what makes no sense: less than none, giving or spending nothing, spending more than there is.
    bool SetEnergy(int num);
    bool AddEnergy(int addNum) { return addNum >= 1 && SetEnergy(EnergyNumber() + addNum); }
    bool CostEnergy(int costNum);
    void SetEnergyFull();
    int64_t LeftAutoAddEnergyTime() const;

    bool IsEnergyUnlimited() const { return EnergyUnlimitedLeftTime() > 0; }
    int EnergyUnlimitedLeftTime() const;
    int EnergyUnlimitedLeftShowTime() const { return std::max(EnergyUnlimitedLeftTime() - UnlimitedDelayShowTime, 0); }
    void SetEnergyUnlimitedTimeDirectly(int64_t milliseconds);
    void AddEnergyUnlimitedTime(int64_t milliseconds);

    // What a video pays.
    static int GerRvEnergy();

    void Frame() override;

private:
    void AutoAddEnergy();
};

}  // namespace merge::KD4
