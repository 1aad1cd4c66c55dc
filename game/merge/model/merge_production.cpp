// What producers hold, and how long everything has to wait.
#include "game/merge/model/merge_manager.h"

namespace merge {

using Kinds = MergeConfigManager;

// Derives stocks and remaining waits from saved start times whenever they are asked for, so
// several of the getters also write to the cell. Tap producers count products given in
// ProductCount, stores hold a stock in StoreMax, and timed producers hold one in TimeStoreMax;
// RecordProductInfo books a product against them. Each kind of wait has its own start field, and a
// start of 0 means not running or already over. A pause freezes the seconds left in PauseCDTime,
// and resuming shifts the matching start to fit.
static uint64_t SecondsAgo(int seconds) { return std::max<int64_t>(int64_t(MergeManager::Now()) - seconds, 0); }
// Narrower than IsOpen, which also accepts an item still waiting to be activated; such an item
// gets no stock.
static bool IsPlainlyOpen(const StorageMergeItem& record) { return record.State == int(MergeItemStatus::open); }

// The table gives minutes, and fractions are rounded up to whole seconds: 0.33 becomes 19.8 and
// then 20.
static int RefillSeconds(const MergeItem& row) { return int(std::ceil(row.cd_time * 60)); }
// Reads the second entry without a check, so the row must have one.
static int TimedPeriod(const MergeItem& row) { return row.timeOutput_cost[1]; }

// 0 for an item that opens without a timer.
static int OpeningSeconds(const MergeItem* row) {
    ActiveCostType cost = Kinds::GetActiveCostType(row);
    // The table gives minutes here: 30 becomes 1800 seconds.
    return cost == ActiveCostType::time_active || cost == ActiveCostType::time_inactive ? row->active_cost[1] * 60 : 0;
}

static WaitLeft LeftOf(int period, int64_t elapsed) {
    // A period of 0 counts as finished, which also keeps it out of the division below. With a
    // period of 60, an elapsed time of 45 gives 15 seconds left and a share of 0.75.
    if (elapsed >= period || period == 0) return {0, 1};
    return {int(period - elapsed), float(elapsed) / float(period)};
}

// --- taps ------------------------------------------------------------------------------------------------------------

int MergeManager::GetLeftProductCount(int index) {
    const MergeItem* row = RowAt(index);
    if (!row) return 0;
    StorageMergeItem& cell = *GetBoardItem(index);
    // A paused producer and the two death kinds keep their count, however long ago the last
    // product was.
    bool recharges = !cell.IsPause && !Kinds::IsDeathProductItem(row) && !Kinds::IsDeathBoxItem(row);
    // The wait runs from the last product and must be exceeded: with a cd_time of 2, an emptied
    // producer is full again after 121 seconds, not after 120.
    if (recharges && cell.ProductCount >= row->output_amount && row->cd_time * 60 < SecondsSince(cell.ProductTime)) {
        cell.ProductCount = 0;
        RefreshMaxStoreCount(index);
    }
    // The count can start below 0 when original_count is larger than output_amount: 5 - 8 = -3.
    // Taking it as 0 keeps what is left at 5.
    return Kinds::IsStoreItem(row) ? *cell.StoreMax : row->output_amount - std::max(0, *cell.ProductCount);
}

void MergeManager::SetProductCount(int index, int count) {
    if (StorageMergeItem* cell = GetBoardItem(index)) cell->ProductCount = count;
}

void MergeManager::ResetProductCD(int index) {
    if (!RowAt(index)) return;
    // Fills a tap producer at once; the stock of a store is in StoreMax and isn't changed.
    GetBoardItem(index)->ProductCount = 0;
    GetBoardItem(index)->ProductTime = 0;
}

WaitLeft MergeManager::GetLeftProductTime(int index) {
    const MergeItem* row = RowAt(index);
    // Asking for the count first matters: it recharges a producer whose time is up, which then has
    // no wait to report.
    if (!Kinds::IsEnergyProductItem(row) || GetLeftProductCount(index) > 0 || Kinds::IsDeathBoxItem(row)) return {};
    StorageMergeItem& cell = *GetBoardItem(index);
    if (cell.IsPause) return {cell.PauseCDTime};
    // A store refills in periods that start at InCdTime, while a tap producer waits from its last
    // product.
    return LeftOf(RefillSeconds(*row), SecondsSince(Kinds::IsStoreItem(row) ? cell.InCdTime : cell.ProductTime));
}

// Answers the first wait found in cell order, which need not be the shortest.
int MergeManager::GetOneProductLeftCd() {
    for (int index = 0; index < GetBoardCount(); ++index)
        if (int left = GetLeftProductTime(index).seconds; left > 0) return left;
    return 0;
}

void MergeManager::RecordProductInfo(int index, int productId, RefreshItemSource source) {
    StorageMergeItem& cell = storageBoard().Items[index];
    // Done before the branch for timed products, so they move their line's count on as well.
    if (int line = Kinds::GetMergeLineById(cell.Id))
        storageBoard().LineProducts.Set(line, storageBoard().LineProducts.Get(line) + 1);
    if (source == RefreshItemSource::timeProduct) {
        ++cell.TimeProductCount;
        --cell.TimeStoreMax;
        cell.TimProductTime = Now();
        return;
    }
    // Both tallies are moved whatever the kind; GetLeftProductCount picks the one that applies.
    ++cell.ProductCount;
    --cell.StoreMax;
    cell.ProductTime = Now();
    // Experience isn't one of the producer's drops, so it doesn't count as a miss for the others.
    if (source != RefreshItemSource::exp) RecordDropInterval(index, productId);
}

// --- stores ----------------------------------------------------------------------------------------------------------

void MergeManager::SetOrginalStoreCount(int index, int extra) {
    const MergeItem* row = RowAt(index);
    if (!Kinds::IsStoreItem(row) || StatusAt(index) != MergeItemStatus::open) return;
    // original_count, where the table sets one, is the first stock; otherwise it is a full
    // portion. With an original_count of 0, an output_amount of 10 and an extra of 5, the store
    // holds 15.
    GetBoardItem(index)->StoreMax = extra + (row->original_count >= 1 ? row->original_count : row->output_amount);
    GetBoardItem(index)->InCdTime = Now();
}

void MergeManager::SetOrginalStoreCount(StorageMergeItem& record) {
    const MergeItem* row = ItemRow(record.Id);
    if (!Kinds::IsStoreItem(row) || !IsPlainlyOpen(record)) return;
    // Replaces what was left with a full portion; original_count plays no part here.
    record.StoreMax = row->output_amount;
    record.InCdTime = Now();
}

void MergeManager::RefreshMaxStoreCount(int index) {
    const MergeItem* row = RowAt(index);
    if (!Kinds::IsStoreItem(row) || row->cd_time <= 0) return;
    StorageMergeItem& cell = *GetBoardItem(index);
    // An InCdTime of 0 means that no period was started. Reckoning from it would count periods
    // since the clock's zero and fill the store to its limit.
    if (!IsPlainlyOpen(cell) || cell.InCdTime == 0u || cell.IsPause) return;
    int64_t periods = int64_t(std::floor(double(SecondsSince(cell.InCdTime)) / (row->cd_time * 60.0)));
    if (periods < 1) return;
    // Worked out in 64 bits and capped before narrowing, as a long absence can mean very many
    // periods. A stock of 3 with two periods of 5 gives 13, or 12 if that is the maximum.
    cell.StoreMax = int(std::min<int64_t>(cell.StoreMax + periods * row->output_amount, row->max_output_amount));
    cell.InCdTime = Now();
}

bool MergeManager::IsInStoreCd(int index) {
    const MergeItem* row = RowAt(index);
    return Kinds::IsStoreItem(row) && GetBoardItem(index)->StoreMax < row->max_output_amount;
}

void MergeManager::RefreshInCdTime(int index) {
    // A full store has no refill running, so the period must begin with the product that is about
    // to be taken. Called after RecordProductInfo, this would find the stock already lowered and
    // leave the old start, and the long time spent full would count as refill.
    if (GetBoardItem(index) && !IsInStoreCd(index)) GetBoardItem(index)->InCdTime = Now();
}

// --- products that are not left to chance ----------------------------------------------------------------------------

int MergeManager::GetMergeLineProductCount(int index) {
    return storageBoard().LineProducts.Get(Kinds::GetMergeLineById(IdAt(index)));
}

int MergeManager::GetMergeLineProductItemId(int index) {
    return Kinds::GetMergeLineProductItemId(IdAt(index), GetMergeLineProductCount(index));
}

static int GuaranteeAt(const MergeItem& row, int position) {
    // The list may be shorter than the outputs, and an output may no longer be in the row; 0 means
    // no guarantee in either case.
    return position >= 0 && position < row.max_Drop_Interval.size() ? row.max_Drop_Interval[position] : 0;
}

void MergeManager::RecordDropInterval(int index, int productId) {
    const MergeItem* row = RowAt(index);
    // A product from outside the row's outputs neither counts as a miss nor resets anything.
    if (!row || !row->output.Contains(productId)) return;
    SavedMap<int, int>& missed = GetBoardItem(index)->DropIntervalDic;
    // With outputs A and B and guarantees of 0 and 5, five products of A in a row bring B's misses
    // to 5, and GetDropIntervalOutputId then answers B.
    for (int i = 0; i < row->output.size(); ++i)
        if (int other = row->output[i]; GuaranteeAt(*row, i) > 0 && other != productId)
            missed.Set(other, missed.Get(other) + 1);
    missed.Set(productId, 0);
}

int MergeManager::GetDropIntervalOutputId(int index) {
    const MergeItem* row = RowAt(index);
    if (!row) return 0;
    SavedMap<int, int>& missed = GetBoardItem(index)->DropIntervalDic;
    for (auto [output, times] : missed) {
        int guarantee = GuaranteeAt(*row, row->output.IndexOf(output));
        if (guarantee < 1 || times < guarantee) continue;
        // Asking uses the guarantee up, so call this only when the answer will be produced. The
        // map is written during its own loop, which is sound only because the return follows at
        // once.
        missed.Set(output, 0);
        return output;
    }
    return 0;
}

// --- timed producers -------------------------------------------------------------------------------------------------

bool MergeManager::IsTimeProductInCD(int index) {
    if (IdAt(index) == NoItem) return false;
    const MergeItem* row = RowAt(index);
    // Unlike the other getters, this one throws for an id without a row. Init replaces such ids,
    // so it should have run after a change of tables.
    if (!row) throw Error(Format("配置表中没找到id:{0}", IdAt(index)));
    StorageMergeItem& cell = *GetBoardItem(index);
    const int64_t period = TimedPeriod(*row), elapsed = SecondsSince(cell.TimProductTime);
    // No period has been started, or it was reset: at least one portion is ready, and a larger
    // stock is kept.
    if (cell.TimProductTime == 0u) {
        cell.TimeStoreMax = std::max(row->time_output_amount, *cell.TimeStoreMax);
        return false;
    }
    if (int64_t periods = period > 0 ? elapsed / period : 0; periods > 0)
        cell.TimeStoreMax =
            int(std::min<int64_t>(cell.TimeStoreMax + periods * row->time_output_amount, row->time_max_output_amount));
    return elapsed < period;
}

int MergeManager::GetTimeProductCount(int index) {
    // Only reads the stock; IsTimeProductInCD is what brings it up to date.
    return GetBoardItem(index) ? *GetBoardItem(index)->TimeStoreMax : 0;
}

WaitLeft MergeManager::GetTimeProductCd(int index) {
    const MergeItem* row = RowAt(index);
    if (!Kinds::IsTimeProductItem(row)) return {};
    return LeftOf(TimedPeriod(*row), SecondsSince(GetBoardItem(index)->TimProductTime));
}

bool MergeManager::IsTimeProductMaxCount(int index) {
    // Needs a cell with a known item, as neither pointer is checked.
    return GetBoardItem(index)->ProductItems.size() >= RowAt(index)->time_max_output_amount;
}

void MergeManager::RecordTimeProductItem(int index, int id) {
    // With the list full the product is neither kept nor booked, so the stock and the period stay
    // as they were.
    if (IsTimeProductMaxCount(index)) return;
    GetBoardItem(index)->ProductItems.Add(id);
    // NoItem will do for the product, because the timed branch returns before it is looked at.
    RecordProductInfo(index, NoItem, RefreshItemSource::timeProduct);
}

List<int> MergeManager::GetTimeProductItems(int index) {
    const SavedList<int>& waiting = storageBoard().Items[index].ProductItems;
    // A copy, so the caller can free items from the cell while going through it.
    return {waiting.begin(), waiting.end()};
}

void MergeManager::FreeTimeProductItems(int index, int id) { storageBoard().Items[index].ProductItems.Remove(id); }

void MergeManager::SetTimeProductStoreCount(StorageMergeItem& record, bool isUseRv) {
    const MergeItem* row = ItemRow(record.Id);
    if (!Kinds::IsTimeStoreItem(row) || !IsPlainlyOpen(record)) return;
    // The larger portion needs both the flag and a table value of at least 1; otherwise the usual
    // portion replaces the stock.
    record.TimeStoreMax = isUseRv && row->rv_speed_count >= 1 ? row->rv_speed_count : row->time_output_amount;
}

void MergeManager::ResetTimeProductCD(int index) {
    if (!GetBoardItem(index)) return;
    GetBoardItem(index)->TimeProductCount = 0;
    // IsTimeProductInCD takes 0 as ready, so a portion can be had at once.
    GetBoardItem(index)->TimProductTime = 0;
}

// --- chests ----------------------------------------------------------------------------------------------------------

WaitLeft MergeManager::GetLeftActiveTime(int index) {
    int period = OpeningSeconds(RowAt(index));
    if (period == 0) return {};
    StorageMergeItem& cell = *GetBoardItem(index);
    if (cell.IsPause) return {cell.PauseCDTime};
    return LeftOf(period, SecondsSince(cell.ActiveTime));
}

void MergeManager::ResetActiveCD(int index) {
    // Measured from 0 the elapsed time exceeds the period, so the opening counts as finished.
    if (StorageMergeItem* cell = GetBoardItem(index)) cell->ActiveTime = 0;
}

bool MergeManager::IsHaveOpenBox() {
    for (int index = 0; index < GetBoardCount(); ++index)
        if (Kinds::GetActiveCostType(RowAt(index)) == ActiveCostType::time_inactive &&
            GetLeftActiveTime(index).seconds > 0)
            return true;
    return false;
}

// --- hurrying and halting --------------------------------------------------------------------------------------------

void MergeManager::SpeedUpOneItem(StorageMergeItem& record, uint64_t seconds) {
    // A start is moved back by no more than its own value, so it stops at 0 and doesn't wrap.
    // OpenTime isn't among them, so bubbles don't run out sooner.
    for (Saved<uint64_t>* start : {&record.ProductTime, &record.TimProductTime, &record.InCdTime, &record.ActiveTime})
        *start = **start - std::min(**start, seconds);
}

void MergeManager::SpeedUpAllItem(uint64_t seconds) {
    for (StorageMergeItem& cell : storageBoard().Items) SpeedUpOneItem(cell, seconds);
}

void MergeManager::PauseCd(int index) {
    const MergeItem* row = RowAt(index);
    if (!row || GetBoardItem(index)->IsPause) return;
    int left = 0;
    if (IsBubble(index)) left = GetBubbleLeftCdTime(index);
    if (StatusAt(index) == MergeItemStatus::open) {
        left = GetLeftActiveTime(index).seconds;
        if (left == 0) {
            // So that ResumeCd doesn't take the wait for products for the rest of an opening.
            ResetActiveCD(index);
            left = (Kinds::IsTimeProductItem(row) ? GetTimeProductCd(index) : GetLeftProductTime(index)).seconds;
        }
    }
    // Set only after the wait has been read: once IsPause is true, the getters above answer with
    // PauseCDTime itself.
    GetBoardItem(index)->PauseCDTime = left;
    GetBoardItem(index)->IsPause = true;
}

// Sets the start of the frozen wait so that as much of it is left as was.
void MergeManager::ResumeCd(int index) {
    StorageMergeItem* cell = GetBoardItem(index);
    if (!cell || !cell->IsPause) return;
    cell->IsPause = false;
    const MergeItem* row = ItemRow(cell->Id);
    const int left = cell->PauseCDTime;
    // With 15 seconds left the start is set 60 - 15 = 45 seconds back, so 15 remain again.
    if (IsBubble(index)) cell->OpenTime = SecondsAgo(BubbleCD - left);
    // With nothing left there was no running wait, and the saved starts stay as they are.
    if (!row || !IsPlainlyOpen(*cell) || left < 1) return;
    // Follows the order used in PauseCd: an ActiveTime that is still set means the frozen seconds
    // belonged to the opening.
    if (OpeningSeconds(row) > 0 && cell->ActiveTime != 0u)
        cell->ActiveTime = SecondsAgo(OpeningSeconds(row) - left);
    else if (Kinds::IsTimeProductItem(row))
        cell->TimProductTime = SecondsAgo(TimedPeriod(*row) - left);
    else
        cell->InCdTime = cell->ProductTime = SecondsAgo(RefillSeconds(*row) - left);
}

}  // namespace merge
