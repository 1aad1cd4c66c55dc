/*
 * Turns a reward's id and count into text. The functions here branch on whether the id is in one
 * list of timed resources, whose counts are seconds, so a timed resource left out of it would show
 * its seconds as a plain number.
 */
#include "game/config/texts/amount_texts.h"

#include "engine/base/format.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"

namespace core::StringUtils {

constexpr ResourceId CountedInSeconds[] = {ResourceId::SupperCook_Unlimite,     ResourceId::DoubleProfit_Unlimite,
                                           ResourceId::InstantCook_Unlimite,    ResourceId::AutoServe_Unlimite,
                                           ResourceId::Energy_Infinity,         ResourceId::SpringDayTicket_Infinity,
                                           ResourceId::SummerDayTicket_Infinity};

bool IsShownAsTime(ResourceId id) { return std::ranges::find(CountedInSeconds, id) != std::end(CountedInSeconds); }

static Text InUnit(int count, const char* unit) {
    return ToText(count) + config::LocalizationManager::Instance().GetLocalizedString(unit);
}

Text AmountText(const UIItemData& item) {
    if (!IsShownAsTime(item.id)) return Utils::FormatNumber(item.count);
    // Rounds down to whole minutes: 5400 gives 5400 / 3600 = 1 hour and 90 % 60 = 30 minutes,
    // while 59 seconds give "0m".
    int hours = item.count / 3600, minutes = item.count / 60 % 60;
    Text inMinutes = InUnit(minutes, "&key.UI_common_time_m");
    if (hours == 0) return inMinutes;
    return InUnit(hours, "&key.UI_common_time_h") + (minutes == 0 ? "" : " " + inMinutes);
}

Text TimesText(const UIItemData& item) {
    return IsShownAsTime(item.id) ? AmountText(item) : Utils::TimesText(item.count);
}

static Text PlainText(const UIItemData& item) {
    if (!IsShownAsTime(item.id)) return ToText(item.count);
    // Uses a single unit, hours only if they come out even: 7200 gives 2 hours, 5400 gives 90
    // minutes, and 0 counts as 0 hours.
    return item.count % 3600 == 0 ? InUnit(item.count / 3600, "&key.UI_common_time_h")
                                  : InUnit(item.count / 60, "&key.UI_common_time_m");
}

Text ParseRewardNumText(const UIItemData& item, bool useX) { return (useX ? "x" : "") + PlainText(item); }

}  // namespace core::StringUtils
