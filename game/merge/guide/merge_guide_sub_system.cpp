/*
 * Steps are rows of the guide table, and at most one is current. Trigger finds the row that is
 * due, copies it into current and starts showGuide, which waits for the registered target and then
 * opens the window. FinishCurrent closes the step first and records it afterwards, in the save or
 * in memory, and the recording itself triggers what follows. Once IsOver holds, isFinished says
 * yes to everything and Trigger starts nothing. The gates change only when a step shows, on a
 * skip, or in ForgetRun.
 */
#include "game/merge/guide/merge_guide_sub_system.h"

#include "engine/ui/pointer.h"
#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"
#include "game/guide/teaching.h"
#include "game/merge/common/routine_manager.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/guide/merge_guide_portrait_controller.h"
#include "game/merge/tables/table_holders.h"

namespace merge {

constexpr float PauseBeforeStep = 0.3f;
// As an autoGuideid it names no step: the rewards are looked at instead.
constexpr TextView RewardCheckId = "GUIDE_220";

static const List<MergeGuide>& GuideRows() { return GlobalConfigManager::Instance().GetTableGuides(); }
static const MergeGuide* StepNamed(const Text& guideId) {
    return FirstRowOf(GuideRows(), &MergeGuide::guideId, guideId);
}
// Used as a set: each id is stored under itself.
static SavedMap<Text, Text>& SavedSteps() { return MergeHome().Guide.GuideFinished; }

// By id. Without a parameter, all of that position.
static List<const MergeGuide*> StepsOf(MergeGuideTrigger position, TextView param = {}) {
    List<const MergeGuide*> steps;
    for (const MergeGuide& step : GuideRows())
        if (step.triggerPosition == int(position) && (param.empty() || step.triggerParam == param))
            steps.push_back(&step);
    // The table may be in another order, and findMatchConfig takes the first fit, so the lowest id
    // wins.
    std::ranges::sort(steps, {}, &MergeGuide::id);
    return steps;
}

bool MergeGuideSubSystem::IsOver() { return MergeHome().IsCompleteAllGuide || Teaching::Instance().IsOff; }

void MergeGuideSubSystem::ForgetRun() {
    CloseCurrent();
    // These ids are in no save, so without this they would count as finished under the next record
    // too.
    finishedInThisRun.clear();
    targets.clear();
    gates = {};
}

// --- what is finished, and what is due -------------------------------------------------------------------------------

bool MergeGuideSubSystem::isFinished(const Text& guideId) const {
    return IsOver() || (!guideId.IsEmpty() && (finishedInThisRun.Contains(guideId) || SavedSteps().contains(guideId)));
}

// With preFinish, step 7 waits for row 6. If no row has that id, nothing holds the step back.
bool MergeGuideSubSystem::IsRowBeforeFinished(const MergeGuide& step) const {
    const MergeGuide* before =
        step.preFinish && step.id > 1 ? FirstRowOf(GuideRows(), &MergeGuide::id, step.id - 1) : nullptr;
    return !before || isFinished(before->guideId);
}

// A position without steps counts as finished, since all_of is true for an empty list.
bool MergeGuideSubSystem::isFinished(MergeGuideTrigger position, TextView param) const {
    return std::ranges::all_of(StepsOf(position, param), [&](const MergeGuide* step) {
        return IsRowBeforeFinished(*step) && isFinished(step->guideId);
    });
}

bool MergeGuideSubSystem::IsReady(const MergeGuide& step) const {
    return (step.preGuideId.IsEmpty() || isFinished(step.preGuideId)) && !isFinished(step.guideId);
}

// Here an empty param fits only steps that have no triggerParam, although StepsOf then returns all
// of the position.
const MergeGuide* MergeGuideSubSystem::findMatchConfig(MergeGuideTrigger position, TextView param) const {
    for (const MergeGuide* step : StepsOf(position, param))
        if (step->triggerParam == param && IsRowBeforeFinished(*step) && IsReady(*step)) return step;
    return nullptr;
}

List<Text> MergeGuideSubSystem::GetActionParams(MergeGuideTrigger position) const {
    List<Text> params;
    for (const MergeGuide* step : StepsOf(position))
        if (!step->finishParam.IsEmpty() && IsReady(*step)) params.push_back(step->finishParam);
    return params;
}

// --- showing ---------------------------------------------------------------------------------------------------------

bool MergeGuideSubSystem::Trigger(MergeGuideTrigger position, TextView param) {
    if (IsOver()) return false;
    // The current step is asked about again: if it is visible nothing restarts, if it was hidden
    // it is shown anew.
    if (current && current->triggerPosition == int(position) && (param.empty() || current->triggerParam == param))
        return !isHideGuide || TriggerCurrent();
    const MergeGuide* due = findMatchConfig(position, param);
    // Only a higher priority displaces the current step: 6 replaces 5, another 5 doesn't. The
    // displaced step isn't recorded as finished, so it can come due again.
    return due && (!current || due->priority > current->priority) && Trigger(due);
}

bool MergeGuideSubSystem::Trigger(const MergeGuide* config) {
    if (IsOver() || !config) return false;
    // TriggerCurrent passes the address of current itself, so a full copy is made before current
    // is assigned.
    current = MergeGuide(*config);
    isHideGuide = false;
    DebugUtil::Log("Begin GuideId:{0}", current->guideId);
    showing.Stop();
    // The routine gets a copy of its own, because current may be reset or replaced while it waits.
    showing = KD4::RoutineManager::Execute(showGuide(*current));
    return true;
}

bool MergeGuideSubSystem::TriggerCurrent() { return current && Trigger(&*current); }

bool MergeGuideSubSystem::DebugTrigger(int id) { return Trigger(FirstRowOf(GuideRows(), &MergeGuide::id, id)); }

Routine MergeGuideSubSystem::showGuide(MergeGuide step) {
    // Whoever has started the step may name its target afterwards.
    co_await NextFrame();
    // Asked again until it holds, so a target may be registered late, replaced, or still inactive.
    // Touches stay free during this wait.
    co_await Until([&] {
        Ref<Node> target = GetTarget(MergeGuideTargetType(step.targetType));
        return target && target->IsActiveInHierarchy();
    });
    if (!step.isImmedShow) {
        // The lock lives only in this block, so it is gone before the window opens.
        TouchLock lock(this);
        co_await Seconds(PauseBeforeStep);
    }
    // Set only now: while a step waits for its target, the gates of the one before still hold.
    gates = {step.canBackHome, step.canProduct, !step.maskEnterGame};
    MergeGuidePortraitController::Open(step);
}

// Both are needed: the step may still be waiting in the routine, or its window may be open
// already.
void MergeGuideSubSystem::StopShowing() {
    showing.Stop();
    MergeGuidePortraitController::Close();
}

void MergeGuideSubSystem::HideCurrent() {
    // A second call finds the flag set and does nothing. Trigger and CloseCurrent clear it.
    if (!std::exchange(isHideGuide, true)) StopShowing();
}

void MergeGuideSubSystem::CloseCurrent() {
    current.reset();
    isHideGuide = false;
    StopShowing();
}

void MergeGuideSubSystem::RegisterTarget(MergeGuideTargetType type, Ref<Node> target,
                                         const List<Ref<Node>>& moveToTargets) {
    if (!IsOver()) targets[type] = {target, moveToTargets};
}

// --- finishing -------------------------------------------------------------------------------------------------------

void MergeGuideSubSystem::FinishCurrent(MergeGuideTargetType sourceTarget, TextView finishParam, bool isSkip) {
    if (!Current() || (sourceTarget != MergeGuideTargetType::None && !IsTargetTypeGuide(sourceTarget))) return;
    // A mismatch counts only if both sides name a parameter; if either is empty, the step
    // finishes.
    if (!finishParam.empty() && !current->finishParam.IsEmpty() && current->finishParam != finishParam) return;
    // CloseCurrent resets current, so the row is copied first. Closing must come before
    // setFinished, which may start the next step; in the other order that one would be closed at
    // once.
    MergeGuide step = *current;
    CloseCurrent();
    setFinished(step);
    if (isSkip) Skip(step);
}

void MergeGuideSubSystem::Skip(const MergeGuide& step) {
    for (const Text& name : step.skipGuides)
        for (const MergeGuide& other : GuideRows()) {
            if (other.guideId != name) continue;
            // Recording the finished step may just have started one of those to be skipped.
            if (current && current->id == other.id) CloseCurrent();
            setFinished(other);
        }
    // A follow-up started above sets its own gates a frame later at the earliest, so this doesn't
    // undo them.
    gates = {};
}

void MergeGuideSubSystem::setFinished(const MergeGuide& step) {
    DebugUtil::Log("{0} finish guide id = {1}.", "MergeGuideSubSystem", step.guideId);
    // From here on IsOver holds, so the triggers below start nothing.
    if (step.completeAllGuide) MergeHome().IsCompleteAllGuide = true;
    // Not both: another player's save may take the place of this one.
    step.saveFlag ? IterationSave(step) : finishedInThisRun.push_back(step.guideId);
    // Comes after the recording, since steps that name this one in preGuideId are ready only then.
    Trigger(MergeGuideTrigger::GuideEnd, step.guideId);
    if (step.autoGuideid == RewardCheckId)
        MergeGuideLogic::Instance().CheckGetReward();
    else if (!step.autoGuideid.IsEmpty())
        Trigger(StepNamed(step.autoGuideid));
}

// With all that it implies. One that is saved already isn't followed, so circles end.
void MergeGuideSubSystem::IterationSave(const MergeGuide& step) {
    // Saved before the loop: if A and B name each other, A is saved, then B, and B finds A saved
    // and stops.
    SavedSteps().Set(step.guideId, step.guideId);
    for (const Text& name : step.saveGuideIds)
        if (const MergeGuide* implied = StepNamed(name); implied && !SavedSteps().contains(name))
            IterationSave(*implied);
}

void MergeGuideSubSystem::SaveStorage(MergeGuideTrigger trigger) {
    // Only a step without a triggerParam can be found here.
    if (const MergeGuide* due = findMatchConfig(trigger, {})) IterationSave(*due);
}

void MergeGuideSubSystem::SaveCurrentStorage() {
    if (current) IterationSave(*current);
}

}  // namespace merge
