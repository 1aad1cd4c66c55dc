// What one occupied cell shows: its item, and the crate, net, bubble or clock that goes with it. The board moves its
// node; its own motions play on the picture, so the two never get in each other's way.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/shapes.h"
#include "game/merge/model/merge_manager.h"

namespace merge {

struct MergeBoardItemView : View {
    VIEW(MergeBoardItemView, "Prefabs/UI/Activities/Merge*/Item1")
    Bound<Animator> animator{this, ""};
    Bound<Node> producerBed{this, "ProducerBed"};
    Bound<Node> lockBed{this, "LockBed"};
    Bound<Node> partner{this, "vfx_merge"};
    Bound<Node> hint{this, "vfx_BG_Hint"};
    Bound<Node> power{this, "Power"};
    Bound<Image> icon{this, "Icon"};
    Bound<Node> lock{this, "Lock"};
    Bound<Animator> bubble{this, "bubble"};
    Bound<Animator> box{this, "box"};
    Bound<Node> energy{this, "Energy"};
    Bound<Node> task{this, "Task"};
    Bound<Node> dailyTask{this, "DailyTask"};
    Bound<Node> orderTask{this, "OrderTask"};
    Bound<Animator> clock{this, "Time"};
    Bound<Ring> clockMask{this, "TimeMask"};
    Bound<Node> output{this, "vfx_Output"};
    Bound<Node> tap{this, "StyleTip"};
    Bound<Node> openTips{this, "OpenTips"};
    Bound<Node> ring{this, "vfx_Ring_001"};
    Bound<Node> smoke{this, "vfx_Smoke"};
    Bound<Node> sparks{this, "vfx_Sparks"};
};

class MergeBoardItem : public Component {
    COMPONENT(MergeBoardItem)
public:
    int id = MergeManager::NoItem, index = -1;
    MergeItemStatus state = MergeItemStatus::box;

    // Once the three above are set.
    void UpdateData();
    // Bubble, clock and what waits in a producer.
    void RefreshAllStatus();
    bool IsInProductCD() const { return Cooling().seconds > 0; }
    Ref<Node> IconTrans() const { return view.icon.node; }

    void SetTaskStatus(bool on) { view.task->SetActive(on); }
    void SetDailyTaskStatus(bool on) { view.dailyTask->SetActive(on); }
    void SetOrderTaskStatus(bool on) { view.orderTask->SetActive(on); }
    void SetMergeStatus(bool on) { view.partner->SetActive(on); }
    void SetTapImageActive(bool on) { view.tap->SetActive(on); }
    // While its copy flies to the order.
    void SetAway(bool isAway);

    // "Normal", "hint", "click", "lifted", "object_shake", "object_appear", "Lock_Open" or "small".
    void PlayAnimator(TextView name);
    void PlayBubbleAnimtion(TextView name);
    void PlayHintEffect();
    void PlayMergeEffect();
    void PlayBoxBreakAnimtor();
    void PlaySpeedUpAnimator();
    void OnSellItem() { PlayAnimator("small"); }
    // Between two points of the board.
    void DoProductTween(Vec2 start, Vec2 target, Function<void()> landed);
    // A wave from there pushes it.
    void DoTimeSpeedUpTween(Vec2 from);

    // A resource or a booster is used up; all else stays.
    void DoUseItem();
    // Into two of the level below, a moment later.
    void SpliteItem();

    void Created() override;
    void Disabled() override;

private:
    void InitStatus();
    void RefreshCdStatus();
    void RefreshBubbleStatus();
    WaitLeft Cooling() const;

    MergeBoardItemView view;
};

// The frame around the selected cell; grey for an item that merges no further.
class FocusLogic : public Component {
    COMPONENT(FocusLogic)
public:
    // The machine gets none.
    void Focus(Vec2 position, int index, bool isMax);
    void Hide() { node->SetActive(false); }
};

}  // namespace merge
