/*
 * Keeps the spring day's saved record: its tickets and the state of each building. OnFinishLevel
 * marks a building as earned, and Give, which hands it over, is reached from the player's tap or
 * from the sweep over ended events.
 */
#include "game/events/season_day/spring_day_activity_model.h"

#include "game/config/events/event_config.h"
#include "game/config/time_conversions.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_world.h"
#include "game/events/season_day/season_day_reports.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::season_day {

void SpringDayActivityModel::InitFromServerData(const ResActivity& entry) {
    SeasonDayModel::InitFromServerData(entry);
    // The record carries its own end, so CheckUnReceivedReward can tell that an event is over
    // after the model has moved on to another.
    GetStorageActivityData().EndTime = EndTime;
}

StorageCookSpringDayActivity& SpringDayActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivitySpringDay, [this](auto& made) { made.EndTime = EndTime; });
}

SeasonDayModel::Tickets SpringDayActivityModel::SavedTickets() {
    StorageCookSpringDayActivity& record = GetStorageActivityData();
    // All but the resource are references into the record, so what callers change is the saved
    // data itself.
    return {ResourceId::SpringDayTicket, record.TicketData, record.UnlimitTicketEndUTCTimeInSeconds,
            record.InitialTickets};
}

void SpringDayActivityModel::Reset() { GetStorage<StorageActivity>().ActivitySpringDay.Remove(StorageKey()); }

// --- its buildings ---------------------------------------------------------------------------------------------------

void SpringDayActivityModel::OnFinishLevel(int levelNumber) {
    const SpringDayRewardConfig* reward = FirstRowOf(SpringDayConfigManager::Instance().SpringDayRewardConfigs,
                                                     &SpringDayRewardConfig::level, levelNumber);
    if (reward) GetStorageActivityData().RewardStatusDic.Set(reward->rewardItemId, int(SpringRewardStatus::Earned));
}

SpringRewardStatus SpringDayActivityModel::RewardStatusOf(int itemId) {
    return SpringRewardStatus(GetStorageActivityData().RewardStatusDic.Get(itemId));
}

void SpringDayActivityModel::ReceiveRewardItem(int itemId) { Give(GetStorageActivityData(), itemId); }

void SpringDayActivityModel::CheckUnReceivedReward() {
    for (auto& [key, record] : GetStorage<StorageActivity>().ActivitySpringDay) {
        // A running event keeps its rewards for the player to take; the sweep is for ended ones,
        // under whatever key they were saved.
        if (record.EndTime > uint64_t(CommonUtils::GetTimeStamp())) continue;
        for (int itemId : record.RewardStatusDic.Keys())
            if (record.RewardStatusDic[itemId] == int(SpringRewardStatus::Earned)) Instance().Give(record, itemId);
    }
}

void SpringDayActivityModel::Give(StorageCookSpringDayActivity& record, int itemId) const {
    // Marked before the look-up, so an id that the item library doesn't know isn't tried again on
    // every sweep.
    record.RewardStatusDic.Set(itemId, int(SpringRewardStatus::Given));
    Ref<DecoItem> building = DecoWorld::ItemLib().Get(itemId);
    if (!building) return;
    building->Buy();
    ReportSpringBuildingGiven(ActivityId, itemId);
}

}  // namespace events::season_day
