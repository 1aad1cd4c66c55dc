// Which level is to be played, and how: what the cooking state is entered with.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/framework/fsm_state.h"

namespace live {
enum class EActivityType;
}

namespace framework {

struct TinyGameFsmParam : FsmParam {
    int LevelID = -1;
    List<BoostTypeEnum> BoostIds;

    // The event that the play belongs to, and its own number for the level.
    live::EActivityType ActivityType{};
    int ActivityLevelId = 0;

    bool ExtralMode = false;        // a level of the challenge mode
    bool ActivedVideoBuff = false;  // the player has watched a video for a random buff
};

}  // namespace framework
