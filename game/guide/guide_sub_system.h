// The guides of the table "guide": each points the player to something at home, and the touch on it goes through. A
// feature names its elements, and tells what happens:
//
//     guides.RegisterTarget(GuideTargetType::MainPlay, view.play.node);
//     guides.Trigger(GuideTrigger::UnlockNode, ToText(nodeId));
//     guides.FinishCurrent(GuideTargetType::MainPlay);
//
// A guide waits for its first target, and for the keys that it costs, shows, and its end may start the next. None is
// taken up again after a restart.
#pragma once

#include "engine/base/map.h"
#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "game/config/tables/story_tables.h"
#include "game/core/sub_system.h"

namespace guide {

// clang-format off
enum class GuideTargetType {
    None, NodeBubble, MainPlay, ItemSelectConfirm, NodeBuy, ItemSelectCell, NodeLongPress, CookingUpgradeTab,
    CookingUpgradeCell, CookingUpgradeOk, CookingUpgradeFinishOk, SummerDayShop, SummerDayClaimReward,
    HalloweenPreviewButton, HalloweenPreviewBackButton, NewWorldToggle, StartCookingButton, ViewAllAreas, GotoWorld,
    DecorationShop, FoodAdventureDiceButton, MergeButton, ContinuousPassButton, RedGem
};
// clang-format on
enum class GuideTrigger { StoryEnd = 1, GuideEnd, BackHomeFromCooking, FirstOpenUI, WorldNewAreaUnlock, UnlockNode };

class GuideSubSystem : public GlobalSystem<GuideSubSystem> {
public:
    enum class ActionTrigger { CookingDirectly = 1 };

    // Starts the unfinished row of the lowest id that fits; an empty parameter fits all. True when a guide has begun.
    bool Trigger(GuideTrigger position, TextView param);
    // That row, finished or not.
    bool DebugTrigger(int guideId);
    // The player has used what a guide may have pointed at; None stands for anything.
    void FinishCurrent(GuideTargetType sourceTarget);
    // Nothing is saved, nothing follows.
    void CancelCurrent();
    // Saves that guide as finished.
    void ForceFinish(TextView stepId);

    // In this run, or in the save.
    bool IsFinished(TextView guideId) const;
    // Also while it waits for its target.
    bool IsShowingGuide(TextView guideId) const { return currentConfig && currentConfig->guideId == guideId; }
    bool PointsAt(GuideTargetType type) const {
        return currentConfig && currentConfig->targetTypes.Contains(int(type));
    }
    // Its window holds the player.
    bool IsShowingGuide() const;

    // Names what a guide may point at.
    void RegisterTarget(GuideTargetType targetType, Ref<Node> target, TextView targetParam = {}) {
        targets[targetType][KeyOf(targetParam)] = target;
    }
    // None unless it is registered and still there.
    Ref<Node> GetTarget(GuideTargetType targetType, TextView param) { return targets[targetType].Get(KeyOf(param)); }
    // Those of a row, in its order; each may be none.
    List<Ref<Node>> TargetsOf(const TableGuide& row);

private:
    static TextView KeyOf(TextView param) { return param.empty() ? "Empty" : param; }

    const List<TableGuide>& Rows();
    const TableGuide* findMatchConfig(GuideTrigger position, TextView param);
    bool trigger(const TableGuide* row);
    Routine showGuide();
    void setFinished(const TableGuide& row);

    List<TableGuide> configList;  // by id
    const TableGuide* currentConfig = nullptr;
    List<Text> cacheGuideFinished;
    RunningRoutine showing;
    Map<GuideTargetType, Map<Text, Ref<Node>>> targets;
};

}  // namespace guide
