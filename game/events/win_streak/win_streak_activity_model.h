// The win streak: whoever has won so many levels in a row starts every level with free boosts, until he loses or leaves
// one.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/events/shared/streak_at_stake.h"
#include "game/live/activity_entity.h"
#include "game/save/events/competition_records.h"

namespace events::win_streak {

struct WinStreakConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int MinWinLevelAmout{};
    List<int> BuffReward;
};

class WinStreakConfigManager : public Singleton<WinStreakConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    // The first row, or null.
    const WinStreakConfig* GetWinStreakConfig() const;

    List<WinStreakConfig> WinStreakConfigs;
};

class WinStreakActivityModel : public ActivityEntityBaseModel<WinStreakActivityModel> {
    COMPONENT(WinStreakActivityModel)
public:
    int MAX_LEVEL_MARK = 0;  // how many wins its windows show

    bool IsActivityOpened() override { return ActivityEntity::IsActivityOpened() && IsMeetActivityOpenCondition(); }
    // Who has taken part keeps the event.
    bool IsMeetActivityOpenCondition() const;
    Text GetResFolder() const override { return "WinStreak" + SubActivityType; }
    Text GetAtlas() const { return GetResFolder() + "Atlas"; }
    StorageCookWinStreakActivity& GetStorageActivityData();

    uint32_t GetWinLevelContinuousAmount() { return streak.Count(GetStorageActivityData().WinLevelContinuousAmount); }
    void SetWinLevelContinuousAmount(uint32_t count) { GetStorageActivityData().WinLevelContinuousAmount = count; }
    void IncreaseWinLevelContinuousAmount() {
        SetWinLevelContinuousAmount(GetStorageActivityData().WinLevelContinuousAmount + 1);
    }

    // While it is closed these answer 0, and no boosts.
    int GetLevelCountLimitWithReward();
    float GetActivedPercent();
    List<BoostTypeEnum> GetActivedBuffs();
    bool IsHaveBuff(BoostTypeEnum boost) { return GetActivedBuffs().Contains(boost); }
    // What a full streak gives.
    static List<BoostTypeEnum> Prizes();

    // A level begins; is won; is lost or left.
    void SaveCurrentWinCount();
    void RecoveryWinCount();
    void ResetSaveWinCount() { streak.Forget(); }

    // Whether the announcement is due, which it is once in a run.
    bool TakeNotice() { return IsActivityOpened() && !std::exchange(Poped, true); }

private:
    bool InitConfigs(TextView configJson) override;

    StreakAtStake streak;
    bool Poped = false;
};

inline WinStreakActivityModel& Streak() { return WinStreakActivityModel::Instance(); }

}  // namespace events::win_streak
