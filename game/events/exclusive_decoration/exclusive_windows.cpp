/*
 * Shows the chain of tasks as a gallery with a cell for each step, and lets the player unlock,
 * preview and claim. The cells draw themselves from the saved tasks and pass each action on to the
 * model, whose RefreshUI event brings the gallery up to date. Unlocking is split in two: a tap
 * marks the task and starts the animation, and the model's Unlock follows at its end. Previewing
 * closes the gallery, shows the look in the town and leads back here.
 */
#include "game/events/exclusive_decoration/exclusive_windows.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_manager.h"
#include "game/deco/deco_node.h"
#include "game/events/exclusive_decoration/exclusive_decoration_reports.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"

namespace events::exclusive_decoration {

using Cell = ExclusiveDecorationTaskCellItem;

constexpr float PreviewScale = 0.7f;

// The notice hangs on the gallery's node, so nothing is said once the gallery has gone.
static void TellInGallery(const Text& key) {
    if (Ref gallery = OpenedWindow<ExclusiveDressUpController>())
        HomeScreen::ShowFloatingNoticeAtScreenCenter(key, gallery->node);
}

Ref<Node> ExclusiveDressUpButtonController::Create(Ref<Node> parent, EActivityType) {
    // No button is made for a closed event, and so no entry is reported as shown either.
    if (!Exclusive().IsActivityOpened()) return nullptr;
    Exclusive().SendShowEntryBI();
    Ref button =
        CreateFrom<ExclusiveDressUpButtonController>(Exclusive().GetResFolder() + "/ExclusiveDressUpButton", parent);
    button->RefreshOn(EventEnum::RefreshUI);
    return button->node;
}

void ExclusiveDressUpButtonController::OnTap() { ExclusiveDressUpController::Open(); }

// --- a step ----------------------------------------------------------------------------------------------------------

void Cell::Created() {
    view.Bind(node);
    OnClick(view.button, this, &Cell::OnTap);
    OnClick(view.search, this, &Cell::OnPreviewClick);
    OnClick(view.claim, this, [] {
        // The gallery goes first, because Claim opens the reward windows and then sends out a
        // refresh.
        UIManager::CloseWindow<ExclusiveDressUpController>();
        Exclusive().Claim();
    });
}

void Cell::Refresh(const TaskData& taskData) {
    using enum TaskState;
    // Keeps a saved number above the last state from leaving the cell with no part switched on.
    state = std::min(StateOf(taskData), Claimed);
    buildingId = taskData.BuildingId;
    // A step that is still ahead stays tappable too, so that the tap can explain why it doesn't
    // open.
    view.button->interactable = state < Counting;
    view.ahead->SetActive(state == Ahead);
    view.ready->SetActive(state == Ready || state == Unlocking);
    view.counting->SetActive(state == Counting);
    view.done->SetActive(state == Done);
    view.claimed->SetActive(state == Claimed);
    view.prize->SetActive(state >= Counting);
    view.task->text = PlaqueOf(taskData);
    // Nothing is played for Unlocking, so a refresh in the middle doesn't cut off the running
    // animation.
    if (state <= Ready) view.animator->Play(state == Ready ? "Wait" : "Idle");
    if (state >= Counting) ShowPrize(taskData);
    if (const auto* row = Exclusive().GetTaskConfig(taskData.TaskId); row && state == Counting) {
        // The cast keeps the fraction: 3 of 4 gives 0.75. The target can't be 0 here, as
        // InitConfigs turns such tasks down.
        view.progress->SetValue(float(taskData.TaskProgress) / row->Target());
        view.progressText->text = Format("{0}/{1}", *taskData.TaskProgress, row->Target());
    }
}

// Either red gems with their count, or the look with no count. The preview button is for looks
// alone, and is hidden while the prize waits to be claimed.
void Cell::ShowPrize(const TaskData& task) {
    view.icon->sprite =
        task.LoadResIcon ? ResUtil::GetIcon(ResourceId::RedGem) : TownPrizes::BuildingIcon(task.BuildingId);
    view.count->text = task.LoadResIcon ? Utils::TimesText(*task.ResCount) : Text("");
    view.search.node->SetActive(!task.LoadResIcon && state != TaskState::Done);
}

// The task; afterwards the name of what it has brought.
Text Cell::PlaqueOf(const TaskData& task) const {
    LocalizationManager& texts = LocalizationManager::Instance();
    const ExclusiveDecorationTaskConfig* row = Exclusive().GetTaskConfig(task.TaskId);
    // The task is already drawn while Ready, but stays hidden behind the question mark until it is
    // unlocked.
    if (state < TaskState::Counting || !row) return "?";
    if (state < TaskState::Claimed) return texts.GetLocalizedStringWithFormat(row->Desc, row->Target());
    return texts.GetLocalizedString(task.LoadResIcon ? Text("UI_exclusiveDeco_red_gems")
                                                     : TownPrizes::BuildingName(task.BuildingId));
}

// Only a Ready step can be unlocked. The cell's own state changes before the animation starts, so
// a second tap during it does nothing.
void Cell::OnTap() {
    if (state == TaskState::Ahead) return TellInGallery("UI_exclusiveDeco_tip1");
    if (state != TaskState::Ready) return;
    state = TaskState::Unlocking;
    unveiling.emplace(this);
    Exclusive().PlayAnimation();
    view.animator->PlayThen("Unlock", this, &Cell::Unlock);
}

void Cell::Unlock() {
    unveiling.reset();
    // If the gallery was closed during the animation, no prize is drawn and the task doesn't start
    // to count.
    if (!OpenedWindow<ExclusiveDressUpController>()) return;
    Exclusive().Unlock();
    // Drawn anew from the saved task, which now counts and has its prize, before the cell plays
    // its unveiled look.
    Refresh(*Exclusive().GetTaskData());
    AudioLogicManager::Instance().PlaySound("sfx_endless_box_open");
    view.animator->Play("Unveiled");
}

void Cell::OnPreviewClick() {
    Ref<DecoItem> item = DecoWorld::ItemLib().Get(buildingId);
    if (!item) return;
    // Without the place the look can't be shown in the town, so the gallery stays open and a
    // notice tells the player.
    if (!item->Node->IsOwned()) return TellInGallery("UI_exclusiveDeco_tip2");
    UIManager::CloseWindow<ExclusiveDressUpController>();
    ExclusiveDecorationPreviewController::Open({buildingId});
}

// --- the gallery -----------------------------------------------------------------------------------------------------

void ExclusiveDressUpController::Open() {
    // Checked here because the button, the pop-up stage and the way back from the preview all come
    // through this method.
    if (!Exclusive().IsActivityOpened()) return;
    ReportOpened();
    UIManager::OpenWindow<ExclusiveDressUpController>(Exclusive().GetUIPath() + "/ExclusiveDressUp");
}

void ExclusiveDressUpController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.play, &ExclusiveDressUpController::OnPlay);
    CountDown(Exclusive(), view.time);
    for (Ref<Node> frame : view.frames->Children()) {
        // The number of cells so far is the step that the next frame would show. With steps 0 to 2
        // the first three frames get cells; the number then stays at 3, so the fourth is hidden.
        frame->SetActive(Exclusive().GetStorageActivityData().TaskStatusDict.contains(cells.size()));
        if (frame->IsActive()) cells.push_back(frame->Add<Cell>());
    }
    EventDispatcher::Instance().AddEventListener(EventEnum::RefreshUI, this, &ExclusiveDressUpController::Refresh);
    Refresh();
}

void ExclusiveDressUpController::Refresh() {
    StorageCookExclusiveDecorationActivity& record = Exclusive().GetStorageActivityData();
    for (int step = 0; step < cells.size(); ++step)
        if (const TaskData* task = record.TaskStatusDict.Find(step)) cells[step]->Refresh(*task);
    // The animations count from 1, the level from 0: level 0 plays "Item1".
    view.spotlight->Play(Format("Item{0}", record.Level + 1));

    // He is to unlock the task before anything else.
    const TaskData* task = Exclusive().GetTaskData();
    bool isReady = task && StateOf(*task) == TaskState::Ready;
    view.play.node->SetActive(!isReady);
    view.close.node->SetActive(!isReady);
    view.hint->SetActive(isReady);
}

bool ExclusiveDressUpController::OnBack() {
    // The gallery may have been opened by a pop-up stage, which has to hear that it is over before
    // the next can have its turn.
    PopupManager::Instance().FinishCurrentStage(true);
    Close();
    return true;
}

void ExclusiveDressUpController::OnPlay() {
    Close();
    if (Ref home = HomeScreen::Opened()) home->OnBtnNextLevel();
}

// --- in the town -----------------------------------------------------------------------------------------------------

void ExclusiveDecorationPreviewController::Open(const List<int>& buildingList) {
    Text path = Exclusive().GetUIPath() + "/ExclusiveDecorationPreview";
    // The window keeps the list, because LeadBack needs the same buildings to end the view.
    UIManager::OpenWindow<ExclusiveDecorationPreviewController>(path)->buildings = buildingList;
    DecoManager::Current()->CurrentWorld->PreviewItemList(buildingList, PreviewScale);
}

// The gallery stays shut if the event has closed meanwhile, but the town leaves the preview in
// either case.
void ExclusiveDecorationPreviewController::LeadBack() {
    ExclusiveDressUpController::Open();
    DecoManager::Current()->CurrentWorld->ExistFestivalViewMode(buildings);
}

}  // namespace events::exclusive_decoration
