// What analytics are told of the race. They file it under the collection ranking.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/race/race_model.h"

namespace events::race {

inline void ReportOfRace(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::CollectionRank, action, Race().ActivityId, args);
}

inline void SendShowEntryBI() {
    if (ActivityEntity::OnceADay(Race().GetExpressCompete2021Storage().SendShowEntryBIDay))
        ReportOfRace(CommonOpsEventAction::ShowEntry);
}
inline void ReportScoreRewardShown(int id) { ReportOfRace(CommonOpsEventAction::Reward, {ToText(id)}); }
inline void ReportRankRewardShown(int rank) { ReportOfRace(CommonOpsEventAction::Finish, {ToText(rank)}); }

}  // namespace events::race
