/*
 * Counts the challenge's lives and refills them with time. The state lies in the challenge's saved
 * record: the lives, the moment from which the refill counts, and the end of the unlimited time.
 * Frame adds what has fallen due since that moment, so time spent away counts as well. Spending
 * from full lives starts that clock, and a purchase fills them at once.
 */
#include "game/events/no_die/no_die_challenge_energy_model.h"

#include "game/config/time_conversions.h"
#include "game/core/events/resource_events.h"
#include "game/events/no_die/no_die_challenge_activity_model.h"
#include "game/framework/user_data_moudule.h"

namespace events::no_die {

static StorageCookNoDieChallengeActivity& LivesRecord() { return Challenge().GetStorageActivityData(); }
static int64_t RefillStepMs() { return Challenge().GetActivityConfig().EnergyRefillTime * SecondMs; }

int NoDieChallengeEnergyModel::MaxEnergy() { return Challenge().GetActivityConfig().MaxUserEnergy; }

int NoDieChallengeEnergyModel::EnergyNumber() {
    // Reading also corrects the save, when a new config has lowered the cap below the lives held.
    if (LivesRecord().Energy > MaxEnergy()) LivesRecord().Energy = MaxEnergy();
    return LivesRecord().Energy;
}

bool NoDieChallengeEnergyModel::SetEnergy(int num) {
    if (num < 0) return false;
    bool wasFull = IsEnergyFull();
    int before = LivesRecord().Energy;
    LivesRecord().Energy = num;
    // The clock starts only on leaving full. Losing another life later must not restart it, or the
    // wait already served would be lost.
    if (wasFull && !IsEnergyFull()) LivesRecord().LastAddEnergyTime = CommonUtils::GetTimeStamp();
    EventDispatcher::Instance().DispatchEvent(NoDieChallengeEnergyChangedEvent(num, num - before));
    return true;
}

bool NoDieChallengeEnergyModel::BuyEnergyWithDiamond() {
    int price = Challenge().GetActivityConfig().EnergyGemPrice;
    // Both tests come before the gems are taken, so nothing is paid for full lives.
    if (IsEnergyFull() || !UserDataMoudule::CanAford(ResourceId::Gem, price)) return false;
    UserDataMoudule::CostRes(ResourceId::Gem, price, {}, true);
    return SetEnergy(MaxEnergy());
}

// --- the refill ------------------------------------------------------------------------------------------------------

int64_t NoDieChallengeEnergyModel::LeftAutoAddEnergyTime() {
    return *LivesRecord().LastAddEnergyTime + RefillStepMs() - CommonUtils::GetTimeStamp();
}

int64_t NoDieChallengeEnergyModel::MilisecondsBeforeEnergyFull() {
    // The running step counts by what is left of it, the others in full. With 2 of 5 lives, steps
    // of 10 minutes bringing one life each and 4 minutes left: 4 + 10 * (5 - 2 - 1) = 24 minutes.
    return IsEnergyFull() ? 0 : LeftAutoAddEnergyTime() + RefillStepMs() * (MaxEnergy() - EnergyNumber() - 1);
}

void NoDieChallengeEnergyModel::Frame() {
    // Until a config has come, the settings' getter would throw.
    if (ChallengeTables().GetActivityConfig()) AutoAddEnergy();
}

void NoDieChallengeEnergyModel::AutoAddEnergy() {
    if (IsEnergyFull()) return;
    int64_t since = LivesRecord().LastAddEnergyTime, now = CommonUtils::GetTimeStamp();
    // The cap has been raised over lives that were full, or the clock set back.
    if (since <= 0 || since > now) LivesRecord().LastAddEnergyTime = since = now;
    int64_t steps = (now - since) / RefillStepMs();
    if (steps < 1) return;
    int64_t missing = MaxEnergy() - EnergyNumber();
    int64_t added = std::min(steps * Challenge().GetActivityConfig().EnergyRefillAmount, missing);
    // Time left over from the last whole step is carried on: 25 minutes at 10 a step make 2 steps,
    // and the clock moves by 20, keeping 5. Once the lives are full, the rest is dropped.
    LivesRecord().LastAddEnergyTime = added < missing ? since + steps * RefillStepMs() : now;
    AddEnergy(int(added));
}

void NoDieChallengeEnergyModel::SetEnergyUnlimitedTimeDirectly(int64_t milliseconds) {
    // Sets a new end, counted from now, and does not add to time still running. The end is kept in
    // whole seconds, so a fraction is cut off.
    if (milliseconds >= 0)
        LivesRecord().UnlimitEnergyEndUTCTimeInSeconds = (CommonUtils::GetTimeStamp() + milliseconds) / SecondMs;
}

int64_t NoDieChallengeEnergyModel::EnergyUnlimitedLeftTime() {
    return std::max<int64_t>(*LivesRecord().UnlimitEnergyEndUTCTimeInSeconds * SecondMs - CommonUtils::GetTimeStamp(),
                             0);
}

}  // namespace events::no_die
