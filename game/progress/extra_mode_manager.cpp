#include "game/progress/extra_mode_manager.h"

#include "game/analytics/bi_util.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"

namespace progress {

bool ExtraModeManager::IsExtraModeLevel(int mapId, int levelId) const {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    return map && map->GetExtralCopyConfig(levelId);
}

int ExtraModeManager::GetTotalTime(int mapId) const {
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    return map ? map->DailyCount : 0;
}

void ExtraModeManager::SetCurrentUsedTime(int mapId, int increaseTime) {
    LastRunningMapId = mapId;
    Saved().CurrentUsedTime.Set(mapId, GetCurrentUsedTime(mapId) + increaseTime);
}

void ExtraModeManager::GAME_EVENT_CHALLENGEMODE_START(int mapId) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventChallengemodeStart, ToText(mapId));
}

void ExtraModeManager::GAME_EVENT_CHALLENGEMODE_END(int mapId, bool isWin) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventChallengemodeEnd, ToText(mapId), isWin ? "True" : "False");
}

}  // namespace progress
