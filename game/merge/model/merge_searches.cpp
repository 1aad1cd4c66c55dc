// Looking over the board: for room, and for what a task wants.
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/model/merge_manager.h"

namespace merge {

// --- room ------------------------------------------------------------------------------------------------------------

// Each ring is walked from the middle of its upper side, clockwise.
int MergeManager::FindEmptyGrid(int index) {
    // The cell itself comes first, because the rings begin one cell away from it.
    if (GetBoardItem(index) && IdAt(index) == NoItem) return index;
    const int width = GetBoardWidth(), height = GetBoardHeight();
    const int row = index / width, column = index - row * width;
    struct Side {
        int dx, dy, rings;
    };
    // The last number counts ring lengths: half the upper side, three whole sides, then the other
    // half. Ring 1 visits 1 + 2 + 2 + 2 + 1 = 8 cells and ends where it began.
    constexpr Side sides[] = {{1, 0, 1}, {0, -1, 2}, {-1, 0, 2}, {0, 1, 2}, {1, 0, 1}};
    // The limit reaches the farthest edge, so a search from one corner still gets to the opposite
    // one.
    for (int ring = 1; ring <= std::max({width - column, column, height - row, row}); ++ring) {
        int x = column, y = row + ring;
        for (Side side : sides)
            for (int step = 0; step < side.rings * ring; ++step, x += side.dx, y += side.dy) {
                if (x < 0 || x >= width || y < 0 || y >= height) continue;
                int cell = y * width + x;
                if (IdAt(cell) == NoItem && !IsMachineIndex(cell)) return cell;
            }
    }
    return -1;
}

// Tries the 3 by 3 block around the cell, itself included, from the right column to the left. At
// column 0 the clamps leave columns 1 and 0. -1 says that the block is full, not the board.
int MergeManager::GetSudokuEmptIndex(int index) {
    const int width = GetBoardWidth(), row = index / width, column = index % width;
    for (int x = std::min(column + 1, width - 1); x >= std::max(column - 1, 0); --x)
        for (int y = std::max(row - 1, 0); y <= std::min(row + 1, GetBoardHeight() - 1); ++y)
            if (IdAt(y * width + x) == NoItem) return y * width + x;
    return -1;
}

int MergeManager::GetEmptyGridNum() {
    return int(std::ranges::count_if(storageBoard().Items, [](auto& cell) { return cell.Id < 1; }));
}

// Without a config the answer is no. With a ProductNum of 3, three empty cells are enough.
bool MergeManager::IsGridEnough() {
    const MergeActivityConfig* config = Activity().ActivityConfig();
    return config && GetEmptyGridNum() >= config->ProductNum;
}

int MergeManager::GetBoardItemCountByType(MergeItemStatus status) {
    return int(std::ranges::count_if(storageBoard().Items, [&](auto& cell) { return cell.State == int(status); }));
}

// --- tasks -----------------------------------------------------------------------------------------------------------

ItemCounts MergeManager::GetMergeItemCounts() {
    ItemCounts counts;
    for (const StorageMergeItem& cell : storageBoard().Items)
        if (cell.Id > 0 && IsOpen(MergeItemStatus(*cell.State))) ++counts[cell.Id];
    return counts;
}

// An empty demand passes, which is why Consume turns it away beforehand.
bool MergeManager::IsEnoughCount(const ItemCounts& needCounts) {
    ItemCounts counts = GetMergeItemCounts();
    return std::ranges::all_of(needCounts, [&](auto& need) { return counts.Get(need.key) >= need.value; });
}

// The demand is taken by value because it is counted down. If two of an item are needed and cells
// 3, 7 and 9 hold it, the result is 3 and 7. With too few items the list is merely shorter.
List<int> MergeManager::GetTaskCompleteItemIndex(ItemCounts needData) {
    List<int> cells;
    for (int index = 0; index < GetBoardCount(); ++index) {
        int* needed = IsOpen(index) ? needData.Find(IdAt(index)) : nullptr;
        if (needed && (*needed)-- > 0) cells.push_back(index);
    }
    return cells;
}

// All or nothing: the whole demand is checked first, and the cells are listed before the first one
// is emptied.
bool MergeManager::Consume(const ItemCounts& needCounts) {
    if (needCounts.empty() || !IsEnoughCount(needCounts)) return false;
    for (int index : GetTaskCompleteItemIndex(needCounts)) RemoveBoardItem(index);
    return true;
}

}  // namespace merge
