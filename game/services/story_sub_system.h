// Plays the story's dialogues. It plays none yet.
#pragma once

#include "game/core/sub_system.h"
#include "game/ui/story_door.h"

namespace services {

class StorySubSystem : public GlobalSystem<StorySubSystem> {
public:
    bool IsShowing() const { return false; }

    // As Doors::Story and Doors::IsStoryFinished.
    static bool Trigger(StoryTrigger, TextView /*param*/, Function<void(bool)> onStoryFinish = {},
                        Function<void(bool)> onGuide = {}) {
        onStoryFinish(false);
        onGuide(false);
        return false;
    }
    static bool IsStoryFinished(StoryTrigger, TextView /*param*/) { return false; }
};

}  // namespace services
