// Starts the guides that point the player to a button. It keeps their targets, but starts none yet.
#pragma once

#include "engine/base/map.h"
#include "engine/scene/node.h"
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
    bool IsShowingGuide(TextView /*guideId*/) const { return false; }
    bool IsShowingGuide() const { return false; }
    // True when a guide has begun.
    bool Trigger(GuideTrigger /*position*/, TextView /*param*/) { return false; }
    // The player has used what a guide may have pointed at.
    void FinishCurrent(GuideTargetType /*sourceTarget*/) {}
    // While no guide starts, none is waited for.
    bool IsFinished(TextView /*guideId*/, bool /*checkSave*/) const { return true; }
    // Saves that guide as finished.
    void ForceFinish(TextView /*stepId*/) {}
    // Takes up a guide that was running when the game last ended.
    void TryRestoreFromLastLogin() {}

    // Names what a guide may point at.
    void RegisterTarget(GuideTargetType targetType, Ref<Node> target, TextView targetParam = {}) {
        targets[targetType][KeyOf(targetParam)] = target;
    }
    // None unless it is registered and still there.
    Ref<Node> GetTarget(GuideTargetType targetType, TextView param) { return targets[targetType].Get(KeyOf(param)); }

private:
    static TextView KeyOf(TextView param) { return param.empty() ? "Empty" : param; }

    Map<GuideTargetType, Map<Text, Ref<Node>>> targets;
};

}  // namespace guide
