// Boards for tests, written as words: "rrb g?b:Rk -" is three bays A, B and C in a row above a ring. Blocks go from the
// bottom up; "?" hides the block before it and "!" gives it the red key; "-" is empty, "+" a reserve. Obstacles follow
// a colon, as ":H=r" or ":Ice=B".
#pragma once

#include "engine/base/strings.h"
#include "game/sorting_puzzle/rules/board_runtime.h"

namespace sorting_puzzle {

inline BoardDef SmallBoard(TextView bays) {
    BoardDef board{.id = 1, .closed = true, .spacing = 1, .camRotation = -90, .subdivide = 2};
    for (const Text& word : Split(bays, " ")) {
        List<Text> parts = Split(word, ":");
        int index = board.trucks.size();
        TruckDef truck{.bay = TextView("ABCDEFGHIJ").substr(index, 1), .x = 2.3f * index, .y = 2.26f};
        for (char sign : parts[0].View()) {
            if (sign == '?') truck.blocks.back().hidden = true;
            if (sign == '!') truck.blocks.back().keyColor = "r";
            if (sign == '+') truck.reserve = true;
            if (sign >= 'a') truck.blocks.push_back({std::string(1, sign)});
        }
        for (int i = 1; i < parts.size(); ++i) {
            List<Text> pair = Split(parts[i], "=");
            truck.features.push_back({pair[0], pair.size() > 1 ? pair[1] : Text()});
        }
        board.trucks.push_back(truck);
    }
    float right = 2.3f * board.trucks.size();
    board.path = {{-2.3f, 1.25f}, {right, 1.25f}, {right, -1.25f}, {-2.3f, -1.25f}};
    return board;
}

// As the words of SmallBoard, with "*" for a waiting plate, "." for one that has left, "#" behind a sealed bay, "="
// behind a taped one, and the belt after a slash.
inline std::string Words(const BoardRuntime& board) {
    std::string words;
    for (const BayRuntime& bay : board.Bays) {
        for (const BlockRuntime& block : bay.Cells) words += block.Color.ToString() + (block.Hidden ? "?" : "");
        if (bay.Cells.empty()) words += bay.HasPlate() ? '*' : bay.Done ? '.' : '-';
        words += !bay.Done && board.Sealed(bay) ? "# " : board.Taped(bay) ? "= " : " ";
    }
    words += '/';
    for (const BlockRuntime& block : board.Belt) words += block.Color.View();
    return words;
}

}  // namespace sorting_puzzle
