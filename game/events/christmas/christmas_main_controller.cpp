/*
 * Shows the Christmas tasks as a row of cells and passes claims on to the model. On opening, the
 * model first brings the current task up to date, then a cell is built for each task from a
 * snapshot of its state. Cells aren't updated afterwards; a claim closes the window instead, and
 * the next opening builds from fresh data. ShowPrize draws a cell's reward by its style, and
 * AddCell lays the task's state over it.
 */
#include "game/events/christmas/christmas_main_controller.h"

#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/christmas/christmas_notices.h"
#include "game/events/christmas/christmas_reports.h"
#include "game/events/shared/building_shop.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/popup_manager.h"
#include "game/ui/scroll_utils.h"

namespace events::christmas {

constexpr int TasksInSightAtFirst = 3;

void ChristmasMainController::Open(bool isForce) {
    if (isForce || Christmas().IsActivityOpened())
        UIManager::OpenWindow<ChristmasMainController>(Christmas().GetUIPath() + "/Christmas2021Main");
}

void ChristmasMainController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.play, &ChristmasMainController::OnPlay);
    BindEvent(view.preview, [this] {
        ChristmasPreviewController::Open(Christmas(), ChristmasActivityModel::BuildingList())->PushCacheUI(this);
    });
    CountDown(Christmas(), view.timer);
}

void ChristmasMainController::OnOpenWindow(const UIWindowData&) {
    ReportOpened();
    AudioLogicManager::Instance().PlaySound(BellSound);
    // Has to precede the cells: it may unlock tasks and move the current one, and a cell reads its
    // state just once.
    Christmas().UpdateCurrentTaskItemData();
    for (const ChristmasTaskConfig& row : ChristmasActivityModel::Tasks()) AddCell(Christmas().TaskItemData(row.Id));
    int current = Christmas().CurrentTaskItemData().TaskConfig.Id;
    // Ids count from 1 in the order the cells were added, so task 5 is child 4. The first three
    // tasks need no scrolling.
    if (current > TasksInSightAtFirst) CommonUtils::HorizontallyAlign(view.shelf, view.cells->Child(current - 1), 0.5f);
}

// The reward tip is a window of its own, so it has to be closed along with this one.
void ChristmasMainController::OnCloseWindow(bool) { UIManager::CloseWindow<TipRewardController>(); }

void ChristmasMainController::AddCell(const ChristmasTaskItemData& task) {
    using enum ChristmasTaskState;
    const ChristmasTaskConfig& row = task.TaskConfig;
    CellView cell;
    cell.Bind(CreateFrom(Christmas().GetResFolder() + "/Christmas2021MainRewardCell", view.cells));
    cell.Root()->SetName(Format("Task{0}", row.Id));
    ShowPrize(cell, row);
    // Must follow ShowPrize, which shows the amount for a boost whatever the task's state.
    if (task.TaskState == IsGot) cell.amount.node->SetActive(false);
    cell.locked.node->SetActive(task.TaskState == Lock);
    cell.doing->SetActive(task.TaskState == Running);
    cell.canGet->SetActive(task.TaskState == Available);
    cell.gotten->SetActive(task.TaskState == IsGot);
    // With 3 of 12 done the bar stands at 0.25 and the text reads 3/12.
    cell.bar->SetValue(task.Progress());
    cell.progress->text = Format("{0}/{1}", task.TaskCompleteNumber, row.RequiredNumber());
    cell.description->text =
        LocalizationManager::Instance().GetLocalizedStringWithFormat(row.Desc, row.RequiredNumber());
    BindEvent(cell.locked,
              [this] { HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_chirstmas_2021_unlocktip_1", node); });
    // The id is copied, since the row belongs to a snapshot that is gone by the time of the tap.
    BindEvent(
        cell.claim,
        [this, id = row.Id] {
            // The window is closed before Claim shows its reward. Claim does nothing unless the
            // task is Available, so the state isn't asked here.
            OnBack();
            Christmas().Claim(id);
        },
        false);
}

void ChristmasMainController::ShowPrize(const CellView& cell, const ChristmasTaskConfig& row) {
    using enum ChristmasTaskConfig::RewardStyle;
    List<UIItemData> items = ItemsOf(RewardSetOf(row.Reward));
    cell.amount.node->SetActive(row.Style() == Boost);
    if (row.Style() == Building) {
        // A building task without a building was refused when the config was read, so there is a
        // first one.
        cell.icon->sprite = TownPrizes::BuildingIcon(row.ItemIdList().front());
    } else if (row.Style() == Boost && !items.empty()) {
        // A boost whose reward text yields no items doesn't come here but is drawn like a box.
        ShowReward(cell.prize.node, items.front());
    } else {
        cell.icon->sprite =
            ResourcesManager::Instance().GetSpriteVariant(ChristmasActivityModel::GetAtlas(), row.BoxIcon);
        // A box hides what is in it, so its prize is made tappable and lists the contents in a
        // tip.
        cell.prize->interactable = true;
        BindEvent(
            cell.prize,
            [id = row.Id, place = Ref<Node>(cell.tipPlace)] {
                // The reward is looked up again at the tap by the copied id, because neither the
                // row nor the cell view lives that long.
                ShowItemsTip(ItemsOf(RewardSetOf(Christmas().TaskItemData(id).TaskConfig.Reward)), place);
            },
            false);
    }
}

bool ChristmasMainController::OnBack() {
    PopupManager::Instance().FinishCurrentStage(true);
    Close();
    return true;
}

void ChristmasMainController::OnPlay() {
    // Without an open home screen no level is started, and the window just closes. The popup
    // manager's stage isn't finished here, unlike in OnBack.
    if (Ref home = HomeScreen::Opened()) home->OnBtnNextLevel();
    Close();
}

}  // namespace events::christmas
