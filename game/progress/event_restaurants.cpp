/*
 * Finds the restaurants of events and picks the level to play in them. A lookup by type gives the
 * restaurant, whose first round supplies the levels. The two functions that pick a level also
 * register the visit beforehand, so asking for a level can write to the save.
 */
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"

namespace progress {

constexpr int WorldWithEventRestaurants = 1;

RestaurantModel* CookingDataUtils::GetActivityRestaurant(eRestaurantType type) {
    const ClientMgr& client = ClientMgr::Instance();
    // The current world comes first, so its restaurant wins if both worlds have one of this type.
    // Either world may be null.
    for (const WorldModel* world : {client.WorldModel().Get(), client.GetWorldModel(WorldWithEventRestaurants)}) {
        if (!world) continue;
        auto found = std::ranges::find(world->Restaurants, type, &RestaurantModel::ERestaurantType);
        if (found != world->Restaurants.end()) return *found;
    }
    return nullptr;
}

List<LevelModel*> CookingDataUtils::FindAllActivityLevels(eRestaurantType type) {
    const RestaurantModel* restaurant = GetActivityRestaurant(type);
    return restaurant && !restaurant->Rounds.empty() ? restaurant->Rounds[0]->Levels : List<LevelModel*>();
}

// Nothing is for sale in it: the whole kitchen is at its best from the first visit on.
static void VisitEventRestaurant(eRestaurantType type) {
    const RestaurantModel* restaurant = CookingDataUtils::GetActivityRestaurant(type);
    // The opened mark makes this a one-time step: later calls return here and leave the upgrade
    // levels alone.
    if (!restaurant || ClientMgr::IsMapOpened(restaurant->MapId())) return;
    int mapId = restaurant->MapId();
    ClientMgr::RecordMapAsOpened(mapId);
    FCUpgradeManager& upgrades = FCUpgradeManager::Instance();
    for (const UpgradeConfig& row : MapConfigManager::Instance().MapConfigDict.at(mapId)->UpgradeConfigs())
        upgrades.SetUpgradeItemLevel(mapId, row.Id, UpgradeConfig::MaxLevel);
    upgrades.UpdateShowUpgradeFinishedPopupData(mapId);
}

LevelModel* CookingDataUtils::FindActivityLevel(eRestaurantType type, int debugLevelNumber) {
    VisitEventRestaurant(type);
    List<LevelModel*> levels = FindAllActivityLevels(type);
    if (levels.empty()) return nullptr;
    // The first level without a result is next. Once there is none, the last level is repeated,
    // whatever the debug number says.
    auto unplayed = std::ranges::find_if_not(levels, CommonUtils::HasLevelResult, &LevelModel::FirstLevelId);
    if (unplayed == levels.end()) return levels.back();
    if (debugLevelNumber < 1) return *unplayed;
    // Debug numbers count from 1: of 10 levels, 3 gives index 2, while 12 is too high and gives
    // the first.
    return debugLevelNumber <= levels.size() ? levels[debugLevelNumber - 1] : levels.front();
}

LevelModel* CookingDataUtils::FindContinuousPassLevel(int levelIndex) {
    VisitEventRestaurant(eRestaurantType::ContinuousPass);
    List<LevelModel*> levels = FindAllActivityLevels(eRestaurantType::ContinuousPass);
    // Of 5 levels, index 7 gives the last and -1 the first. An empty list must be caught before,
    // as the upper bound would be -1.
    return levels.empty() ? nullptr : levels[Clamp(levelIndex, 0, levels.size() - 1)];
}

}  // namespace progress
