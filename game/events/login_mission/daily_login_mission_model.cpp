/*
 * Keeps the player's progress through the missions in the saved activity record. InitUIModels and
 * UpdateWinCount go through CheckAndReset first, which on a new date pays a reward left unclaimed,
 * picks the mission and clears its wins. After that the win count drives the state:
 * SetCompleteCount moves a locked day to Unlock, and a claim moves it on to IsGotten.
 */
#include "game/events/login_mission/daily_login_mission_model.h"

#include "game/core/events/event_dispatcher.h"
#include "game/core/events/resource_events.h"
#include "game/events/login_mission/login_mission_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/home/daily/local_day.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_manager.h"

namespace events::login_mission {

bool DailyLoginMissionModel::InitConfigs(TextView configJson) {
    // Awards and win counts are indexed by day - 1 up to MaxDay, so a config with fewer than three
    // of either is refused.
    return Config().InitConfigs(configJson) && Config().RewardList().size() >= MaxDay &&
           Config().MissionRequiredList.size() >= MaxDay;
}

StorageCookDailyLoginMissionActivity& DailyLoginMissionModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityDailyLoginMission,
                    [this](StorageCookDailyLoginMissionActivity& made) { made.ActivityId = ActivityId; });
}

void DailyLoginMissionModel::Reset() { GetStorage<StorageActivity>().ActivityDailyLoginMission.Remove(StorageKey()); }

// --- from day to day -------------------------------------------------------------------------------------------------

void DailyLoginMissionModel::InitUIModels() {
    CheckAndReset();
    // Holds the highest mission reported so far. With 1 stored, a second date spent on mission 1
    // returns here, while mission 2 goes on.
    if (CurrentDay() <= GetStorageActivityData().SendShowEntryBIDay) return;
    GetStorageActivityData().SendShowEntryBIDay = CurrentDay();
    ReportEntryShown();
}

void DailyLoginMissionModel::CheckAndReset() {
    StorageCookDailyLoginMissionActivity& record = GetStorageActivityData();
    int64_t today = CommonUtils::GetZeroTimeStamp();
    if (record.CurrentDayTimestamp == today) return;
    // CurrentDay is still the old one here. Paying marks it IsGotten, which lets
    // CalculateCurrentDay step past it.
    if (IsUnlock()) EventDispatcher::Instance().DispatchEvent(ResChangeEvent(PayCurrentDay().id, ResHostUI::MainUI));
    record.CurrentDay = CalculateCurrentDay();
    record.FirstDayTimestamp = today;
    record.CurrentDayTimestamp = today;
    SetCompleteCount(0);
}

int DailyLoginMissionModel::CalculateCurrentDay() {
    // The last day is never tested, so the result stays in range: with days 1 and 2 gotten it is
    // 3, and it stays 3 once the third is gotten too.
    int day = 1;
    while (day < MaxDay && GetDayState(day) == DailyLoginMissionDayState::IsGotten) ++day;
    return day;
}

// --- today -----------------------------------------------------------------------------------------------------------

void DailyLoginMissionModel::UpdateWinCount(int count, bool isOverride) {
    if (!IsActivityOpened()) return;
    CheckAndReset();
    // The sum is read after the day check, or yesterday's wins would be added to today's.
    SetCompleteCount(isOverride ? count : CurrentCompleteCount() + count);
}

void DailyLoginMissionModel::SetCompleteCount(int count) {
    GetStorageActivityData().DailyMissionCompleteDic.Set(CurrentDay(), count);
    // Only a locked day can pass, so further wins neither report again nor reopen a claimed day.
    // With 3 required, a count of 2 returns and 3 unlocks.
    if (!IsLock() || count < CurrentRequiredCount()) return;
    SetDayState(DailyLoginMissionDayState::Unlock);
    ReportReached(CurrentDay());
}

void DailyLoginMissionModel::SetDayState(DailyLoginMissionDayState state) {
    GetStorageActivityData().DayStateDic.Set(CurrentDay(), state);
    EventDispatcher::Instance().DispatchEvent(EventEnum::DAILY_LOGIN_MISSION_STATE_CHANGE);
}

UIItemData DailyLoginMissionModel::PayCurrentDay() {
    UIItemData reward = GetItemData(CurrentDay());
    SetDayState(DailyLoginMissionDayState::IsGotten);
    Grant({{reward.id, reward.count}}, {ItemChangeReason::DailyLoginReward});
    return reward;
}

std::optional<UIItemData> DailyLoginMissionModel::GetReward() {
    if (!IsUnlock()) return std::nullopt;
    UIItemData reward = PayCurrentDay();
    ReportClaimed(reward);
    // A claim doesn't move CurrentDay, which waits for the next date, so this still asks about the
    // mission just paid.
    if (CurrentDay() == MaxDay) ReportFinished();
    StorageManager::Instance().SaveToLocal();
    return reward;
}

}  // namespace events::login_mission
