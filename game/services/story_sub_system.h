// Plays the story's dialogues. It plays none yet.
#pragma once

#include "game/core/sub_system.h"

namespace services {

class StorySubSystem : public GlobalSystem<StorySubSystem> {
public:
    bool IsShowing() const { return false; }
};

}  // namespace services
