// The continuous pass: the five levels of its own restaurant must be won in a row, for one reward. A loss leads back to
// the first, unless the player buys another try.
#pragma once

#include "game/core/ui_item_data.h"
#include "game/live/activity_entity.h"
#include "game/save/events/storage_activity.h"
#include "game/store/product_kinds.h"

namespace progress {
class LevelModel;
}

namespace events::continuous_pass {

constexpr int PassLevels = 5;

struct ContinuousPassActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int BindMapId{};
    List<int> ReplayCost;  // gems, from the second level on; the last repeats
    Text Reward;
};

class ContinuousPassConfigManager : public Singleton<ContinuousPassConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    const ContinuousPassActivityConfig* GetActivityConfig() const;

    List<ContinuousPassActivityConfig> ContinuousPassConfigs;
};

class ContinuousPassModel : public Singleton<ContinuousPassModel>, public ActivityEntity {
public:
    static const ContinuousPassActivityConfig* ActivityConfig() {
        return ContinuousPassConfigManager::Instance().GetActivityConfig();
    }
    // Not before its restaurant is there, nor after its reward.
    bool IsActivityOpened() override;
    // Open or not.
    static bool IsActivityMap(int mapId) { return ActivityConfig() && ActivityConfig()->BindMapId == mapId; }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/ContinuousPass" + SubActivityType; }
    StorageCookContinuousPassActivity& GetStorageActivityData();
    // For the developer.
    void Reset();
    // Both once a day; the second answers whether its notice is due.
    void SendShowEntryBI();
    bool AutoOpenDailyNotice() { return IsActivityOpened() && OnceADay(GetStorageActivityData().AutoOpenNoticeDay); }

    // From 0: the level that is being played, or the next one. Meanwhile the save holds 0, so that only a win goes on.
    int GetCurIndex(bool isInGame) { return isInGame ? curLevelIndex : *GetStorageActivityData().LevelIndex; }
    LevelModel* GetShouldPlayLevel();
    void EnterGame(int mapId);
    void Win(int mapId);
    // Whether a win of the level that is being played leads on. After the event's end only the last one's does.
    bool IsWinOfUse() { return IsActivityOpened() || curLevelIndex + 1 >= PassLevels; }
    // Of another try at it. Replay takes it, from a player who has it.
    int CostNum() const;
    void Replay();

    bool IsFinishAllLevels() { return GetCurIndex(false) >= PassLevels; }
    // The end of the event leaves only a player who has reached the top his way to it.
    bool CanGoOn() { return IsActivityOpened() || IsFinishAllLevels(); }
    static RewardSet Rewards() { return RewardSetOf(ActivityConfig()->Reward); }
    bool IsRewardDue();
    // Grants them, once.
    bool TryClaimReward();

private:
    bool InitConfigs(TextView configJson) override {
        return ContinuousPassConfigManager::Instance().InitConfigs(configJson);
    }

    int curLevelIndex = 0;
};

inline ContinuousPassModel& Climb() { return ContinuousPassModel::Instance(); }

}  // namespace events::continuous_pass
