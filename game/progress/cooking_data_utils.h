// What other features ask about the player's way through the restaurants. It knows only the boxes that a restaurant
// gives for so many won levels yet, and opens no level window.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/task.h"
#include "game/rooms.h"

namespace framework {
struct TinyGameFsmParam;
}

namespace progress {

class CookingDataUtils {
public:
    // The restaurant belongs to a live event.
    static bool IsActivityRestaurant(int mapId);
    // Sub-levels that are won.
    static int GetFinishedLevelCount(int mapId);
    // Which of its boxes comes next, from 0.
    static int GetMapRewardProgressIndex(int mapId);
    // Moves on to the next box once the count of the present one is reached; it stays on the last.
    static void UpdateMapRewardProgress(int mapId);
    // The level window of that restaurant; of the newest for -1.
    static void OpenCookingStart(int /*mapId*/) {}
    // The atlases and effects of that level.
    static Task<> PreloadResourcesAsync(int levelId);
    // Starts that level. The caller has seen to the lives.
    static void SwitchToCooking(const framework::TinyGameFsmParam& gameParm);

    // Asks the player whether to leave the game.
    static void OpenQuitGame(Function<void()> cancelAction);
};

}  // namespace progress

namespace CommonUtils {

// Books the win, and moves the restaurant on toward its next box.
void LevelPassed(int levelId);

}  // namespace CommonUtils
