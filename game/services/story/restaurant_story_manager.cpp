/*
 * Works out how each restaurant story stands from two sources: the player's level, which unlocks
 * it, and the saved list of ids already read. The states aren't kept here but worked out anew at
 * each call, so a model is a snapshot that can grow old. ReadRestaurantStory changes the save and
 * the given model together.
 */
#include "game/services/story/restaurant_story_manager.h"

#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace services {

static SavedList<int>& ReadStoryIds() { return GetStorage<StorageCook>().RestaurantStory.ReadRestaurantStoryIds; }

List<RestaurantStoryModel> RestaurantStoryManager::GetRestaurantStoryModels() const {
    List<RestaurantStoryModel> models;
    for (const TableStory_Summary& row : GameConfigManager::Instance().RestaurantStoryConfigs)
        models.push_back({&row, GetRestaurantStoryState(&row)});
    models.push_back({nullptr, RestaurantStoryState::ComingSoon});
    return models;
}

RestaurantStoryState RestaurantStoryManager::GetRestaurantStoryState(const TableStory_Summary* summary) const {
    if (!summary) return RestaurantStoryState::ComingSoon;
    // The level is tested before the list, so a story whose level isn't behind the player is
    // Locked even if its id is saved.
    if (!CommonUtils::IsLevelBehind(summary->unlock_level)) return RestaurantStoryState::Locked;
    return ReadStoryIds().Contains(summary->id) ? RestaurantStoryState::Read : RestaurantStoryState::Unlock;
}

void RestaurantStoryManager::ReadRestaurantStory(RestaurantStoryModel& model) {
    // This also keeps out the coming story, whose StoryConfig is null.
    if (!model.IsReadable()) return;
    // Choosing a story again must not add its id twice.
    if (!ReadStoryIds().Contains(model.StoryConfig->id)) ReadStoryIds().Add(model.StoryConfig->id);
    model.State = RestaurantStoryState::Read;
}

int RestaurantStoryManager::UnlockLevel() {
    return GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::story_summary_unlocklevel);
}

bool RestaurantStoryManager::CheckIfCanOpen() const { return CommonUtils::IsLevelBehind(UnlockLevel()); }

bool RestaurantStoryManager::CheckForUnread() const {
    // Only Unlock means unread; Locked, Read and the coming story at the end don't count.
    return std::ranges::count(GetRestaurantStoryModels(), RestaurantStoryState::Unlock, &RestaurantStoryModel::State) >
           0;
}

void RestaurantStoryManager::Reset() { ReadStoryIds().Clear(); }

}  // namespace services
