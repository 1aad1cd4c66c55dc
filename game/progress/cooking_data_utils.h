// How the rest of the game enters the restaurants, and the small questions that it asks about them.
//
//     CookingDataUtils::OpenCookingStart(-1);  // what a Play button does
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "engine/scene/task.h"
#include "game/core/events/progress_events.h"
#include "game/core/resource_id.h"
#include "game/progress/models/restaurant_model.h"

namespace framework {
struct TinyGameFsmParam;
}

namespace progress {

// The hint beside the keys of the level list.
ENUM(ShowKeyTextType, None, UnlockLevels, UnlockRestaurant)

// Where a Play button leads.
struct PlayGoal {
    int MapId = 0;          // whose level window it opens
    Ref<LevelModel> Level;  // none: the window chooses
    OpenLevelUIEvent::Tab Tab = OpenLevelUIEvent::Tab::Level;
};

class CookingDataUtils {
public:
    // The level window; these three do nothing outside of the home.

    // Of that restaurant, or of the newest for -1. One that is still to be downloaded gives way to an earlier one, and
    // all give way to that of a challenge that was just played. For -1, a newest one with nothing left to win gives way
    // to the first level below three stars, and then to a challenge.
    static void OpenCookingStart(int mapId);
    static void OpenCookingStart(OpenLevelUIEvent::Tab tab, int levelId);
    // What -1 stands for.
    static PlayGoal GetPlayGoal();
    // The level that its window comes to show, also of a round that the keys in hand open on the way; null for none.
    static LevelModel* GetLevelShownAt(const PlayGoal& goal);
    // Shows another restaurant in it.
    static void RefreshLevelProperty(int mapId);

    // Starts that level. The caller has seen to the lives.
    static void SwitchToCooking(const TinyGameFsmParam& gameParm);
    // Its atlases and effects.
    static Task<> PreloadResourcesAsync(int levelId);

    // Restaurants

    // That of the current main level.
    static int GetCurrentMapId();
    // The last open one of the current world, without those of events.
    static int GetNewestRestaurantId();
    static bool IsQVMapUnlock(int mapId) { return GetNewestRestaurantId() >= mapId; }
    // True for one that is locked, which a window says then.
    static bool TryShowUnlockQVMap(int mapId);
    // The first area of the town that lists it, or -1.
    static int GetAreaIdOfMap(int mapId);
    static eRestaurantType GetRestaurantType(int mapId);
    static bool IsActivityRestaurant(int mapId) { return GetRestaurantType(mapId) != eRestaurantType::Normal; }
    // The kind of key that its levels give; 0 for an unknown one.
    static ResourceId GetResourceId(int mapId);
    // Its model reads its state anew.
    static void TryUnlockRestaurant(int restaurantId);

    // The restaurants of live events (event_restaurants.cpp): those of the current world, else of the first.

    static RestaurantModel* GetActivityRestaurant(eRestaurantType type);
    static RestaurantModel* GetSpringDayRestaurant() { return GetActivityRestaurant(eRestaurantType::SpringDay); }
    static RestaurantModel* GetSummerDayRestaurant() { return GetActivityRestaurant(eRestaurantType::SummerDay); }
    static RestaurantModel* GetContinuousPassRestaurant() {
        return GetActivityRestaurant(eRestaurantType::ContinuousPass);
    }
    static List<LevelModel*> FindAllActivityLevels(eRestaurantType type);
    // The level to offer. At the first call both open the restaurant, with all of its upgrades.
    static LevelModel* FindActivityLevel(eRestaurantType type, int debugLevelNumber = 0);
    // `levelIndex` is the event's own.
    static LevelModel* FindContinuousPassLevel(int levelIndex);

    // The boxes that a restaurant gives for so many won sub-levels

    // Challenges don't count.
    static int GetFinishedLevelCount(int mapId);
    // Which box comes next, from 0, and the count that opens it, or 0.
    static int GetMapRewardProgressIndex(int mapId);
    static int GetMapRewardProgress(int mapId);
    // Moves on to the next box once the count of the present one is reached; it stays on the last.
    static void UpdateMapRewardProgress(int mapId);

    // The level list

    static MapTabShowState GetMapTabShowState();
    // Folds or unfolds the strip of restaurants.
    static void UpdateMapTabShowState();
    static ShowKeyTextType GetShowKeyTextType(int toggleType);

    // The application

    // Free texts in the save; "" for an unknown key.
    static void SetStorageExtensionData(TextView key, const Text& value);
    static Text GetStorageExtensionData(TextView key);
    // Asks the player whether to leave the game.
    static void OpenQuitGame(Function<void()> cancelAction);
    static void BackToLogin();
    // Not if the node is gone by then.
    static void TransformDelayWork(Ref<Node> node, float delayTime, Function<void()> action);
};

}  // namespace progress

namespace CommonUtils {

// Gives the level its result, and moves the restaurant on toward its next box.
void LevelPassed(int levelId);

}  // namespace CommonUtils
