// The spring day: some levels of its restaurant earn a building, which the player takes in its window, or is sent when
// the event is over.
#pragma once

#include "game/events/season_day/season_day_model.h"

namespace events::season_day {

// These are saved.
enum class SpringRewardStatus { NotEarned, Earned, Given };

class SpringDayActivityModel : public Manager<SpringDayActivityModel>, public SeasonDayModel {
    COMPONENT(SpringDayActivityModel)
public:
    void InitFromServerData(const ResActivity& entry) override;
    StorageCookSpringDayActivity& GetStorageActivityData();
    Tickets SavedTickets() override;
    Text GetResFolder() const override { return "Prefabs/UI/Activities/SpringDay" + SubActivityType; }
    static Text GetAtlas() { return "SpringDayAtlas"; }

    // After each win, with the level's number on the event's map.
    void OnFinishLevel(int levelNumber);
    SpringRewardStatus RewardStatusOf(int itemId);
    void ReceiveRewardItem(int itemId);
    // On every way home, when the town stands.
    static void CheckUnReceivedReward();

    // For the developers.
    void Reset();

private:
    bool InitConfigs(TextView configJson) override {
        return SpringDayConfigManager::Instance().InitConfigs(configJson);
    }
    void Give(StorageCookSpringDayActivity& record, int itemId) const;
};

}  // namespace events::season_day
