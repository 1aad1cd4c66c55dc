// Starts the guides that point the player to a button. There are none yet.
#pragma once

#include "game/core/sub_system.h"

namespace cooking {

class GuideSubSystem : public GlobalSystem<GuideSubSystem> {
public:
    bool IsShowingGuide() const { return false; }
};

}  // namespace cooking
