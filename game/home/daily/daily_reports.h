// What analytics are told of the presents at home.
#pragma once

#include "game/analytics/bi_util.h"

namespace home {

// isAuto is the last positional argument, so the empty ones before it must keep their number. The
// daily bonus model passes true.
inline void ReportDailyBonusOpened(bool isAuto) {
    BiUtil::SendGameEvent(GameEventType::GameEventDailyBonusPop, {}, {}, {}, {}, {}, 0, isAuto);
}

// The window sends this only after the model has accepted the claim.
inline void ReportDailyBonusClaimed(int day) {
    BiUtil::SendGameEvent(GameEventType::GameEventClaimDailyBonus, ToText(day));
}

inline void ReportWelfareClaimed() { BiUtil::SendGameEvent(GameEventType::GameEventOldUserReward); }

inline void ReportGuidedCandyClaim() { BiUtil::SendGameEvent(GameEventType::GameEventFteTapClaimCandy); }

}  // namespace home
