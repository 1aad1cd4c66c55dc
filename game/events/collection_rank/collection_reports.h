// What analytics are told of the collection ranking.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/collection_rank/collection_rank_activity_model.h"

namespace events::collection_rank {

// What data1 and data2 hold depends on the action: the task and its progress, the rank and the
// score, or a level and its smiles.
inline void ReportOfRanking(OpsEventAction action, bool isAuto, TextView data1 = {}, TextView data2 = {}) {
    BiUtil::SendOpsEvent(OpsEventType::CollectionRank, action, Ranking().ActivityId, data1, data2, isAuto);
}
// Once all tasks are claimed this sends TaskIdWhenAllAreClaimed with a progress of 0.
inline void ReportWithTask(OpsEventAction action, bool isAuto) {
    ReportOfRanking(action, isAuto, ToText(Ranking().GetCurrentTaskId()), ToText(Ranking().GetCurrentTaskProgress()));
}
// Takes the robots' scores as they are saved, so the rank is only as fresh as the last
// BuildRankList.
inline void ReportWithRank(OpsEventAction action, bool isAuto) {
    ReportOfRanking(action, isAuto, ToText(Ranking().GetMyRank()), ToText(Ranking().GetScore()));
}

inline void ReportButtonShown() { ReportOfRanking(OpsEventAction::ShowIcon, false, "lobby"); }
inline void ReportNoticeShown(bool isAuto) { ReportOfRanking(OpsEventAction::PopEventPromotion, isAuto, "lobby"); }
inline void ReportNoticeAccepted() { ReportOfRanking(OpsEventAction::Play, false); }
inline void ReportResultShown() { ReportWithRank(OpsEventAction::PopFinalReward, true); }
// One opening sends two events, as the window has both the tasks and the ranking to report.
inline void ReportLeaderboardShown(bool isAuto) {
    ReportWithTask(OpsEventAction::PopMain, isAuto);
    ReportWithRank(OpsEventAction::PopRank, isAuto);
}

inline void ReportTaskRewardViewed() { ReportWithTask(OpsEventAction::ViewReward, false); }
// The caller names the task here, since GetCurrentTaskId already gives the next one when the
// reward has been claimed.
inline void ReportTaskRewardShown(int task) { ReportOfRanking(OpsEventAction::PopReward, true, ToText(task)); }
inline void ReportTaskRewardTaken(int task) { ReportOfRanking(OpsEventAction::ClaimReward, false, ToText(task)); }

inline void ReportWarningShown(int level, int smiles) {
    ReportOfRanking(OpsEventAction::QuitPopup, false, ToText(level), ToText(smiles));
}
// Carries the same pair as ReportWarningShown, so an answer can be matched to its warning.
inline void ReportWarningAnswered(bool givesUp, int level, int smiles) {
    ReportOfRanking(givesUp ? OpsEventAction::QuitYes : OpsEventAction::QuitNo, false, ToText(level), ToText(smiles));
}

}  // namespace events::collection_rank
