// What analytics are told of the exclusive decoration. Steps count from 1.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/exclusive_decoration/exclusive_decoration_activity_model.h"

namespace events::exclusive_decoration {

// Reads the ActivityId from the model when it sends, so a report belongs to the event that is
// current then.
inline void ReportOfEvent(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::ExclusiveDecoration, action, Exclusive().ActivityId, args);
}

inline void ReportEntryShown() { ReportOfEvent(CommonOpsEventAction::ShowEntry); }
inline void ReportOpened() { ReportOfEvent(CommonOpsEventAction::Play); }
// The record's level starts at 0, so callers add one before they call: the first step is sent as
// "1". ReportClaimed expects the same.
inline void ReportUnlocked(int step) { ReportOfEvent(CommonOpsEventAction::Progress, {ToText(step)}); }
inline void ReportClaimed(int step) { ReportOfEvent(CommonOpsEventAction::Reward, {ToText(step)}); }

}  // namespace events::exclusive_decoration
