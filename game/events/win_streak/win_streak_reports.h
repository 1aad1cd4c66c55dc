// What analytics are told of the win streak.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/win_streak/win_streak_activity_model.h"

namespace events::win_streak {

// Adds the event's type and its ActivityId to each report; what data1 and data2 mean depends on
// the action.
inline void ReportOfStreak(OpsEventAction action, TextView data1, TextView data2 = {}, bool isAuto = false) {
    BiUtil::SendOpsEvent(OpsEventType::WinStreak, action, Streak().ActivityId, data1, data2, isAuto);
}

inline void ReportPromotion(bool isAuto) { ReportOfStreak(OpsEventAction::PopEventPromotion, "lobby", {}, isAuto); }
inline void ReportNoticeAccepted(int levelId) { ReportOfStreak(OpsEventAction::Play, ToText(levelId)); }

inline void ReportStripTapped(int levelId) {
    // Signed and wide, so that the unsigned count and the int limit can be compared. Five wins
    // with a goal of three are reported as 3.
    int64_t wins = Streak().GetWinLevelContinuousAmount();
    ReportOfStreak(OpsEventAction::PopHelp, ToText(levelId),
                   ToText(std::min<int64_t>(wins, Streak().GetLevelCountLimitWithReward())));
}

// The last value tells what was at stake: boosts already held, or boosts still to be won.
inline void ReportWarningAnswered(bool givesUp, int levelId, bool hasBoosts) {
    ReportOfStreak(givesUp ? OpsEventAction::QuitYes : OpsEventAction::QuitNo, ToText(levelId),
                   hasBoosts ? "lose_buff" : "win_buff");
}

}  // namespace events::win_streak
