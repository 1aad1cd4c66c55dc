// The no-die challenge, a chain of levels with lives of its own. It has no levels yet that could be finished.
#pragma once

#include "game/core/singletons.h"

namespace events {

class NoDieChallengeActivityModel : public Singleton<NoDieChallengeActivityModel> {
public:
    void FinishLevel(int /*activityLevelId*/) {}
};

}  // namespace events
