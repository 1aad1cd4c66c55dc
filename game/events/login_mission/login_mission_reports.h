// What analytics are told of the login missions.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/login_mission/daily_login_mission_model.h"

namespace events::login_mission {

// The reports below go through here, so they share the event type and the ActivityId of the model;
// args stays empty for an action without details.
inline void ReportOfMissions(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::DailyLoginMission, action, Missions().ActivityId, args);
}

inline void ReportEntryShown() { ReportOfMissions(CommonOpsEventAction::ShowEntry); }
inline void ReportOpened() { ReportOfMissions(CommonOpsEventAction::Play); }
inline void ReportReached(int day) { ReportOfMissions(CommonOpsEventAction::Progress, {ToText(day)}); }
inline void ReportClaimed(UIItemData reward) {
    // Id and count travel as one argument: two of the item with id 15 are sent as "15,2".
    ReportOfMissions(CommonOpsEventAction::Reward, {Format("{0},{1}", int(reward.id), reward.count)});
}
inline void ReportFinished() { ReportOfMissions(CommonOpsEventAction::Finish); }

}  // namespace events::login_mission
