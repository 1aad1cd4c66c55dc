// The mystery box: a few levels won in a row open it, and the boost that it holds is free in every level until one is
// not won.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/events/mystery_box/mystery_box_config_manager.h"
#include "game/events/shared/streak_at_stake.h"
#include "game/live/activity_entity.h"
#include "game/save/events/lottery_records.h"

namespace events::mystery_box {

class MysteryBoxActivityModel : public Singleton<MysteryBoxActivityModel>, public ActivityEntity {
public:
    bool IsActivityOpened() override {
        return ActivityEntity::IsActivityOpened() &&
               MeetsConditions(MysteryBoxConfigManager::Instance().GetMysteryBoxConfig());
    }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/MysteryBox" + SubActivityType; }
    static TextView GetAtlas() { return "MysteryBoxAtlas"; }
    StorageCookMysteryBoxActivity& GetStorageActivityData();
    // Once a day.
    void TrySendShowIconBI();
    // True once in a run, while it is open: its announcement is due.
    bool TakeNotice() { return IsActivityOpened() && !std::exchange(poped, true); }

    // The streak, and its mark; that is 0 while the event is closed.
    int GetWinLevelContinuousAmount() { return streak.Count(GetStorageActivityData().WinLevelContinuousAmount); }
    int GetLevelCountLimitWithReward();
    int GetWinCountToActived() { return std::max(0, GetLevelCountLimitWithReward() - GetWinLevelContinuousAmount()); }
    bool IsActivedBoostBuff() { return IsActivityOpened() && GetWinCountToActived() == 0; }
    // The last win has opened the box.
    bool TryShowReward() { return GetLevelCountLimitWithReward() == GetWinLevelContinuousAmount(); }

    // 0 for none. It never draws.
    int GetActivedBuff() { return IsActivedBoostBuff() ? *GetStorageActivityData().ActivedBoostId : 0; }
    // An open box that is still empty draws first.
    List<BoostTypeEnum> GetActivedBuffs();
    // What the box may hold for this player, with the weight of each.
    Map<int, int> Candidates() const;

    // A level begins, is won, is left, is lost for good.
    void SaveCurrentWinCount();
    void RecoveryWinCount();
    void ResetSaveWinCount() { streak.Forget(); }
    void Reset();

private:
    bool InitConfigs(TextView configJson) override {
        return MysteryBoxConfigManager::Instance().InitConfigs(configJson);
    }
    void GeneralBoostBuff();

    StreakAtStake streak;
    bool poped = false;
};

inline MysteryBoxActivityModel& Box() { return MysteryBoxActivityModel::Instance(); }

}  // namespace events::mystery_box
