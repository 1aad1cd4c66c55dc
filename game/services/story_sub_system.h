// The stories: short talks that play once each, at the moments of ui/story_door.h. A story is a chain of rows of the
// table "story", and has the id of its first. It counts as told from its last line or its skip on.
#pragma once

#include "game/config/tables/story_tables.h"
#include "game/core/sub_system.h"
#include "game/ui/story_door.h"

namespace services {

class StorySubSystem : public GlobalSystem<StorySubSystem> {
public:
    // Until its window begins to leave.
    bool IsShowing() const { return isShowing; }

    // As Doors::Story and Doors::IsStoryFinished. While one story is on the screen no other starts.
    static bool Trigger(StoryTrigger position, TextView param, Function<void(bool)> onStoryFinish = {},
                        Function<void(bool)> onGuide = {});
    static bool IsStoryFinished(StoryTrigger position, TextView param);
    static bool IsStoryFinished(int storyId);
    // Told or not.
    void DEBUG_StartStory(int storyId);

    // For its window: the story is over. Half a second later the callers hear of it.
    void ExitStory();
    // For its window, which has been taken away with all others: the story stays untold, and nobody is called.
    void Abandon();

private:
    const List<TableStory>& Rows();
    const TableStory* Match(StoryTrigger position, TextView param);
    bool Start(const TableStory& row, Function<void(bool)> onStoryFinish, Function<void(bool)> onGuide);
    bool End();

    List<TableStory> storyList;
    const TableStory* currentStoryConfig = nullptr;
    bool isShowing = false;
    Function<void(bool)> onDialogExit, onGuideAnswered;
};

}  // namespace services
