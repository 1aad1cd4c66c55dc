/*
 * Runs the window of the merge game. Opening it builds the order, the board and the side buttons
 * once, and from then on events and taps call the refresh methods, which read the models again
 * instead of keeping copies. InitMergeTask rebuilds the cells of the current order, and
 * GetTargetCell and CurTaskComplete answer from that list. Items leave the reward queue for the
 * board and the board for the bag through BoardModel, and the selection is cleared with each move.
 * While something flies on the board, the back key, the reward button and the task button do
 * nothing.
 */
#include "game/merge/screens/merge_main_controller.h"

#include "engine/draw/atlas.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/deco/scene_root.h"
#include "game/events/shared/event_button.h"
#include "game/guide/guide_sub_system.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/cards/merge_task_tips_controller.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/event/entry_windows.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/screens/information_windows.h"
#include "game/merge/screens/merge_click_tips.h"
#include "game/merge/screens/merge_main_balloon.h"
#include "game/merge/screens/merge_package_controller.h"
#include "game/merge/screens/small_windows.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/ui_manager.h"

namespace merge {

// GetCurrentTaskBoxIndex and RefreshMergeTaskBox both divide by this, so the number of boxes under
// BoxGroup must agree with it.
constexpr int BoxesInRow = 5;
constexpr float FirstOrderDelay = 1.2f, BoxBarSeconds = 0.5f, BalloonCheckSeconds = 60;
constexpr int LastLevelWithRewardPause = 2;
constexpr double RewardPauseSeconds = 2;
constexpr Colour UnaffordableRed{1, 0x42 / 255.f, 0x42 / 255.f, 1};

using Unlock = UnlockManager::MergeUnlockType;

// --- opening and closing ---------------------------------------------------------------------------------------------

void MergeMainController::Open() {
    // A reference into the saved data, so the assignment below is what keeps the help from coming
    // first again.
    Saved<bool>& hasSeenHelp = Activity().GetStorageActivityData().IsFirstOpenHelp;
    if (!hasSeenHelp) {
        hasSeenHelp = true;
        return MergeHelpController::Open();
    }
    // The scene is hidden only if the window did open; OnCloseWindow shows it again.
    if (UIManager::OpenWindow<MergeMainController>(Activity().GetUIPath() + "/FoodDeliveryMain"))
        SceneRoot::Instance().Show(false);
}

// The order of these steps matters. The default colour is read before RefreshCost can turn the
// price red, and the boxes get their MergeBoxItem before InitMergeTask refreshes them.
// InitMergeTask runs while `board` is still empty and so passes over the side buttons, which have
// no locks yet; BindSideButtons refreshes them itself once the board stands.
void MergeMainController::PrivateAwake() {
    view.Bind(node);
    fadesOut = false;
    KD4ObjectPoolManager::Instance().InitPool();
    defaultColor = view.cost->GetColor();
    tickets = view.tickets->Add<MergeCoinNum>();
    for (Ref<Node> box : view.boxes->Children()) box->Add<MergeBoxItem>();
    boxAnimation = view.boxAnimator->Add<MergeBoxAnimation>();
    balloon = view.balloon->Add<MergeMainBalloon>();
    BindEvent(view.close, &MergeMainController::Close);
    BindEvent(view.help, &MergeMainController::OnHelpClick);

    InitMergeTask(FirstOrderDelay);
    board = view.board.node->Add<MergeBoard>();
    view.clickTips->Add<MergeClickTips>();
    BindSideButtons();
    Listen();
    RefreshCost();
    CountDown(Activity(), view.timer);
}

void MergeMainController::Listen() {
    Bus().AddEventListener(MergeEvent::MERGE_BOARD_POINTERUP, this, &MergeMainController::OnMergeBoardPointerUp);
    Bus().AddEventListener(MergeEvent::MERGE_REWARD_REFRESH, this, &MergeMainController::RefreshRewards);
    // The next order comes without the delay that the first one has.
    Bus().AddEventListener(EventEnum::TASK_COMPLETE_REFRESH, this, [this] { InitMergeTask(0); });
    // Price and colour are worked out afresh from the activity, so one handler serves all three
    // events.
    for (EventName change : {EventEnum::RefreshUI, EventEnum::RefreshMergeMainUI, EventEnum::CURRENCY_CHANGED})
        Bus().AddEventListener(change, this, &MergeMainController::RefreshCost);
    // The cells that it shows are no longer those of the save.
    EventManager::Instance().Subscribe<ProfileReplacedEvent>(this, [this] { Close(); });
}

void MergeMainController::Enabled() {
    EventWindow::Enabled();
    CallEvery(this, BalloonCheckSeconds, BalloonCheckSeconds, [this] { balloon->Check(); }, "balloon");
}

// It returns true in both cases: while something flies the key press is used up and the window
// stays.
bool MergeMainController::OnBack() {
    if (!board->IsFlying()) Close();
    return true;
}

void MergeMainController::OnCloseWindow(bool) {
    SceneRoot::Instance().Show(true);
    MergeGuides().CloseCurrent();
    // Only a guide that points at the machine is cancelled, since its target goes with this
    // window; others go on.
    if (GuideSubSystem::Instance().PointsAt(GuideTargetType::MergeButton)) GuideSubSystem::Instance().CancelCurrent();
    MergeResourceManager::Instance().CancelMergeResource();
    // When the event ends beneath them.
    MergeInfoView::CloseAllMergeInfo();
    UIManager::CloseWindow<MergePackageController>();
    UIManager::CloseWindow<MergeWarningController>();
    UIManager::CloseWindow<MergeInCreseLevelController>();
    UIManager::CloseWindow<MergeTipBoxController>();
    // A reward that has been given is shown, at home if need be.
    if (HomeScreen::Opened()) boxAnimation->Burst();
}

void MergeMainController::OnHelpClick() {
    MergeHelpController::Open();
    Close();
}

// --- the order -------------------------------------------------------------------------------------------------------

void MergeMainController::InitMergeTask(float delay) {
    // The bar and the boxes are refreshed before the early return below, so they are right even
    // when no order is left.
    RefreshMergeTaskBox();
    if (board) RefreshSideButtons();
    // A bubble still waiting from an earlier call would otherwise open beside the new one, by then
    // without its cells.
    bubbleDelay.Kill();
    // The list is emptied before the first cell is destroyed, so it holds no cell that is already
    // gone.
    for (Ref<MergeTaskCell> cell : std::exchange(taskCells, {})) cell->node->DestroyNow();
    for (Ref<Node> bubble : view.bubbles->Children()) bubble->SetActive(false);
    const StorageTaskItem* task = TaskModule().GetCurTaskStorage();
    if (!task) return;

    int count = task->ItemIds.size();
    // Two items take "Rewards", three "ThreeRewards", four "MoreRewards".
    Ref<Node> bubble = view.bubbles->Find(count < 3 ? "Rewards" : count == 3 ? "ThreeRewards" : "MoreRewards");
    for (int entry = 0; entry < count; ++entry) {
        int id = task->ItemIds[entry];
        // An id without a row gets no cell, but `entry` counts on, so later cells keep their own
        // place in FinishedState: if the second of three ids is unknown, the last cell still reads
        // index 2.
        if (!ItemRow(id)) {
            DebugUtil::LogError("物品id 配置错误  {0}", id);
            continue;
        }
        Ref cell =
            events::CreateFrom<MergeTaskCell>(Activity().GetResFolder() + "/BubbleGroupCell", bubble->Find("Row"));
        cell->Init(id, entry, task->FinishedState[entry]);
        taskCells.push_back(cell);
    }
    // Until this runs the bubble is inactive, and GetTargetCell therefore finds nothing in the new
    // order.
    bubbleDelay = CallAfter(this, delay, [this, bubble] {
        bubble->SetActive(true);
        view.npc->PlayThen("cheers", this, [this] { view.npc->Play("idle"); });
        // Its cards must stand before anything flies to them.
        bubble->Get<Animator>()->PlayThen("Open", board, &MergeBoard::RefreshTask);
    });
}

Ref<MergeTaskCell> MergeMainController::GetTargetCell(int itemId) const {
    for (Ref<MergeTaskCell> cell : taskCells) {
        // Finished cells are passed over, so when an order asks for the same item twice, the
        // second cell is found once the first is done.
        if (cell->ItemId() != itemId || cell->IsFinished() || !cell->node->IsActiveInHierarchy()) continue;
        // The cell's grandparent is the bubble, whose animator plays "Open". Before nine tenths of
        // it the cell is still on the move and makes a poor target. Later cells needn't be tried,
        // as they share that bubble.
        return cell->node->Parent()->Parent()->Get<Animator>()->NormalisedTime() >= 0.9f ? cell : nullptr;
    }
    return nullptr;
}

bool MergeMainController::CurTaskComplete() const {
    // True for an empty list too, so without an order this says nothing about a task.
    return std::ranges::all_of(taskCells, [](Ref<MergeTaskCell> cell) { return cell->IsFinished(); });
}

// Taking one off before the division makes the fifth task give 5 and not 0; the sixth gives 1
// again.
int MergeMainController::GetCurrentTaskBoxIndex() { return (TaskModule().CompleteTaskNum() - 1) % BoxesInRow + 1; }

void MergeMainController::RefreshMergeTaskBox() {
    const List<MergeTask>& rows = TaskConfigManager::Instance().TaskList;
    // With 7 tasks done, `first` is 5: the boxes show rows 5 to 9 and the slider goes to 2/5. At
    // 10 done the next five rows appear and the slider is back at 0.
    int done = TaskModule().CompleteTaskNum(), first = done - done % BoxesInRow;
    for (Ref<Node> box : view.boxes->Children()) {
        int row = first + box->SiblingIndex();
        // The last row of boxes may reach past the end of the table; those boxes get a null row.
        box->Get<MergeBoxItem>()->Refresh(row < rows.size() ? &rows[row] : nullptr);
    }
    FillTo(view.slider, float(done - first) / BoxesInRow, BoxBarSeconds);
}

// --- the machine -----------------------------------------------------------------------------------------------------

void MergeMainController::RefreshCost() {
    const MergeActivityConfig* config = Activity().ActivityConfig();
    // A missing config counts as free, which also keeps the other branch below from reading
    // through a null pointer.
    bool isFree = !Activity().GetStorageActivityData().IsFree || !config;
    ExtendMethods::SetText(view.cost, isFree ? Localized("UI_common_free") : ToText(config->ProduceCost));
    view.cost->SetColor(Activity().CanPlayMerge() ? defaultColor : UnaffordableRed);
}

void MergeMainController::TryShowGuide() {
    if (board->IsFlying() || MergeGuides().IsShowingGuide()) return;
    // The machine is registered before the trigger, so that a guide started by it finds its
    // target.
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::MergeButton, BoxTrans());
    GuideSubSystem::Instance().Trigger(GuideTrigger::FirstOpenUI, "MergeMainController");
}

// Event coins fly to the ticket icon; every other resource goes to the close button.
Ref<Node> MergeMainController::GetResTransform(ResourceId resourceId) {
    return resourceId == ResourceId::MergeEventCoin ? tickets->Icon()->node : view.close.node;
}

// --- the buttons on the stall, each there only while it has a use ----------------------------------------------------

void MergeMainController::BindSideButtons() {
    // The view handler replaces the look of a locked button: locked means hidden here, and
    // RefreshSideButtons shows or hides a button just by setting its lock.
    auto bind = [](Ref<Node> button, Function<void()> action) {
        Ref<MergeMainLockButton> lock = button->Add<MergeMainLockButton>();
        lock->ClickAction = std::move(action);
        lock->SetLockViewHandle([button](bool isLocked) { button->SetActive(!isLocked); });
    };
    bind(view.rewardButton, [this] { OnClickRewardBtn(); });
    bind(view.bagButton, [this] { OnClickBagBtn(); });
    bind(view.taskButton, [this] { OnClickTaskBtn(); });
    bind(view.storeButton, [] { MergeGuides().FinishCurrent(MergeGuideTargetType::UnLockStore); });
    // OnMergeBoardPointerUp compares the node in the event with this same button.
    board->AddEventObject(view.bagButton);
    MergeGuides().RegisterTarget(MergeGuideTargetType::GetReward, view.rewardButton);
    MergeGuides().RegisterTarget(MergeGuideTargetType::UnLockPackage, view.bagButton);
    MergeGuides().RegisterTarget(MergeGuideTargetType::UnLockStore, view.storeButton);
    RefreshSideButtons();
}

void MergeMainController::RefreshSideButtons() {
    auto lock = [](Ref<Node> button, bool isLocked) { button->Get<MergeMainLockButton>()->SetIsLocked(isLocked); };
    lock(view.bagButton, !UnlockManager::IsOpen(Unlock::Bag));
    lock(view.storeButton, !UnlockManager::IsOpen(Unlock::GameStore));
    // Tables that name no level for the list of cards have no use for one.
    lock(view.taskButton,
         UnlockManager::GetUnlockParam(Unlock::TaskList) == 0 || !UnlockManager::IsOpen(Unlock::TaskList));

    int waiting = BoardModel().GetRewardCount();
    lock(view.rewardButton, waiting == 0);
    // With an empty queue there is no first item to read, and the button is already hidden.
    if (waiting == 0) return;
    int first = BoardModel().GetRewardItem(0).Id;
    if (!ItemRow(first)) DebugUtil::LogError("奖励仓库id出错:{0}", first);
    view.rewardIcon->sprite = MergeConfigManager::IconOf(first);
    view.rewardCount->text = ToText(waiting);
}

void MergeMainController::RefreshRewards() {
    RefreshSideButtons();
    Bus().DispatchEvent(MergeEvent::MERGE_BOARD_REFRESH);
}

void MergeMainController::OnClickRewardBtn() {
    if (BoardModel().GetRewardCount() < 1 || board->IsFlying()) return;
    // The selected index is negative when nothing is selected; the search then starts at cell 0.
    int cell = BoardModel().FindEmptyGrid(std::max(board->SelectIndex(), 0));  // beside what the player looks at
    if (cell < 0) return MergePromptManager::ShowTextPrompt();
    double now = Engine::Current().clock.gameTime;
    // At levels 1 and 2 a tap within two seconds of the last accepted one is dropped. After a
    // reward at 10.0, a tap at 11.5 does nothing and doesn't prolong the pause; one at 12.0 works.
    // The check comes after the search for a cell, so a tap on a full board starts no pause.
    if (ExperenceModel::GetLevel() <= LastLevelWithRewardPause) {
        if (clickRewardsTime && now - *clickRewardsTime < RewardPauseSeconds) return;
        clickRewardsTime = now;
    }
    // The item leaves the queue before it is set on the board, so it is never in both; its id is
    // kept here for the steps that follow.
    int id = BoardModel().RemoveRewardItem(0, false).Id;
    MergeBoard::TellNothingIsSelected();
    BoardModel().SetNewBoardItem(cell, id, MergeItemStatus::open, RefreshItemSource::rewards);
    // Only now is the count one lower, so the badge and the icon move on to the next reward, or
    // the button goes.
    RefreshSideButtons();
    MergeGuides().FinishCurrent(MergeGuideTargetType::GetReward, ToText(id));
    MergeResourceManager::Instance().CancelMergeResource(MergeResourceManager::MergeSourcesType::Reward);
}

void MergeMainController::OnClickBagBtn() {
    MergeGuides().FinishCurrent(MergeGuideTargetType::UnLockPackage);
    MergePackageController::Open();
}

// The cards take the place of the order's bubble, so that nothing flies by itself meanwhile.
void MergeMainController::OnClickTaskBtn() {
    if (board->IsFlying()) return;
    bool showsCards = !view.taskList->IsActive();
    view.taskList->SetActive(showsCards);
    // Hiding the parent makes the cells inactive in the hierarchy, which is what GetTargetCell
    // tests.
    view.bubbles->SetActive(!showsCards);
    view.person->SetActive(!showsCards);  // only her chin would look out below them
    view.taskList->GetOrAdd<MergeTaskTipsController>();
    // The order may have changed behind the cards, so it is built again and its bubble opens anew,
    // which ends in the board's RefreshTask.
    if (!showsCards) InitMergeTask(0);
}

// Puts the active item into the bag when the pointer is released over the bag button. Cells that
// aren't open and the machine itself are ignored without a prompt.
void MergeMainController::OnMergeBoardPointerUp(const BaseEvent& event) {
    MergeManager& model = BoardModel();
    int index = board->ActiveIndex();
    if (event.Data<Ref<Node>>() != view.bagButton || !model.IsOpen(index) || MergeManager::IsMachineIndex(index))
        return;
    // An item of this kind can't be put away while its active time still runs.
    if (MergeConfigManager::GetActiveCostType(model.IdAt(index)) == ActiveCostType::time_inactive &&
        model.GetLeftActiveTime(index).seconds > 0)
        return MergePromptManager::ShowBagFullTextPrompt();
    if (model.GetBagCount() >= model.GetBagCapacity()) return MergePromptManager::ShowBagTextPrompt();
    // The cooldown is paused by board index, so this must come before the item is taken off that
    // cell.
    model.PauseCd(index);
    model.AddBagItem(model.RemoveBoardItem(index));
    MergeBoard::TellNothingIsSelected();
    CommonUtils::TweenBuyBoost(view.bagButton);
}

}  // namespace merge
