// The challenges of finished restaurants. It counts plays and experience, but generates and unlocks none yet.
#pragma once

#include "game/config/cooking/map_config_set.h"
#include "game/core/debug_util.h"
#include "game/core/res_host_ui.h"
#include "game/core/singletons.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace engine {
class Sprite;
}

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
    bool IsExtraModeLevel(int mapId, int levelId) const;
    void ClearLastRunningMapId() { LastRunningMapId = 0; }
    void GAME_EVENT_CHALLENGEMODE_START(int mapId);
    void GAME_EVENT_CHALLENGEMODE_END(int mapId, bool isWin);

    // Plays of today.
    int GetTotalTime(int mapId) const;
    int GetCurrentUsedTime(int mapId) const { return Saved().CurrentUsedTime.Get(mapId); }
    void SetCurrentUsedTime(int mapId, int increaseTime);

    // A restaurant's challenge level, from 1, and the experience that raises it (challenge_experience.cpp).
    void SaveMapWin(int mapId);
    int GetCurrentLevel(int mapId) const { return Saved().CurrentLevelDic.Get(mapId, 1); }
    int GetMaxLevel(int mapId) const;
    bool IsReachMaxLevel(int mapId) const { return GetCurrentLevel(mapId) >= GetMaxLevel(mapId); }
    int GetCurrentlExp(int mapId) const { return Saved().CurrentExpDic.Get(mapId); }
    // What the step from that level to the next takes.
    int GetTotalExp(int mapId, int level) const;
    // Adds it, or replaces what there is, and rises by as many levels as it pays for.
    void SetCurrentExp(int mapId, int exp, bool isOverride);
    Ref<Sprite> GetLevelSprite(int level, int mapId) const;
    void FlyToResBar(ResHostUI hostUI, Ref<Node> from, Ref<Node> to, int count, Ref<Sprite> expSprite,
                     Function<void()> onFinish);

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

private:
    static StorageExtraMode& Saved() { return GetStorage<StorageCook>().ExtraMode; }
};

}  // namespace progress
