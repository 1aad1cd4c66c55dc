// What analytics are told of the level rush.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/level_rush/level_rush_activity_model.h"

namespace events::level_rush {

// Adds the rush's type and its ActivityId to each report below.
inline void ReportOfRush(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::LevelRush, action, Rush().ActivityId, args);
}

inline void SendShowEntryBI() {
    // The day is kept in the event's record, so making the button again on the same day sends
    // nothing more.
    if (ActivityEntity::OnceADay(Rush().GetStorageActivityData().SendShowEntryBIDay))
        ReportOfRush(CommonOpsEventAction::ShowEntry);
}
inline void ReportMainOpened() { ReportOfRush(CommonOpsEventAction::Play); }
// Sends the config's reward text unparsed, one report for each step.
inline void ReportStepShown(const Step& step) { ReportOfRush(CommonOpsEventAction::Reward, {step.Rewards}); }

}  // namespace events::level_rush
