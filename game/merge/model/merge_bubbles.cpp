// A merge may bring a second copy of its result in a bubble: by what chance, how often a day, and for how long.
#include "game/core/utils/utils.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/model/merge_manager.h"

namespace merge {

// Lets repeated merges of one item raise its chance of a bubble, and holds bubbles back by daily
// counts and a pause between two. Merges are counted per item id in the saved board, and that
// count feeds the chance. The day's counters have no reset of their own: they are cleared when a
// check or a new bubble finds that the last bubble belongs to another day. A bubble's remaining
// life is derived from its cell's OpenTime, or read from PauseCDTime while it is halted.
void MergeManager::AddMergeCount(int id) {
    StorageMergeBoard& board = storageBoard();
    board.MergeCounts.Set(id, board.MergeCounts.Get(id) + 1);
    ++board.MergeCount;
}

void MergeManager::ClearMergeCount(int id) { storageBoard().MergeCounts.Remove(id); }
void MergeManager::DebugClearMergeCount() { storageBoard().MergeCounts.Clear(); }

float MergeManager::GetOccurBubbleRate(int id) {
    const MergeItem* row = ItemRow(id);
    if (!row || row->bubble_rate.size() < 2) return 0;
    // A base plus a step for each counted merge, in percent: with a bubble_rate of 5 and 2, three
    // merges give (5 + 2 * 3) / 100 = 0.11.
    return float(row->bubble_rate[0] + row->bubble_rate[1] * storageBoard().MergeCounts.Get(id)) / 100;
}

bool MergeManager::IsCanOccurBubble(int id) {
    float rate = GetOccurBubbleRate(id);
    // The comparison is strict: at a rate of 0.11 a draw of 10 passes and a draw of 11 fails.
    return rate > 0 && float(SharedRandom().IntBelow(0, 100)) / 100 < rate;
}

int MergeManager::RandomBubbleType(int id) {
    const MergeItem* row = ItemRow(id);
    return row ? ExtendMethods::GetRandomWithPower(row->unlcok_power_bubble) : 0;
}

int MergeManager::GetBubbleLeftCdTime(int index) {
    if (!RowAt(index) || !IsBubble(index)) return 0;
    StorageMergeItem& cell = *GetBoardItem(index);
    return cell.IsPause ? *cell.PauseCDTime : int(std::max<int64_t>(BubbleCD - SecondsSince(cell.OpenTime), 0));
}

void MergeManager::PauseAllCdTime() {
    // Only bubbles are halted, since GetBubbleLeftCdTime answers 0 for other cells; producers and
    // chests run on.
    for (int index = 0; index < GetBoardCount(); ++index)
        if (GetBubbleLeftCdTime(index) > 0) PauseCd(index);
}

void MergeManager::ResumAllCdTime() {
    // A halted bubble still reports its frozen seconds, which is how it is found again here.
    for (int index = 0; index < GetBoardCount(); ++index)
        if (GetBubbleLeftCdTime(index) > 0) ResumeCd(index);
}

// --- the day's limits ------------------------------------------------------------------------------------------------

bool MergeManager::TodayIsCanProductBubble(int id) {
    RefreshBubbleInfo(false);
    return !IsArrivalMaxBubbleCount(id) && !IsProductBubbleInCd();
}

bool MergeManager::IsArrivalMaxBubbleCount(int id) {
    const StorageMergeBoard& board = storageBoard();
    const MergeItem* row = ItemRow(id);
    if (!row || board.TodayBubbleCount >= GlobalConfigManager::GetNumValue("TodayMaxBubbleCount")) return true;
    const int* ofItem = board.TodayBubbleInfo.Find(id);
    return ofItem && *ofItem >= row->day_bubble_count;
}

bool MergeManager::IsProductBubbleInCd() {
    uint64_t last = storageBoard().LastProductBubbleTime;
    // A last time ahead of the clock doesn't block, and testing it first keeps the unsigned
    // subtraction from wrapping.
    return Now() >= last && int64_t(Now() - last) < GlobalConfigManager::GetNumValue("ProductBubbleCD");
}

void MergeManager::RefreshBubbleInfo(bool force) {
    StorageMergeBoard& board = storageBoard();
    if (!force && Utils::IsSameDay(Now(), board.LastProductBubbleTime)) return;
    board.TodayBubbleCount = 0;
    if (!board.TodayBubbleInfo.empty()) board.TodayBubbleInfo.Clear();
}

void MergeManager::RecordBubbleInfo(int id) {
    // Must come before LastProductBubbleTime is set to now; afterwards the day would look
    // unchanged and the old counts would carry over.
    RefreshBubbleInfo(false);
    StorageMergeBoard& board = storageBoard();
    ++board.TodayBubbleCount;
    board.LastProductBubbleTime = Now();
    board.TodayBubbleInfo.Set(id, board.TodayBubbleInfo.Get(id) + 1);
}

}  // namespace merge
