/*
 * Keeps the list of task and order cards on the merge screen and plays the handing in of a task.
 * Enabled builds the cards from TaskModule, and events then add, replace and sort them, with
 * hidden cards kept for reuse. A hand-in runs as a routine: scroll to the card, let the items fly,
 * shake, remove the card, then bring in those that follow. `completing` names the card in that
 * routine up to its removal; meanwhile sorting rests and a second hand-in is ignored.
 */
#include "game/merge/cards/merge_task_tips_controller.h"

#include "game/framework/audio_logic_manager.h"
#include "game/merge/board/fly_scene_object_manager.h"
#include "game/merge/common/setting_manager.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/ui/home_screen.h"

namespace merge {

constexpr float CardStep = 105, SecondsPerCardStep = 0.2f;
constexpr float RewardPause = 0.3f;  // after the items have landed
constexpr int FirstTaskWithArrow = 5, LastTaskWithArrow = 9;

// Null when the main window isn't there, so callers must check.
Ref<MergeTaskTipsController> MergeTaskTipsController::Instance() {
    Ref<MergeMainController> window = MergeMainController::Instance();
    return window ? window->node->GetBelow<MergeTaskTipsController>() : nullptr;
}

void MergeTaskTipsController::Created() {
    view.Bind(node);
    gift = view.gift->Add<MergeTaskCustomGift>();
    view.moreOrders->Add<MergeOrderTaskRefreshUI>();
}

// The list hears no events while hidden, so it is built anew from the model each time it is shown.
void MergeTaskTipsController::Enabled() {
    // The task that unlocks them may have been served without the list.
    if (TaskModule().IsFirstOpenOrderTask()) TaskModule().InitOrderTask(false);
    Bus().AddEventListener(EventEnum::ORDERTASK_REFRESH, this, &MergeTaskTipsController::OrderTaskRefresh);
    Bus().AddEventListener(MergeEvent::MERGE_BOARD_REFRESH, this, &MergeTaskTipsController::MergeBoardRefresh);
    // The module keeps this function, perhaps longer than the list lives, hence the Ref and its
    // check. A list that is gone or hidden answers yes for any id.
    TaskModule().HasCard = [self = Ref(this)](const Text& onlyId) {
        return !self || !self->IsLive() ||
               std::ranges::any_of(self->cards, [&](Card card) { return card->OnlyId == onlyId; });
    };

    // Whatever was on its way in or out when the list was hidden.
    completing = nullptr;
    cards.clear();
    // Emptied before the cards below the content are queued again, or a card already waiting would
    // be in it twice.
    freeCards.clear();
    for (Card card : view.content->AllBelow<MergeTaskTipsItem>(true)) EnqueueItem(card);
    // These cards take taps at once, unlike those from RefreshTask, because no entrance is played.
    for (auto* list : {&TaskModule().CurTaskList(), &TaskModule().CurOrderTaskList()})
        for (StorageTaskItem& task : *list) InitTaskItem(TaskModuleManager::GetOnlyId(task))->CanTouchComplete = true;
    view.gift->SetActive(true);
    RefreshExtras();
    Regroup();
    // The starting point for MergeBoardRefresh: tasks that are complete already don't cause a
    // scroll later.
    completeTaskIds = CompletableTaskIds();
    if (!cards.empty()) cards[0]->CheckTaskGuide();

    // Asked every second, since new orders can fall due while the list is open. The first opening
    // is left out because it takes InitOrderTask with false, here in Enabled or after a card is
    // replaced.
    auto dealAtMidnight = [] {
        if (TaskModule().IsCanRefreshOrderTask() && !TaskModule().IsFirstOpenOrderTask())
            TaskModule().InitOrderTask(true);
    };
    CallEvery(this, 0, 1, dealAtMidnight, "orders");
}

void MergeTaskTipsController::Disabled() {
    // Existing may give null, in which case there is nothing to sign off from.
    if (EventDispatcher* bus = EventDispatcher::Existing()) bus->RemoveEventListeners(this);
}

// --- cards -----------------------------------------------------------------------------------------------------------

MergeTaskTipsController::Card MergeTaskTipsController::InitTaskItem(const Text& onlyId) {
    // Takes the last hidden card if there is one, else a copy of the pattern. The new card goes to
    // the end of `cards`, so the caller must call Regroup to bring it to its place, and decides
    // when it may be tapped.
    Ref<Node> made = freeCards.empty() ? view.pattern->Copy() : Ref<Node>(freeCards.back()->node);
    if (!freeCards.empty()) freeCards.pop_back();
    made->SetActive(true);
    Card card = made->GetOrAdd<MergeTaskTipsItem>();
    cards.push_back(card);
    card->Init(onlyId);
    return card;
}

void MergeTaskTipsController::EnqueueItem(Card card) {
    cards.Remove(card);
    // Forgetting the id lets a later task with the same id count as newly completable.
    completeTaskIds.Remove(card->TableTaskId);
    card->node->SetActive(false);
    freeCards.push_back(card);
}

// One more card, which takes no tap until it has come.
void MergeTaskTipsController::RefreshTask(const Text& onlyId) {
    // The task may no longer exist, and then no card is made.
    if (!TaskModule().GetTaskItem(onlyId)) return;
    Card card = InitTaskItem(onlyId);
    Regroup();
    card->Motion()->PlayThen("Appear", card, [card] {
        card->CanTouchComplete = true;
        card->CheckTaskGuide();
        Bus().DispatchEvent(EventEnum::TASK_REFRESH);
    });
}

void MergeTaskTipsController::OrderTaskRefresh() {
    // Walks a copy, because EnqueueItem takes cards out of the list. The card being handed in is
    // spared, as its own routine removes it.
    for (Card card : List<Card>(cards))
        if (card->IsOrder && card != completing) EnqueueItem(card);
    for (StorageTaskItem& order : TaskModule().CurOrderTaskList()) RefreshTask(order.OnlyId);
    RefreshExtras();
}

void MergeTaskTipsController::RefreshExtras() {
    view.moreOrders->SetActive(TaskModule().IsCompleteOrderTask());
    view.comingSoon->SetActive(TaskModule().CurTaskList().empty() && TaskModule().IsCompleteAllTask());
}

void MergeTaskTipsController::RefreshDebugModule() {
    for (Card card : cards) card->RefreshDebugModule();
}

// --- their order -----------------------------------------------------------------------------------------------------

void MergeTaskTipsController::Regroup() {
    // The card to which items are flying stays as it is, and where it is.
    for (Card card : cards)
        if (card != completing) card->RefreshView();
    // Sorting now would move the card away from under the flying items. Complete calls this again
    // once it has cleared `completing`.
    if (completing) return;
    std::ranges::stable_sort(cards, {}, [](Card card) {
        // Complete cards come first, then partly complete ones, then the rest, with main tasks
        // before orders in each group. A complete order (0, true) thus stands above a partly
        // complete main task (1, false). The stable sort keeps equal cards in their former order.
        return std::pair(card->IsComplteTask ? 0 : card->IsComplteSubTask ? 1 : 2, card->IsOrder);
    });
    int done = TaskModule().CompleteTaskNum();
    for (int position = 0; position < cards.size(); ++position) {
        cards[position]->node->SetSiblingIndex(position);
        // Set for each card, so that one which has lost the top place loses its arrow as well. It
        // shows only with 5 to 9 tasks done.
        cards[position]->SetArrowActive(position == 0 && cards[0]->IsComplteTask && done >= FirstTaskWithArrow &&
                                        done <= LastTaskWithArrow);
    }
}

List<int> MergeTaskTipsController::CompletableTaskIds() const {
    List<int> ids;
    for (Card card : cards)
        if (card->IsComplteTask && !card->IsOrder) ids.push_back(card->TableTaskId);
    return ids;
}

// A new item that completes a main task brings the top of the list into view.
void MergeTaskTipsController::MergeBoardRefresh(const BaseEvent& event) {
    Regroup();
    // An event with fewer than three values counts as notDeal and so doesn't scroll.
    RefreshItemSource source = event.datas.size() >= 3 ? event.Data<RefreshItemSource>(2) : RefreshItemSource::notDeal;
    // Leaves before `completeTaskIds` is renewed, so a completion passed over here is still
    // noticed at a later refresh.
    if (completing || source == RefreshItemSource::remove || source == RefreshItemSource::notDeal) return;
    List<int> before = std::exchange(completeTaskIds, CompletableTaskIds());
    // If 4 was completable before and now 4 and 9 are, 9 is new. Regroup has already put the
    // complete cards on top, so position 0 is the goal.
    if (std::ranges::any_of(completeTaskIds, [&](int id) { return !before.Contains(id); })) MoveToIndex(0);
}

// One card above it stays in view.
Tween MergeTaskTipsController::MoveToIndex(int position) {
    float offset = std::trunc(std::abs(view.content->AnchoredPosition().y)), top = float(position) * CardStep;
    // Position 4 begins at 420, so the goal is 315; from the top that is three cards, or 0.6 s.
    // The first card would give -105 and is held at 0.
    float goal = std::max(top - CardStep, 0.f);
    // No motion if the card already begins within one step of the upper edge. The empty Tween
    // returned then isn't running, which Complete checks before it waits.
    if ((top >= offset && top <= offset + CardStep) || goal == offset) return {};
    KillTweens(view.content);
    return MoveAnchoredYTo(view.content, goal, std::abs(offset - goal) / CardStep * SecondsPerCardStep);
}

// --- handing in ------------------------------------------------------------------------------------------------------

// At home, if he has left the board by then.
static void ShowRewardOf(const MergeTask& task) {
    if (!HomeScreen::Opened()) return;
    Activity().OpenReward(task, [] {
        // Looked up only when the reward has been shown, since the window may have closed by then.
        Ref<MergeMainController> window = MergeMainController::Instance();
        if (window && TaskModule().IsCompleteAllTask()) window->Close();
    });
}

static void FlyToCard(const MergeTaskTipsItem& card, const List<int>& cells) {
    for (int i = 0; i < cells.size(); ++i) {
        // The ids are read from the board, so this must run while the cells still hold their
        // items. That is why it is handed to HandIn as a callback.
        int id = BoardModel().IdAt(cells[i]);
        Ref<Node> slot = card.GoodsFor(i, id);
        FlySceneObjectManager::FlyObject(cells[i], id, MergeBoard::Instance()->IndexToPosition(cells[i]), slot,
                                         DeliverySeconds, [slot] {
                                             // The card may be gone when the item lands, so the
                                             // slot is checked first.
                                             if (slot) FlySceneObjectManager::PlayHintStarsEffect(slot->Position());
                                         });
    }
}

void MergeTaskTipsController::HandIn(Card card) {
    if (!completing) Start(Complete(card));
}

Routine MergeTaskTipsController::Complete(Card card) {
    completing = card;
    // Waits for the scroll, so that the card is at rest before items fly to its slots.
    if (Tween scrolling = MoveToIndex(cards.IndexOf(card)); scrolling.IsRunning()) co_await scrolling;
    MergeGuides().FinishCurrent(MergeGuideTargetType::Task);
    AudioLogicManager::Instance().KDPlaySound(TaskHandedInSound, false);
    // Without a result the hand-in didn't take place, and the rest only frees and sorts the list.
    std::optional<TaskModuleManager::NewTasks> following =
        TaskModule().HandIn(card->OnlyId, [card](const List<int>& cells) { FlyToCard(*card, cells); });
    if (following) {
        // The event pays for a main task, whichever way it was done.
        const MergeTask* row = card->IsOrder ? nullptr : TaskModuleManager::GetTaskConfig(card->TableTaskId);
        // The reward is booked at once, and only its display waits. The delayed call holds a copy
        // of the task and isn't tied to this list, so it still runs if the list is closed.
        if (row) Activity().AddReward(*row);
        if (row) CallAfter(DeliverySeconds + RewardPause, [task = *row] { ShowRewardOf(task); });
        // As long as the flights take, so the shake comes as the items arrive.
        co_await Seconds(DeliverySeconds);
        Bus().DispatchEventImmediately(EventEnum::TASKBOX_PLAYANIM);
        ShakeManager::ShakeLight();
        card->Motion()->Play("shake");
        co_await Seconds(card->Motion()->StateSeconds());
    }
    // Must come before Regroup, which otherwise skips this card and doesn't sort. From here on
    // another card can be handed in, even while this one is still leaving.
    completing = nullptr;
    Regroup();  // by what has come to the board, or left it, meanwhile
    if (following) co_await ReplaceCard(card, *following);
}

Routine MergeTaskTipsController::RemoveCard(Card card) {
    // Out of the list at once, so that sorting ignores it and the others, while its node stays
    // visible until the motion ends. Only then may EnqueueItem hide it and offer it for reuse.
    cards.Remove(card);
    card->CanTouchComplete = false;
    card->Motion()->Play("DisAppear");
    co_await Seconds(card->Motion()->StateSeconds());
    EnqueueItem(card);
    RefreshExtras();
    Bus().DispatchEvent(EventEnum::TASK_REFRESH);
    Bus().DispatchEventImmediately(EventEnum::TASK_COMPLETE_REFRESH);
}

Routine MergeTaskTipsController::ReplaceCard(Card card, TaskModuleManager::NewTasks following) {
    co_await RemoveCard(card);
    // The size is one position past the last card: with 3 cards left the goal is 315 - 105 = 210.
    if (gift->IsFinish()) MoveToIndex(cards.size());
    // The new cards come from the callback, so they wait for the gift. It holds its own copy of
    // `following`, as this routine may have ended by then.
    gift->CheckCustomGiftAnim([this, following] {
        for (const Text& onlyId : following) RefreshTask(onlyId);
        if (TaskModule().IsFirstOpenOrderTask()) TaskModule().InitOrderTask(false);
        RefreshExtras();
    });
    MergeGuideLogic& guide = MergeGuideLogic::Instance();
    guide.CheckTriggerBackHome();
    guide.CheckTriggerProduct();
    guide.CheckUnLockModule();
}

// Replaces a card without a hand-in: nothing flies, no reward is booked, and `completing` isn't
// touched. The routine takes `following` by value, because it outlives this call.
void MergeTaskTipsController::DeleteTask(Card card, const TaskModuleManager::NewTasks& following) {
    Start(ReplaceCard(card, following));
}

}  // namespace merge
