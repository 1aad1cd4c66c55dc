// Looks at the board, the rewards and the tasks, and tells the guide which step may be due and what it points at. A
// check whose steps are all finished does nothing, and so does one that doesn't find what it needs.
#pragma once

#include "game/core/singletons.h"

namespace merge {

class MergeBoardItem;

class MergeGuideLogic : public Singleton<MergeGuideLogic> {
public:
    // --- cells ---
    // The pair whose id, or the id after it, is the step's finish parameter.
    void CheckMergeGuide();
    void CheckProductFinish();
    void CheckTriggerProduct();
    void CheckChoseItemGuide();
    void CheckChoseBoxGuide();
    // The cooling producer that is cheapest to hurry.
    void ChoseCdProduct();
    // Only a tap mark on an item, without a step.
    void ProductBuildLogic();
    void PowerLogic();

    // --- buttons ---
    void CheckGetReward();
    void CheckTaskDecoFinish();
    void CheckTaskNeedItem();
    void CheckBackHome();
    void CheckTriggerBackHome();
    void CheckLevelUp();
    // The store, then the bag.
    void CheckUnLockModule();
    // True when they have unlocked.
    bool CheckUnLockDailyTask();

private:
    int guideGridIndex = -1;  // where the step of the producer last pointed
    bool isRegisterChoseBox = false;
    Ref<MergeBoardItem> cdGridItem;
};

}  // namespace merge
