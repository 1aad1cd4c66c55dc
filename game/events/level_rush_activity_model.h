// The level rush, which rewards so many won levels. It is never open yet.
#pragma once

#include "game/core/singletons.h"

namespace events {

class LevelRushActivityModel : public Singleton<LevelRushActivityModel> {
public:
    bool IsActivityOpened() const { return false; }
};

}  // namespace events
