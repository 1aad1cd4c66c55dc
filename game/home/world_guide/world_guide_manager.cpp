/*
 * Runs one chain of steps at a time and keeps its state in members. StartGuide notes the chain's
 * first id and hands it to StartSubStep, which copies the row and starts the routine OnStepBegan
 * to show it. An accepted tap only sets isStepFinished; Update sees that flag, runs the step's
 * end, hides the widgets and goes on to NextId. When no row follows, OnGuideEnded saves the chain
 * under its first id and cleans up. Without calls of Update no step moves on.
 */
#include "game/home/world_guide/world_guide_manager.h"

#include "engine/base/numbers.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/home/world_guide/world_guide_config_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/ui/ui_root.h"

namespace home {

// The step's starting delay counts as well while nothing shows: with a DelayStartTime of 12, the
// chain would end after 10 seconds.
constexpr float LongestUnseenStepSeconds = 10;

void WorldGuideManager::init() {
    if (guideTouch) return;
    widgets.CreateOnce([this](GameGuideTouchMaskEnum result, Vec2) { OnTouchMaskEvent(result); });
    outerSpeaker = CreateGuideWidget("GuideNpcOuter")->Get<GuideNpcSay>();
    guideTouch = CreateGuideWidget("GuideTouch");
}

bool WorldGuideManager::IsFinishedGuide(int id) const {
    return GetStorage<StorageCook>().WorldGuideData.Get(ToText(id));
}

// --- beginning -------------------------------------------------------------------------------------------------------

bool WorldGuideManager::StartGuide(int id, bool repeat) {
    if (IsRunning) {
        DebugUtil::LogError("{0} ### 不能执行，因为已经在执行其他引导: ###{1}", id, step.Id);
        return false;
    }
    if (IsFinishedGuide(id) && !repeat) {
        DebugUtil::LogError("### 企图开启一个已经完成的局外引导: ###{0}", id);
        return false;
    }
    originGuideId = id;
    StartSubStep(id);
    return true;
}

void WorldGuideManager::StartSubStep(int id) {
    // An id below 1 ends the chain just as a missing row does, so a last step can have 0 as its
    // NextId.
    const WorldGuideStep* row = id < 1 ? nullptr : WorldGuideConfigManager::Instance().GetWorldGuideStepCfg(id);
    if (!row) return OnGuideEnded();
    init();
    step = *row;
    if (step.CanResume == 1) GetStorage<StorageCook>().WorldGuideResumeData.Set(ToText(id), true);
    IsRunning = true;
    canResponse = isStepFinished = false;
    secondsUnseen = 0;
    stepTarget = nullptr;
    guideTouch->SetActive(true);
    // The routine of the step before may still be waiting; it reads `step`, so it would go on with
    // the new row.
    beginning.Stop();
    beginning = UIRoot::Instance().Start(OnStepBegan());
}

void WorldGuideManager::TriggerWorldGuide(int worldGuideType, TextView triggerPara1, TextView triggerPara2,
                                          Ref<Node> target, Function<void()> guideExecuteAction) {
    using namespace WorldGuideStartActionType;
    if (IsRunning) return;
    bool takesTarget = worldGuideType == SPIN_ITEM_GUIDE || worldGuideType == UPGRADE_COOKER_ITEM;
    // The lowest fitting id wins, whatever the map's order: of 300 and 200, 200 starts.
    std::optional<int> first;
    for (const auto& [id, row] : WorldGuideConfigManager::Instance().GuideSteps) {
        bool fits = takesTarget ? row.ActionParm1.View() == triggerPara1 && row.ActionParm2.View() == triggerPara2
                                : worldGuideType == SPIN_BET && ToText(row.ActionParm4) == triggerPara1;
        if (row.ActionType == worldGuideType && fits) first = std::min(id, first.value_or(id));
    }
    if (!first || !StartGuide(*first, false) || !takesTarget) return;
    // This is early enough, since OnStepBegan waits for the end of the frame before anything reads
    // the target.
    TransformForGuide = target;
    GuideExecuteActions.push_back(guideExecuteAction);
}

bool WorldGuideManager::CheckResume() {
    for (const auto& [key, isReached] : GetStorage<StorageCook>().WorldGuideResumeData) {
        std::optional<int> id = ParseInt(key);
        if (!id) continue;
        // The first saved id that the table knows decides. It is to repeat, because the chain may
        // already be saved as done.
        if (WorldGuideConfigManager::Instance().GuideSteps.contains(*id)) return StartGuide(*id, true);
        DebugUtil::LogError("resume world guide error: guide[{0}] not found config", *id);
    }
    return false;
}

// --- running and ending ----------------------------------------------------------------------------------------------

void WorldGuideManager::OnTouchMaskEvent(GameGuideTouchMaskEnum result) {
    // Taps before Say has run are ignored. After it, a step with an arrow needs a tap within the
    // hole, while one without takes any event of the mask.
    if (canResponse && (result == GameGuideTouchMaskEnum::Within || !step.HasArrow)) isStepFinished = true;
}

void WorldGuideManager::Update() {
    if (!IsRunning) return;
    bool isSeen = widgets.mask->IsShow() || widgets.arrow->IsShow() || Speaker().IsShow();
    secondsUnseen = isSeen ? 0 : secondsUnseen + Engine::Current().clock.frameTime;
    if (secondsUnseen > LongestUnseenStepSeconds) {
        DebugUtil::LogWarning("引导非正常结束 : {0}", step.Id);
        return OnGuideEnded();
    }
    if (!isStepFinished) return;
    Guarded("the end of a guide's step", [this] { DoStepEndCallback(); });
    HideWidgets();
    TransformForGuide = nullptr;
    // The step's end may itself have ended the chain, and then there is no next step.
    if (IsRunning) StartSubStep(step.NextId);
}

void WorldGuideManager::HideWidgets() {
    if (!guideTouch) return;
    widgets.Hide();
    outerSpeaker->Hide();
    guideTouch->SetActive(false);
}

void WorldGuideManager::OnGuideEnded() {
    if (!IsRunning) return;
    // Saving comes before Clean, which sets originGuideId to -1.
    GetStorage<StorageCook>().WorldGuideData.Set(ToText(originGuideId), true);
    GetStorage<StorageCook>().WorldGuideResumeData.Remove(ToText(originGuideId));
    Clean();
    // The member is emptied before the call, so an action can start another chain and leave a new
    // end action there.
    std::exchange(WorldGuideEndActions, {})();
}

void WorldGuideManager::Clean() {
    IsRunning = false;
    HideWidgets();
    originGuideId = -1;
    TransformForGuide = nullptr;
    GuideExecuteActions.clear();
    beginning.Stop();
}

}  // namespace home
