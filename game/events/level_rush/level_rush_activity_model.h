// The level rush: every win is progress, and each of its steps pays a box when the progress reaches it.
#pragma once

#include "game/events/level_rush/level_rush_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/competition_records.h"

namespace events::level_rush {

using Step = LevelRushActivityReward;

class LevelRushActivityModel : public ActivityEntityBaseModel<LevelRushActivityModel> {
    COMPONENT(LevelRushActivityModel)
public:
    bool IsActivityOpened() override;
    Text GetResFolder() const override { return "Prefabs/UI/Activities/LevelRush" + SubActivityType; }
    static Text GetAtlas() { return "LevelRushAtlas"; }
    StorageCookLevelRushActivity& GetStorageActivityData();

    // After a won level. Grants the steps that this reaches.
    void AddProgress();
    int Progress() { return GetStorageActivityData().Progress; }
    // What the next win will make of it, and the steps that it will pay.
    int ProgressAfterWin();
    List<Step> StepsOfNextWin();

    static const List<Step>& Steps() { return LevelRushConfigManager::Instance().LevelRushActivityRewardConfigs; }
    static int MaxState() { return Steps().size(); }
    // Steps are numbered from 1. Null for one that the config lacks.
    static const Step* GetStateRewardConfig(int state);
    // The one that is worked toward; it stays on the last.
    const Step* GetCurrentStateRewardConfig() { return GetStateRewardConfig(GetStorageActivityData().State); }
    // The progress at which the way to it begins.
    static int StartOf(const Step& step);
    bool IsClaimedReward(int id) { return GetStorageActivityData().ClaimedList.Contains(id); }
    // Null before the first.
    const Step* LastPaidStep();

    // Forgets the event's record.
    void Reset();

private:
    bool InitConfigs(TextView configJson) override;
};

inline LevelRushActivityModel& Rush() { return LevelRushActivityModel::Instance(); }

}  // namespace events::level_rush
