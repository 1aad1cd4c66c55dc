/*
 * Energy, the start of the running refill period and the end of unlimited energy are all kept in
 * the merge save. Changes of the amount go through SetEnergy, which starts the refill clock when
 * the amount falls below the cap. Frame repairs an unusable start time, then refills once the
 * period is over.
 */
#include "game/merge/model/energy_model.h"

#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/common/common_utils.h"
#include "game/merge/event/merge_activity_model.h"

namespace merge::KD4 {

int EnergyModel::EnergyNumber() const { return MergeHome().Energy; }

bool EnergyModel::SetEnergy(int num) {
    if (num < 0) return false;
    // Going from 5 to 4 starts the clock, from 4 to 3 leaves it running. IsEnergyFull reads the
    // saved amount, so this must precede the write.
    if (IsEnergyFull() && num < MaxEnergyNum) MergeHome().LastAddEnergyTime = CommonUtils::GetTimeStamp();
    MergeHome().Energy = num;
    return true;
}

bool EnergyModel::CostEnergy(int costNum) {
    // While energy is unlimited this succeeds and takes nothing. Otherwise 3 less 4 gives -1,
    // which SetEnergy refuses.
    return costNum >= 1 && (IsEnergyUnlimited() || SetEnergy(EnergyNumber() - costNum));
}

void EnergyModel::SetEnergyFull() {
    // An amount above the cap, say 7, isn't lowered.
    if (!IsEnergyFull()) SetEnergy(MaxEnergyNum);
}

// --- refilling -------------------------------------------------------------------------------------------------------

int64_t EnergyModel::LeftAutoAddEnergyTime() const {
    return std::max<int64_t>(MergeHome().LastAddEnergyTime + RefillMs - CommonUtils::GetTimeStamp(), 0);
}

void EnergyModel::Frame() {
    if (IsEnergyFull()) return;
    int64_t since = MergeHome().LastAddEnergyTime, now = CommonUtils::GetTimeStamp();
    if (since <= 0 || since > now) MergeHome().LastAddEnergyTime = now;  // or the clock was set back
    if (LeftAutoAddEnergyTime() == 0) AutoAddEnergy();
}

void EnergyModel::AutoAddEnergy() {
    Saved<int64_t>& since = MergeHome().LastAddEnergyTime;
    int64_t now = CommonUtils::GetTimeStamp(), periods = (now - since) / RefillMs;
    int64_t refilled = EnergyNumber() + EnergyPerRefill * periods;
    // Capped in 64 bits before narrowing, so a long absence can't overflow. With 2 left and 12,000
    // ms gone, 2 periods give 2 + 10 = 12, cut to 5.
    SetEnergy(int(std::min<int64_t>(refilled, MaxEnergyNum)));
    since = refilled < MaxEnergyNum ? since + periods * RefillMs : now;
}

// --- unlimited -------------------------------------------------------------------------------------------------------

int EnergyModel::EnergyUnlimitedLeftTime() const {
    int64_t left = MergeHome().UnlimitEnergyEndUTCTimeInSeconds * SecondMs - CommonUtils::GetTimeStamp();
    return int(std::clamp<int64_t>(left, 0, INT32_MAX));
}

void EnergyModel::SetEnergyUnlimitedTimeDirectly(int64_t milliseconds) {
    // The end is kept in whole seconds, so a fraction is dropped. Zero ends the unlimited time, a
    // negative value is ignored.
    if (milliseconds >= 0)
        MergeHome().UnlimitEnergyEndUTCTimeInSeconds = (CommonUtils::GetTimeStamp() + milliseconds) / SecondMs;
}

void EnergyModel::AddEnergyUnlimitedTime(int64_t milliseconds) {
    // Once the time has run out the rest is 0, so the addition counts from now.
    SetEnergyUnlimitedTimeDirectly(EnergyUnlimitedLeftTime() + milliseconds);
}

int EnergyModel::GerRvEnergy() {
    List<ResData> bonus = AdConfigHandle::GetBonus(ADConstDefine::RV_GET_ENERGY, false);
    // Only the first entry of the bonus counts; if it is something else, the answer is 0.
    return !bonus.empty() && bonus[0].id == int(ResourceType::Energy) ? bonus[0].count : 0;
}

}  // namespace merge::KD4
