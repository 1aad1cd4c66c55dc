// The login missions: three rewards, each for so many wins within one day of the device's calendar. A day that falls
// short begins again from nothing; the next mission comes on the day after a claim.
#pragma once

#include "game/events/login_mission/daily_login_mission_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/storage_activity.h"

namespace events::login_mission {

constexpr int MaxDay = 3;

class DailyLoginMissionModel : public Singleton<DailyLoginMissionModel>, public ActivityEntity {
public:
    // These last for the run.
    bool UnlockAnimationPlayed = false, IsAlreadyTryToOpen = false;

    bool IsActivityOpened() override {
        return ActivityEntity::IsActivityOpened() && MeetsConditions(Config().DailyLoginMissionConfig());
    }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/DailyLoginMission" + SubActivityType; }
    StorageCookDailyLoginMissionActivity& GetStorageActivityData();
    void Reset();

    // Days are the mission's own, from 1.
    int CurrentDay() { return std::clamp<int>(GetStorageActivityData().CurrentDay, 1, MaxDay); }
    DailyLoginMissionDayState GetDayState(int day) { return GetStorageActivityData().DayStateDic.Get(day); }
    bool IsLock() { return GetDayState(CurrentDay()) == DailyLoginMissionDayState::Lock; }
    bool IsUnlock() { return GetDayState(CurrentDay()) == DailyLoginMissionDayState::Unlock; }
    bool IsGotten() { return GetDayState(CurrentDay()) == DailyLoginMissionDayState::IsGotten; }
    int CurrentCompleteCount() { return GetStorageActivityData().DailyMissionCompleteDic.Get(CurrentDay()); }
    int CurrentRequiredCount() { return Config().MissionRequiredList[CurrentDay() - 1]; }
    static UIItemData GetItemData(int day) { return Config().RewardList()[day - 1]; }

    // Looks whether a new day has begun, and reports the entry once for each mission.
    void InitUIModels();
    // Only while it is open.
    void UpdateWinCount(int count, bool isOverride);
    // Grants today's reward; none unless that is due.
    std::optional<UIItemData> GetReward();

private:
    static DailyLoginMissionConfigManager& Config() { return DailyLoginMissionConfigManager::Instance(); }
    bool InitConfigs(TextView configJson) override;
    void CheckAndReset();
    int CalculateCurrentDay();
    void SetCompleteCount(int count);
    void SetDayState(DailyLoginMissionDayState state);
    UIItemData PayCurrentDay();
};

inline DailyLoginMissionModel& Missions() { return DailyLoginMissionModel::Instance(); }

}  // namespace events::login_mission
