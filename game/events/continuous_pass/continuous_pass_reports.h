// What analytics are told of the continuous pass.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/continuous_pass/continuous_pass_model.h"

namespace events::continuous_pass {

// Sends the pass's analytics. Three named reports pass their own action to one shared sender,
// which adds the event type and the id of the running activity, so callers choose just the moment.
inline void ReportOfClimb(CommonOpsEventAction action) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::ContinuousPass, action, Climb().ActivityId);
}

inline void ReportEntryShown() { ReportOfClimb(CommonOpsEventAction::ShowEntry); }
inline void ReportReplayBought() { ReportOfClimb(CommonOpsEventAction::Play); }
inline void ReportClaimed() { ReportOfClimb(CommonOpsEventAction::Reward); }

}  // namespace events::continuous_pass
