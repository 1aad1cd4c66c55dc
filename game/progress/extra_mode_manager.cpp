#include "game/progress/extra_mode_manager.h"

#include "game/analytics/bi_util.h"

namespace progress {

void ExtraModeManager::GAME_EVENT_CHALLENGEMODE_START(int mapId) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventChallengemodeStart, ToText(mapId));
}

void ExtraModeManager::GAME_EVENT_CHALLENGEMODE_END(int mapId, bool isWin) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventChallengemodeEnd, ToText(mapId), isWin ? "True" : "False");
}

}  // namespace progress
