// What outlives one play of a level.
#pragma once

#include "game/core/singletons.h"

namespace cooking {

class GameStaticMemberManager : public Singleton<GameStaticMemberManager> {
public:
    int SecondChanceBoostTime = 0;  // continue offers since the level was entered
    bool IsRetryUINow = false;      // a retry from a failed screen is under way
};

}  // namespace cooking
