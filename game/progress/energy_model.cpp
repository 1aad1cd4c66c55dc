#include "game/progress/energy_model.h"

#include "game/analytics/bi_util.h"
#include "game/core/events/resource_events.h"
#include "game/core/utils/math_util.h"
#include "game/core/utils/time_conversions.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"

namespace progress {

int EnergyModel::EnergyNumber() const { return GetStorage<StorageCurrency>().Energy; }

bool EnergyModel::AddEnergy(int addNum, const ItemChangeReasonArgs& args) {
    if (addNum < 1) return false;
    int before = EnergyNumber(), after = MathUtil::SaturatedSum(before, addNum);
    GetStorage<StorageCurrency>().Energy = after;
    EventDispatcher::Instance().DispatchEvent(EnergyChangedEvent(IsEnergyUnlimited(), after, after - before));
    analytics::BiUtil::SendItemChangeEvent(Item::Energy, addNum, after, args);
    return true;
}

int64_t EnergyModel::EnergyUnlimitedLeftTime() const {
    int64_t end = GetStorage<StorageCurrency>().UnlimitEnergyEndUTCTimeInSeconds * 1000;
    return std::max<int64_t>(end - CommonUtils::GetTimeStamp(), 0);
}

void EnergyModel::SetEnergyUnlimitedTime(int64_t timeMillSecond, const ItemChangeReasonArgs& args) {
    int64_t end = EnergyUnlimitedLeftTime() + CommonUtils::GetTimeStamp() + timeMillSecond;
    GetStorage<StorageCurrency>().UnlimitEnergyEndUTCTimeInSeconds = end / 1000;
    analytics::BiUtil::SendItemChangeEvent(Item::EnergyInfinite, timeMillSecond / 1000,
                                           EnergyUnlimitedLeftTime() / 1000, args);
}

}  // namespace progress
