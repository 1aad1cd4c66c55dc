// Introduces each of the four boosts once: the first one that the player owns, may use, and hasn't been shown.
#pragma once

#include "engine/scene/routine.h"
#include "game/rooms.h"

namespace home {

class LevelCellController;
class LevelStart2PlayStateView;

class BoostGuider {
public:
    // The cell may be none.
    static Routine StartGuider(Ref<LevelStart2PlayStateView> view, Ref<LevelCellController> selectedLevelCell);
};

}  // namespace home
