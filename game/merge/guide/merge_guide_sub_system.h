// The merge game's tutorial: rows of its table "mergeguide". The game tells what happens, names what a step may point
// at, and reports what the player has done:
//
//     MergeGuides().RegisterTarget(MergeGuideTargetType::BoxOpen, button);
//     MergeGuides().Trigger(MergeGuideTrigger::BoxOpen);
//     MergeGuides().FinishCurrent(MergeGuideTargetType::BoxOpen);
//
// A step waits for its target, then shows. Once the tutorial is complete, or teaching is off, all counts as finished.
#pragma once

#include "game/core/sub_system.h"
#include "game/merge/tables/merge_rows.h"

namespace merge {

// clang-format off
enum class MergeGuideTrigger {
    GuideEnd = 1, BackHome, EnterMerge, DecoFinish = 5, MergeFinish, ProductFinish, TaskFinish, TaskDecoFinish, DecoSelect,
    LevelUp = 12, GetReward, ChoseItem, BoxOpen, TouchLevelUp, ChoseBox, ClickBackButton, BoxSpeedUp, ClickTaskNeedItem,
    CloseItemInfo, CheckLevelUp = 50, ChoseCdProduct = 100, CdProductSpeedUp, UnLockStore = 120, BuySmallPig,
    UnLockPackage = 125, UnLockDailyTask = 130, ClickDailyTask
};
enum class MergeGuideTargetType {
    None, Deco1, EnterGame, DecoSelect, BuyNode, MergeItem, DecoCoinRes, ProductBuild, Task, TaskCommit,
    LevelUp = 12, GetReward, ChoseItem, BoxOpen, TouchLevelUp, ChoseBox, ClickBackButton, BoxSpeedUp, ClickTaskNeedItem,
    CloseItemInfo, ChoseCdProduct = 100, CdProductSpeedUp, UnLockStore = 120, BuySmallPig, UnLockPackage = 125,
    UnLockDailyTask = 130, ClickDailyTask
};
// clang-format on

class MergeGuideSubSystem : public GlobalSystem<MergeGuideSubSystem> {
public:
    // Starts the first step of that position that is due, unless one of at least its priority runs. True when such a
    // step is the current one afterwards; a hidden one shows again.
    bool Trigger(MergeGuideTrigger position, TextView param = {});
    bool Trigger(const MergeGuide* config);
    // Anew, over the targets as they are now.
    bool TriggerCurrent();
    bool DebugTrigger(int id);
    // It stays the current one.
    void HideCurrent();
    // Without finishing it.
    void CloseCurrent();

    // Unless the step points at something else, or waits for another parameter. None and an empty text fit all.
    void FinishCurrent(MergeGuideTargetType sourceTarget = MergeGuideTargetType::None, TextView finishParam = {},
                       bool isSkip = false);
    // Saved as finished, and nothing else: the step that is due at that position; the current one.
    void SaveStorage(MergeGuideTrigger trigger);
    void SaveCurrentStorage();

    bool isFinished(MergeGuideTrigger position, TextView param = {}) const;
    bool isFinished(const Text& guideId) const;
    // Also while it is hidden, or waits.
    bool IsShowingGuide() const { return Current(); }
    bool IsTargetTypeGuide(MergeGuideTargetType type) const { return Current() && current->targetType == int(type); }
    bool IsTargetParams(TextView param) const { return Current() && current->triggerParam == param; }
    bool IsActionParams(TextView param) const { return !param.empty() && GetActionParams() == param; }
    Text GetActionParams() const { return Current() ? current->finishParam : Text(); }
    // Of the steps that are ready at that position.
    List<Text> GetActionParams(MergeGuideTrigger position) const;
    bool ShieldDecoClose() const { return Current() && current->shieldDecoClose; }
    bool AutoChoose() const { return Current() && current->autoChose; }
    // As the last step that showed has left them.
    bool CanProduct() const { return IsOver() || gates.canProduct; }
    bool CanBackHome() const { return IsOver() || gates.canBackHome; }
    bool CanEnterGame() const { return IsOver() || gates.canEnterGame; }

    // The hand goes from the target to those that it is to move to.
    void RegisterTarget(MergeGuideTargetType type, Ref<Node> target, const List<Ref<Node>>& moveToTargets = {});
    void ClearTarget(MergeGuideTargetType type) { targets.erase(type); }
    Ref<Node> GetTarget(MergeGuideTargetType type) const { return IsOver() ? nullptr : targets.Get(type).node; }
    List<Ref<Node>> GetMoveTarget(MergeGuideTargetType type) const { return targets.Get(type).movesTo; }

    // Another event has begun, whose guide starts from its own record.
    void ForgetRun();

private:
    struct Target {
        Ref<Node> node;
        List<Ref<Node>> movesTo;
    };
    struct Gates {
        bool canBackHome = true, canProduct = true, canEnterGame = true;
    };

    static bool IsOver();
    bool Current() const { return current && !IsOver(); }
    bool IsRowBeforeFinished(const MergeGuide& step) const;
    bool IsReady(const MergeGuide& step) const;
    const MergeGuide* findMatchConfig(MergeGuideTrigger position, TextView param) const;
    Routine showGuide(MergeGuide step);
    void StopShowing();
    void setFinished(const MergeGuide& step);
    void Skip(const MergeGuide& step);
    static void IterationSave(const MergeGuide& step);

    std::optional<MergeGuide> current;
    bool isHideGuide = false;
    Gates gates;
    List<Text> finishedInThisRun;
    Map<MergeGuideTargetType, Target> targets;
    RunningRoutine showing;
};

inline MergeGuideSubSystem& MergeGuides() { return MergeGuideSubSystem::Instance(); }

}  // namespace merge
