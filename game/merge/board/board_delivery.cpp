// What the order wants flies to it by itself, one item after the other. All of a delivery is booked at its arrival,
// within one frame: the entry, the emptied cell and, with the last one, the reward.
#include "game/framework/audio_logic_manager.h"
#include "game/merge/board/fly_scene_object_manager.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

void MergeBoard::RefreshTask() {
    // The loop visits all cells, yet at most one item takes off: the first flight sets isFlying,
    // which holds back the rest.
    for (int index = 0; index < grids.size(); ++index) RefreshGridState(index);
    if (!isFlying && !gesture) MergeGuideLogic::Instance().CheckMergeGuide();
}

// Marks an item that an order wants and, if nothing flies or is held, sends it off. The next one
// follows when EndDelivery asks for another TASK_REFRESH.
void MergeBoard::RefreshGridState(int index) {
    const Grid& grid = grids[index];
    if (!grid.board || !MergeManager::IsOpen(grid.state)) return;
    const int id = grid.id;
    bool isWanted = TaskModule().IsTaskNeedItem(id, true);
    grid.board->SetTaskStatus(isWanted && grid.board->IconTrans()->IsActive());
    Ref<MergeTaskCell> slot = isWanted && !isFlying && !gesture ? window->GetTargetCell(id) : nullptr;
    if (!slot) return;

    isFlying = true;
    flightLock = TouchLock(this);
    grid.board->SetAway(true);
    AudioLogicManager::Instance().PlaySound("sfx_ui_task_complete");
    // Remembers numbers instead of the grid, since the cell may change during the flight. If the
    // window has closed by then, nothing is booked and the model keeps the item.
    auto arrive = [self = Ref(this), index, id, entry = slot->Index()] {
        if (self && self->window->IsWindowOpened()) self->Arrive(index, id, entry);
    };
    FlySceneObjectManager::FlyObject(index, id, IndexToPosition(index), slot->IconTrans(), DeliverySeconds, arrive);
}

void MergeBoard::Arrive(int index, int id, int entry) {
    flightLock.Release();
    StorageTaskItem* task = TaskModule().GetCurTaskStorage();
    Ref<MergeTaskCell> slot = window->GetTargetCell(id);
    // The cell, the order or its entry may have changed on the way. Then the item reappears in its
    // cell and nothing is handed in.
    if (grids[index].id != id || !task || !slot || slot->Index() != entry) {
        if (grids[index].board) grids[index].board->SetAway(false);
        return EndDelivery();
    }

    slot->Refrsh();
    FlySceneObjectManager::PlayHintStarsEffect(slot->IconTrans()->Position());
    AudioLogicManager::Instance().KDPlaySound(TaskHandedInSound, false);
    // Both values are taken before FinishCurTask, which may change the task, because the reward
    // still needs them afterwards.
    const int taskId = task->Id;
    const bool completes = window->CurTaskComplete();
    TaskModule().FinishCurTask(task, completes, entry);
    if (index == selectIndex) TellNothingIsSelected();
    BoardModel().RemoveBoardItem(index);
    // With a reward to show, isFlying stays set until goOn, so no further item flies off behind
    // it.
    completes ? OpenRewardOf(taskId) : EndDelivery();
    Bus().DispatchEventImmediately(MergeEvent::MERGE_REWARD_REFRESH);
}

void MergeBoard::OpenRewardOf(int taskId) {
    auto goOn = [self = Ref(this)] {
        if (!self) return;
        self->window->BoxAnimation()->Hide();
        Bus().DispatchEventImmediately(EventEnum::TASK_COMPLETE_REFRESH);
        self->EndDelivery();
        TaskModule().IsCompleteAllTask() ? self->window->Close() : self->window->TryShowGuide();
    };
    const MergeTask* row = TaskModuleManager::GetTaskConfig(taskId);
    if (!row) return goOn();
    // Booked before the box opens, so that the reward doesn't depend on the animation or the
    // window being seen to the end.
    Activity().AddReward(*row);
    window->BoxAnimation()->OpenBox(window->GetCurrentTaskBoxIndex(), *row,
                                    [task = *row, goOn] { Activity().OpenReward(task, goOn); });
}

void MergeBoard::EndDelivery() {
    // Cleared before TASK_REFRESH goes out, or RefreshGridState would refuse to start the next
    // flight.
    isFlying = false;
    AutoTips();
    Bus().DispatchEvent(EventEnum::TASK_REFRESH);
}

}  // namespace merge
