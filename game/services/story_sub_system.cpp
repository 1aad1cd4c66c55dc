/*
 * Takes a story from a trigger to its end: Trigger finds an untold row, Start keeps the callbacks
 * and opens the window, the window calls ExitStory, and End runs once it has left.
 * currentStoryConfig is set through all of that and bars a second story, while isShowing falls as
 * soon as leaving begins.
 */
#include "game/services/story_sub_system.h"

#include "game/config/table_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_manager.h"
#include "game/guide/guide_reports.h"
#include "game/guide/guide_sub_system.h"
#include "game/guide/teaching.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/story/ui_story_controller.h"

namespace services {

const List<TableStory>& StorySubSystem::Rows() {
    // Fetched once and kept: Match's results and currentStoryConfig point into this list, so it
    // must not be replaced while a story runs.
    if (storyList.IsNone()) storyList = TableManager::Instance().GetTable<TableStory>();
    return storyList;
}

// The first fitting row in table order wins; a row whose parameter is none never matches.
const TableStory* StorySubSystem::Match(StoryTrigger position, TextView param) {
    for (const TableStory& row : Rows())
        if (StoryTrigger(row.triggerPosition) == position && !row.triggerParam.IsNone() && row.triggerParam == param)
            return &row;
    return nullptr;
}

bool StorySubSystem::IsStoryFinished(int storyId) {
    return GetStorage<StorageGlobal>().DialogData.FinishedDialog.Contains(storyId);
}

bool StorySubSystem::IsStoryFinished(StoryTrigger position, TextView param) {
    const TableStory* row = Instance().Match(position, param);
    return row && IsStoryFinished(row->id);
}

bool StorySubSystem::Trigger(StoryTrigger position, TextView param, Function<void(bool)> onStoryFinish,
                             Function<void(bool)> onGuide) {
    DebugUtil::Log("Story trigger: {0} param:{1}", position, param);
    const TableStory* row = Teaching::Instance().IsOff ? nullptr : Instance().Match(position, param);
    if (!row) DebugUtil::Log("Story config is null");
    // Start gets copies of the callbacks, so after a refusal they can still be called below with
    // false.
    if (row && !IsStoryFinished(row->id) && Instance().Start(*row, onStoryFinish, onGuide)) return true;
    onStoryFinish(false);
    onGuide(false);
    return false;
}

void StorySubSystem::DEBUG_StartStory(int storyId) {
    const TableStory* row = std::ranges::find(Rows(), storyId, &TableStory::id);
    if (row != Rows().end()) Start(*row, {}, {});
}

bool StorySubSystem::Start(const TableStory& row, Function<void(bool)> onStoryFinish, Function<void(bool)> onGuide) {
    // Asks for the row, not for isShowing, so a story that is still leaving also blocks the next.
    if (currentStoryConfig) return false;
    DebugUtil::Log("Story StartDialog {0}", row.id);
    currentStoryConfig = &row;
    isShowing = true;
    onDialogExit = std::move(onStoryFinish);
    onGuideAnswered = std::move(onGuide);
    if (!UIStoryController::StartStory(row)) {
        Abandon();
        return false;
    }
    ReportNamedEvent(row.bi);
    return true;
}

void StorySubSystem::ExitStory() {
    // A second call while the window is already leaving ends here.
    if (!std::exchange(isShowing, false)) return;
    // Written before the window leaves. The check keeps a replay by DEBUG_StartStory from adding
    // the id twice.
    if (!IsStoryFinished(currentStoryConfig->id))
        GetStorage<StorageGlobal>().DialogData.FinishedDialog.Add(currentStoryConfig->id);
    UIStoryController::ExitStory([this] { return End(); });
}

void StorySubSystem::Abandon() {
    currentStoryConfig = nullptr;
    isShowing = false;
    onDialogExit = onGuideAnswered = {};
}

bool StorySubSystem::End() {
    int storyId = currentStoryConfig->id;
    Function<void(bool)> onStoryFinish = onDialogExit, onGuide = onGuideAnswered;
    // State is cleared before anyone is told, so that a callback can start the next story; the
    // copies above outlive the clearing.
    Abandon();
    bool isAreaFinished = DecoManager::Current()->TriggerAreaUnlock(storyId);
    onStoryFinish(true);
    onGuide(GuideSubSystem::Instance().Trigger(GuideTrigger::StoryEnd, ToText(storyId)));
    return isAreaFinished;
}

}  // namespace services
