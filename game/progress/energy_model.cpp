#include "game/progress/energy_model.h"

#include "engine/base/numbers.h"
#include "game/analytics/bi_util.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/global_defines.h"
#include "game/core/events/resource_events.h"
#include "game/core/texts/localization_manager.h"
#include "game/core/utils/math_util.h"
#include "game/core/utils/time_conversions.h"
#include "game/core/utils/utils.h"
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

int EnergyModel::MaxEnergy() const { return GameConfigManager::Instance().GlobalConfig.MaxUserEnergy; }

int64_t EnergyModel::LeftAutoAddEnergyTime() const {
    int64_t period = GameConfigManager::Instance().GlobalConfig.EnergyRefillTime * int64_t(1000);
    return std::max<int64_t>(0, GetStorage<StorageCurrency>().LastAddEnergyTime + period - CommonUtils::GetTimeStamp());
}

Text EnergyModel::GetUnlimiteLeftTimeString(int64_t leftTime) const {
    using GlobalDefines::OneDayMillSecond, GlobalDefines::OneHourMillSecond;
    if (leftTime < OneHourMillSecond) return Utils::GetTimeString("%mm:%ss", int(leftTime / 1000));
    bool inHours = leftTime < OneDayMillSecond;
    Text unit =
        LocalizationManager::Instance().GetLocalizedString(inHours ? "&key.UI_common_time_h" : "&key.UI_common_time_d");
    return Format("{0}{1}", RoundToInt(float(leftTime) / float(inHours ? OneHourMillSecond : OneDayMillSecond)), unit);
}

}  // namespace progress
