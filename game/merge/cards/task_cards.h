// One task or order as a card: what it wants, how much of that the board has, and the button that hands it in.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

class MergeTaskTipsController;

// One wanted item. A tap explains it.
class MergeTaskTipsGoods : public Component {
    COMPONENT(MergeTaskTipsGoods)
public:
    int id = 0;

    void Show(int itemId);
    void SetCount(int have, int need);

    void Created() override;
};

class MergeTaskTipsItem : public Component {
    COMPONENT(MergeTaskTipsItem)
public:
    Text OnlyId;
    int TableTaskId = -1;
    bool IsOrder = false;
    bool CanTouchComplete = false;
    bool IsComplteTask = false, IsComplteSubTask = false;  // all of its demands are met; at least one is

    void Init(const Text& onlyId);
    // Two places that want the same item share what the board has of it. A card whose task is gone stays as it is.
    void RefreshView();
    void CheckTaskGuide();
    int GetFirstNeedItemId() const { return goods.front()->id; }
    // Where that item lands: its own place where it can, else the first with its id.
    Ref<Node> GoodsFor(int place, int itemId) const;
    Ref<Animator> Motion() const { return view.animator; }
    void SetArrowActive(bool active) { view.arrow->SetActive(active); }
    void RefreshDebugModule();

    void Created() override;
    void Enabled() override;

private:
    struct Parts : View {
        VIEW(Parts, "merge/task_card")
        Bound<Animator> animator{this, ""};
        Bound<Node> goods{this, "RewardList"};
        Bound<Label> reward{this, "StartGroup/Text"};
        Bound<Image> portrait{this, "Person/PortraitPuppet"};
        Bound<Button> complete{this, "Person/Button"};
        Bound<Node> timeIcon{this, "Person/TimeIcon"};
        Bound<Label> timeLeft{this, "TimeGroup/Text"};
        Bound<Button> remove{this, "DeleteButton"};
        Bound<Node> arrow{this, "Arrow"};
        Bound<Label> debugInfo{this, "DebugInfo"};
    };

    void InitHeadIcon(StorageTaskItem& task);
    void OnCompleteButton();
    void OnDelButton();

    Parts view;
    List<Ref<MergeTaskTipsGoods>> goods;
};

// How far the group of ten has come. It opens, and goes, with the last of them.
class MergeTaskCustomGift : public Component {
    COMPONENT(MergeTaskCustomGift)
public:
    bool IsFinish() const { return isFinish; }
    // `goOn` runs at once, or after the box has opened.
    void CheckCustomGiftAnim(Function<void()> goOn);

    void Created() override;
    void Enabled() override;

private:
    void UpdateTaskCount();
    void UpdateView();

    int curNum = 0;
    bool isFinish = false;
};

// Once the day's orders are used up: the time until the next, and the price of having them now.
class MergeOrderTaskRefreshUI : public Component {
    COMPONENT(MergeOrderTaskRefreshUI)
public:
    void Created() override;
    void Enabled() override;
};

}  // namespace merge
