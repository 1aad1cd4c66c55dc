// What analytics are told of the no-die challenge.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/no_die/no_die_challenge_activity_model.h"

namespace events::no_die {

// The reports below all pass through here, so each carries the challenge's type and whatever
// ActivityId the model has at the moment of the call. data1 is the place, the egg or the level as
// text, and stays empty where there is nothing to tell. isAuto is true only where the caller says
// that a window opened by itself.
inline void ReportOfChallenge(OpsEventAction action, TextView data1 = {}, bool isAuto = false) {
    BiUtil::SendOpsEvent(OpsEventType::Challenge, action, Challenge().ActivityId, data1, {}, isAuto);
}

inline void ReportButtonShown() { ReportOfChallenge(OpsEventAction::ShowIcon, "lobby"); }
inline void ReportNoticeShown(bool isAuto) { ReportOfChallenge(OpsEventAction::PopEventPromotion, "lobby", isAuto); }
inline void ReportEntered() { ReportOfChallenge(OpsEventAction::Play, "success"); }
inline void ReportHelpShown() { ReportOfChallenge(OpsEventAction::PopHelp); }

inline void ReportEggViewed(int egg) { ReportOfChallenge(OpsEventAction::ViewReward, ToText(egg)); }
inline void ReportEggShown(int egg, bool isAuto) { ReportOfChallenge(OpsEventAction::PopReward, ToText(egg), isAuto); }
inline void ReportEggClaimed(int egg) { ReportOfChallenge(OpsEventAction::ClaimReward, ToText(egg)); }

inline void ReportQuitAsked(int level) { ReportOfChallenge(OpsEventAction::QuitPopup, ToText(level)); }
// The answer is in the action, and the level goes along either way: level 7 sends QuitYes or
// QuitNo with "7".
inline void ReportQuitAnswered(int level, bool quits) {
    ReportOfChallenge(quits ? OpsEventAction::QuitYes : OpsEventAction::QuitNo, ToText(level));
}
inline void ReportExitAsked(int level) { ReportOfChallenge(OpsEventAction::UseEnergyPopup, ToText(level)); }
// As for quitting, but a refusal is told as UseEnergyClose.
inline void ReportExitAnswered(int level, bool exits) {
    ReportOfChallenge(exits ? OpsEventAction::UseEnergyYes : OpsEventAction::UseEnergyClose, ToText(level));
}

}  // namespace events::no_die
