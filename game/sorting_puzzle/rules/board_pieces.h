// What lies on a board of the sorting puzzle, and what the board tells of it. All are plain values: a block is known by
// its Uid and a bay by its Id, also after a move was taken back.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace sorting_puzzle {

enum class PlayStatus { Playing, Won, Lost };
enum class FailReason { None, ConveyorOverflow, Deadlock, NoProgress };

struct BlockRuntime {
    Text Color;
    bool Hidden = false;
    Text KeyColor;
    int Uid = 0;  // from 1
    // Places on the belt in laps, which grow past 1: now, at the last look for a bay, and where it got on.
    float BeltT = 0, BeltTPrev = 0, BeltEntryT = 0;
};

struct BayRuntime {
    Text Id;
    List<BlockRuntime> Cells;  // bottom first; the last lies at the mouth

    bool Done = false;       // four alike were gathered: it takes and gives no more
    bool Delivered = false;  // its plate has left
    Text Plated;             // the colour of its plate, while that waits for an order
    int PlatedSeq = 0;
    List<BlockRuntime> PlatedBlocks;

    bool Open = true;     // a reserve is not, until its booster
    Text Curtain;         // the colour whose delivery opens it
    Text Lock;            // the colour of its key
    List<Text> Ice;       // the bays whose delivery melts it
    Text Tag;             // the only colour that it takes
    bool Rock = false;    // takes, never gives
    bool Tunnel = false;  // gives one block a tap, never takes
    bool Tape = false, TapeCut = false;
    int TapeGroup = 0;  // from 1
    bool CarpetCovered = false;
    int CarpetOrder = 0;  // rolls to come before the one that frees it
    int CarpetRun = -1;

    float Arc = 0;  // where the belt passes its mouth
    float X = 0, Y = 0, Rot = 0, OffH = 0;

    const BlockRuntime* Mouth() const { return Cells.empty() ? nullptr : Cells.end() - 1; }
    bool HasPlate() const { return !Plated.IsNone(); }
    bool IsOfOneColor() const;  // it holds blocks, all face up and alike
};

enum class BoardEventType {
    Eject,          // BayId, Slot, BeltIndex, Block, Color: once for each block of a tap
    Dock,           // the same
    Reveal,         // BayId, Slot, Block, Color
    Complete,       // BayId, Color, Blocks
    Curtain,        // Targets, Color
    Unlock,         // Targets, Color, Block: the key
    Carpet,         // Targets
    Tape,           // Targets
    Deliver,        // BayId, Color, Blocks, Slot: the order's, or -1 when there is none left
    OrdersChanged,  //
    Revive,
};

struct BoardEvent {
    BoardEventType Type = BoardEventType::OrdersChanged;
    Text BayId;
    int Slot = -1, BeltIndex = -1;
    Text Color;
    BlockRuntime Block;
    List<Text> Targets;
    List<BlockRuntime> Blocks;
};

}  // namespace sorting_puzzle
