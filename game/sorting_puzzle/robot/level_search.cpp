/*
 * Searches depth first for taps that lead to a win, playing each one out on a snapshot so that the
 * given board stays as it is. WinningTap tries taps in the order of their promise, WinsAfter plays
 * one out, and the resulting board goes back to WinningTap through Wins. They share the tables of
 * won and visited positions, keyed by text made from the board, and one count of taps that bounds
 * the work. NextTap starts tables and count afresh for each of its searches; the other entry
 * points go on from what earlier calls left.
 */
#include "game/sorting_puzzle/robot/level_search.h"

#include <algorithm>

namespace sorting_puzzle {
namespace {

// A source of chance that goes through every way in which a row of draws can fall.
class EveryDraw : public Random {
public:
    EveryDraw() : Random(0) {}

    // On to the next way; false after the last.
    bool Next() {
        while (!draws.empty() && draws.back().value == draws.back().high) draws.pop_back();
        // Counts up from the last draw: two draws from 0 to 1 give 0 0, 0 1, 1 0 and 1 1. Draws at
        // their highest value are dropped rather than reset, because a change in an earlier draw
        // may bring other ranges after it.
        if (!draws.empty()) ++draws.back().value;
        taken = 0;
        return !draws.empty();
    }

private:
    struct Draw {
        int value, high;
    };
    int DrawInt(int low, int high) override {
        // Recorded values are repeated first, so the same play must ask for the same draws in the
        // same order. A draw beyond them starts at its lowest value.
        if (taken == draws.size()) draws.push_back({low, high});
        return draws[taken++].value;
    }
    List<Draw> draws;
    int taken = 0;
};

bool WaitsForDeliveries(const BoardRuntime& board) {
    return std::ranges::any_of(board.Bays, [&](const BayRuntime& bay) {
        return !bay.Curtain.IsNone() || bay.CarpetCovered || board.Taped(bay) || board.Iced(bay);
    });
}

void Describe(const BlockRuntime& block, std::string& key) {
    key += block.Color.View();
    if (block.Hidden) key += '?';
    if (!block.KeyColor.IsEmpty()) key += '!';
}

// Which slot asks for a colour, and which bay holds a waiting plate, matter only as far as they can free something.
void DescribeOrders(const BoardRuntime& board, std::string& key) {
    List<Text> wanted;
    for (const OrderSlot& slot : board.Orders->Slots()) wanted.push_back(slot.Color);
    std::ranges::sort(wanted);
    for (const Text& color : wanted) key += color.ToString() + ',';
    for (const BayRuntime& bay : board.Bays) {
        key += bay.Plated.ToString() + ',';
        if (bay.CarpetCovered) key += std::to_string(bay.CarpetOrder);
    }
}

std::string PositionOf(const BoardRuntime& board) {
    std::string key;
    for (const BayRuntime& bay : board.Bays) {
        for (const BlockRuntime& block : bay.Cells) Describe(block, key);
        key += bay.Done ? '.' : board.Sealed(bay) ? '#' : board.Taped(bay) ? '=' : '|';
    }
    for (const BlockRuntime& block : board.Belt) Describe(block, key);
    // While nothing waits for deliveries, boards that differ only in orders and plates share one
    // key, and so one search result.
    if (WaitsForDeliveries(board)) DescribeOrders(board, key);
    return key;
}

// Where the blocks ride decides who gets a bay that becomes free, so a win holds only for these places.
std::string BeltPlacesOf(const BoardRuntime& board) {
    std::string key;
    for (const BlockRuntime& block : board.Belt) key += ' ' + std::to_string(std::lround(block.BeltT * 250));
    return key;
}

// Taps that gather come first, then those that uncover what the belt carries, then those that have somewhere to go.
int PromiseOf(const BoardRuntime& board, const BayRuntime& bay) {
    const Text& color = bay.Mouth()->Color;
    int run = board.RunLength(bay), left = bay.Cells.size() - run, promise = 0;
    for (const BayRuntime& other : board.Bays) {
        if (&other == &bay || !board.CanAccept(other, color)) continue;
        // Between two bays of one colour, moving 1 block onto 3 gives 43, but moving 3 onto 1
        // gives only 1, so the smaller pile goes to the larger.
        int gathers = other.Cells.size() >= run || left > 0 ? 40 + other.Cells.size() : 1;
        promise = std::max(promise, other.IsOfOneColor() ? gathers : left == 0 && !bay.Tunnel ? 0 : 10);
    }
    if (left > 0) promise += 3 * std::ranges::count(board.Belt, bay.Cells[left - 1].Color, &BlockRuntime::Color);
    // With 2 blocks left under a run of 2, a one-coloured bay of 2 that accepts them and one belt
    // block matching the uncovered colour, this is 42 + 3 + 8 - 2 + 2 = 53.
    return left == 0 && !bay.Tunnel ? promise : promise + 8 - left + run;
}

List<Text> TapsByPromise(const BoardRuntime& board) {
    List<std::pair<int, Text>> taps;
    if (board.Belt.size() < board.BeltCapacity)
        for (const BayRuntime& bay : board.Bays)
            if (board.CanTap(bay)) taps.push_back({-PromiseOf(board, bay), bay.Id});
    // Promises are negated so that the greatest sorts first; equal ones fall back on the bay's id,
    // which keeps the order repeatable.
    std::ranges::sort(taps);
    List<Text> ids;
    for (const auto& [promise, id] : taps) ids.push_back(id);
    return ids;
}

// The player waits until the first block passes the belt's start: so one position has one set of places.
void WaitForLapsEnd(BoardRuntime& board) {
    if (board.Belt.empty()) return;
    // Taken before the loop, which changes the front block too. Blocks at 5.3 and 4.9 become 0 and
    // -0.4, the lowest whole lap is -1, and they end at 3 and 2.6, still 0.4 apart.
    float first = board.Belt.front().BeltT;
    for (BlockRuntime& block : board.Belt) {
        block.BeltT = block.BeltTPrev = block.BeltT - first;
        block.BeltEntryT = block.BeltT - 1;
    }
    float lowest = std::floor(std::ranges::min(board.Belt, {}, &BlockRuntime::BeltT).BeltT);
    for (BlockRuntime& block : board.Belt) block.BeltT = block.BeltTPrev = block.BeltT - lowest + 2;
}

}  // namespace

void PlayOut(BoardRuntime& board, TextView bayId) {
    constexpr float LongerThanAnyCard = 10;
    board.TapBay(bayId);
    // An order tick may deliver a plate and thereby free something, so the belt runs again until a
    // tick delivers nothing. The -1 makes the first round run.
    for (int delivered = -1; delivered != board.TrucksDelivered;) {
        board.FastForward();
        delivered = board.TrucksDelivered;
        board.TickOrders(LongerThanAnyCard);
    }
    WaitForLapsEnd(board);
}

bool LevelSearch::ProvesWinnable(const BoardRuntime& board) {
    auto draws = std::make_shared<EveryDraw>();
    do {
        BoardRuntime start = board.Snapshot();
        start.EnableOrders(draws);
        if (!Wins(start)) return false;
    } while (WaitsForDeliveries(board) && draws->Next());
    return true;
}

Text LevelSearch::WinningTap(const BoardRuntime& board) {
    if (board.Status != PlayStatus::Playing) return {};
    std::string position = PositionOf(board), exactly = position + BeltPlacesOf(board);
    if (auto known = won.find(exactly); known != won.end()) return known->second;
    // The position is marked before its taps are tried, so a line of play that comes back to it
    // counts as no win instead of recursing forever. If no tap wins, the mark stays, whatever the
    // places on the belt.
    if (!visited.insert(position).second) return {};
    for (const Text& id : TapsByPromise(board)) {
        if (!WinsAfter(board, id)) continue;
        // The win holds for these belt places only; with others, the same position must be open to
        // a new search.
        visited.erase(position);
        return won[exactly] = id;
    }
    return {};
}

Text LevelSearch::NextTap(const BoardRuntime& board) {
    auto search = [&] {
        tapsTried = 0;
        won.clear();
        // Positions the player has been through count as lost from the outset, which keeps the new
        // line of play from leading back to them.
        visited = passed;
        return WinningTap(board);
    };
    // Otherwise a position the player has come back to would be rejected at once by WinningTap.
    passed.erase(PositionOf(board));
    Text tap = search();
    if (tap.IsNone()) {
        passed.clear();
        tap = search();
    }
    passed.insert(PositionOf(board));
    return tap;
}

bool LevelSearch::WinsAfter(const BoardRuntime& board, TextView bayId) {
    auto draws = std::make_shared<EveryDraw>();
    do {
        // Each way the draws fall counts as a tap of its own, so false can also mean that the
        // budget ran out.
        if (++tapsTried > mostTaps) return false;
        BoardRuntime next = board.Snapshot();
        next.Orders->DrawFrom(draws);
        PlayOut(next, bayId);
        if (!Wins(next)) return false;
    } while (WaitsForDeliveries(board) && draws->Next());
    return true;
}

}  // namespace sorting_puzzle
