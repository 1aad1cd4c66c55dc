// The small parts of the merge main window.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "game/merge/tables/merge_rows.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/tips/tip_window.h"

namespace merge {

// One item that the order asks for.
class MergeTaskCell : public Component {
    COMPONENT(MergeTaskCell)
public:
    void Init(int itemId, int entry, bool isFinished);
    // Its item has arrived.
    void Refrsh();

    int ItemId() const { return itemId; }
    int Index() const { return index; }  // within its task
    bool IsFinished() const { return view.finishMark->IsActive(); }
    Ref<Node> IconTrans() const { return view.icon.node; }

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Activities/Merge*/BubbleGroupCell")
        Bound<Animator> animator{this, ""};
        Bound<Node> finishedBed{this, "Done"};
        Bound<Image> icon{this, "Icon"};
        Bound<Node> finishMark{this, "CheckImage"};
    };

    void ShowFinished(bool isFinished);

    Parts view;
    int itemId = 0, index = 0;
};

// One of the five boxes on the bar: a task's reward, which a tap tells.
class MergeBoxItem : public Component {
    COMPONENT(MergeBoxItem)
public:
    // Without a task the box is hidden.
    void Refresh(const MergeTask* taskConfig);
    void Created() override;

private:
    void OnTap();

    int taskId = 0;
};

// A box leaves the bar and opens in the middle of the screen.
class MergeBoxAnimation : public Component {
    COMPONENT(MergeBoxAnimation)
public:
    // From the place 1 to 5. `openReward` runs at the moment that it bursts.
    void OpenBox(int index, const MergeTask& taskConfig, Function<void()> openReward);
    // What it holds shows now, unless it has already.
    void Burst() { std::exchange(openReward, {})(); }
    void Hide() { node->SetActive(false); }

private:
    Function<void()> openReward;
};

class MergeCoinNum : public ResBar {
    COMPONENT(MergeCoinNum)
public:
    void Created() override;

private:
    int CurrentCount() const override;
};

// What a box holds, in a balloon below it.
class MergeTipBoxController : public TipBoxWindow {
    COMPONENT(MergeTipBoxController)
public:
    static void Open(const List<UIItemData>& rewards, Ref<Node> target);
    static void Open(Ref<Sprite> buildingIcon, Ref<Node> target);

private:
    static Ref<MergeTipBoxController> OpenAt(TextView name, Ref<Node> target);
    void PrivateAwake() override;
};

// A button that does one thing while it is locked, and another while it is not.
class MergeMainLockButton : public Component {
    COMPONENT(MergeMainLockButton)
public:
    Function<void()> ClickAction, LockClickAction;

    void SetIsLocked(bool locked, bool force = false);
    bool GetIsLocked() const { return isLocked; }
    // It is told at once, and after each change.
    void SetLockViewHandle(Function<void(bool isLocked)> handler);

    void Fields(FieldList& f) override { f("isLocked", isLocked); }
    void Created() override;

private:
    bool isLocked = false;
    Function<void(bool)> switchViewAction;
};

}  // namespace merge
