// What analytics are told by the level window.
#pragma once

#include "game/analytics/bi_util.h"

namespace home {

inline void ReportEnterWorld(int worldId) {
    BiUtil::SendGameEvent(GameEventType::GameEventEnterWorld, ToText(worldId));
}

// Each of these leaves once for an installation.
inline void ReportTutorial(std::optional<GameEventType> moment) {
    if (moment) BiUtil::SendGameEvent(*moment);
}

}  // namespace home
