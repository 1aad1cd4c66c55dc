// Which level is to be played. It carries no boosts and no event yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace cooking {

struct TinyGameFsmParam : FsmParam {
    int LevelID = 0;
};

}  // namespace cooking
