// What each of the sorting puzzle's levels is made of. The dealer finds a board for every row.
#pragma once

#include <string_view>

namespace sorting_puzzle {

// How often of a hundred a careless player is to win.
struct Band {
    int least, most;
    const char* theme;
};
constexpr Band Gentle{90, 100, "D"}, Normal{60, 90, "D"}, Hard{25, 50, "H"}, SuperHard{5, 20, "S"};

// Pieces: Hidden cakes, Curtain, Barrier, Ice, pOrtals, Lock, Tag, rolling Pin, tUnnel, caRpet.
struct LevelPlan {
    int plates, colours, spareTrays, conveyorSlots;
    std::string_view pieces;
    Band band;

    bool Has(char piece) const { return pieces.find(piece) != pieces.npos; }
};

// clang-format off
constexpr LevelPlan LevelPlans[] = {
    {2, 2, 1, 8, "", Gentle},   {3, 3, 1, 8, "", Gentle},   {4, 4, 2, 6, "", Gentle},   {4, 4, 1, 6, "H", Gentle},
    {6, 5, 1, 4, "H", Normal},  {5, 5, 1, 5, "", Normal},   {5, 4, 2, 5, "C", Gentle},  {6, 5, 1, 5, "CH", Normal},
    {6, 6, 1, 5, "B", Gentle},  {8, 7, 1, 4, "BH", Hard},
    {6, 6, 1, 5, "H", Normal},  {6, 5, 2, 5, "I", Gentle},  {7, 6, 1, 5, "IB", Normal}, {7, 7, 1, 4, "O", Gentle},
    {9, 7, 1, 4, "CH", Hard},   {7, 7, 1, 4, "OH", Normal}, {7, 6, 2, 5, "L", Gentle},  {8, 7, 1, 5, "LC", Normal},
    {8, 7, 2, 4, "T", Gentle},  {10, 8, 1, 4, "LIH", SuperHard},
    {8, 7, 1, 4, "TO", Normal}, {8, 6, 2, 5, "P", Gentle},  {9, 7, 1, 5, "PH", Normal}, {8, 7, 1, 5, "U", Gentle},
    {10, 8, 1, 4, "UBL", Hard}, {8, 8, 1, 4, "UT", Normal}, {8, 6, 2, 5, "R", Gentle},  {9, 7, 1, 5, "RO", Normal},
    {10, 8, 2, 4, "PTH", Normal}, {10, 8, 1, 4, "RLUH", SuperHard},
};
// clang-format on

constexpr int LastGuidedLevel = 2;  // the guide chooses their first tap, and they have no reserve

struct Flavour {
    const char *code, *name, *hex;
};
constexpr Flavour Flavours[] = {
    {"r", "strawberry", "#F0384A"}, {"y", "banana", "#FFD21F"},    {"b", "ice cream", "#38A8FF"},
    {"g", "kiwi", "#4DBE3C"},       {"p", "grape", "#7B3FD4"},     {"o", "carrot", "#FF8A1E"},
    {"k", "doughnut", "#FF9CCB"},   {"n", "chocolate", "#7A4526"},
};

struct Piece {
    char letter;
    const char* id;
};
constexpr Piece Pieces[] = {
    {'H', "HiddenCube"}, {'C', "HiddenTruck"}, {'B', "Rock"},         {'I', "Ice"},    {'O', "Portal"},
    {'L', "LockKey"},    {'T', "Tag"},         {'P', "ConnectedIce"}, {'U', "Tunnel"}, {'R', "Carpet"},
};

}  // namespace sorting_puzzle
