#include "game/config/texts/amount_texts.h"

#include "engine/base/format.h"
#include "game/config/texts/localization_manager.h"

namespace core::StringUtils {

constexpr ResourceId CountedInSeconds[] = {ResourceId::SupperCook_Unlimite,     ResourceId::DoubleProfit_Unlimite,
                                           ResourceId::InstantCook_Unlimite,    ResourceId::AutoServe_Unlimite,
                                           ResourceId::Energy_Infinity,         ResourceId::SpringDayTicket_Infinity,
                                           ResourceId::SummerDayTicket_Infinity};

bool IsShownAsTime(ResourceId id) { return std::ranges::find(CountedInSeconds, id) != std::end(CountedInSeconds); }

static Text AmountText(const UIItemData& item) {
    if (!IsShownAsTime(item.id)) return ToText(item.count);
    auto& texts = config::LocalizationManager::Instance();
    if (item.count % 3600 == 0) return ToText(item.count / 3600) + texts.GetLocalizedString("&key.UI_common_time_h");
    return ToText(item.count / 60) + texts.GetLocalizedString("&key.UI_common_time_m");
}

Text ParseRewardNumText(const UIItemData& item, bool useX) { return (useX ? "x" : "") + AmountText(item); }

}  // namespace core::StringUtils
