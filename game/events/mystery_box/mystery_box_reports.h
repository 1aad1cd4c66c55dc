// What analytics are told of the mystery box.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/mystery_box/mystery_box_activity_model.h"

namespace events::mystery_box {

// The box reports under three types with the same ActivityId: MysteriousBox here, WinStreak and
// GameFeature through the two helpers below.
inline void ReportOfBox(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::MysteriousBox, action, Box().ActivityId, args);
}
inline void ReportEntryShown() { ReportOfBox(CommonOpsEventAction::ShowEntry); }
inline void ReportOpened() { ReportOfBox(CommonOpsEventAction::Play); }
inline void ReportDrawn(BoostTypeEnum boost) { ReportOfBox(CommonOpsEventAction::Finish, {NameOf(boost)}); }

// isAuto marks what happened without a tap.
inline void ReportAsStreak(OpsEventAction action, TextView data1, TextView data2 = {}, bool isAuto = false) {
    BiUtil::SendOpsEvent(OpsEventType::WinStreak, action, Box().ActivityId, data1, data2, isAuto);
}
// From "lobby" or "level".
inline void ReportTapped(TextView where) { ReportAsStreak(OpsEventAction::PopEventPromotion, where); }
// Sends two events: the boost id that was won, then the window that pops up by itself. The boost
// must already be drawn, or the first would carry 0.
inline void ReportBoxOpenedByWin() {
    ReportAsStreak(OpsEventAction::ClaimReward, ToText(Box().GetActivedBuff()));
    ReportAsStreak(OpsEventAction::PopEventPromotion, "level", {}, true);
}
inline void ReportPlay(int levelId) { ReportAsStreak(OpsEventAction::Play, ToText(levelId)); }
inline void ReportWarningAnswered(bool givesUp, int levelId) {
    // Wins past the mark don't count as lost: with a mark of 3, a streak of 5 is reported as 3.
    // The streak is read here, so this must run before it is reset.
    int lost = std::min(Box().GetWinLevelContinuousAmount(), Box().GetLevelCountLimitWithReward());
    // A player who stays has lost nothing, so the last field is left empty.
    ReportAsStreak(givesUp ? OpsEventAction::QuitYes : OpsEventAction::QuitNo, ToText(levelId),
                   givesUp ? ToText(lost) : Text());
}

inline void ReportAsFeature(OpsEventAction action, TextView data1, TextView data2 = {}, bool isAuto = false) {
    BiUtil::SendOpsEvent(OpsEventType::GameFeature, action, Box().ActivityId, data1, data2, isAuto);
}
// The same action as a tap on the entry, but under GameFeature and marked as automatic.
inline void ReportAnnounced() { ReportAsFeature(OpsEventAction::PopEventPromotion, "lobby", {}, true); }
inline void ReportNoticeAccepted(int levelId) { ReportAsFeature(OpsEventAction::Play, ToText(levelId)); }
// The fixed "win_buff" stands where the other warning sends the number of wins lost.
inline void ReportDisabledWarningAnswered(bool givesUp, int levelId) {
    ReportAsFeature(givesUp ? OpsEventAction::QuitYes : OpsEventAction::QuitNo, ToText(levelId), "win_buff");
}

}  // namespace events::mystery_box
