// How producers put new items on the board: for a tap, and by their timers.
#include "game/core/debug_util.h"
#include "game/framework/audio_logic_manager.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/common/setting_manager.h"
#include "game/merge/guide/merge_guide_sub_system.h"

namespace merge {

constexpr int ProducerDiedSound = 13;

// An id without a config row is logged and refused, so that callers can give up before they put it
// on the board.
static bool IsKnownProduct(int id) {
    if (!ItemRow(id)) DebugUtil::LogError("策划配置表产出物Id出错:{0}", id);
    return ItemRow(id);
}

// --- for a tap -------------------------------------------------------------------------------------------------------

bool MergeBoard::OperateItem(int index, RefreshItemSource source) {
    MergeManager& model = BoardModel();
    const MergeItem* row = model.RowAt(index);
    // Only an open producer that isn't universal goes on, and not while a second or more of its
    // active time is left.
    if (model.StatusAt(index) != MergeItemStatus::open || MergeConfigManager::IsOmnipoten(row) ||
        model.GetLeftActiveTime(index).seconds >= 1 || !MergeConfigManager::IsCanProductItem(row))
        return false;
    int product = MergeConfigManager::GetOneOutput(*row);
    if (product <= 0 || !IsKnownProduct(product)) return false;

    // Both are read before anything changes: LetProducerDie below may put another item in this
    // cell, and the count would then be that one's.
    int left = model.GetLeftProductCount(index), cell = model.FindEmptyGrid(index);
    // A full board stops the tap before the producer has lost anything.
    if (cell < 0) {
        MergePromptManager::ShowTextPrompt();
        return false;
    }
    MergeItemStatus state = row->output_lock == 1 ? MergeItemStatus::locked : MergeItemStatus::open;
    bool dies = MergeConfigManager::IsDeathProductItem(row);
    // With 3 left, a product simply comes out. With 1 left, a mortal producer is first replaced by
    // its remains, then the last product comes out and the result is true. With 0 left it is
    // replaced too, but only the sound follows, and the result is false.
    if (left <= 1 && dies) LetProducerDie(index, state);
    if (left <= 0 && dies) AudioLogicManager::Instance().KDPlaySound(ProducerDiedSound, false);
    if (left > 0) ProductOneItem(index, cell, product, source, state);
    if (left <= 1) RefreshOneProduct(index);
    if (left <= 0) return false;

    if (ViewAt(index) && ViewAt(index)->IsInProductCD()) model.GetBoardItem(index)->PlayRvNum = 0;
    ShakeManager::ShakeLight();
    return true;
}

void MergeBoard::LetProducerDie(int index, MergeItemStatus state) {
    int remains = BoardModel().RowAt(index)->out_death;
    // Without valid remains the producer stays where it is; the check must come before the
    // removal, or the cell would be left empty.
    if (!IsKnownProduct(remains)) return;
    BoardModel().RemoveBoardItem(index);
    BoardModel().SetNewBoardItem(index, remains, state, RefreshItemSource::notDeal, index);
}

bool MergeBoard::ProductOneItem(int oldIndex, int newIndex, int id, RefreshItemSource source, MergeItemStatus state) {
    if (!IsKnownProduct(id)) return false;
    MergeManager& model = BoardModel();
    model.RefreshInCdTime(oldIndex);
    model.SetNewBoardItem(newIndex, id, state, source, oldIndex);
    // A bubble ends here: it is not recorded as a product, and doesn't use up its producer or
    // finish a guide.
    if (state == MergeItemStatus::bubble) return true;
    if (source != RefreshItemSource::exp) model.RecordProductInfo(oldIndex, id, source);
    // The id is read from the model again, so a producer that LetProducerDie has already replaced
    // is judged by its remains.
    if (MergeConfigManager::IsOneDeathProductItem(model.IdAt(oldIndex)) && model.GetLeftProductCount(oldIndex) <= 0)
        model.RemoveBoardItem(oldIndex);
    FinishGuideOfProducer(oldIndex);
    return true;
}

void MergeBoard::FinishGuideOfProducer(int index) {
    if (MergeConfigManager::GetItemType(grids[index].id) == MergeItemType::box)
        MergeGuides().FinishCurrent(MergeGuideTargetType::ChoseBox);
    MergeGuides().FinishCurrent(MergeGuideTargetType::ProductBuild, ToText(grids[index].id));
}

void MergeBoard::RefreshOneProduct(int index) {
    // The producer may be gone by now, as ProductOneItem can remove it.
    if (!ViewAt(index)) return;
    grids[index].board->RefreshAllStatus();
    // The selection is announced again, so that listeners can show the new state of the same cell.
    if (index == selectIndex)
        Bus().DispatchEventImmediately(MergeEvent::MERGE_BORAD_SELECTED_GRID, {SelectedGrid{index, grids[index].id}});
}

// --- by the clock ----------------------------------------------------------------------------------------------------

void MergeBoard::RefreshAllProduct() {
    for (int index = 0; index < grids.size(); ++index) {
        if (!grids[index].board) continue;
        if (MergeManager::IsOpen(grids[index].state) && MergeConfigManager::IsTimeProductItem(grids[index].id)) {
            // New products come first and get the free cells before the stored ones do.
            TimeProductItem(index);
            FreeTimeProductItem(index);
        }
        // Done for each occupied cell, whether or not it produces by time.
        BoardModel().RefreshMaxStoreCount(index);
    }
}

void MergeBoard::TimeProductItem(int index) {
    MergeManager& model = BoardModel();
    if (model.IsTimeProductMaxCount(index) || model.IsTimeProductInCD(index)) return;
    // The number due is taken once, but the row is looked up each round, because a product may
    // have been the producer's last and removed it.
    for (int due = model.GetTimeProductCount(index); due > 0 && model.RowAt(index); --due) {
        int product = MergeConfigManager::GetOneTimeOutput(*model.RowAt(index));
        // Asked anew for each product, since the one before may have filled the cell. With 3 due
        // and one free cell, one comes out and two are stored for FreeTimeProductItem.
        int cell = model.GetSudokuEmptIndex(index);
        if (cell < 0)
            model.RecordTimeProductItem(index, product);
        else if (!ProductOneItem(index, cell, product, RefreshItemSource::timeProduct, MergeItemStatus::open))
            model.RecordProductInfo(index, product, RefreshItemSource::timeProduct);  // or it would try every second
    }
    RefreshOneProduct(index);
}

void MergeBoard::FreeTimeProductItem(int index) {
    MergeManager& model = BoardModel();
    for (int product : model.GetTimeProductItems(index)) {
        int cell = model.GetSudokuEmptIndex(index);
        // Whatever has found no cell stays stored for a later pass.
        if (cell < 0 || !grids[index].board) return;
        // Taken out of the store before it is placed, so that the next pass can't hand it out
        // again.
        model.FreeTimeProductItems(index, product);
        ProductOneItem(index, cell, product, RefreshItemSource::timeProduct, MergeItemStatus::open);
        RefreshOneProduct(index);
    }
}

}  // namespace merge
