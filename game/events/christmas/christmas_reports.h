// What analytics are told of the Christmas tasks. They hear nothing of the gift.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/christmas/christmas_activity_model.h"

namespace events::christmas {

inline void ReportOfChristmas(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Xmas2021, action, Christmas().ActivityId, args);
}

inline void ReportEntryShown() { ReportOfChristmas(CommonOpsEventAction::ShowEntry); }
inline void ReportOpened() { ReportOfChristmas(CommonOpsEventAction::Play); }
inline void ReportTaskFulfilled(int id) { ReportOfChristmas(CommonOpsEventAction::Progress, {ToText(id)}); }
inline void ReportTaskClaimed(int id) { ReportOfChristmas(CommonOpsEventAction::Reward, {ToText(id)}); }

}  // namespace events::christmas
