// The list of cards: one for each open task and order, those first that can be handed in. Below them stand the group's
// box and, once the day's orders are used up, the offer of more.
#pragma once

#include "game/merge/cards/task_cards.h"

namespace merge {

class MergeTaskTipsController : public Component {
    COMPONENT(MergeTaskTipsController)
public:
    using Card = Ref<MergeTaskTipsItem>;

    // None unless the main window shows it.
    static Ref<MergeTaskTipsController> Instance();

    const List<Card>& Cards() const { return cards; }
    // -1 without a card.
    int GetFirstTaskNeedItemId() const { return cards.empty() ? -1 : cards[0]->GetFirstNeedItemId(); }
    void RefreshDebugModule();

    // Scrolls to it, books it, lets its items fly to it, and brings the next. One at a time.
    void HandIn(Card card);
    // The order has been deleted already.
    void DeleteTask(Card card, const TaskModuleManager::NewTasks& following);

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    struct Parts : View {
        VIEW(Parts, "merge/task_list")
        Bound<Node> content{this, "Viewport/Content"};
        Bound<Node> pattern{content, "MergeTaskItem"};
        Bound<Node> comingSoon{content, "MergeTaskComingSoon"};
        Bound<Node> gift{content, "MergeTaskGift"};
        Bound<Node> moreOrders{content, "MergeTaskSpecialItem1"};
    };

    Card InitTaskItem(const Text& onlyId);
    void EnqueueItem(Card card);
    void RefreshTask(const Text& onlyId);
    void RefreshExtras();
    void MergeBoardRefresh(const BaseEvent& event);
    void Regroup();
    List<int> CompletableTaskIds() const;
    void OrderTaskRefresh();
    Tween MoveToIndex(int position);
    Routine Complete(Card card);
    Routine RemoveCard(Card card);
    Routine ReplaceCard(Card card, TaskModuleManager::NewTasks following);

    Parts view;
    Ref<MergeTaskCustomGift> gift;
    List<Card> cards, freeCards;
    Card completing;
    List<int> completeTaskIds;  // those that could be handed in after the last new item
};

}  // namespace merge
