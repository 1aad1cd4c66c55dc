// What analytics are told of the decoration shop.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/decoration_shop/decoration_shop_model.h"

namespace events::decoration_shop {

// Puts the shop's event type and the running activity's id on each report, so callers give only
// the action and its arguments.
inline void ReportOfShop(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::DecorationShop, action, Shop().ActivityId, args);
}

// Not limited here; SendShowEntryBI sees to it that it goes out once a day.
inline void ReportEntryShown() { ReportOfShop(CommonOpsEventAction::ShowEntry); }
inline void ReportOpened() { ReportOfShop(CommonOpsEventAction::Play); }
inline void ReportPurchaseBegun(int themeId) { ReportOfShop(CommonOpsEventAction::Purchase, {ToText(themeId)}); }

}  // namespace events::decoration_shop
