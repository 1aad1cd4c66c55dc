// The moments at which a story may play, for the rooms below the story's own.
#pragma once

#include "engine/base/enum.h"
#include "game/core/hook.h"

namespace ui {

// Each has its parameter: the level, stage, area, world, the event's number, the world, the node.
ENUM(StoryTrigger, FinishCooking = 1, FinishStage, UnlockNewArea, AfterWorldIntro, SpringDayOpen, FirstWorldIn,
     FinishNode)

namespace Doors {

// True when one starts. The first callback is told at its end whether one has played, the second whether a guide
// follows; where none starts, both come at once.
inline Hook<bool(StoryTrigger position, TextView param, Function<void(bool)> onStoryFinish,
                 Function<void(bool)> onGuide)>
    Story;

// False also where there is no such story.
inline Hook<bool(StoryTrigger position, TextView param)> IsStoryFinished;

}  // namespace Doors

}  // namespace ui
