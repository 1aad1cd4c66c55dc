// Chooses the level that the player is sent to, in the current world. What opens the level window does nothing outside
// of the home.
#pragma once

#include "engine/base/function.h"
#include "game/progress/models/restaurant_model.h"

namespace progress {

class RestaurantModelManager;
class UpgradeDetailModel;

class RestaurantUtils {
public:
    // The one to play next: a new level, then a key, then the fewest stars. Null when nothing is left to do.
    static LevelModel* FindLevel(const RestaurantModel& restaurantModel);
    // The stars that were won there.
    static int FindFinishedLevelCount(int mapId);

    // Each of these opens the level window on what it finds.

    // The last level that can be played for something, of those that pass the test; answers its id, or -1.
    static int FindLevelNewest(const Function<bool(const LevelModel&)>& isLevelModelOK = {});
    // The first key that is still to be won, if it lies in the restaurant of the current level.
    static void FindKey();
    // A level that is offered again, in that level's restaurant or before it. Without one it offers the newest.
    static void FindExtraLevel(const LevelModel& model);
    // One in which that cooker gains experience.
    static void FindLevelFromCookerLevelUpAtRestaurantUI(const UpgradeDetailModel& detailModel);
    static void OnLevelFound(Ref<RestaurantModelManager> worldController, Ref<LevelModel> levelModel);

    // Pays for every round that the keys in hand open.
    static void TryUnlockRestaurant(int currentQVMapId);
    // Pays for the round of a key box in another restaurant, and announces that one.
    static void UnlockRestaurantOf(const LevelModel& keyBox);
    // The same within a restaurant.
    static void UnlockRoundOf(const LevelModel& keyBox);
    static bool CanPayFor(const LevelModel& keyBox);
};

// The first-time report of a tap on the way to the second restaurant; nothing for a key box of any other.
void ReportRestaurantKeyBox(const LevelModel& keyBox);

}  // namespace progress
