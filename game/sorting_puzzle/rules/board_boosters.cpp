// What the four boosters do to a board: a place more on the belt, a bay more, a shuffle, a move taken back.
#include <algorithm>

#include "game/sorting_puzzle/rules/board_runtime.h"

namespace sorting_puzzle {

void BoardRuntime::ExpandBelt(int by) {
    BeltCapacity += by;
    CheckEnd();
}

bool BoardRuntime::OpenReserve(TextView id) {
    BayRuntime* bay = BayOf(id);
    if (!bay || bay->Open) return false;
    bay->Open = true;
    CheckEnd();
    return true;
}

bool BoardRuntime::SameKind(const BlockRuntime& a, const BlockRuntime& b) {
    return a.Hidden == b.Hidden && a.Color == b.Color;
}

bool BoardRuntime::CanShuffle(const BayRuntime& bay) const {
    if (Sealed(bay) || bay.Rock || bay.Tunnel || Taped(bay)) return false;
    return std::ranges::any_of(bay.Cells, [&](const BlockRuntime& block) { return !SameKind(block, bay.Cells[0]); });
}

bool BoardRuntime::AnyShufflable() const {
    return std::ranges::any_of(Bays, [&](const BayRuntime& bay) { return CanShuffle(bay); });
}

bool BoardRuntime::ShuffleBay(BayRuntime& bay, Random& rng) {
    if (!CanShuffle(bay)) return false;
    List<BlockRuntime>& cells = bay.Cells;
    BlockRuntime old = cells.back();
    for (int count = cells.size(); count >= 2; --count) std::swap(cells[count - 1], cells[rng.IntBelow(0, count)]);
    int other = cells.size() - 1;
    while (SameKind(cells[other], old)) --other;
    std::swap(cells[other], cells.back());

    RevealTop(bay);
    KeyScan();
    Finish(bay);
    CheckEnd();
    return true;
}

BoardRuntime BoardRuntime::Snapshot() const {
    BoardRuntime snapshot;
    static_cast<BoardState&>(snapshot) = *this;
    return snapshot;
}

void BoardRuntime::Restore(const BoardState& snapshot) {
    static_cast<BoardState&>(*this) = snapshot;
    auto turnUp = [&](BlockRuntime& block) { block.Hidden = block.Hidden && !revealed.Contains(block.Uid); };
    std::ranges::for_each(Belt, turnUp);
    for (BayRuntime& bay : Bays) std::ranges::for_each(bay.Cells, turnUp);
    Emit({BoardEventType::OrdersChanged});
}

// Blocks that stay face up may bring a key into a top run, or complete a bay.
void BoardRuntime::SettleAfterRestore() {
    KeyScan();
    for (BayRuntime& bay : Bays) Finish(bay);
}

}  // namespace sorting_puzzle
