// What a lost attempt changes in the save, and the ways on from the end of a level. The windows of the end call these.
// A win is saved by results/win/level_win.h.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/framework/fsm_param_decoration.h"

namespace cooking {

class LevelCollection;

// For the home screen to react to.
void NoteOutcome(bool success);
// Counts the loss, which ends all streaks.
void SaveLoss(const LevelCollection& level);

// Starts it again in place, behind the curtain. The caller has seen to the lives.
void RetryLevel(LevelCollection& level, List<BoostTypeEnum> boosts);
// Gives it up from the pause window, which is a loss.
void QuitLevel(LevelCollection& level);
// With `toUpgrades` the level window opens at home, on the kitchen's upgrades.
void LeaveLostLevel(LevelCollection& level, bool toUpgrades = false);

// Names the level, as one that was not won.
FsmParamDecoration HomeParamOf(const LevelCollection& level);
// Only changes the state.
void GoHome(const FsmParamDecoration& param);

}  // namespace cooking
