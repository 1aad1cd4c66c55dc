// Which level is to be played, and with what. A start window fills it and enters the cooking state with it.
#pragma once

#include "game/config/cooking/boost_type.h"
#include "game/framework/fsm_state.h"

namespace events {
enum class EActivityType;
}

namespace cooking {

struct TinyGameFsmParam : FsmParam {
    int LevelID = -1;
    List<BoostTypeEnum> BoostIds;          // chosen before the level
    events::EActivityType ActivityType{};  // the live event that the play belongs to
    int ActivityLevelId = 0;               // that event's own number for the level
    bool ExtralMode = false;               // a challenge level
    bool ActivedVideoBuff = false;         // the player watched the video for a random buff
};

}  // namespace cooking
