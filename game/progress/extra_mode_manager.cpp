#include "game/progress/extra_mode_manager.h"

#include "game/analytics/bi_util.h"
#include "game/config/cooking/map_config_manager.h"

namespace progress {

bool ExtraModeManager::IsExtraModeLevel(int mapId, int levelId) const {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    return map && map->GetExtralCopyConfig(levelId);
}

void ExtraModeManager::GAME_EVENT_CHALLENGEMODE_START(int mapId) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventChallengemodeStart, ToText(mapId));
}

void ExtraModeManager::GAME_EVENT_CHALLENGEMODE_END(int mapId, bool isWin) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventChallengemodeEnd, ToText(mapId), isWin ? "True" : "False");
}

}  // namespace progress
