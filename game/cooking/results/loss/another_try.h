// What the two windows share from which a level is tried again.
#pragma once

#include <memory>

#include "game/progress/start/level_start_model.h"

namespace cooking {

class LevelCollection;

// Of the sub-level that was played; of a challenge with its generated target.
std::shared_ptr<LevelStartModel> StartModelOfPlayed(const LevelCollection& level);

// Whether the player has a life for it, or for a challenge a play left today. If not, he is told.
bool CheckCanPayForTry(const LevelCollection& level);

}  // namespace cooking
