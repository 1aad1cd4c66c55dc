// Tells how many keys are missing. It never opens yet.
#pragma once

#include "game/progress/models/level_model.h"

namespace home {

class Fragment1Controller {
public:
    static void Open(int /*current*/, int /*target*/, Ref<LevelModel>) {}
};

}  // namespace home
