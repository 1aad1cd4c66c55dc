#include "game/progress/unlimit_buff_model.h"

#include "game/analytics/bi_util.h"
#include "game/config/time_conversions.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"

namespace progress {

static SavedMap<int, int64_t>& BuffEnds() { return GetStorage<StorageCurrency>().UnlimitBuffEndUTCTimeInSecondsDict; }

int64_t UnlimitBuffModel::UnlimitedBuffLeftTime(ResourceId unlimitedBuff) const {
    return std::max<int64_t>(BuffEnds().Get(int(unlimitedBuff)) * 1000 - CommonUtils::GetTimeStamp(), 0);
}

static std::optional<ResourceId> UnlimitedVariantOf(ResourceId boost) {
    using enum ResourceId;
    constexpr std::pair<ResourceId, ResourceId> Variants[] = {{SupperCook, SupperCook_Unlimite},
                                                              {DoubleProfit, DoubleProfit_Unlimite},
                                                              {InstantCook, InstantCook_Unlimite},
                                                              {AutoServe, AutoServe_Unlimite}};
    for (auto [normal, unlimited] : Variants)
        if (normal == boost) return unlimited;
    return std::nullopt;
}

bool UnlimitBuffModel::IsHaveUnlimitBuff(ResourceId normalResourceId) const {
    std::optional<ResourceId> variant = UnlimitedVariantOf(normalResourceId);
    return variant && UnlimitedBuffLeftTime(*variant) > 0;
}

Text UnlimitBuffModel::ParseRewardNumText(ResourceId normalResourceId) const {
    std::optional<ResourceId> variant = UnlimitedVariantOf(normalResourceId);
    return variant ? EnergyModel::Instance().GetUnlimiteLeftTimeString(UnlimitedBuffLeftTime(*variant)) : "";
}

void UnlimitBuffModel::SetUnlimitedBuffTime(ResourceId unlimitedBuff, int64_t timeMillSecond,
                                            const ItemChangeReasonArgs& args) {
    int64_t left = UnlimitedBuffLeftTime(unlimitedBuff);
    BuffEnds().Set(int(unlimitedBuff), (CommonUtils::GetTimeStamp() + left + timeMillSecond) / 1000);
    analytics::BiUtil::SendItemChangeEvent(Item::BoostUnlimited, timeMillSecond / 1000, left / 1000, args);
}

}  // namespace progress
