// The merge board as it is saved: 8 x 6 cells, numbered row by row from the bottom left; the bag; the queue of rewards.
// It has no scene. A write to a cell raises MERGE_BOARD_REFRESH before it returns, and the view follows that.
//
// No timer runs here: what is left of a wait is worked out from its saved start, in whole seconds of the server's
// clock. A reference to a cell's record holds until the cell is written as a whole, swapped or emptied.
#pragma once

#include "game/merge/common/merge_events.h"
#include "game/merge/tables/merge_config_manager.h"
#include "game/save/merge/storage_kd4_game.h"

namespace merge {

enum class MergeItemStatus {
    box = -1,  // hidden, until something merges beside it
    locked,    // in a net, until its like is merged onto it
    open,
    bubble,
    time,  // waits to be activated
};

// So many of each item.
using ItemCounts = Map<int, int>;

// What is left of a wait, and the part of it that has passed.
struct WaitLeft {
    int seconds = 0;
    float percent = 0;
};

class MergeManager : public Singleton<MergeManager> {
public:
    static constexpr int BOARD_WIDTH = 8, BOARD_HEIGHT = 6, BAG_CAPACITY = 5;
    static constexpr int BubbleCD = 60;  // seconds that a bubble lives
    static constexpr int NoItem = -1;
    // The four cells that are shown as one large producer.
    static constexpr int MachineIndexList[] = {6, 7, 14, 15};
    static constexpr int MachineDefaultIndex = 7;

    static bool IsMachineIndex(int index) { return std::ranges::count(MachineIndexList, index) > 0; }
    static uint64_t Now();
    // Of a wait. A start that lies ahead was noted while the clock was: the wait begins anew.
    static int64_t SecondsSince(Saved<uint64_t>& start);

    // --- cells (merge_cells.cpp) ---

    // After the tables have changed: items that they no longer have become the highest coin.
    void Init();
    // That of the running event, which is laid out by its table when it is first asked for.
    StorageMergeBoard& storageBoard();
    int GetBoardWidth() { return storageBoard().Width; }
    int GetBoardHeight() { return storageBoard().Height; }
    int GetBoardCount() { return storageBoard().Items.size(); }

    // Null outside the board, where the two below answer as for an empty, locked cell.
    StorageMergeItem* GetBoardItem(int index);
    int IdAt(int index);
    MergeItemStatus StatusAt(int index);
    const MergeItem* RowAt(int index) { return ItemRow(IdAt(index)); }

    bool IsBoardItemExist(int index) { return IdAt(index) > 0; }
    // Open, or waiting to be activated.
    static bool IsOpen(MergeItemStatus status);
    bool IsOpen(int index) { return IsOpen(StatusAt(index)); }
    bool IsBubble(int index) { return StatusAt(index) == MergeItemStatus::bubble; }
    bool IsBox(int index) { return StatusAt(index) == MergeItemStatus::box; }
    bool IsLockWeb(int index) { return StatusAt(index) == MergeItemStatus::locked; }
    bool IsActiveItem(int index) { return StatusAt(index) == MergeItemStatus::time; }
    // An item that is a chest, unlike a cell that is still boxed.
    static bool IsBox(const MergeItem* row);
    // Such an item has no picture of its own.
    static bool IsMatchineBox(const MergeItem* row) { return !row || MergeConfigManager::IsCanProductItem(row); }

    // A record with nothing but these two.
    static StorageMergeItem GetEmptyItem(int id = NoItem, MergeItemStatus state = MergeItemStatus::open);
    static StorageMergeItem CopyOf(const StorageMergeItem& record);
    static void ResetStorageMergeBoardStatus(StorageMergeItem& record);

    // Changes the id alone, the id and the state, or the whole record.
    void SetBoardItem(int index, int id, RefreshItemSource source, int oldIndex = -1, bool isDispatchEvent = true);
    void SetBoardItem(int index, int id, MergeItemStatus state, RefreshItemSource source);
    void SetBoardItem(int index, StorageMergeItem record, RefreshItemSource source);
    // An item that has just been made. One that has a price or a timer to start waits for that, whatever the state.
    void SetNewBoardItem(int index, int id, MergeItemStatus state, RefreshItemSource source, int oldIndex = -1);
    // Answers what the cell held.
    StorageMergeItem RemoveBoardItem(int index);
    // Without an event.
    void SwapBoardItem(int a, int b);

    // Nets come off the items that the table never wants in one.
    void DirectOpenItem();
    bool IsNeedDirectOpenItem(int index);
    // Not the last of the best producers of a protected line.
    bool IsCanSold(int id);

    // --- searches (merge_searches.cpp): -1 where there is none ---

    // The nearest, ring by ring.
    int FindEmptyGrid(int index);
    // Among the eight around it.
    int GetSudokuEmptIndex(int index);
    int GetEmptyGridNum();
    // For what one tap on the machine gives.
    bool IsGridEnough();
    int GetStorBoardItemCount() { return GetBoardCount() - GetEmptyGridNum(); }
    int GetBoardItemCountByType(MergeItemStatus status);
    // Of the open ones.
    ItemCounts GetMergeItemCounts();

    bool IsEnoughCount(const ItemCounts& needCounts);
    // The cells that a task would take, in their order; fewer where the board lacks items.
    List<int> GetTaskCompleteItemIndex(ItemCounts needData);
    // Takes all of them, or nothing.
    bool Consume(const ItemCounts& needCounts);

    // --- producers (merge_production.cpp) ---

    // A tap producer recharges here, once it has been empty for its time.
    int GetLeftProductCount(int index);
    void SetProductCount(int index, int count);
    void ResetProductCD(int index);
    // Until an empty producer that costs energy has more.
    WaitLeft GetLeftProductTime(int index);
    int GetOneProductLeftCd();
    // Books one product. For a store, call RefreshInCdTime before.
    void RecordProductInfo(int index, int productId, RefreshItemSource source);

    // A store that has just been placed; one that has been paid for; one whose time has passed.
    void SetOrginalStoreCount(int index, int extra);
    static void SetOrginalStoreCount(StorageMergeItem& record);
    void RefreshMaxStoreCount(int index);
    bool IsInStoreCd(int index);
    void RefreshInCdTime(int index);

    int GetMergeLineProductCount(int index);
    // What is fixed for its line's next product, and what has been missed for too long; 0 for none.
    int GetMergeLineProductItemId(int index);
    int GetDropIntervalOutputId(int index);

    // Also adds to the stock for the periods that have passed.
    bool IsTimeProductInCD(int index);
    int GetTimeProductCount(int index);
    WaitLeft GetTimeProductCd(int index);
    // Timed products that found no room wait in their producer.
    bool IsTimeProductMaxCount(int index);
    void RecordTimeProductItem(int index, int id);
    List<int> GetTimeProductItems(int index);
    void FreeTimeProductItems(int index, int id);
    static void SetTimeProductStoreCount(StorageMergeItem& record, bool isUseRv);
    void ResetTimeProductCD(int index);

    // Of a chest that is opening.
    WaitLeft GetLeftActiveTime(int index);
    void ResetActiveCD(int index);
    // One that the player has started.
    bool IsHaveOpenBox();

    static void SpeedUpOneItem(StorageMergeItem& record, uint64_t seconds);
    void SpeedUpAllItem(uint64_t seconds);
    // In the bag an item's time stands still.
    void PauseCd(int index);
    void ResumeCd(int index);

    // --- bubbles (merge_bubbles.cpp) ---

    void AddMergeCount(int id);
    void ClearMergeCount(int id);
    int GetMergeCount() { return storageBoard().MergeCount; }
    // Grows with each merge of that item since its last bubble.
    float GetOccurBubbleRate(int id);
    bool IsCanOccurBubble(int id);
    static int RandomBubbleType(int id);
    void SetBoardItemBubbleType(int type, int index) { GetBoardItem(index)->BubbleType = type; }
    int GetBubbleLeftCdTime(int index);
    // By the limits of the day, and the pause between two.
    bool TodayIsCanProductBubble(int id);
    void RecordBubbleInfo(int id);
    void RefreshBubbleInfo(bool force);
    void PauseAllCdTime();
    void ResumAllCdTime();

    // --- off the board (merge_bag.cpp) ---

    int GetBagCount() { return storageBoard().Bags.size(); }
    StorageMergeItem& GetBagItem(int index) { return storageBoard().Bags[index]; }
    int GetBagCapacity() { return storageBoard().BagCapacity; }
    // The caller minds the capacity.
    void AddBagItem(StorageMergeItem record);
    StorageMergeItem RemoveBagItem(int index);
    void UseBgItem(int index, int emptyIndex);
    int GetLeftProductCountInBag(int index);

    // False when it is full.
    bool AddVipBagItem(StorageMergeItem record);
    StorageMergeItem RemoveVipBagItem(int index);
    void UseVipBgItem(int index);

    int GetRewardCount() { return storageBoard().Rewards.size(); }
    StorageMergeItem& GetRewardItem(int index) { return storageBoard().Rewards[index]; }
    // Without an event.
    void AddRewardItem(const StorageMergeItem& record, int count);
    StorageMergeItem RemoveRewardItem(int index, bool isSendEvent);

    // For the developer: the board is laid out anew; its first cells hold what older tables had, until the next Init;
    // the chance of bubbles begins anew.
    static void ClearMerBoard();
    void RandomSetOldRemovedIds(int count);
    void DebugClearMergeCount();

    // The gallery: what the player has seen, and been paid for.
    static void AddShowedItemId(int id);
    static bool IsShowedItemId(int id);
    static bool IsItemGetGalleryAwards(int id);
    static void RecordItemGalleryAwards(int id);
    static bool IsGalleryShowRedPoint();
    static void UnlockAllItems();
    static void ResetAllGalleryItem();

private:
    static StorageMergeBoard& InitMergeBoard();
    static void RemoveDeleteStoreageId();
    void Stamp(int index, RefreshItemSource source);
    void RecordDropInterval(int index, int productId);
    bool IsArrivalMaxBubbleCount(int id);
    bool IsProductBubbleInCd();
    void PlaceFromBag(int index, StorageMergeItem record);
};

inline MergeManager& BoardModel() { return MergeManager::Instance(); }

}  // namespace merge
