// What analytics are told of the egg hunt.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/easter/easter_day_model.h"

namespace events::easter {

// Gives the reports below their common part: the event's type and the ActivityId that the running
// event has at the moment of sending. A new report need only choose its action and arguments.
inline void ReportOfEaster(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Easter2022, action, Easter().ActivityId, args);
}

inline void ReportEntryShown() { ReportOfEaster(CommonOpsEventAction::ShowEntry); }
inline void ReportEntered() { ReportOfEaster(CommonOpsEventAction::Play); }
inline void ReportLevelShown(int level) { ReportOfEaster(CommonOpsEventAction::Progress, {ToText(level)}); }
inline void ReportClaim(const Text& rewards) { ReportOfEaster(CommonOpsEventAction::Reward, {rewards}); }
// The number of wins travels as text, so 3 is sent as "3".
inline void ReportTicketWanted(int wins) { ReportOfEaster(CommonOpsEventAction::Purchase, {ToText(wins)}); }

}  // namespace events::easter
