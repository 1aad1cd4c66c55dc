/*
 * Fills a card from the stored record of its task or order, the group's box from the task counts,
 * and the offer of more orders from the ad settings. A card holds the record's OnlyId rather than
 * a pointer and looks the record up each time, since it can be gone while the card still shows.
 * Init has to come first, because the refreshes, the debug text and the delete button all go by
 * that id. Handing in and deleting are passed up to the MergeTaskTipsController above the card.
 */
#include "game/merge/cards/task_cards.h"

#include "engine/draw/atlas.h"
#include "engine/scene/engine.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/cards/merge_task_tips_controller.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/event/merge_reports.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/screens/information_windows.h"
#include "game/ui/common_windows.h"
#include "game/ui/global.h"

namespace merge {

constexpr float CardGuideDelay = 0.2f;

// The path has to exist below the root, since the found node is used unchecked.
static Ref<Label> LabelAt(Ref<Node> root, TextView path) { return root->Find(path)->Get<Label>(); }

// --- a wanted item ---------------------------------------------------------------------------------------------------

void MergeTaskTipsGoods::Created() {
    // The id is read at the tap, so this one handler stays right when Show gives the place another
    // item.
    OnClick(node->Get<Button>(), this, [this] {
        MergeGuides().FinishCurrent(MergeGuideTargetType::ClickTaskNeedItem);
        MergeInfoView::Instance().OpenMergeInfo(id);
    });
}

// An item without a row is logged and its place hidden, but the id is stored all the same, so
// lookups by id still see it.
void MergeTaskTipsGoods::Show(int itemId) {
    id = itemId;
    if (!ItemRow(id)) DebugUtil::LogError("物品id 配置错误  {0}", id);
    node->SetActive(ItemRow(id));
    node->Find("Icon")->Get<Image>()->sprite = MergeConfigManager::IconOf(id);
}

// A need of 0 stands for a demand already met: it shows the tick whatever the board has, and no
// number.
void MergeTaskTipsGoods::SetCount(int have, int need) {
    node->Find("Num")->SetActive(need > 1);
    LabelAt(node, "Num")->text = Format("{0}/{1}", have, need);
    node->Find("Done")->SetActive(have >= need);
    node->Find("Mark")->SetActive(have < need && !MergeResourceManager::HaveMergeItem(id, true));
}

// --- a card ----------------------------------------------------------------------------------------------------------

void MergeTaskTipsItem::Created() {
    view.Bind(node);
    // The layout decides how many items a card can show. It needs at least one place, because
    // goods.front() is read without a check.
    for (Ref<Node> slot : view.goods->Children()) goods.push_back(slot->Add<MergeTaskTipsGoods>());
    OnClick(view.complete, this, &MergeTaskTipsItem::OnCompleteButton);
    OnClick(view.remove, this, &MergeTaskTipsItem::OnDelButton);
}

void MergeTaskTipsItem::Enabled() {
    CallEvery(
        this, 0, 1, [this] { view.timeLeft->text = Utils::ClockText(TaskModule().SecondsToNextOrders()); },
        "countdown");
}

// The record must exist, as it is used unchecked. The three fields copied from it are set before
// RefreshView, which reads them to find the record, choose the picture and report a finished task.
// The hand-in button stays deaf until CanTouchComplete is set from outside.
void MergeTaskTipsItem::Init(const Text& onlyId) {
    StorageTaskItem& task = *TaskModule().GetTaskItem(onlyId);
    OnlyId = onlyId;
    TableTaskId = task.Id;
    IsOrder = task.TaskType == TaskModuleManager::OrderTask;
    CanTouchComplete = false;
    SetArrowActive(false);
    view.reward->text = Utils::FormatNumber(*task.RewardCoins);
    view.remove.node->SetActive(IsOrder);
    view.timeLeft.node->Parent()->SetActive(IsOrder);
    for (int place = 0; place < goods.size(); ++place)
        place < task.ItemIds.size() ? goods[place]->Show(task.ItemIds[place]) : goods[place]->node->SetActive(false);
    InitHeadIcon(task);
    RefreshView();
    RefreshDebugModule();
}

// An index outside 1 to headSkeletonNum is replaced by a random one. That is written into the
// stored record, so the next card for this task shows the same face.
void MergeTaskTipsItem::InitHeadIcon(StorageTaskItem& task) {
    if (task.HeadIndex < 1 || task.HeadIndex > GlobalData::headSkeletonNum)
        task.HeadIndex = TaskModule().RandomHeadIndex();
    view.portrait->sprite = MergeUserData::GetResourceIcon(Format("portrait_{0}", *task.HeadIndex));
}

// Places are served in order from a local copy of the board's counts. With 3 of an item on the
// board and two places wanting 2 each, the first shows 3/2 and leaves 1, the second shows 1/2: the
// card is not complete, but one of its demands is met.
void MergeTaskTipsItem::RefreshView() {
    const StorageTaskItem* task = TaskModule().GetTaskItem(OnlyId);
    if (!task) return;
    ItemCounts left = BoardModel().GetMergeItemCounts();
    IsComplteTask = true;
    IsComplteSubTask = false;
    for (int place = 0; place < std::min(task->ItemIds.size(), task->ItemNums.size()); ++place) {
        // Only `have` is a reference into `left`; `need` is a plain int. Writing `have` below is
        // what hands the remainder to the next place with the same item.
        int &have = left[task->ItemIds[place]], need = task->FinishedState[place] ? 0 : task->ItemNums[place];
        // Demands beyond the card's places are not shown, yet they still count towards completion.
        if (place < goods.size()) goods[place]->SetCount(have, need);
        IsComplteTask &= have >= need;
        IsComplteSubTask |= have >= need;
        have = std::max(have - need, 0);
    }
    IsComplteTask |= TaskModule().IsDebugCompleteTask(OnlyId);
    // Exactly one of the three shows: the button when complete, else the portrait for a task or
    // the clock for an order.
    view.complete.node->SetActive(IsComplteTask);
    view.portrait.node->SetActive(!IsComplteTask && !IsOrder);
    view.timeIcon->SetActive(!IsComplteTask && IsOrder);
    if (IsComplteTask) MergeFtueBiManager::SendFtueBi(MergeFtueBiManager::SendType::FinishTask, TableTaskId);
}

void MergeTaskTipsItem::RefreshDebugModule() {
    const StorageTaskItem* task = TaskModule().GetTaskItem(OnlyId);
    view.debugInfo.node->SetActive(task && Engine::Current().isDevelopment && TaskModule().OpenDebugModule);
    // The label is on only if the record was found, so `task` can be used from here on.
    if (!view.debugInfo.node->IsActive()) return;
    Text details = Format("OnlyID:{0}\t ID:{1}\n{2} > {3}", OnlyId, TableTaskId, *task->OrgStarNum, *task->StarNum);
    for (int i = 0; i < task->OrgItemIds.size(); ++i)
        details = details + Format("  {0} > {1}", task->OrgItemIds[i], task->ItemIds[i]);
    view.debugInfo->text = details;
}

Ref<Node> MergeTaskTipsItem::GoodsFor(int place, int itemId) const {
    if (place < goods.size() && goods[place]->id == itemId) return goods[place]->node;
    auto first = std::ranges::find_if(goods, [&](Ref<MergeTaskTipsGoods> slot) { return slot->id == itemId; });
    return (first != goods.end() ? *first : goods.front())->node;
}

// The first item's id is read when the delay ends, not when this is called, so the guide gets what
// the card wants by then.
void MergeTaskTipsItem::CheckTaskGuide() {
    if (MergeGuides().isFinished(MergeGuideTrigger::ClickTaskNeedItem)) return;
    CallAfter(this, CardGuideDelay, [this] {
        MergeGuides().RegisterTarget(MergeGuideTargetType::ClickTaskNeedItem, goods.front()->node);
        MergeGuides().Trigger(MergeGuideTrigger::ClickTaskNeedItem, ToText(GetFirstNeedItemId()));
    });
}

// Taps are ignored until CanTouchComplete is set, which Init clears for every new task.
void MergeTaskTipsItem::OnCompleteButton() {
    if (!CanTouchComplete) return;
    SetArrowActive(false);
    node->GetAbove<MergeTaskTipsController>()->HandIn(this);
}

void MergeTaskTipsItem::OnDelButton() {
    if (!TaskModule().GetTaskItem(OnlyId)) return;
    NoticeUIData question;
    question.DescString = Localized("&key.UI_delete_order_tips");
    question.HasCancelButton = question.NoTweenClose = true;
    question.HasCloseButton = false;
    // The id is captured by value, so the answer concerns the order the question was asked about,
    // even if the card has been given another since.
    question.OKCallback = [card = Ref(this), onlyId = OnlyId] {
        // Midnight may have dealt other orders meanwhile.
        StorageTaskItem* order = TaskModule().GetTaskItem(onlyId);
        // DeleteOrderTask runs as an argument, so the order is already gone from the records when
        // DeleteTask starts, and the orders that follow it are passed along.
        if (card && order)
            card->node->GetAbove<MergeTaskTipsController>()->DeleteTask(card, TaskModule().DeleteOrderTask(*order));
    };
    CommonUtils::OpenCommonConfirmWindow(question);
}

// --- the group's box -------------------------------------------------------------------------------------------------

// It counts when a task is booked, which is before the next group begins, and shows that when the items have landed.
void MergeTaskCustomGift::Created() {
    Bus().AddEventListener(EventEnum::TASKBOX_REFRESH, this, &MergeTaskCustomGift::UpdateTaskCount);
    Bus().AddEventListener(EventEnum::TASKBOX_PLAYANIM, this, [this] {
        UpdateView();
        node->Find("Slider")->Get<Animator>()->Play("loop");
    });
}

// The count comes first, because the view only draws the stored number.
void MergeTaskCustomGift::Enabled() {
    UpdateTaskCount();
    UpdateView();
}

// Finished tasks are those created in this group less those still open: 10 created with 3 open
// gives 7.
void MergeTaskCustomGift::UpdateTaskCount() {
    curNum = TaskModuleManager::Record().CurCreateTaskCount - TaskModule().CurTaskList().size();
    isFinish = curNum == TaskModuleManager::TaskGroupMaxCount;
}

void MergeTaskCustomGift::UpdateView() {
    node->Find("Slider")->Get<Slider>()->SetValue(float(curNum) / TaskModuleManager::TaskGroupMaxCount);
    LabelAt(node, "Slider/Text")->text = Format("{0} / {1}", curNum, TaskModuleManager::TaskGroupMaxCount);
}

// The box opens once for a full group: isFinish is cleared before `goOn`, so a further call passes
// straight through until the next count. `goOn` must run on both ways, or the caller would wait
// for ever.
void MergeTaskCustomGift::CheckCustomGiftAnim(Function<void()> goOn) {
    if (!isFinish || !IsLive()) return goOn();
    node->Find("Box/BoxPuppet")->Get<Animator>()->PlayThen("appear", this, [this, goOn] {
        isFinish = false;
        node->SetActive(false);
        goOn();
    });
}

// --- more orders -----------------------------------------------------------------------------------------------------

// None where orders can't be bought.
static std::optional<ResData> PriceOfOrders() {
    // The setting holds a resource id and then an amount. Fewer than two entries, or an id of 0,
    // mean there is no offer.
    std::optional<Ad::Common> common = AdConfigHandle::GetCommon();
    if (!common || common->OrderRefresh.size() < 2 || common->OrderRefresh[0] == 0) return std::nullopt;
    return ResData{common->OrderRefresh[0], common->OrderRefresh[1]};
}

void MergeOrderTaskRefreshUI::Created() {
    OnClick(node->Find("Button")->Get<Button>(), this, [] {
        // The price is read again at the tap, as the settings may differ from those shown when the
        // offer appeared.
        std::optional<ResData> price = PriceOfOrders();
        if (price && MergeUserData::CanAford({*price})) TaskModule().InitOrderTask(true);
    });
}

void MergeOrderTaskRefreshUI::Enabled() {
    CallEvery(
        this, 0, 1,
        [this] {
            LabelAt(node, "TopGroup/TimeGroup/Text")->text = Utils::ClockText(TaskModule().SecondsToNextOrders());
        },
        "countdown");
    std::optional<ResData> price = PriceOfOrders();
    node->Find("Button")->SetActive(price.has_value());
    // The countdown above runs even without a price; only the button depends on one.
    if (!price) return;
    LabelAt(node, "Button/Text")->text = ToText(price->count);
    // Without a sprite for this resource, the icon already on the button stays.
    if (Ref<Sprite> icon = MergeUserData::GetResourceIcon(price->id, ResourceSubType::Reward))
        node->Find("Button/Icon")->Get<Image>()->sprite = icon;
}

}  // namespace merge
