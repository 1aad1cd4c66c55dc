// What analytics are told of the magic hat.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/magic_hat/magic_hat_activity_model.h"

namespace events::magic_hat {

// Every report of the hat goes out under the WinStreak type, with the running event's ActivityId
// to tell it apart.
inline void ReportOfHat(CommonOpsEventAction action) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::WinStreak, action, Hat().ActivityId);
}

inline void ReportEntryShown() { ReportOfHat(CommonOpsEventAction::ShowEntry); }
inline void ReportOpened() { ReportOfHat(CommonOpsEventAction::Play); }
// The two hats share the general actions: the normal one counts as Progress, the advanced one as
// Finish.
inline void ReportNormalHat() { ReportOfHat(CommonOpsEventAction::Progress); }
inline void ReportAdvancedHat() { ReportOfHat(CommonOpsEventAction::Finish); }

}  // namespace events::magic_hat
