// Finds the taps that win a board, without boosters or the third order. It sees hidden blocks, and waits after each
// tap until the belt has come to rest.
//
// Orders are drawn by chance, and curtains, ice, tapes and carpets wait for deliveries. While one of these is in force,
// a tap counts as winning only if it wins whatever is drawn.
#pragma once

#include <string>
#include <unordered_map>
#include <unordered_set>

#include "game/sorting_puzzle/rules/board_runtime.h"

namespace sorting_puzzle {

// A tap, and all that follows from it by itself.
void PlayOut(BoardRuntime& board, TextView bayId);

class LevelSearch {
public:
    // Gives up after playing out so many taps.
    explicit LevelSearch(int mostTaps) : mostTaps(mostTaps) {}

    // Of a board just loaded, before its orders are drawn.
    bool ProvesWinnable(const BoardRuntime& board);
    // Of a board at rest; none when no win was found.
    Text WinningTap(const BoardRuntime& board);
    // For a player who asks anew after each tap. Two searches may each win by way of the other's start, so this one
    // leads back to an earlier position only where nothing else wins.
    Text NextTap(const BoardRuntime& board);
    bool WinsAfter(const BoardRuntime& board, TextView bayId);
    int TapsTried() const { return tapsTried; }

private:
    bool Wins(const BoardRuntime& board) { return board.Status == PlayStatus::Won || !WinningTap(board).IsNone(); }

    int mostTaps, tapsTried = 0;
    std::unordered_map<std::string, Text> won;
    std::unordered_set<std::string> visited;  // being searched, or lost
    std::unordered_set<std::string> passed;   // by the player
};

}  // namespace sorting_puzzle
