// What analytics are told of the spring day, the summer day and their tickets.
#pragma once

#include "game/analytics/bi_util.h"

namespace events::season_day {

inline void ReportTicketsSpent(int count, int left, const ItemChangeReasonArgs& args) {
    BiUtil::SendItemChangeEvent(Item::Ticket, -count, left, args);
}

// Analytics know them under the name of endless lives.
inline void ReportUnlimitedTickets(int64_t seconds, int64_t secondsLeft, const ItemChangeReasonArgs& args) {
    BiUtil::SendItemChangeEvent(Item::EnergyInfinite, seconds, secondsLeft, args);
}

inline void ReportSpringBuildingGiven(const Text& activityId, int itemId) {
    BiUtil::SendOpsEvent(OpsEventType::Xmas20191, OpsEventAction::ClaimReward, activityId, ToText(itemId));
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Xmas20191, CommonOpsEventAction::Reward, activityId,
                               {ToText(itemId)});
}

inline void ReportOfSummer(CommonOpsEventAction action, const Text& activityId, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Summer, action, activityId, args);
}

}  // namespace events::season_day
