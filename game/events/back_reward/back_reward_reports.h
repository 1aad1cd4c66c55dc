// What analytics are told of the rewards for returning players.
#pragma once

#include "game/analytics/bi_util.h"

namespace events::back_reward {

inline void ReportBegun() { BiUtil::SendGameEvent(GameEventType::GameEventReturnRewardShow); }
// "1-2-"
inline void ReportDaysClaimed(const Text& ids) {
    BiUtil::SendGameEvent(GameEventType::GameEventReturnRewardSignin, ids);
}
inline void ReportGoalClaimed(int id) { BiUtil::SendGameEvent(GameEventType::GameEventReturnRewardHelp, ToText(id)); }

}  // namespace events::back_reward
