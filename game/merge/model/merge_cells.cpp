// The board's record, and the writes to its cells.
#include "engine/base/calendar.h"
#include "game/core/debug_util.h"
#include "game/merge/event/merge_reports.h"
#include "game/merge/model/merge_manager.h"

namespace merge {

// Keeps the saved board in existence and carries the writes to its cells. Access goes through
// storageBoard(), which lays the board out from the tables if there is none or it has no cells.
// The SetBoardItem overloads change part or all of a record, stamp items that are new to the board
// with a start time and a first stock, and raise the refresh event; SetNewBoardItem builds a clean
// record first and then takes the same path. Init repairs records whose ids have left the tables.
constexpr int PlayedBoardId = 0;
constexpr int OtherChestTypes[] = {11, 13};
constexpr int RemovedIds[] = {30305, 30306, 30605, 31006};

uint64_t MergeManager::Now() { return ActivityEntity::ServerTime() / SecondMs; }

int64_t MergeManager::SecondsSince(Saved<uint64_t>& start) {
    // Writes to the save: merely asking for a wait may correct its start. Without this the
    // unsigned subtraction below would wrap to a huge span.
    if (start > Now()) start = Now();
    return int64_t(Now() - start);
}

// --- the start -------------------------------------------------------------------------------------------------------

StorageMergeBoard& MergeManager::storageBoard() {
    StorageMergeBoard* board = MergeGame().MergeBoards.Find(PlayedBoardId);
    // A record without cells counts as missing too. InitMergeBoard must therefore not call
    // storageBoard() while it is still filling the cells, or the two would call each other without
    // end.
    return board && !board->Items.empty() ? *board : InitMergeBoard();
}

StorageMergeBoard& MergeManager::InitMergeBoard() {
    DebugUtil::Log("初始化棋盘");
    const GameConfigManager& tables = GameConfigManager::Instance();
    // Replaces the whole record, so the bag, the rewards and the counters start afresh along with
    // the cells. The reference is taken after this, so that what follows is written into the saved
    // record.
    MergeGame().MergeBoards.Set(PlayedBoardId, {});
    StorageMergeBoard& board = MergeGame().MergeBoards[PlayedBoardId];
    board.Width = BOARD_WIDTH;
    board.Height = BOARD_HEIGHT;
    // Slots that cost nothing make up the first capacity: costs of 0, 0, 0, 10 and 20 give 3.
    board.BagCapacity = int(std::ranges::count_if(tables.BagList, [](auto& slot) { return slot.cointCost < 1; }));
    // The loop follows the board's size and not the table's: with a table of 40 rows, cells 40 to
    // 47 are made with NoItem.
    for (int index = 0; index < BOARD_WIDTH * BOARD_HEIGHT; ++index) {
        MergeBoardGrid cell =
            index < tables.BoardGridList.size() ? tables.BoardGridList[index] : MergeBoardGrid{.itemId = NoItem};
        board.Items.Add(GetEmptyItem(cell.itemId, MergeItemStatus(cell.state)));
    }
    return board;
}

void MergeManager::Init() {
    StorageMergeBoard& board = storageBoard();
    // Only ids above 0 are looked up, so empty cells stay empty. A replaced record changes its id
    // and keeps its state and times. If the tables have no coin, the ids are left as they are.
    if (const MergeItem* coin = MergeConfigManager::GetLevelItem(MergeItemType::coin, -1))
        for (SavedList<StorageMergeItem>* place : {&board.Items, &board.Bags, &board.Rewards})
            for (StorageMergeItem& record : *place)
                if (record.Id > 0 && !ItemRow(record.Id)) record.Id = coin->id;
    RemoveDeleteStoreageId();
}

void MergeManager::RemoveDeleteStoreageId() {
    // The list is searched first, so one without stale entries isn't written to.
    auto drop = [](SavedList<int>& ids, auto isGone) {
        if (std::ranges::any_of(ids, isGone)) ids.RemoveIf(isGone);
    };
    StorageMergeUnlockItem& seen = MergeGame().MergeUnlockItem;
    drop(seen.UnlockIds, [](int id) { return !ItemRow(id); });
    drop(seen.UnlockLines, [](int line) { return !MergeConfigManager::GetMergeLineByLine(line); });
}

void MergeManager::ClearMerBoard() { MergeGame().MergeBoards.Remove(PlayedBoardId); }

void MergeManager::RandomSetOldRemovedIds(int count) {
    // The four ids repeat in turn: cell 5 gets the second one, as 5 % 4 = 1. Only ids change, and
    // a count beyond the board is cut to its size.
    for (int index = 0; index < std::min(count, GetBoardCount()); ++index)
        GetBoardItem(index)->Id = RemovedIds[size_t(index) % std::size(RemovedIds)];
}

// --- reading ---------------------------------------------------------------------------------------------------------

StorageMergeItem* MergeManager::GetBoardItem(int index) {
    SavedList<StorageMergeItem>& cells = storageBoard().Items;
    return index >= 0 && index < cells.size() ? &cells[index] : nullptr;
}

int MergeManager::IdAt(int index) {
    const StorageMergeItem* cell = GetBoardItem(index);
    return cell ? *cell->Id : NoItem;
}

MergeItemStatus MergeManager::StatusAt(int index) {
    const StorageMergeItem* cell = GetBoardItem(index);
    return cell ? MergeItemStatus(*cell->State) : MergeItemStatus::locked;
}

bool MergeManager::IsOpen(MergeItemStatus status) {
    return status == MergeItemStatus::open || status == MergeItemStatus::time;
}

bool MergeManager::IsBox(const MergeItem* row) {
    return row && (row->Is(MergeItemType::box) || std::ranges::count(OtherChestTypes, row->type) > 0);
}

// --- records ---------------------------------------------------------------------------------------------------------

StorageMergeItem MergeManager::GetEmptyItem(int id, MergeItemStatus state) {
    StorageMergeItem record;
    record.Id = id;
    record.State = int(state);
    return record;
}

// Copies field by field, so a field added to the record reaches a copy only if it is named here.
// The pause, ActiveTime and DropIntervalDic aren't carried over and keep the values of a new
// record.
StorageMergeItem MergeManager::CopyOf(const StorageMergeItem& record) {
    StorageMergeItem copy;
    for (auto number : {&StorageMergeItem::Id, &StorageMergeItem::State, &StorageMergeItem::ProductCount,
                        &StorageMergeItem::StoreMax, &StorageMergeItem::TimeStoreMax})
        copy.*number = record.*number;
    for (auto time : {&StorageMergeItem::OpenTime, &StorageMergeItem::ProductTime, &StorageMergeItem::TimProductTime,
                      &StorageMergeItem::InCdTime})
        copy.*time = record.*time;
    for (int waiting : record.ProductItems) copy.ProductItems.Add(waiting);
    return copy;
}

// Reads the record's Id to find the row, so the new id must be in place before the call. Id, State
// and ActiveTime aren't touched; SetNewBoardItem relies on that when it starts an opening first.
void MergeManager::ResetStorageMergeBoardStatus(StorageMergeItem& record) {
    const MergeItem* row = ItemRow(record.Id);
    // The count is of products already given, so a smaller first stock is booked as if some were
    // gone: an output_amount of 10 and an original_count of 3 give 7, which leaves 3.
    record.ProductCount = row && row->original_count > 0 ? row->output_amount - row->original_count : 0;
    record.ProductTime = record.TimProductTime = record.OpenTime = record.InCdTime = 0;
    record.StoreMax = 0;
    record.IsPause = false;
    if (!record.ProductItems.empty()) record.ProductItems.Clear();
    if (!record.DropIntervalDic.empty()) record.DropIntervalDic.Clear();
}

// --- writing ---------------------------------------------------------------------------------------------------------

static void TellOfCell(int index, int oldIndex, RefreshItemSource source) {
    // Listeners run inside this call and may read the board, so the cell has to be written before
    // it.
    Bus().DispatchEventImmediately(MergeEvent::MERGE_BOARD_REFRESH, {index, oldIndex, source});
}

// An item that is new to the board begins its life, and a store is filled.
void MergeManager::Stamp(int index, RefreshItemSource source) {
    using enum RefreshItemSource;
    constexpr RefreshItemSource stamping[] = {product,           timeProduct, rewards,  mergeOk,
                                              mergeOk_omnipoten, mergeBubble, webUnlock};
    // With any other source the item keeps the age and stock it had, as when it is only moved.
    if (std::ranges::count(stamping, source) == 0) return;
    GetBoardItem(index)->OpenTime = Now();
    SetOrginalStoreCount(index, 0);
}

void MergeManager::SetBoardItem(int index, int id, RefreshItemSource source, int oldIndex, bool isDispatchEvent) {
    StorageMergeItem& cell = storageBoard().Items[index];
    // The id goes in first, since the reset and the store's filling below look up the row by it.
    cell.Id = id;
    if (source == RefreshItemSource::mergeOk || source == RefreshItemSource::mergeOk_omnipoten)
        ResetStorageMergeBoardStatus(cell);
    // Comes after the reset, which sets this time to 0 for a merge result, so that its period
    // starts now. A producer whose period is already running isn't restarted.
    if (MergeConfigManager::IsTimeProductItem(id) && cell.TimProductTime == 0u) cell.TimProductTime = Now();
    Stamp(index, source);
    if (isDispatchEvent) TellOfCell(index, oldIndex, source);
    AddShowedItemId(id);
}

void MergeManager::SetBoardItem(int index, int id, MergeItemStatus state, RefreshItemSource source) {
    // The state is set before the other overload runs, because a store is filled only in an open
    // cell and listeners are told there.
    storageBoard().Items[index].State = int(state);
    SetBoardItem(index, id, source);
}

void MergeManager::SetBoardItem(int index, StorageMergeItem record, RefreshItemSource source) {
    // The id is read before the record is moved away on the next line.
    AddShowedItemId(record.Id);
    storageBoard().Items.Set(index, std::move(record));
    Stamp(index, source);
    TellOfCell(index, -1, source);
}

void MergeManager::SetNewBoardItem(int index, int id, MergeItemStatus state, RefreshItemSource source, int oldIndex) {
    ActiveCostType cost = MergeConfigManager::GetActiveCostType(id);
    // An item of cost type time_active doesn't wait for the player: it takes the state that was
    // asked for, and its opening starts at once.
    bool waits = cost != ActiveCostType::none && cost != ActiveCostType::time_active;
    // Nothing of the item that lay here before may pass to this one.
    StorageMergeItem record = GetEmptyItem(id, waits ? MergeItemStatus::time : state);
    if (cost == ActiveCostType::time_active) record.ActiveTime = Now();
    ResetStorageMergeBoardStatus(record);
    storageBoard().Items.Set(index, std::move(record));
    // Writes the same id again for the sake of the rest: the timed producer's start, the stamp,
    // the event and the gallery.
    SetBoardItem(index, id, source, oldIndex);
    MergeFtueBiManager::SendFtueBi(MergeFtueBiManager::SendType::Product, id);
}

// The index must lie on the board, as it isn't checked. The cell is left empty and open, and the
// caller now holds the only record of the item.
StorageMergeItem MergeManager::RemoveBoardItem(int index) {
    SavedList<StorageMergeItem>& cells = storageBoard().Items;
    StorageMergeItem removed = std::move(cells[index]);
    cells.Set(index, GetEmptyItem());
    TellOfCell(index, -1, RefreshItemSource::notDeal);
    return removed;
}

// Whole records change places, so stocks, waits and states travel with their items.
void MergeManager::SwapBoardItem(int a, int b) {
    if (a == b) return;
    SavedList<StorageMergeItem>& cells = storageBoard().Items;
    StorageMergeItem first = std::move(cells[a]);
    cells.Set(a, std::move(cells[b]));
    cells.Set(b, std::move(first));
}

// --- nets and sales --------------------------------------------------------------------------------------------------

static bool IsNeverNetted(int id) {
    const List<MergeRemovedItem>& rows = GameConfigManager::Instance().RemovedItemList;
    // Only the table's first row is consulted; with an empty table no item is exempt from nets.
    return !rows.empty() && rows.front().directOpen.Contains(id);
}

// Writes the state alone and raises no event.
void MergeManager::DirectOpenItem() {
    for (StorageMergeItem& cell : storageBoard().Items)
        if (cell.State == int(MergeItemStatus::locked) && IsNeverNetted(cell.Id))
            cell.State = int(MergeItemStatus::open);
}

bool MergeManager::IsNeedDirectOpenItem(int index) { return IsBox(index) && IsNeverNetted(IdAt(index)); }

bool MergeManager::IsCanSold(int id) {
    const MergeItem* row = ItemRow(id);
    if (!row) return true;
    // An item without a price can't be sold, whatever its line says.
    if (row->sold_gold < 1) return false;
    const MergeLine* line = MergeConfigManager::GetMergeLine(id);
    if (!line || !line->sales_Protect) return true;

    ItemRows producers;
    for (const StorageMergeItem& cell : storageBoard().Items) {
        const MergeItem* other = ItemRow(cell.Id);
        if (MergeConfigManager::IsCanProductItem(other) && other->in_line == line->id &&
            cell.State == int(MergeItemStatus::open))
            producers.push_back(other);
    }
    // Best first. Of open producers at levels 5, 4 and 3, the one at 5 is kept and the others may
    // go; at levels 5, 5 and 3, one of the two at 5 may go as well, since producers[1] is then the
    // same row.
    std::ranges::stable_sort(producers, std::greater(), &MergeItem::level);
    // Rows are compared by address, which counts on ItemRow giving the same row for the same id.
    if (producers.empty() || producers[0] != row) return true;
    return producers.size() > 1 && producers[1] == row;
}

}  // namespace merge
