// The challenges of finished restaurants. It knows whether one is played, but generates and unlocks none yet.
#pragma once

#include "game/core/singletons.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

class ExtraModeManager : public Singleton<ExtraModeManager> {
public:
    // The target and time that were generated for the level, or null.
    const StorageExtraModeLevelData* GetLevelData(int levelId) const {
        return GetStorage<StorageCook>().ExtraMode.LevelDataDic.Find(levelId);
    }
    // Draws what the map's next challenge is.
    void ResetLevelContent(int /*mapId*/) {}

    bool IsExtraModeRunning = false;
};

}  // namespace progress
