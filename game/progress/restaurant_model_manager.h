// The ways into the level window: one controller for each restaurant of the world, as long as the home is shown. Most
// callers want CookingDataUtils::OpenCookingStart, or RestaurantUtils.
#pragma once

#include "game/core/events/progress_events.h"
#include "game/core/hook.h"
#include "game/progress/models/world_model.h"

namespace progress {

enum class RestaurantUIType { Levels, Foods, Cookers };

// What the level window is opened with.
struct EnterRestaurantParm {
    RestaurantUIType restaurantUIType = RestaurantUIType::Levels;
    Ref<WorldModel> worldModel;
    Ref<RestaurantModel> restaurantModel;
    int MapId = 0;
    Ref<LevelModel> targetLevelModel;  // none: the window chooses
    OpenLevelUIEvent::Tab tab = OpenLevelUIEvent::Tab::Level;
};

// A level window that is open shows this instead.
inline Hook<void(const EnterRestaurantParm&)> OpenLevelWindow;
// False when it isn't open.
inline Hook<bool(Ref<LevelModel>)> FocusLevelWindow;

class RestaurantModelController {
public:
    RestaurantModelController(Ref<WorldModel> wm, Ref<RestaurantModel> rm) : worldModel(wm), restaurantModel(rm) {}

    int MapId() const { return restaurantModel->MapId(); }
    Ref<RestaurantModel> GetRestaurantModel() const { return restaurantModel; }
    // The one that the restaurant recommends, or none.
    Ref<LevelModel> GetLevelModel() const;

    // A locked restaurant is paid for first, if the keys suffice. With `isStart`, a player who comes from a challenge
    // gets that tab.
    bool OpenLevelProperty(OpenLevelUIEvent::Tab tab, Ref<LevelModel> levelModel, bool isStart) const;
    void OpenLevelProperty(bool isStart) const;
    void OpenLevelProperty(OpenLevelUIEvent::Tab tab, int levelId) const;
    void OpenLevelExtralMode() const;
    // Shows the first level whose key is still to be won; false when that is not in this restaurant.
    bool OnScroll2FirstKeyLevel() const;

private:
    Ref<WorldModel> worldModel;
    Ref<RestaurantModel> restaurantModel;
};

class RestaurantModelManager : public Component {
    COMPONENT(RestaurantModelManager)
public:
    Ref<progress::WorldModel> WorldModel;
    List<RestaurantModelController> RestaurantControllers;

    // After WorldModel is set.
    void initWorld();
    // Null for a restaurant of another world.
    const RestaurantModelController* GetController(int mapId) const;
};

}  // namespace progress
