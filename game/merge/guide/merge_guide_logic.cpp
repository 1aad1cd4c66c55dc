/*
 * Feeds the tutorial from the state of the merge game. A typical check makes sure that its trigger
 * is unfinished, finds the item or button concerned, registers it as the target and then fires the
 * trigger, so that a step that starts finds its target in place. After the trigger some checks ask
 * IsTargetTypeGuide what runs now, and adjust the target, the tap mark or the selection to it.
 * Between calls only a cell index, a flag and the cooling producer are kept.
 */
#include "game/merge/guide/merge_guide_logic.h"

#include "engine/base/numbers.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/cards/merge_task_tips_controller.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/screens/information_windows.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

using When = MergeGuideTrigger;
using PointsAt = MergeGuideTargetType;

constexpr int GuidedProducer = 101004, GuidedEnergy = 10303;
// Both limits are included: the producer gets its tap mark from 5 to 8 finished tasks, the energy
// item up to level 2.
constexpr int FirstTaskOfCommitGuide = 5, LastTaskOfProducerHint = 8, LastLevelOfEnergyHint = 2;

// Says only that the trigger isn't finished, not that its step is running.
static bool IsDue(When position) { return !MergeGuides().isFinished(position); }
// With 5 tasks done this is "task_5", so a step can wait for an exact count.
static Text AfterSoManyTasks() { return Format("task_{0}", TaskModule().CompleteTaskNum()); }

static Ref<MergeBoardItem> OpenItem(int id) {
    Ref<MergeBoard> board = MergeBoard::Instance();
    return board ? board->ViewAt(board->GetGridById(id)) : nullptr;
}

// Views in grid order. A cell without a view is skipped before `fits` sees it, and without a board
// the list is empty.
template <class Condition>
static List<Ref<MergeBoardItem>> OpenItemsThat(Condition fits) {
    List<Ref<MergeBoardItem>> items;
    if (Ref<MergeBoard> board = MergeBoard::Instance())
        for (const MergeBoard::Grid& grid : board->Grids())
            if (grid.board && MergeManager::IsOpen(grid.state) && fits(*grid.board)) items.push_back(grid.board);
    return items;
}

static void ShowAgainIf(PointsAt type) {
    if (MergeGuides().IsTargetTypeGuide(type)) MergeGuides().TriggerCurrent();
}

// --- cells -----------------------------------------------------------------------------------------------------------

static MergeBoard::Cells GuidedPair(MergeBoard& board) {
    board.AutoTips();
    for (const MergeBoard::Cells& pairs : {board.MergeTipList(), board.FindAllTipsByType()})
        for (int i = 0; i + 1 < pairs.size(); i += 2) {
            // The list is flat, cells i and i + 1 being one pair. A step that waits for "205"
            // accepts two items 204 as well as two items 205.
            int id = board.Grids()[pairs[i]].id;
            if (MergeGuides().IsActionParams(ToText(id + 1)) || MergeGuides().IsActionParams(ToText(id)))
                return {pairs[i], pairs[i + 1]};
        }
    return {};
}

void MergeGuideLogic::CheckMergeGuide() {
    // Cleared before any return, so the step can't keep pointing at a pair that has since been
    // merged or moved.
    MergeGuides().ClearTarget(PointsAt::MergeItem);
    Ref<MergeBoard> board = MergeBoard::Instance();
    if (!board || !IsDue(When::MergeFinish)) return;
    MergeGuides().Trigger(When::MergeFinish);
    // Asked after the trigger, since that may have just started the step that wants a pair.
    MergeBoard::Cells pair = MergeGuides().IsTargetTypeGuide(PointsAt::MergeItem) ? GuidedPair(*board) : List<int>();
    if (pair.empty()) return;
    board->HintAt(pair[0], pair[1]);
    bool isSecondSelected = board->SelectIndex() >= 1 && board->SelectIndex() == pair[1];
    // The hand drags from pair[0] to pair[1]. Cells 7 and 12 with 12 selected become 12 and 7, so
    // the drag starts at the selected item; a locked first cell becomes the goal in the same way.
    if (isSecondSelected || board->Grids()[pair[0]].state == MergeItemStatus::locked) std::swap(pair[0], pair[1]);
    MergeGuides().RegisterTarget(PointsAt::MergeItem, board->ViewAt(pair[0])->node, {board->ViewAt(pair[1])->node});
}

void MergeGuideLogic::CheckProductFinish() {
    List<Text> ready = MergeGuides().GetActionParams(When::ProductFinish);
    if (ready.empty()) return;
    Text running = MergeGuides().IsTargetTypeGuide(PointsAt::ProductBuild) ? MergeGuides().GetActionParams() : Text();
    // A running producer step decides by its own parameter, otherwise the first ready one counts.
    // Text that is no number turns into id 0.
    Ref<MergeBoardItem> producer = OpenItem(ParseInt(running.IsEmpty() ? ready[0] : running).value_or(0));
    if (!producer) return;
    MergeGuides().RegisterTarget(PointsAt::ProductBuild, producer->node);
    MergeGuides().Trigger(When::ProductFinish);
    // The index starts at -1, so the first producer found doesn't show the step again, but a
    // change from cell 3 to cell 7 does.
    if (int before = std::exchange(guideGridIndex, producer->index); before >= 0 && before != producer->index)
        ShowAgainIf(PointsAt::ProductBuild);
    if (MergeGuides().IsTargetTypeGuide(PointsAt::ProductBuild)) producer->SetTapImageActive(true);
}

void MergeGuideLogic::CheckTriggerProduct() {
    Ref<MergeBoardItem> producer = OpenItem(GuidedProducer);
    if (!producer || !IsDue(When::ProductFinish)) return;
    MergeGuides().RegisterTarget(PointsAt::ProductBuild, producer->node);
    MergeGuides().Trigger(When::ProductFinish, AfterSoManyTasks());
}

void MergeGuideLogic::CheckChoseItemGuide() {
    List<Text> ready = MergeGuides().GetActionParams(When::ChoseItem);
    if (ready.empty()) return;
    auto items = OpenItemsThat([&](const MergeBoardItem& item) { return ToText(item.id) == ready[0]; });
    if (items.empty()) return;
    MergeGuides().RegisterTarget(PointsAt::ChoseItem, items[0]->node);
    MergeGuides().Trigger(When::ChoseItem);
    ShowAgainIf(PointsAt::ChoseItem);
    if (MergeGuides().IsTargetTypeGuide(PointsAt::ChoseItem) && MergeGuides().AutoChoose())
        MergeBoard::Instance()->SelectFocus(items[0]->index);
}

void MergeGuideLogic::CheckChoseBoxGuide() {
    if (!IsDue(When::ChoseBox)) return;
    // Any open item will do, and it is registered once: later calls only fire the trigger.
    if (!isRegisterChoseBox) {
        auto items = OpenItemsThat([](const MergeBoardItem&) { return true; });
        if (items.empty()) return;
        MergeGuides().RegisterTarget(PointsAt::ChoseBox, items[0]->node);
        isRegisterChoseBox = true;
    }
    MergeGuides().Trigger(When::ChoseBox);
}

void MergeGuideLogic::ChoseCdProduct() {
    if (!IsDue(When::ChoseCdProduct)) return;
    // The producer chosen before is kept while it still cools, so the guide doesn't jump to
    // another when a cheaper one turns up.
    if (cdGridItem && cdGridItem->IsLive() && cdGridItem->IsInProductCD()) {
        MergeGuides().Trigger(When::ChoseCdProduct);
        return ShowAgainIf(PointsAt::ChoseCdProduct);
    }
    cdGridItem = nullptr;
    int lowestPrice = INT32_MAX;
    for (Ref<MergeBoardItem> item : OpenItemsThat([](const MergeBoardItem& item) { return item.IsInProductCD(); })) {
        const List<int>& price = ItemRow(item->id)->cdspeed_cost;
        // Prices are compared by their second number, so a shorter list is passed over. Equal
        // prices aren't: of 30, 20 and 20 the last one wins.
        if (!MergeConfigManager::IsProductItem(item->id) || price.size() < 2 || price[1] > lowestPrice) continue;
        lowestPrice = price[1];
        cdGridItem = item;
    }
    if (!cdGridItem) return;
    MergeGuides().RegisterTarget(PointsAt::ChoseCdProduct, cdGridItem->node);
    MergeGuides().Trigger(When::ChoseCdProduct);
}

void MergeGuideLogic::ProductBuildLogic() {
    int done = TaskModule().CompleteTaskNum();
    Ref<MergeBoardItem> producer = OpenItem(GuidedProducer);
    if (done >= FirstTaskOfCommitGuide && done <= LastTaskOfProducerHint && producer && !producer->IsInProductCD())
        producer->SetTapImageActive(true);
}

void MergeGuideLogic::PowerLogic() {
    Ref<MergeBoardItem> energy = OpenItem(GuidedEnergy);
    if (energy && ExperenceModel::GetLevel() <= LastLevelOfEnergyHint) energy->SetTapImageActive(true);
}

// --- buttons ---------------------------------------------------------------------------------------------------------

void MergeGuideLogic::CheckGetReward() {
    List<Text> ready = MergeGuides().GetActionParams(When::GetReward);
    Ref<MergeMainController> window = MergeMainController::Instance();
    // A full board holds the step back, and reward 0 is read only once a reward is known to be
    // shown.
    if (ready.empty() || !window || !window->RewardItemIsShow() || BoardModel().GetEmptyGridNum() == 0) return;
    if (ready[0] == ToText(*BoardModel().GetRewardItem(0).Id)) MergeGuides().Trigger(When::GetReward);
}

void MergeGuideLogic::CheckTaskDecoFinish() {
    if (!IsDue(When::TaskDecoFinish) || TaskModule().CompleteTaskNum() < FirstTaskOfCommitGuide) return;
    if (Ref<MergeMainController> window = MergeMainController::Instance())
        MergeGuides().RegisterTarget(PointsAt::TaskCommit, window->taskTrans());
    MergeGuides().Trigger(When::TaskDecoFinish);
}

void MergeGuideLogic::CheckTaskNeedItem() {
    if (Ref<MergeTaskTipsController> cards = MergeTaskTipsController::Instance())
        MergeGuides().Trigger(When::ClickTaskNeedItem, ToText(cards->GetFirstTaskNeedItemId()));
}

void MergeGuideLogic::CheckBackHome() {
    MergeGuides().Trigger(When::ClickBackButton, "backhome");
    // The trigger may start nothing. The info windows close and the progress is saved only if the
    // running step points at the back button with this very parameter.
    if (!MergeGuides().IsTargetTypeGuide(PointsAt::ClickBackButton) || !MergeGuides().IsTargetParams("backhome"))
        return;
    MergeInfoView::CloseAllMergeInfo();
    MergeGuides().SaveCurrentStorage();
}

void MergeGuideLogic::CheckTriggerBackHome() { MergeGuides().Trigger(When::ClickBackButton, AfterSoManyTasks()); }

void MergeGuideLogic::CheckLevelUp() {
    if (IsDue(When::TouchLevelUp) && ExperenceModel::IsCanLevelUp()) MergeGuides().Trigger(When::LevelUp);
}

void MergeGuideLogic::CheckUnLockModule() {
    if (UnlockManager::IsOpen(UnlockManager::MergeUnlockType::GameStore)) MergeGuides().Trigger(When::UnLockStore);
    if (UnlockManager::IsOpen(UnlockManager::MergeUnlockType::Bag)) MergeGuides().Trigger(When::UnLockPackage);
}

// True says that the daily tasks are unlocked and at least one of the two steps is unfinished, not
// that a step has begun. Which trigger fires depends on whether the main window is active.
bool MergeGuideLogic::CheckUnLockDailyTask() {
    if (!IsDue(When::UnLockDailyTask) && !IsDue(When::ClickDailyTask)) return false;
    if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::DailyTask)) return false;
    Ref<MergeMainController> window = MergeMainController::Instance();
    MergeGuides().Trigger(window && window->node->IsActive() ? When::UnLockDailyTask : When::ClickDailyTask);
    return true;
}

}  // namespace merge
