/*
 * Keeps the lives in the saved currency data, next to the time when the current wait began and the
 * second when unlimited lives end. What is left of either time is computed from the clock when
 * asked. Changes of the count pass through SetEnergy, which starts the wait and raises the event.
 * OnGameResReady hooks Update to the timer, and from then on Update grants the lives that are due
 * and announces the beginning and end of unlimited lives.
 */
#include "game/progress/energy_model.h"

#include "engine/base/numbers.h"
#include "game/analytics/bi_util.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/global_defines.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/events/resource_events.h"
#include "game/core/timers/timer_manager.h"
#include "game/core/utils/math_util.h"
#include "game/core/utils/utils.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"

namespace progress {

constexpr float RefillCheckSeconds = 1;

// The config holds seconds, and the factor is 64 bits wide so that the product is too.
static int64_t RefillPeriod() { return GameConfigManager::Instance().GlobalConfig.EnergyRefillTime * int64_t(1000); }

int EnergyModel::EnergyNumber() const { return GetStorage<StorageCurrency>().Energy; }

int EnergyModel::MaxEnergy() const {
    return MaxEnergyOfPass().value_or(GameConfigManager::Instance().GlobalConfig.MaxUserEnergy);
}

// The order matters: unlimited lives hide the count, so a player with 0 lives and unlimited time
// is Unlimited and not Zero.
EnergyState EnergyModel::GetEnergyState() const {
    if (IsEnergyUnlimited()) return EnergyState::Unlimited;
    if (IsEnergyFull()) return EnergyState::Full;
    return EnergyNumber() == 0 ? EnergyState::Zero : EnergyState::NotFull;
}

bool EnergyModel::SetEnergy(int num) {
    if (num < 0) return false;
    int before = EnergyNumber();
    // Read before the count is stored, because only the step from full to not full starts a wait.
    // With a maximum of 5, going from 5 to 4 starts it, while going from 4 to 3 leaves the running
    // one alone.
    bool wasFull = IsEnergyFull();
    GetStorage<StorageCurrency>().Energy = num;
    if (wasFull && !IsEnergyFull()) StorageAutoAddEnergyTime(CommonUtils::GetTimeStamp());
    EventDispatcher::Instance().DispatchEvent(EnergyChangedEvent(IsEnergyUnlimited(), num, num - before));
    return true;
}

void EnergyModel::SetEnergyFull() {
    // Lives above the maximum count as full, so they are not cut down to it.
    if (!IsEnergyFull()) SetEnergy(MaxEnergy());
}

bool EnergyModel::AddEnergy(int addNum, const ItemChangeReasonArgs& args) {
    if (addNum < 1) return false;
    // The sum stops at the largest int instead of overflowing.
    SetEnergy(MathUtil::SaturatedSum(EnergyNumber(), addNum));
    analytics::BiUtil::SendItemChangeEvent(Item::Energy, addNum, EnergyNumber(), args);
    return true;
}

bool EnergyModel::CostEnergy(int costNum, const ItemChangeReasonArgs& args) {
    if (costNum < 1) return false;
    // Succeeds without an event or analytics, even at 0 lives. A cost below 1 has already been
    // refused by then.
    if (IsEnergyUnlimited()) return true;
    if (EnergyNumber() < costNum) return false;
    SetEnergy(EnergyNumber() - costNum);
    analytics::BiUtil::SendItemChangeEvent(Item::Energy, -costNum, EnergyNumber(), args);
    return true;
}

bool EnergyModel::BuyEnergyWithDiamond() {
    int price = GameConfigManager::Instance().GlobalConfig.EnergyGemPrice;
    // Fullness is tested first, so a player with full lives never pays. It also means that at
    // least 1 life is missing below, which AddEnergy needs: with 2 of 5 it adds 3.
    if (IsEnergyFull() || !UserDataMoudule::CostRes(ResourceId::Gem, price, {ItemChangeReason::BuyEnergy}))
        return false;
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::MainUI));
    return AddEnergy(MaxEnergy() - EnergyNumber(), {ItemChangeReason::BuyEnergy});
}

void EnergyModel::OnGameResReady() {
    // The flag makes a second call harmless; otherwise Update would be registered again.
    if (!std::exchange(isReady, true)) TimerManager::Instance().AddDelegate(this, &EnergyModel::Update);
}

void EnergyModel::Update(float deltaTime) {
    sinceRefillCheck += deltaTime;
    if (sinceRefillCheck < RefillCheckSeconds) return;
    sinceRefillCheck = 0;
    int64_t now = CommonUtils::GetTimeStamp();
    // When the clock has been set back, the stored start lies in the future. It is moved to now,
    // so that the player waits one period and not until the clock has caught up.
    if (GetStorage<StorageCurrency>().LastAddEnergyTime > now) StorageAutoAddEnergyTime(now);
    if (!IsEnergyFull() && IsTimeToAutoAddEnergy()) AutoAddEnergy();
    if (IsEnergyUnlimited() == IsEnergyUnlimitedState) return;
    IsEnergyUnlimitedState = !IsEnergyUnlimitedState;
    // The change is 0 because only the unlimited state has turned, not the count.
    EventDispatcher::Instance().DispatchEvent(EnergyChangedEvent(IsEnergyUnlimitedState, EnergyNumber(), 0));
}

// Never more than a whole period, though the clock may have been ahead when the wait began.
int64_t EnergyModel::LeftAutoAddEnergyTime() const {
    int64_t due = GetStorage<StorageCurrency>().LastAddEnergyTime + RefillPeriod();
    return std::clamp<int64_t>(due - CommonUtils::GetTimeStamp(), 0, RefillPeriod());
}

int64_t EnergyModel::MilisecondsBeforeEnergyFull() const {
    // The running wait brings the next life, and each further one is counted as a whole period.
    // With 2 of 5 lives, periods of 30 minutes and 10 minutes left, that is 10 + 30 * 2 = 70
    // minutes.
    return IsEnergyFull() ? 0 : LeftAutoAddEnergyTime() + RefillPeriod() * (MaxEnergy() - EnergyNumber() - 1);
}

bool EnergyModel::IsTimeToAutoAddEnergy() const {
    // A stored time of 0 means that no wait has begun. It needs its own test, since the time left
    // comes out as 0 then too.
    return GetStorage<StorageCurrency>().LastAddEnergyTime > 0 && LeftAutoAddEnergyTime() <= 0;
}

void EnergyModel::StorageAutoAddEnergyTime(int64_t timeStamp) {
    GetStorage<StorageCurrency>().LastAddEnergyTime = timeStamp;
}

// What has been waited of a period counts toward the next life, unless the lives are full then.
void EnergyModel::AutoAddEnergy() {
    StorageCurrency& saved = GetStorage<StorageCurrency>();
    int64_t now = CommonUtils::GetTimeStamp(), period = RefillPeriod();
    // Several periods may have passed while the game was closed. A period of 0 in the config
    // grants nothing instead of dividing by zero.
    int64_t periods = period > 0 ? (now - saved.LastAddEnergyTime) / period : 0;
    if (periods <= 0) return;
    int64_t gain = periods * GameConfigManager::Instance().GlobalConfig.EnergyRefillAmount;
    int64_t missing = MaxEnergy() - EnergyNumber();
    // With periods of 30 minutes, 70 minutes waited, 1 life a period and 3 missing, the gain is 2
    // and the start moves on by 60 minutes, which leaves 10 toward the next life. If only 2 were
    // missing, the start would become now.
    saved.LastAddEnergyTime = gain < missing ? saved.LastAddEnergyTime + periods * period : now;
    AddEnergy(int(std::min(gain, missing)), {ItemChangeReason::TimeEnergy});
}

int64_t EnergyModel::EnergyUnlimitedLeftTime() const {
    int64_t end = GetStorage<StorageCurrency>().UnlimitEnergyEndUTCTimeInSeconds * SecondMs;
    return std::max<int64_t>(end - CommonUtils::GetTimeStamp(), 0);
}

void EnergyModel::SetEnergyUnlimitedTime(int64_t timeMillSecond, const ItemChangeReasonArgs& args) {
    // Time left plus now is the old end while it still runs, and simply now once it is over. So 30
    // minutes on top of 10 give 40, and an expired end adds nothing. Storing whole seconds drops
    // the rest.
    int64_t end = EnergyUnlimitedLeftTime() + CommonUtils::GetTimeStamp() + timeMillSecond;
    GetStorage<StorageCurrency>().UnlimitEnergyEndUTCTimeInSeconds = end / SecondMs;
    analytics::BiUtil::SendItemChangeEvent(Item::EnergyInfinite, timeMillSecond / SecondMs,
                                           EnergyUnlimitedLeftTime() / SecondMs, args);
}

void EnergyModel::SetEnergyUnlimitedTimeDirectly(int64_t timeMillSecond) {
    if (timeMillSecond < 0) return;
    int64_t end = CommonUtils::GetTimeStamp() + timeMillSecond;
    GetStorage<StorageCurrency>().UnlimitEnergyEndUTCTimeInSeconds = end / SecondMs;
}

int64_t EnergyModel::EnergyUnlimitedLeftShowTime() const {
    // With 40 minutes left and 30 held back the bar shows 10. The lives themselves are unlimited
    // for the full 40.
    return std::max<int64_t>(EnergyUnlimitedLeftTime() - UnlimitedDelayShowTime, 0);
}

Text EnergyModel::UnlimitedTimeText(int64_t leftTime) const {
    return leftTime < HourMs ? Utils::ClockText(leftTime / SecondMs) : GetUnlimiteLeftTimeString(leftTime);
}

Text EnergyModel::GetUnlimiteLeftTimeString(int64_t leftTime) const {
    using GlobalDefines::OneDayMillSecond, GlobalDefines::OneHourMillSecond;
    if (leftTime < OneHourMillSecond) return Utils::GetTimeString("%mm:%ss", int(leftTime / SecondMs));
    // The unit is chosen before rounding, so 23 hours and 40 minutes read "24h" and not "1d".
    bool inHours = leftTime < OneDayMillSecond;
    Text unit =
        LocalizationManager::Instance().GetLocalizedString(inHours ? "&key.UI_common_time_h" : "&key.UI_common_time_d");
    return Format("{0}{1}", RoundToInt(float(leftTime) / float(inHours ? OneHourMillSecond : OneDayMillSecond)), unit);
}

}  // namespace progress
