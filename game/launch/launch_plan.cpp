#include "game/launch/launch_plan.h"

#include "game/config/cooking/map_config_manager.h"
#include "game/progress/client_mgr.h"

namespace launch {

void BookWinsBefore(int levelId) {
    for (const auto& map : MapConfigManager::Instance().MapConfigSets)
        for (const CopyConfig& level : map->CopyConfigs())
            if (level.LevelId < levelId) progress::ClientMgr::Instance().FinishLevel(level.LevelId);
}

}  // namespace launch
