// The window in which the merge game is played, over the home screen: the board, the order, the bar of five boxes, the
// tickets, and the bar that tells of the selected item.
#pragma once

#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/shared/event_window.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/screens/main_widgets.h"
#include "game/ui/bars/res_bar_host.h"

namespace merge {

class MergeMainBalloon;

struct MergeMainView : View {
    VIEW(MergeMainView, "Prefabs/UI/Activities/Merge*/FoodDeliveryMain")
    Bound<Node> top{this, "Root/TopGroup"};
    Bound<Node> tickets{top, "EnergyNum"};
    Bound<Label> timer{top, "TimerGroup/__TimerText"};
    Bound<Slider> slider{top, "SliderGroup/Slider"};
    Bound<Node> boxes{top, "SliderGroup/BoxGroup"};
    Bound<Button> help{top, "HelpButton"};
    Bound<Button> close{top, "CloseButton"};

    Bound<Node> left{this, "Root/LeftGroup"};
    Bound<Node> person{left, "Person"};
    Bound<Animator> npc{person, "NPC"};
    Bound<Node> bubbles{left, "BubbleGroup"};
    Bound<Node> taskList{left, "TaskList"};
    Bound<Node> bagButton{left, "Buttons/BagButton"};
    Bound<Node> rewardButton{left, "Buttons/RewardButton"};
    Bound<Image> rewardIcon{rewardButton, "Icon"};
    Bound<Label> rewardCount{rewardButton, "Badge/Text"};
    Bound<Node> storeButton{left, "Buttons/StoreButton"};
    Bound<Node> taskButton{left, "Buttons/TaskButton"};

    Bound<Node> clickTips{this, "Root/ClickTips"};
    Bound<Node> guideMask{this, "Root/GuideMask"};
    Nested<MergeBoardView> board{this, "Root/Board"};
    Bound<Animator> machine{this, "Root/Board/Main/EnergyGroup"};
    Bound<LocalizeTextMeshUi> cost{machine, "EnergyNum/BgImage/__NumberText"};
    Bound<Node> balloon{this, "Root/Balloon"};
    Bound<Node> boxAnimator{this, "BoxAnimator"};
};

class MergeMainController : public events::EventWindow, public IResBarHost {
    COMPONENT(MergeMainController)
public:
    // The first time in an event the help comes first, and opens it when it closes.
    static void Open();
    // None unless it is open.
    static Ref<MergeMainController> Instance() { return events::OpenedWindow<MergeMainController>(); }
    // Where its character stands; none while it is closed.
    static Ref<Node> NPCTrans() { return Instance() ? Instance()->view.person : Ref<Node>(); }

    Ref<MergeBoard> Board() const { return board; }
    Ref<MergeBoxAnimation> BoxAnimation() const { return boxAnimation; }
    Ref<Node> BoxTrans() const { return view.machine.node; }
    Ref<Node> rewardBtnTrans() const { return view.rewardButton; }
    Ref<Node> taskTrans() const { return view.taskButton; }
    bool RewardItemIsShow() const { return view.rewardButton->IsActiveInHierarchy(); }

    // The first that still waits for this item; none while the order isn't shown.
    Ref<MergeTaskCell> GetTargetCell(int itemId) const;
    bool CurTaskComplete() const;
    // 1 to 5: the box of the task that has just been completed.
    static int GetCurrentTaskBoxIndex();

    void RefreshCost();
    void PlayMachine() { view.machine->Play("works"); }
    // The guide to the machine, once nothing else leads or holds the player.
    void TryShowGuide();
    void SetGuideMaskActive(bool active) { view.guideMask->SetActive(active); }

    bool OnBack() override;
    void Enabled() override;

    ResHostUI HostKind() const override { return ResHostUI::MergeMainUI; }
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }

private:
    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    void BindSideButtons();
    void Listen();

    void InitMergeTask(float delay);
    void RefreshMergeTaskBox();
    void RefreshSideButtons();
    void RefreshRewards();

    void OnHelpClick();
    void OnClickRewardBtn();
    void OnClickBagBtn();
    void OnClickTaskBtn();
    void OnMergeBoardPointerUp(const BaseEvent& event);

    MergeMainView view;
    Ref<MergeBoard> board;
    Ref<MergeBoxAnimation> boxAnimation;
    Ref<MergeCoinNum> tickets;
    Ref<MergeMainBalloon> balloon;
    List<Ref<MergeTaskCell>> taskCells;
    Tween bubbleDelay;
    Colour defaultColor;
    std::optional<double> clickRewardsTime;
};

}  // namespace merge
