/*
 * Opens the level window for a restaurant. The short overloads of OpenLevelProperty choose a level
 * or a tab and end in the long one, which tries to unlock the restaurant, loads its atlas and
 * calls the OpenLevelWindow hook. RestaurantModelManager holds one controller per restaurant and
 * rebuilds them in initWorld.
 */
#include "game/progress/restaurant_model_manager.h"

#include "game/assets/resources_manager.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/remote_map_ids.h"
#include "game/progress/start/restaurant_utils.h"

namespace progress {

Ref<LevelModel> RestaurantModelController::GetLevelModel() const {
    return RestaurantUtils::FindLevel(*restaurantModel);
}

bool RestaurantModelController::OpenLevelProperty(OpenLevelUIEvent::Tab tab, Ref<LevelModel> levelModel,
                                                  bool isStart) const {
    if (restaurantModel->IsLocked()) {
        RestaurantUtils::TryUnlockRestaurant(CookingDataUtils::GetCurrentMapId());
        // The caller asked for a level before the unlocking, when there may have been none to
        // recommend, so it is looked up again.
        if (!levelModel) levelModel = GetLevelModel();
    }
    // Overrides the tab that the caller passed.
    if (isStart && ExtraModeManager::Instance().LastRunningMapId != 0) tab = OpenLevelUIEvent::Tab::ExtraMode;
    // The atlas goes by the remote id, since a restaurant may borrow its pictures; the window is
    // still given the restaurant's own id.
    int remoteId = CommonUtils::GetRemoteResMapId(MapId());
    ResourcesManager::Instance().LoadSpriteAtlasVariant(Format("cooking/Map{0}Atlas/Map{0}Atlas", remoteId));
    OpenLevelWindow({.worldModel = worldModel,
                     .restaurantModel = restaurantModel,
                     .MapId = MapId(),
                     .targetLevelModel = levelModel,
                     .tab = tab});
    return true;
}

void RestaurantModelController::OpenLevelProperty(bool isStart) const {
    OpenLevelProperty(OpenLevelUIEvent::Tab::Level, GetLevelModel(), isStart);
}

// An id that no level presents gives a null level, and the window then chooses.
void RestaurantModelController::OpenLevelProperty(OpenLevelUIEvent::Tab tab, int levelId) const {
    OpenLevelProperty(tab, worldModel->GetLevelModel(levelId), false);
}

void RestaurantModelController::OpenLevelExtralMode() const {
    OpenLevelProperty(OpenLevelUIEvent::Tab::ExtraMode, GetLevelModel(), false);
}

bool RestaurantModelController::OnScroll2FirstKeyLevel() const {
    // With no key left the id is -1, which matches no level, and the answer is false.
    Ref<LevelModel> level = worldModel->GetLevelModel(worldModel->GetFistKeyInCurrWorld());
    if (!level || level->MapId() != MapId()) return false;
    // An open window just moves to the level; a closed one is opened on it.
    if (!FocusLevelWindow(level)) OpenLevelProperty(OpenLevelUIEvent::Tab::Level, level, false);
    return true;
}

// Clearing first lets it be called again for a new world without doubling the controllers.
// Pointers from GetController go into this list and don't survive the call.
void RestaurantModelManager::initWorld() {
    RestaurantControllers.clear();
    for (RestaurantModel* restaurant : WorldModel->Restaurants)
        RestaurantControllers.emplace_back(WorldModel, restaurant);
}

const RestaurantModelController* RestaurantModelManager::GetController(int mapId) const {
    auto found = std::ranges::find(RestaurantControllers, mapId, &RestaurantModelController::MapId);
    return found == RestaurantControllers.end() ? nullptr : found;
}

}  // namespace progress
