// What progress asks of the rooms above it.
#pragma once

#include "engine/scene/task.h"
#include "game/core/hook.h"

namespace progress {

// Loads the effects of a restaurant's levels ahead of time.
inline Hook<Task<>(int mapId)> PreloadLevelEffects;

// The town that is on the screen, which a preview may have changed without saving it; 0 while none is.
inline Hook<int()> ShownTownId;

// Opens the window that tells how this restaurant is unlocked.
inline Hook<void(int mapId)> ShowLockedRestaurant;

// Opens the notice of the upgrades that have finished; false when there is none.
inline Hook<bool()> TryShowFinishedUpgrades;

// False when it was not playing.
inline Hook<bool()> StopIntroVideo;

// After a developer has skipped levels.
inline Hook<void()> ResetCookingFundBaseScore;

}  // namespace progress
