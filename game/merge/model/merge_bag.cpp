// What is kept off the board: the two bags, the queue of rewards, the gallery.
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/model/merge_manager.h"

namespace merge {

// The index must be valid. The record is moved out before its slot goes, and those behind it move
// up by one.
static StorageMergeItem TakeOut(SavedList<StorageMergeItem>& records, int index) {
    StorageMergeItem taken = std::move(records[index]);
    records.RemoveAt(index);
    return taken;
}

// Sent at once, so callers change the list first and listeners see the new state.
static void TellOfBag() { Bus().DispatchEventImmediately(MergeEvent::MERGE_BAG_REFRESH); }

// --- bags ------------------------------------------------------------------------------------------------------------

void MergeManager::AddBagItem(StorageMergeItem record) {
    storageBoard().Bags.Add(std::move(record));
    TellOfBag();
}

// Afterwards the record exists only in the returned value, so the caller has to store it.
StorageMergeItem MergeManager::RemoveBagItem(int index) {
    StorageMergeItem removed = TakeOut(storageBoard().Bags, index);
    TellOfBag();
    return removed;
}

// Its clock runs again before the view hears of it.
void MergeManager::PlaceFromBag(int index, StorageMergeItem record) {
    // Whatever record the cell had is replaced, so the caller must pass an empty one.
    storageBoard().Items.Set(index, std::move(record));
    ResumeCd(index);
    SetBoardItem(index, IdAt(index), RefreshItemSource::bag);
}

void MergeManager::UseBgItem(int index, int emptyIndex) {
    // A negative emptyIndex means no room, and the item stays in the bag. The bag's refresh goes
    // out before the item is on the board.
    if (emptyIndex >= 0 && GetBagCount() > 0) PlaceFromBag(emptyIndex, RemoveBagItem(index));
}

int MergeManager::GetLeftProductCountInBag(int index) {
    const MergeItem* row = index >= 0 && index < GetBagCount() ? ItemRow(GetBagItem(index).Id) : nullptr;
    if (!row) return 0;
    const StorageMergeItem& record = GetBagItem(index);
    if (MergeConfigManager::IsStoreItem(row)) return record.StoreMax;
    // With an output_amount of 10 and 3 produced, 7 are left; a negative count is taken as none
    // produced.
    return row->output_amount - std::max(0, *record.ProductCount);
}

bool MergeManager::AddVipBagItem(StorageMergeItem record) {
    if (storageBoard().VipBags.size() > BAG_CAPACITY) return false;
    storageBoard().VipBags.Add(std::move(record));
    TellOfBag();
    return true;
}

StorageMergeItem MergeManager::RemoveVipBagItem(int index) {
    StorageMergeItem removed = TakeOut(storageBoard().VipBags, index);
    TellOfBag();
    return removed;
}

void MergeManager::UseVipBgItem(int index) {
    int cell = storageBoard().VipBags.empty() ? -1 : FindEmptyGrid(index);
    // The cell is sought before anything is taken out, so with no room the item stays where it is.
    if (cell >= 0) PlaceFromBag(cell, RemoveVipBagItem(index));
}

// --- rewards ---------------------------------------------------------------------------------------------------------

void MergeManager::AddRewardItem(const StorageMergeItem& record, int count) {
    // Each piece gets a record of its own, so they can be taken out one by one.
    for (int i = 0; i < count; ++i) storageBoard().Rewards.Add(CopyOf(record));
    // A reward counts as seen once it is queued, before it reaches the board.
    if (count > 0) AddShowedItemId(record.Id);
}

StorageMergeItem MergeManager::RemoveRewardItem(int index, bool isSendEvent) {
    StorageMergeItem removed = TakeOut(storageBoard().Rewards, index);
    // Without the event the queue shrinks silently, and telling the view is left to the caller.
    if (isSendEvent) Bus().DispatchEventImmediately(MergeEvent::MERGE_REWARD_REFRESH);
    return removed;
}

// --- the gallery -----------------------------------------------------------------------------------------------------

static StorageMergeUnlockItem& GalleryRecord() { return MergeGame().MergeUnlockItem; }

// Keeps the lists free of duplicates, which the counting in IsGalleryShowRedPoint relies on.
static void AddOnce(SavedList<int>& ids, int id) {
    if (!ids.Contains(id)) ids.Add(id);
}

void MergeManager::AddShowedItemId(int id) {
    AddOnce(GalleryRecord().UnlockIds, id);
    // An id without a row is still recorded, only its line is not.
    if (const MergeItem* row = ItemRow(id)) AddOnce(GalleryRecord().UnlockLines, row->in_line);
}

bool MergeManager::IsShowedItemId(int id) { return GalleryRecord().UnlockIds.Contains(id); }
bool MergeManager::IsItemGetGalleryAwards(int id) { return GalleryRecord().GalleryAwarded.Contains(id); }
void MergeManager::RecordItemGalleryAwards(int id) { AddOnce(GalleryRecord().GalleryAwarded, id); }
// The shown ids stay, so their awards count as not taken again.
void MergeManager::ResetAllGalleryItem() { GalleryRecord().GalleryAwarded.Clear(); }

bool MergeManager::IsGalleryShowRedPoint() {
    auto hasAward = [](int id) { return MergeConfigManager::IsHaveGalleryAwards(id); };
    // Compares counts, not ids: with 3 shown items that have awards and 2 recorded as taken the
    // point shows, at 3 it goes. So only awards of shown items may be recorded.
    return std::ranges::count_if(GalleryRecord().UnlockIds, hasAward) != GalleryRecord().GalleryAwarded.size();
}

void MergeManager::UnlockAllItems() {
    // Ids that the table lacks drop out here; the lines are kept and only added to.
    GalleryRecord().UnlockIds.Clear();
    for (const MergeItem& row : GameConfigManager::Instance().MergeItemList) AddShowedItemId(row.id);
}

}  // namespace merge
