/*
 * Keeps the end time of each unlimited boost in the saved currency data and derives what is left
 * from the clock at each question. Callers may ask with the ordinary id or the unlimited one; a
 * single table translates both ways. Ends are saved in whole seconds under the unlimited id, while
 * the methods take and return milliseconds, so each access converts.
 */
#include "game/progress/unlimit_buff_model.h"

#include "game/analytics/bi_util.h"
#include "game/config/time_conversions.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"

namespace progress {

// Also the list that Add10MinBuff walks, so a pair added here is covered by both lookups and by
// that method.
constexpr std::pair<ResourceId, ResourceId> UnlimitedVariants[] = {
    {ResourceId::SupperCook, ResourceId::SupperCook_Unlimite},
    {ResourceId::DoubleProfit, ResourceId::DoubleProfit_Unlimite},
    {ResourceId::InstantCook, ResourceId::InstantCook_Unlimite},
    {ResourceId::AutoServe, ResourceId::AutoServe_Unlimite}};

std::optional<ResourceId> UnlimitBuffModel::NormalBuffId2UnlimitBuffId(ResourceId normalResourceId) {
    for (auto [normal, unlimited] : UnlimitedVariants)
        if (normal == normalResourceId) return unlimited;
    return std::nullopt;
}

std::optional<ResourceId> UnlimitBuffModel::UnlimitBuffId2NormalBuffId(ResourceId unlimitedBuff) {
    for (auto [normal, unlimited] : UnlimitedVariants)
        if (unlimited == unlimitedBuff) return normal;
    return std::nullopt;
}

static SavedMap<int, int64_t>& BuffEnds() { return GetStorage<StorageCurrency>().UnlimitBuffEndUTCTimeInSecondsDict; }

int64_t UnlimitBuffModel::UnlimitedBuffLeftTime(ResourceId unlimitedBuff) const {
    // An end of 1000 s at a clock of 990500 ms leaves 9500 ms. An end that has passed gives 0 and
    // not a negative time.
    return std::max<int64_t>(BuffEnds().Get(int(unlimitedBuff)) * SecondMs - CommonUtils::GetTimeStamp(), 0);
}

int64_t UnlimitBuffModel::NormalBuff2UnlimitedBuffLeftTime(ResourceId normalResourceId) const {
    std::optional<ResourceId> variant = NormalBuffId2UnlimitBuffId(normalResourceId);
    // A boost without a variant has 0 left, so IsHaveUnlimitBuff is false for it.
    return variant ? UnlimitedBuffLeftTime(*variant) : 0;
}

Text UnlimitBuffModel::ParseRewardNumText(ResourceId normalResourceId) const {
    std::optional<ResourceId> variant = NormalBuffId2UnlimitBuffId(normalResourceId);
    return variant ? EnergyModel::Instance().GetUnlimiteLeftTimeString(UnlimitedBuffLeftTime(*variant)) : "";
}

Text UnlimitBuffModel::LeftTimeText(ResourceId normalResourceId) const {
    // Unlike ParseRewardNumText, this formats a time of 0 for a boost without a variant.
    return EnergyModel::Instance().UnlimitedTimeText(NormalBuff2UnlimitedBuffLeftTime(normalResourceId));
}

void UnlimitBuffModel::SetUnlimitedBuffTime(ResourceId unlimitedBuff, int64_t timeMillSecond,
                                            const ItemChangeReasonArgs& args) {
    // Read before the new end is saved, because the event reports what was left until now.
    int64_t left = UnlimitedBuffLeftTime(unlimitedBuff);
    // At 990500 ms with 9500 left, ten more minutes give 1600000 ms, saved as 1600 s. The division
    // drops any part of a second.
    BuffEnds().Set(int(unlimitedBuff), (CommonUtils::GetTimeStamp() + left + timeMillSecond) / SecondMs);
    analytics::BiUtil::SendItemChangeEvent(Item::BoostUnlimited, timeMillSecond / SecondMs, left / SecondMs, args);
}

void UnlimitBuffModel::Reset() { BuffEnds().Clear(); }

void UnlimitBuffModel::Add10MinBuff() {
    // Goes through the normal path, so each variant is extended from what it has left and sends an
    // item change event.
    for (auto [normal, unlimited] : UnlimitedVariants) SetUnlimitedBuffTime(unlimited, 10 * MinuteMs, {});
}

}  // namespace progress
