// The challenges of finished restaurants. It knows whether one is played, but generates and unlocks none yet.
#pragma once

#include "game/config/cooking/map_config_set.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

class ExtraModeManager : public Singleton<ExtraModeManager> {
public:
    enum class UnlockAnimationType { MapListItem, MapLevelPropertyTab };

    bool IsExtraModeExist(int /*mapId*/) const { return false; }
    bool IsExtraModeClose(int /*mapId*/) const { return false; }
    void ResetTime() {}
    int GetRandomLevel(int /*mapId*/) { return 0; }
    bool IsEnablePlayUnlockAnimation(int /*mapId*/, UnlockAnimationType) const { return false; }
    void SaveUnlockAnimationStatus(int /*mapId*/, UnlockAnimationType, bool /*isEnablePlay*/) {}
    bool IsExtraModeUnlock(int /*mapId*/) const { return false; }
    void SetCurrentUsedTime(int /*mapId*/, int /*increase*/) {}
    bool IsExtraModeLevel(int mapId, int levelId) const;
    void ClearLastRunningMapId() { LastRunningMapId = 0; }
    void GAME_EVENT_CHALLENGEMODE_START(int mapId);
    void GAME_EVENT_CHALLENGEMODE_END(int mapId, bool isWin);

    // The target and time that were generated for the level, or null.
    const StorageExtraModeLevelData* GetLevelData(int levelId) const {
        return GetStorage<StorageCook>().ExtraMode.LevelDataDic.Find(levelId);
    }
    // Draws what the map's next challenge is.
    void ResetLevelContent(int /*mapId*/) {}

    // What a challenge adds to its customers' patience and to the gaps between them, and a roll for each whether it
    // does.
    void CalculateCustomerData(const MapConfigSet&, int /*levelId*/) {}
    bool IsCustomerPatienceChange() const { return false; }
    bool IsCustomerIntervalChange() const { return false; }
    int CustomerPatience = 0;
    float CustomerInterval = 0;

    static void Log(TextView message) { DebugUtil::Log("扩展模式： {0}", message); }

    bool IsExtraModeRunning = false;
    int LastRunningMapId = 0;
};

}  // namespace progress
