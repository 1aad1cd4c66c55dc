// The player's lives, which levels cost and time refills. Times are milliseconds of the device's clock.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/hook.h"

namespace progress {

enum class EnergyState { NotFull, Full, Zero, Unlimited };

// The higher maximum of a player who has bought the pass; none without.
inline Hook<std::optional<int>()> MaxEnergyOfPass;

class EnergyModel : public Singleton<EnergyModel> {
public:
    int EnergyNumber() const;
    int MaxEnergy() const;
    bool IsEnergyFull() const { return EnergyNumber() >= MaxEnergy(); }
    bool IsEnergyEmpty() const { return EnergyNumber() <= 0 && !IsEnergyUnlimited(); }
    EnergyState GetEnergyState() const;

    // Analytics hear nothing of these two. False for less than 0.
    bool SetEnergy(int num);
    void SetEnergyFull();
    // Also beyond the maximum. False for less than 1.
    bool AddEnergy(int addNum, const ItemChangeReasonArgs& args);
    // False for less than 1 or more than there are. While lives are unlimited it takes none.
    bool CostEnergy(int costNum, const ItemChangeReasonArgs& args);
    // Fills them up. False when they are full, or the gems don't suffice.
    bool BuyEnergyWithDiamond();

    // From now on lives refill, also for the time in which the game did not run.
    void OnGameResReady();
    // Until the next life is due, and until all are.
    int64_t LeftAutoAddEnergyTime() const;
    int64_t MilisecondsBeforeEnergyFull() const;
    bool IsTimeToAutoAddEnergy() const;
    // When the wait for the next life began.
    void StorageAutoAddEnergyTime(int64_t timeStamp);
    void AutoAddEnergy();

    int64_t EnergyUnlimitedLeftTime() const;
    bool IsEnergyUnlimited() const { return EnergyUnlimitedLeftTime() > 0; }
    // "07:05" below an hour, then "3h" and "2d", rounded.
    Text GetUnlimiteLeftTimeString(int64_t leftTime) const;
    // The same as windows show it: "7:05".
    Text UnlimitedTimeText(int64_t leftTime) const;
    // On top of what is left.
    void SetEnergyUnlimitedTime(int64_t timeMillSecond, const ItemChangeReasonArgs& args);
    // In place of what is left. Nothing for less than 0.
    void SetEnergyUnlimitedTimeDirectly(int64_t timeMillSecond);
    // So much is held back from what the bar shows, while a reward is on its way there.
    void SetEnergyUnlimitedTimeDelay(int64_t timeMillSecond) { UnlimitedDelayShowTime = timeMillSecond; }
    int64_t EnergyUnlimitedLeftShowTime() const;

    int64_t UnlimitedDelayShowTime = 0;
    // As it was last announced: the beginning and the end each raise an EnergyChangedEvent, within a second.
    bool IsEnergyUnlimitedState = false;

private:
    void Update(float deltaTime);

    bool isReady = false;
    float sinceRefillCheck = 0;
};

}  // namespace progress
