// What the home town is told when it is entered. It carries no results of a level yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace deco {

struct FsmParamDecoration : FsmParam {
    int MapId = 0;  // of the level that the player is leaving
};

}  // namespace deco
