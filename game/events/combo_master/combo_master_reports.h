// What analytics are told of the combo master.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/combo_master/combo_master_activity_model.h"
#include "game/net/messages/item_changes.h"

namespace events::combo_master {

// Read at the moment of the call, so a report sent after the count has changed carries the new
// count.
inline Text SpoonsText() { return ToText(Master().GetPlayerSpoonCount()); }

// The activity id and the round are read from Master() on each call, so callers pass only what
// differs. `isAuto` is true for what the game shows by itself and false for what follows from the
// player's tap. What data1 means depends on the action: a place, the spoon count or a level id.
inline void ReportOfMaster(OpsEventAction action, bool isAuto, TextView data1 = {}, TextView data2 = {}) {
    BiUtil::SendOpsEvent(OpsEventType::ComboMaster, action, Master().ActivityId, data1, data2, isAuto,
                         Master().GetRound4BI());
}

inline void ReportButtonShown() { ReportOfMaster(OpsEventAction::ShowIcon, true, "lobby"); }
inline void ReportNoticeShown() { ReportOfMaster(OpsEventAction::PopEventPromotion, true, "lobby"); }
inline void ReportMainShown() { ReportOfMaster(OpsEventAction::PopMain, false, SpoonsText()); }
inline void ReportHelpShown() { ReportOfMaster(OpsEventAction::PopHelp, false); }
inline void ReportPlayFrom(TextView place) { ReportOfMaster(OpsEventAction::Play, false, SpoonsText(), place); }

inline void ReportChestViewed(const Chest& chest) {
    ReportOfMaster(OpsEventAction::ViewReward, false, SpoonsText(), ToText(chest.Id));
}
inline void ReportChestShown(const Chest& chest) {
    ReportOfMaster(OpsEventAction::PopReward, true, SpoonsText(), ToText(chest.Id));
}

inline void ReportWarningShown(int levelId, TextView failOrQuit) {
    ReportOfMaster(OpsEventAction::QuitPopup, true, ToText(levelId), failOrQuit);
}
// Sends the same level and failOrQuit as ReportWarningShown, so that an answer can be matched to
// its warning.
inline void ReportWarningAnswered(bool givesUp, int levelId, TextView failOrQuit) {
    ReportOfMaster(givesUp ? OpsEventAction::QuitYes : OpsEventAction::QuitNo, false, ToText(levelId), failOrQuit);
}

// Before it is counted.
inline void ReportSpoonEarned(int levelId) {
    // With 2 spoons held, this sends a change of 1 and a count of 2.
    BiUtil::SendItemChangeEvent(Item::EventComboSpoon, 1, Master().GetPlayerSpoonCount(),
                                {ItemChangeReason::PassLevel, ToText(levelId)});
}

}  // namespace events::combo_master
