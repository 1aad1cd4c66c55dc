// What holds a bay, and what frees it.
#include "engine/base/strings.h"
#include "game/sorting_puzzle/rules/board_runtime.h"

namespace sorting_puzzle {

// Tape and a barrier are not tested here: they stop a tap in CanTap, but such a bay still takes
// blocks.
bool BoardRuntime::Sealed(const BayRuntime& bay) const {
    return bay.Done || !bay.Open || bay.CarpetCovered || !bay.Curtain.IsNone() || !bay.Lock.IsNone() || Iced(bay);
}

bool BoardRuntime::Iced(const BayRuntime& bay) const {
    if (bay.Ice.empty()) return false;
    // One delivered bay of the list is enough. An id that BayOf does not find counts as not
    // delivered.
    for (const Text& id : bay.Ice)
        if (const BayRuntime* other = BayOf(id); other && other->Delivered) return false;
    return true;
}

bool BoardRuntime::TagReserved(const Text& color) const {
    if (!TagExclusive) return false;
    // A tag holds its colour until its bay is done, even while that bay is sealed.
    for (const BayRuntime& bay : Bays)
        if (!bay.Done && !bay.Tag.IsNone() && bay.Tag == color) return true;
    return false;
}

bool BoardRuntime::TagAllows(const BayRuntime& bay, const Text& color) const {
    // While an unfinished bay has the tag red, untagged bays refuse red if TagExclusive is set.
    return bay.Tag.IsNone() ? !TagReserved(color) : bay.Tag == color;
}

void BoardRuntime::EmitBatch(BoardEventType type, List<Text> targets, const Text& color, const BlockRuntime& key) {
    // One event names all the bays that one cause freed. When it freed none, listeners hear
    // nothing.
    if (!targets.empty()) Emit({.Type = type, .Color = color, .Block = key, .Targets = std::move(targets)});
}

void BoardRuntime::RevealTop(BayRuntime& bay) {
    // After a tap that took less than the whole run, the mouth is still face up and nothing
    // happens.
    if (!bay.Mouth() || !bay.Mouth()->Hidden) return;
    BlockRuntime& block = bay.Cells.back();
    block.Hidden = false;
    revealed.push_back(block.Uid);
    Emit({BoardEventType::Reveal, bay.Id, bay.Cells.size() - 1, -1, block.Color, block});
}

// A key works from the top run of any bay, also of a sealed one.
void BoardRuntime::KeyScan() {
    // With four cells and a run of two, places 2 and 3 count. A hidden mouth makes the run 0, so
    // its key waits. Dock scans before Finish, which empties the bay and would take the key with
    // it.
    for (const BayRuntime& bay : Bays)
        for (int i = bay.Cells.size() - 1; i >= 0; --i)
            if (!bay.Cells[i].KeyColor.IsEmpty() && i >= bay.Cells.size() - RunLength(bay)) OpenLocksBy(bay.Cells[i]);
}

// The block keeps its key. A later scan finds the lock already cleared and raises no second event.
void BoardRuntime::OpenLocksBy(const BlockRuntime& block) {
    List<Text> opened;
    for (BayRuntime& bay : Bays) {
        if (bay.Lock != block.KeyColor) continue;
        bay.Lock = {};
        opened.push_back(bay.Id);
    }
    EmitBatch(BoardEventType::Unlock, opened, block.KeyColor, block);
}

// Ice melts without an event: it only asks who is delivered.
void BoardRuntime::Leave(BayRuntime& bay, const Text& color) {
    // The count must rise before RollCarpet, which reads it.
    ++TrucksDelivered;
    bay.Delivered = true;
    if (Taped(bay)) CutTape(bay.TapeGroup);
    OpenCurtains(color);
    RollCarpet();
}

void BoardRuntime::CutTape(int group) {
    List<Text> freed;
    for (BayRuntime& bay : Bays) {
        // The bay that left is freed along with the rest of its group.
        if (!Taped(bay) || bay.TapeGroup != group) continue;
        bay.TapeCut = true;
        freed.push_back(bay.Id);
    }
    EmitBatch(BoardEventType::Tape, freed);
}

void BoardRuntime::OpenCurtains(const Text& color) {
    List<Text> opened;
    for (BayRuntime& bay : Bays) {
        if (bay.Curtain.IsNone() || bay.Curtain != color) continue;
        bay.Curtain = {};
        opened.push_back(bay.Id);
    }
    EmitBatch(BoardEventType::Curtain, opened, color);
}

void BoardRuntime::RollCarpet() {
    // An interval of 2 rolls at plates 2, 4 and 6. The first test also keeps zero out of the
    // remainder.
    if (CarpetRollInterval < 1 || TrucksDelivered % CarpetRollInterval != 0) return;
    List<Text> uncovered;
    for (BayRuntime& bay : Bays) {
        if (!bay.CarpetCovered) continue;
        // An order of 2 falls to 1, then to 0, and the third roll uncovers the bay.
        if (bay.CarpetOrder != 0) {
            --bay.CarpetOrder;
        } else {
            bay.CarpetCovered = false;
            uncovered.push_back(bay.Id);
        }
    }
    EmitBatch(BoardEventType::Carpet, uncovered);
}

Text BoardRuntime::ReasonFor(const BayRuntime& bay) const {
    // The first reason that holds is given. A full belt is named only for a bay that could
    // otherwise be tapped, so that an obstacle is not hidden behind it.
    if (Belt.size() >= BeltCapacity && CanTap(bay)) return "传送带满了——等装走一些再点";
    if (bay.Done) return "这辆车已经开走了";
    if (!bay.Open) return "预留位——用 ＋车位 道具开启";
    if (bay.CarpetCovered) return "地毯盖着——继续交付餐盘才能卷开";
    if (!bay.Curtain.IsNone()) return "窗帘：需先交付一盘 " + bay.Curtain;
    if (!bay.Lock.IsNone()) return "上锁：把 " + bay.Lock + " 钥匙送到车位口部";
    if (Iced(bay)) return "冰冻：交付临近车位 " + Join(bay.Ice, " / ") + " 任一即可化开";
    if (Taped(bay)) return "擀面杖：交付这根下面任一餐盘即可整根撕开";
    if (bay.Rock) return "屏障：只许进，不许出";
    if (bay.Cells.empty()) return "空的，没有可推出的方块";
    if (CanTap(bay) && IsLoopTap(bay)) return "推出去也没有别的盘收，只会绕回来";
    return "没有可推出的方块";
}

}  // namespace sorting_puzzle
