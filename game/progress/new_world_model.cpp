/*
 * Combines config values with the save to tell whether travel between towns is open, whether its
 * notice has been shown, and which toggle types have an unlocked restaurant. It keeps no state of
 * its own.
 */
#include "game/progress/new_world_model.h"

#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace progress {

int NewWorldModel::UnlockLevel() const {
    return GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::new_world_unlock_level);
}

bool NewWorldModel::IsOpen() const { return CommonUtils::IsLevelBehind(UnlockLevel()); }

bool NewWorldModel::DidAutoShowNotice() const { return GetStorage<StorageGlobal>().NewWorld.DidAutoShowNotice; }
void NewWorldModel::SetAutoShowNoticeState() { GetStorage<StorageGlobal>().NewWorld.DidAutoShowNotice = true; }

// Each toggle type is listed once, at the place of its first unlocked restaurant, and 0 stands for
// no tab: unlocked restaurants of types 2, 0, 2 and 1 give 2 and 1.
List<int> NewWorldModel::GetUnlockToggles() const {
    List<int> unlocked = ClientMgr::Instance().GetUnlockMapIds(), toggles;
    for (const WorldConfig& world : WorldConfigManager::Instance().WorldConfigs)
        for (const auto& [mapId, map] : world.MapConfigMap)
            if (map->ToggleType != 0 && unlocked.Contains(mapId) && !toggles.Contains(map->ToggleType))
                toggles.push_back(map->ToggleType);
    return toggles;
}

}  // namespace progress
