// What analytics are told of the premium decorations.
#pragma once

#include "game/analytics/bi_util.h"

namespace deco {

inline void ReportPremiumShopOpened() { BiUtil::SendGameEvent(GameEventType::GameEventRaredecoOpen); }

inline void ReportPremiumSetClaimed(int setId) {
    BiUtil::SendGameEvent(GameEventType::GameEventRaredecoClaim, ToText(setId));
}

}  // namespace deco
