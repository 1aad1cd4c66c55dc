/*
 * Shows the parts of the main window that change with the order, the task list and the player's
 * tickets. A reward box keeps just the id of its task and looks the row up again when tapped, and
 * the answer goes to a balloon that replaces any earlier one. A box that opens hands its reward
 * callback to an animation, whose clip event decides when it runs. The lock button keeps its state
 * in one flag and passes it on to whoever draws it.
 */
#include "game/merge/screens/main_widgets.h"
#include "game/events/shared/town_prizes.h"

#include "engine/draw/atlas.h"
#include "engine/motion/clip_events.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/screens/information_windows.h"
#include "game/merge/tasks/task_module_manager.h"
#include "game/ui/clicks.h"
#include "game/ui/ui_manager.h"

namespace merge {

constexpr Colour DeliveredTint{1, 1, 1, 0.55f};

// --- the order's items -----------------------------------------------------------------------------------------------

void MergeTaskCell::Init(int id, int entry, bool isFinished) {
    view.Bind(node);
    itemId = id;
    index = entry;
    view.icon->sprite = MergeConfigManager::IconOf(id);
    ShowFinished(isFinished);
    OnClick(node->Get<Button>(), this, [this] { MergeInfoView::Instance().OpenMergeInfo(itemId); });
}

// The tick mark set here is also the cell's memory: IsFinished reads whether it is active, so
// hiding it for looks alone would make the item count as undelivered.
void MergeTaskCell::ShowFinished(bool isFinished) {
    view.finishMark->SetActive(isFinished);
    view.finishedBed->SetActive(isFinished);
    view.icon->colour = isFinished ? DeliveredTint : Colour();
}

void MergeTaskCell::Refrsh() {
    ShowFinished(true);
    view.animator->Play("delivered");
}

// --- boxes -----------------------------------------------------------------------------------------------------------

static void ShowBoxStyle(Ref<Node> box, int style) {
    // Exactly one of the three is shown: 1 is normal, 2 is better, and other values, 0 included,
    // fall to the best box.
    box->Find("NormalBox")->SetActive(style == 1);
    box->Find("BetterBox")->SetActive(style == 2);
    box->Find("BestBox")->SetActive(style != 1 && style != 2);
}

void MergeBoxItem::Created() { OnClick(node->Get<Button>(), this, &MergeBoxItem::OnTap); }

void MergeBoxItem::Refresh(const MergeTask* taskConfig) {
    node->SetActive(taskConfig);
    if (!taskConfig) return;
    taskId = taskConfig->id;
    bool isDone = TaskModule().IsCompleteTask(taskId);
    const StorageTaskItem* current = TaskModule().GetCurTaskStorage();
    node->Find("CheckImage")->SetActive(isDone);
    node->Find("Box")->SetActive(!isDone);
    // The glow marks the task in progress, and goes out once that task is complete even if it is
    // still the current one.
    node->Find("Glow")->SetActive(current && current->Id == taskId && !isDone);
    ShowBoxStyle(node->Find("Box"), taskConfig->boxStyle);
}

void MergeBoxItem::OnTap() {
    // A box that was never refreshed still has id 0, and one whose task is complete has nothing
    // more to tell.
    const MergeTask* task = TaskModuleManager::GetTaskConfig(taskId);
    if (!task || TaskModule().IsCompleteTask(taskId)) return;
    Ref<Node> place = node->Find("__TipBoxPosition");
    if (task->PaysItems()) return MergeTipBoxController::Open(task->Rewards(), place);
    MergeTipBoxController::Open(events::TownPrizes::BuildingIcon(task->BuildingId()), place);
}

void MergeBoxAnimation::OpenBox(int index, const MergeTask& taskConfig, Function<void()> opened) {
    // Stored before the clip starts, because Burst takes it from here. Burst swaps it for an empty
    // one, so a reward isn't shown twice for one opening.
    openReward = std::move(opened);
    node->SetActive(true);
    ShowBoxStyle(node->Find("Box/Box"), taskConfig.boxStyle);
    HearClipEvent(this, "OnAnimationEvent", &MergeBoxAnimation::Burst);
    // The place picks the clip: place 3 plays "Box03".
    node->Get<Animator>()->Play(Format("Box0{0}", index));
}

Ref<MergeTipBoxController> MergeTipBoxController::OpenAt(TextView name, Ref<Node> target) {
    // The old balloon goes first, so tapping one box after another doesn't pile them up.
    UIManager::CloseWindow<MergeTipBoxController>();
    Ref tip = UIManager::OpenWindow<MergeTipBoxController>(Activity().GetUIPath() + name);
    tip->PointAt(target);
    return tip;
}

void MergeTipBoxController::PrivateAwake() {
    // Open puts the rewards under TextBack as soon as OpenAt returns, so these must be found while
    // the window awakes.
    Back = GetItem("Input");
    TextBack = GetItem("Input/Image");
}

void MergeTipBoxController::Open(const List<UIItemData>& rewards, Ref<Node> target) {
    events::ShowRewards(OpenAt("/FoodDeliveryTipBox1", target)->TextBack, rewards);
}

void MergeTipBoxController::Open(Ref<Sprite> buildingIcon, Ref<Node> target) {
    OpenAt("/FoodDeliveryTipBox2", target)->GetItem<Image>("Input/Image/Icon")->sprite = buildingIcon;
}

// --- tickets ---------------------------------------------------------------------------------------------------------

void MergeCoinNum::Created() {
    SetUp(ResourceId::MergeEventCoin, node->Find("BgImage/__Image")->Get<Image>(),
          node->Find("BgImage/__NumberText")->Get<Label>());
    UpdateNumber(false);
}

int MergeCoinNum::CurrentCount() const { return UserDataMoudule::GetRes(ResourceId::MergeEventCoin); }

// --- locks -----------------------------------------------------------------------------------------------------------

void MergeMainLockButton::Created() {
    // The flag and both actions are read at the tap, so an owner may assign or change the actions
    // after creation.
    OnClick(node->GetOrAdd<Button>(), this, [this] { isLocked ? LockClickAction() : ClickAction(); });
    SetIsLocked(isLocked, true);
}

void MergeMainLockButton::SetIsLocked(bool locked, bool force) {
    // Without `force` an unchanged state does nothing. Creation and a new handler force it, since
    // the picture may not match the flag yet.
    if (!force && locked == isLocked) return;
    isLocked = locked;
    ExtendMethods::SafeActive(node->Find("Lock"), locked);
    switchViewAction(locked);
}

void MergeMainLockButton::SetLockViewHandle(Function<void(bool)> handler) {
    switchViewAction = std::move(handler);
    SetIsLocked(isLocked, true);
}

}  // namespace merge
