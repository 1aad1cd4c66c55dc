// What analytics are told of Halloween.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/halloween/halloween_model.h"

namespace events::halloween {

// The reports below all pass through here, so each carries the ActivityId of the running event.
inline void ReportOfHalloween(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Halloween, action, Halloween().ActivityId, args);
}

inline void ReportEntryShown() { ReportOfHalloween(CommonOpsEventAction::ShowEntry); }
inline void ReportOpened() { ReportOfHalloween(CommonOpsEventAction::Play); }
// The arguments are a list of texts, so the number is turned into text first.
inline void ReportBuildingBought(int itemId) { ReportOfHalloween(CommonOpsEventAction::Progress, {ToText(itemId)}); }
// The rewards go out as one argument; joining them is up to the caller.
inline void ReportBoxOpened(const Text& rewards) { ReportOfHalloween(CommonOpsEventAction::Reward, {rewards}); }

}  // namespace events::halloween
