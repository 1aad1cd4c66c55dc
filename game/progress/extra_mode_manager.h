// The challenges of finished restaurants: a few plays a day that cost no lives, each of a level whose target and time
// are drawn anew. Wins raise the restaurant's medal.
#pragma once

#include <optional>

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
    // A restaurant shows the tab if it has challenges at all; they may be closed. Those that are open are unlocked by
    // finishing it.
    bool IsExtraModeExist(int mapId) const { return ModeOf(mapId) != Mode::None; }
    bool IsExtraModeClose(int mapId) const { return ModeOf(mapId) == Mode::Closed; }
    bool IsExtraModeOpen(int mapId) const { return ModeOf(mapId) == Mode::Open; }
    bool IsExtraModeUnlock(int mapId) const;
    bool IsExtraModeLevel(int mapId, int levelId) const;

    // Each plays once for a restaurant.
    enum class UnlockAnimationType { MapListItem, MapLevelPropertyTab };
    bool IsEnablePlayUnlockAnimation(int mapId, UnlockAnimationType type) const;
    void SaveUnlockAnimationStatus(int mapId, UnlockAnimationType type, bool isEnablePlay);

    // Plays of today. A new day is noticed only by ResetTime.
    void ResetTime();
    int GetTotalTime(int mapId) const;
    int GetCurrentUsedTime(int mapId) const { return Saved().CurrentUsedTime.Get(mapId); }
    int PlaysLeft(int mapId) const { return std::max(GetTotalTime(mapId) - GetCurrentUsedTime(mapId), 0); }
    bool CanBePlayedToday(int mapId) const { return IsExtraModeUnlock(mapId) && PlaysLeft(mapId) > 0; }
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

    // The challenge on offer (challenge_levels.cpp): today's, or the next one. Both answer 0 where there is none.
    int GetRandomLevel(int mapId);
    int ResetLevelContent(int mapId);
    // The target and time that were drawn for the level, or null; and its row with these in it.
    const StorageExtraModeLevelData* GetLevelData(int levelId) const { return Saved().LevelDataDic.Find(levelId); }
    std::optional<CopyConfig> GeneratedLevel(const MapConfigSet& mapConfig, int levelId) const;

    // What a challenge adds to its customers' patience and to the gaps between them, and a roll for each whether it
    // does.
    void CalculateCustomerData(const MapConfigSet& mapConfig, int levelId);
    bool IsCustomerPatienceChange() const;
    bool IsCustomerIntervalChange() const;
    int CustomerPatience = 0;
    float CustomerInterval = 0;

    void GAME_EVENT_CHALLENGEMODE_START(int mapId);
    void GAME_EVENT_CHALLENGEMODE_END(int mapId, bool isWin);

    // For developers. With a preferred kind of target, the first challenge of that kind is always the one drawn.
    void DEBUG_SET_PREFER_MODE(LevelPassType passType);
    void ResetLevelAndExpByMapId(int mapId);
    void ResetLevelAndExpForAllMap();
    void ClearPlayUnlockAnimationData() { Saved().UnlockAnimationDic.Clear(); }

    static void Log(TextView message) { DebugUtil::Log("扩展模式： {0}", message); }

    bool IsExtraModeRunning = false;
    // Of the challenge that was entered last, until any other level is: Play leads back there.
    int LastRunningMapId = 0;
    void ClearLastRunningMapId() { LastRunningMapId = 0; }

private:
    enum class Mode { None, Closed, Open };
    static Mode ModeOf(int mapId);
    static StorageExtraMode& Saved() { return GetStorage<StorageCook>().ExtraMode; }
    const CopyConfig& DrawLevel(const List<CopyConfig>& levels, int lastLevelId) const;
    void CalculateLevelData(const MapConfigSet& mapConfig, const CopyConfig& level);

    std::optional<LevelPassType> preferredType;
    int patienceChangePercent = 0, intervalChangePercent = 0;
};

}  // namespace progress
