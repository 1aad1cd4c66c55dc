// What happens to an item that is let go over another cell: it merges, changes places, or glides back.
#include "game/config/sfx_name_const.h"
#include "game/framework/audio_logic_manager.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/common/setting_manager.h"
#include "game/merge/event/merge_reports.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/screens/small_windows.h"

namespace merge {

constexpr float GlideSeconds = 0.3f;
constexpr int HighestMergeTone = 7, MostBubbles = 3;

// Tries the cases from the most particular to the plainest: same item, universal item, blocked
// cell, exchange. The result tells the caller which cell to focus and whether a merge took place.
MergeBoard::Drop MergeBoard::DropOn(int held, int target) {
    // An item that is still gliding into the target closes that cell until its cd has passed.
    if (target < 0 || Now() < grids[target].cd) return MoveHome(held);
    const Grid& there = grids[target];
    if (there.id == grids[held].id) return DropOnItsLike(held, target);
    // Asked before the lock check below, so that IsPartner decides which targets a universal item
    // may be used on.
    if (there.board && MergeConfigManager::IsOmnipoten(grids[held].id)) return DropUniversalItem(held, target);
    // An empty cell passes this check and goes to Swap, which then simply moves the item.
    if (there.board && (!IsGridUnlock(target) || there.isAnim)) return MoveHome(held);
    return Swap(held, target);
}

MergeBoard::Drop MergeBoard::DropOnItsLike(int held, int target) {
    if (!MergeManager::IsOpen(grids[held].state) || grids[target].state == MergeItemStatus::box) return MoveHome(held);
    int next = ItemRow(grids[target].id)->next_level;
    // Bubbles aren't merged, even with their like; they change places.
    if (grids[target].state == MergeItemStatus::bubble) return Swap(held, target);
    // Two of the highest level change places, but not with one in a net.
    if (!ItemRow(next)) return IsGridUnlock(target) ? Swap(held, target) : MoveHome(held);

    Merge(held, target, RefreshItemSource::mergeOk);
    MergeGuides().FinishCurrent();
    MergeGuides().FinishCurrent(MergeGuideTargetType::MergeItem, ToText(next));
    return {.focus = target, .isMerge = true};
}

MergeBoard::Drop MergeBoard::DropUniversalItem(int held, int target) {
    const int universal = grids[held].id, id = grids[target].id;
    // Without a row for the next level there is nothing to make, and Merge reads that row
    // unchecked.
    if (!IsPartner(held, target) || !MergeConfigManager::IsCanOmnipoten(id) || !ItemRow(ItemRow(id)->next_level))
        return MoveHome(held);
    // It stays where it was dropped until the player has answered.
    Ref<MergeBoard> self = this;
    // The board may have changed while the question was open. Both ids are compared again, so that
    // a late yes can't merge other items.
    auto confirm = [=] {
        if (!self) return;
        if (self->grids[held].id != universal || self->grids[target].id != id) return void(self->MoveHome(held));
        self->Merge(held, target, RefreshItemSource::mergeOk_omnipoten);
        self->SelectFocus(target, true);
    };
    auto dismiss = [=] {
        if (self) self->MoveHome(held);
    };
    MergeInCreseLevelController::Open(id, universal, confirm, dismiss);
    // Nothing has merged yet, so the focus stays with the held item; a yes moves it to the target
    // later.
    return {.focus = held};
}

// --- moving ----------------------------------------------------------------------------------------------------------

MergeBoard::Drop MergeBoard::MoveHome(int index) {
    if (Ref<MergeBoardItem> item = ViewAt(index)) {
        // An earlier tween is finished first, or two of them would pull at the same node.
        CompleteTweens(item->node);
        MoveLocalTo(item->node, IndexToPos(index), GlideSeconds).Ease(Ease::CubicOut);
        item->PlayAnimator("Normal");
        // The cell takes no drop for as long as the glide lasts, 0.3 seconds.
        if (!MergeManager::IsMachineIndex(index)) grids[index].cd = Now() + GlideSeconds;
    }
    return {.focus = index};
}

// Producers can only merge.
bool MergeBoard::CanSwap(int index) const {
    return !MergeManager::IsMachineIndex(index) && !MergeConfigManager::IsCanProductItem(grids[index].id);
}

MergeBoard::Drop MergeBoard::Swap(int from, int to) {
    if (!CanSwap(from) || !CanSwap(to)) {
        // The held item goes back, but the focus still passes to the cell it was dropped on.
        MoveHome(from);
        return {.focus = to};
    }
    if (grids[to].board) CompleteTweens(grids[to].board->node);
    BoardModel().SwapBoardItem(from, to);
    // The entries change places whole, matching the model, so both views are kept and can glide
    // instead of being made anew.
    std::swap(grids[from], grids[to]);
    for (int index : {from, to}) {
        Ref<MergeBoardItem> item = grids[index].board;
        // After a move to an empty cell, `from` has no view left.
        if (!item) continue;
        item->index = index;
        item->node->SetName(Format("Item_{0}", index));
        item->node->SetAsLastSibling();
        MoveHome(index);
    }
    return {.focus = to};
}

// --- merging ---------------------------------------------------------------------------------------------------------

static void PlayMergeTone(const MergeItem& made) {
    // The last level of a chain sounds "max"; others use their level up to 7, so level 9 plays
    // tone 7. A made item of level 1 gets the common sound alone.
    Text tone = made.next_level == 0 ? Text("max") : ToText(std::min(made.level, HighestMergeTone));
    AudioLogicManager::Instance().PlaySound(SfxNameConst::sfx_ui_merge_tone);
    if (made.level > 1) AudioLogicManager::Instance().KDPlaySound("sfx_ui_merge_tone_" + tone, 1.0f);
}

// Both cells must hold items, and the target's next level must have a row; the callers check this.
void MergeBoard::Merge(int held, int target, RefreshItemSource source) {
    MergeManager& model = BoardModel();
    const MergeItem& before = *ItemRow(grids[target].id);
    const MergeItem& made = *ItemRow(before.next_level);
    // What two chests have given out counts against the one that they become.
    int given = before.Is(MergeItemType::box)
                    ? model.GetBoardItem(target)->ProductCount + model.GetBoardItem(held)->ProductCount
                    : 0;
    ShakeManager::ShakeLight();
    model.RemoveBoardItem(held);
    model.SetNewBoardItem(target, made.id, MergeItemStatus::open, source);
    model.SetProductCount(target, given);
    // Counts on the cell having been refreshed before SetNewBoardItem returned: the effect belongs
    // on the view of the new item.
    grids[target].board->PlayMergeEffect();
    TryOpenBoxes(target);
    MergeToProdcutBubble(target, made.id, before.id);
    PlayMergeTone(made);
    MergeFtueBiManager::SendFtueBi(MergeFtueBiManager::SendType::Merge, made.id);
}

void MergeBoard::MergeToProdcutBubble(int index, int id, int oldId) {
    MergeManager& model = BoardModel();
    // Counted even when no bubble follows, as the count is what later allows one.
    model.AddMergeCount(oldId);
    if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::BubbleOpen) || !model.IsCanOccurBubble(oldId) ||
        !model.TodayIsCanProductBubble(id) || model.GetBoardItemCountByType(MergeItemStatus::bubble) >= MostBubbles)
        return;
    int cell = model.FindEmptyGrid(index);
    // On a full board the merge count isn't cleared, so a later merge can still bring the bubble.
    if (cell < 0) return;
    int type = MergeManager::RandomBubbleType(id);
    ProductOneItem(index, cell, id, RefreshItemSource::mergeBubble, MergeItemStatus::bubble);
    // The type belongs to the item in the cell, so the bubble must have been placed first.
    model.SetBoardItemBubbleType(type, cell);
    model.ClearMergeCount(oldId);
    model.RecordBubbleInfo(id);
}

void MergeBoard::TryOpenBoxes(int index) {
    int column = index % boardWidth;
    // Sideways the column has to be checked: on a board 7 wide, the cell before index 7 is 6, the
    // far end of another row. Above and below, an index off the board is left to IsBoardItemExist.
    if (column > 0) OpenBox(index - 1);
    if (column < boardWidth - 1) OpenBox(index + 1);
    OpenBox(index - boardWidth);
    OpenBox(index + boardWidth);
}

void MergeBoard::OpenBox(int index) {
    MergeManager& model = BoardModel();
    if (!model.IsBoardItemExist(index) || !model.IsBox(index)) return;
    MergeItemStatus state = model.IsNeedDirectOpenItem(index) ? MergeItemStatus::open : MergeItemStatus::locked;
    // The id stays the same, so RefreshGrid keeps the view and ChangeState plays the box breaking.
    model.SetBoardItem(index, model.IdAt(index), state, RefreshItemSource::unlock);
}

}  // namespace merge
