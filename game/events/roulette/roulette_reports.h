// What analytics are told of both roulettes.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/live/activity_entity.h"

namespace events::roulette {

// Sends a wheel's analytics under one event type, told apart by the action and the wheel's
// ActivityId; the helpers below fix the action, and of them ReportWon alone adds an argument, the
// reward as text.
inline void ReportOfWheel(const ActivityEntity& wheel, CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::RouletteDraw, action, wheel.ActivityId, args);
}

inline void ReportEntryShown(const ActivityEntity& wheel) { ReportOfWheel(wheel, CommonOpsEventAction::ShowEntry); }
inline void ReportEntered(const ActivityEntity& wheel) { ReportOfWheel(wheel, CommonOpsEventAction::Play); }
inline void ReportWon(const ActivityEntity& wheel, const Text& reward) {
    ReportOfWheel(wheel, CommonOpsEventAction::Reward, {reward});
}

}  // namespace events::roulette
