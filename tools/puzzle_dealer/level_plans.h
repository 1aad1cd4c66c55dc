// What each of the sorting puzzle's levels is made of. The dealer finds a board for every row.
#pragma once

#include <algorithm>
#include <string_view>

namespace sorting_puzzle {

// How often of a hundred a careless player is to win.
struct Band {
    int least, most;
    const char* theme = "D";
};

// Pieces: Hidden cakes, Curtain, Barrier, Ice, pOrtals, Lock, Tag, rolling Pin, tUnnel, caRpet. A letter that comes
// twice means two of them, but both locks have one key, and one pin or carpet lies over three trays.
struct LevelPlan {
    int plates, colours, spareTrays, conveyorSlots;
    std::string_view pieces;

    constexpr int Count(char piece) const { return std::ranges::count(pieces, piece); }
    constexpr bool Has(char piece) const { return Count(piece) > 0; }
};

// Five a line. What is new comes alone, as the first of a line.
// clang-format off
constexpr LevelPlan LevelPlans[] = {
    {2, 2, 1, 8, ""}, {3, 3, 1, 8, ""}, {4, 4, 2, 6, ""}, {4, 4, 1, 6, "H"}, {5, 5, 1, 5, ""},
    {5, 4, 2, 5, "C"}, {6, 5, 1, 5, "CH"}, {6, 5, 1, 4, ""}, {7, 6, 1, 4, "C"}, {7, 6, 1, 4, "CH"},
    {6, 6, 1, 5, "B"}, {7, 6, 1, 5, "BH"}, {6, 5, 1, 4, "C"}, {7, 6, 1, 4, "BC"}, {8, 7, 1, 4, "BH"},
    {6, 5, 2, 5, "I"}, {7, 6, 1, 5, "IH"}, {6, 6, 1, 4, "B"}, {7, 6, 1, 5, "IC"}, {8, 7, 1, 4, "IBH"},
    {7, 7, 1, 5, "O"}, {8, 7, 1, 5, "OH"}, {7, 7, 1, 5, "CB"}, {8, 7, 1, 4, "OI"}, {9, 8, 1, 4, "OBH"},
    {7, 6, 2, 5, "L"}, {8, 7, 1, 5, "LH"}, {5, 5, 1, 3, ""}, {8, 7, 1, 5, "LC"}, {9, 7, 1, 4, "LIH"},
    {8, 7, 2, 5, "BB"}, {8, 8, 2, 4, "OC"}, {7, 6, 1, 4, "LB"}, {9, 8, 1, 4, "IH"}, {10, 8, 1, 4, "LOB"},
    {8, 7, 2, 4, "T"}, {8, 7, 1, 5, "TH"}, {9, 7, 1, 4, "IC"}, {8, 7, 1, 4, "TC"}, {10, 8, 1, 4, "TOH"},
    {8, 7, 1, 5, "LL"}, {6, 6, 1, 4, "H"}, {9, 8, 1, 4, "OB"}, {8, 7, 2, 4, "TI"}, {10, 8, 1, 4, "LLCH"},
    {8, 6, 2, 5, "P"}, {9, 7, 1, 5, "PH"}, {7, 7, 1, 4, "O"}, {9, 7, 1, 4, "PC"}, {10, 8, 1, 4, "PIH"},
    {8, 7, 1, 5, "CC"}, {9, 8, 1, 4, "LH"}, {6, 6, 1, 3, ""}, {9, 7, 1, 4, "PO"}, {10, 8, 1, 4, "TCH"},
    {8, 7, 1, 5, "U"}, {9, 7, 1, 5, "UH"}, {9, 8, 1, 5, "IC"}, {9, 7, 1, 3, "UB"}, {10, 8, 1, 4, "UICH"},
    {8, 6, 3, 5, "TT"}, {10, 8, 1, 5, "LI"}, {7, 6, 1, 4, "BH"}, {9, 8, 1, 4, "UL"}, {10, 8, 1, 4, "PUCH"},
    {8, 6, 2, 5, "R"}, {9, 7, 1, 5, "RH"}, {8, 8, 1, 4, "OC"}, {9, 7, 1, 4, "RB"}, {10, 8, 1, 4, "RLH"},
    {9, 7, 2, 5, "PP"}, {9, 8, 1, 4, "UI"}, {8, 7, 1, 4, "TH"}, {10, 8, 1, 4, "RO"}, {11, 8, 1, 4, "RUH"},
    {9, 7, 2, 5, "RR"}, {6, 5, 1, 3, "H"}, {10, 8, 1, 4, "OLC"}, {10, 8, 2, 3, "PTO"}, {11, 8, 1, 4, "RIBH"},
    {8, 7, 1, 5, "UU"}, {10, 8, 2, 4, "PCH"}, {9, 8, 1, 4, "LBO"}, {10, 8, 2, 4, "TUI"}, {11, 8, 1, 4, "RLCH"},
    {9, 7, 2, 5, "II"}, {8, 7, 1, 4, "OH"}, {10, 8, 2, 4, "BBC"}, {10, 8, 1, 4, "RUL"}, {11, 8, 1, 4, "RTH"},
    {9, 7, 2, 5, "PH"}, {10, 8, 1, 5, "LLI"}, {7, 7, 1, 3, ""}, {10, 8, 1, 4, "UOC"}, {11, 8, 1, 4, "PCH"},
    {9, 7, 1, 5, "RC"}, {10, 8, 1, 4, "UBH"}, {9, 8, 1, 4, "OLI"}, {11, 8, 1, 4, "PPC"}, {11, 8, 1, 4, "RUIH"},
    {8, 6, 2, 5, "TO"}, {10, 8, 2, 4, "BBH"}, {10, 8, 1, 5, "CLI"}, {11, 8, 1, 4, "RRO"}, {11, 8, 1, 4, "PULH"},
    {9, 7, 2, 5, "TC"}, {8, 7, 1, 4, "IBH"}, {10, 8, 1, 4, "UUO"}, {11, 8, 1, 4, "RTL"}, {11, 8, 1, 4, "POIH"},
    {10, 8, 2, 5, "CCB"}, {9, 8, 1, 5, "RH"}, {10, 8, 1, 4, "TUL"}, {12, 8, 1, 4, "OIC"}, {11, 8, 2, 3, "PBLH"},
    {6, 6, 1, 4, "O"}, {10, 8, 1, 5, "LLC"}, {10, 8, 1, 4, "UIH"}, {11, 8, 2, 3, "PTO"}, {11, 8, 1, 3, "RULH"},
    {9, 7, 2, 5, "BBI"}, {11, 8, 1, 5, "COH"}, {8, 7, 1, 3, "L"}, {11, 8, 1, 4, "PUC"}, {11, 8, 1, 4, "RTIH"},
    {10, 8, 2, 5, "PP"}, {10, 8, 1, 4, "BLH"}, {11, 8, 1, 5, "RRC"}, {10, 8, 1, 4, "TUO"}, {12, 8, 1, 4, "ILCH"},
    {9, 7, 1, 5, "UH"}, {9, 8, 2, 4, "TTO"}, {11, 8, 1, 5, "PIC"}, {11, 8, 1, 4, "ROL"}, {11, 8, 1, 4, "UBIH"},
    {10, 8, 2, 5, "RL"}, {7, 6, 1, 3, "H"}, {11, 8, 2, 4, "TCI"}, {10, 8, 1, 3, "PUU"}, {12, 8, 1, 4, "RCOH"},
    {9, 8, 2, 4, "II"}, {11, 8, 2, 4, "PBO"}, {11, 8, 1, 4, "ULC"}, {11, 8, 1, 4, "RTO"}, {11, 8, 1, 4, "PULCH"},
    {9, 7, 2, 5, "TH"}, {11, 8, 1, 5, "LLO"}, {11, 8, 2, 4, "BBIC"}, {11, 8, 1, 4, "PUI"}, {11, 8, 1, 4, "RULH"},
};
// clang-format on
constexpr int LevelCount = std::size(LevelPlans);

// Each line climbs, and the next one begins with a rest. The last of a line is marked as hard.
constexpr Band BandOf(int level) {
    constexpr Band Gentle{90, 100}, Climb[] = {Gentle, {75, 92}, {60, 80}, {42, 62}, {25, 42, "H"}};
    if (level <= 5) return Gentle;
    return level % 20 == 0 ? Band{8, 22, "S"} : Climb[(level - 1) % 5];
}

constexpr int LastGuidedLevel = 2;  // the guide chooses their first tap, and they have no reserve
constexpr int TeachingLevels = 25;  // they are not played again after the last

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
