// A block's way: out of its bay, along the belt, into another, and with its plate to an order.
#include <algorithm>
#include <cfloat>

#include "engine/base/format.h"
#include "game/sorting_puzzle/rules/board_runtime.h"

namespace sorting_puzzle {
namespace {

constexpr float SameBeltPlace = 0.0001f;  // laps: a mouth this near to where a block got on lets it pass once

// The first time after `from` at which the belt passes the bay.
float NextPass(const BayRuntime& bay, float from) { return bay.Arc + std::floor(from - bay.Arc) + 1; }

}  // namespace

bool BayRuntime::IsOfOneColor() const {
    for (const BlockRuntime& block : Cells)
        if (block.Hidden || block.Color != Cells.begin()->Color) return false;
    return !Cells.empty();
}

void BoardRuntime::Emit(const BoardEvent& event) {
    if (RecordEvents) Events.push_back(event);
    OnEvent(event);
}

bool BoardRuntime::CanTap(const BayRuntime& bay) const {
    return bay.Mouth() && !bay.Mouth()->Hidden && !bay.Rock && !Taped(bay) && !Sealed(bay);
}

int BoardRuntime::RunLength(const BayRuntime& bay) const {
    int length = 0;
    for (const BlockRuntime* block = bay.Cells.end(); block != bay.Cells.begin(); ++length) {
        --block;
        if (block->Hidden || block->Color != bay.Mouth()->Color) break;
    }
    return bay.Tunnel ? std::min(length, 1) : length;
}

bool BoardRuntime::TapBay(TextView id) {
    BayRuntime* bay = BayOf(id);
    int room = BeltCapacity - Belt.size();
    if (Status != PlayStatus::Playing || !bay || !CanTap(*bay) || room < 1) return false;
    Events.clear();
    for (int ahead = std::min(RunLength(*bay), room) - 1; ahead >= 0; --ahead) {
        BlockRuntime block = bay->Cells.back();
        bay->Cells.pop_back();
        block.BeltT = block.BeltTPrev = block.BeltEntryT = bay->Arc + EjectSpacing * ahead;
        Belt.push_back(block);
        Emit({BoardEventType::Eject, bay->Id, bay->Cells.size(), Belt.size() - 1, block.Color, block});
    }
    RevealTop(*bay);
    KeyScan();
    ++Moves;
    CheckEnd();
    return true;
}

bool BoardRuntime::CanAccept(const BayRuntime& bay, const Text& color) const {
    if (bay.Cells.size() >= BayCapacity || bay.Tunnel) return false;
    const BlockRuntime* mouth = bay.Mouth();
    if (mouth && (mouth->Hidden || mouth->Color != color)) return false;
    return !Sealed(bay) && TagAllows(bay, color);
}

bool BoardRuntime::Receives(const BayRuntime& bay, const Text& color) const {
    return CanAccept(bay, color) && !BayReceiveBlocked(bay.Id);
}

BlockRuntime* BoardRuntime::OnBelt(int uid) {
    for (BlockRuntime& block : Belt)
        if (block.Uid == uid) return &block;
    return nullptr;
}

void BoardRuntime::Advance(float dt, float lapSeconds) {
    TickOrders(dt);
    if (Status != PlayStatus::Playing || lapSeconds <= 0 || dt <= 0) return;
    for (BlockRuntime& block : Belt) block.BeltT += dt / lapSeconds;
    ResolveBeltCrossings();
}

// The block that has come farthest goes first: its docking changes what the others find.
void BoardRuntime::ResolveBeltCrossings() {
    if (Status != PlayStatus::Playing || Belt.empty()) return;
    advanceOrder.clear();
    for (const BlockRuntime& block : Belt) {
        int* place = advanceOrder.begin();
        while (place != advanceOrder.end() && OnBelt(*place)->BeltT >= block.BeltT) ++place;
        advanceOrder.insert(place, block.Uid);
    }
    for (int uid : advanceOrder) {
        BlockRuntime& block = *OnBelt(uid);
        float from = block.BeltTPrev;
        if (block.BeltT <= from) continue;
        block.BeltTPrev = block.BeltT;
        if (BayRuntime* bay = FirstBayCrossed(block, from, block.BeltT)) Dock(&block - Belt.begin(), *bay);
    }
    CheckEnd();
}

BayRuntime* BoardRuntime::FirstBayCrossed(const BlockRuntime& block, float from, float to) {
    BayRuntime* first = nullptr;
    float best = FLT_MAX;
    for (BayRuntime& bay : Bays) {
        float pass = NextPass(bay, from);
        if (pass > to || pass >= best || pass <= block.BeltEntryT + SameBeltPlace) continue;
        if (!Receives(bay, block.Color) || (bay.Cells.empty() && HeadedForFillable(block))) continue;
        first = &bay;
        best = pass;
    }
    return first;
}

// Whether the bays that have begun its colour have room for it, after the blocks ahead. It passes empty bays then, so
// that a colour is not spread.
bool BoardRuntime::HeadedForFillable(const BlockRuntime& block) const {
    int room = 0;
    for (const BayRuntime& bay : Bays)
        if (Receives(bay, block.Color) && bay.IsOfOneColor()) room += BayCapacity - bay.Cells.size();
    for (const BlockRuntime& other : Belt)
        if (other.BeltT > block.BeltT && other.Color == block.Color) --room;
    return room > 0;
}

void BoardRuntime::Dock(int beltIndex, BayRuntime& bay) {
    BlockRuntime block = Belt[beltIndex];
    Belt.RemoveAt(beltIndex);
    bay.Cells.push_back(block);
    Emit({BoardEventType::Dock, bay.Id, bay.Cells.size() - 1, beltIndex, block.Color, block});
    KeyScan();
    Finish(bay);
}

void BoardRuntime::Finish(BayRuntime& bay) {
    if (bay.Cells.size() != BayCapacity || !bay.IsOfOneColor()) return;
    List<BlockRuntime> blocks = std::exchange(bay.Cells, {});
    Text color = blocks.front().Color;
    bay.Done = true;
    ++TrucksCompleted;
    if (Orders) {
        bay.Plated = color;
        bay.PlatedBlocks = blocks;
        bay.PlatedSeq = TrucksCompleted;
    }
    Emit({.Type = BoardEventType::Complete, .BayId = bay.Id, .Color = color, .Blocks = blocks});
    if (!Orders || !EffectsOnDeliver) Leave(bay, color);
    DeliverPending();
}

// The plate that has waited longest, of those that an order takes now.
BayRuntime* BoardRuntime::NextToDeliver() {
    BayRuntime* next = nullptr;
    for (BayRuntime& bay : Bays)
        if (bay.HasPlate() && Orders->IsWanted(bay.Plated, false) && (!next || bay.PlatedSeq < next->PlatedSeq))
            next = &bay;
    return next;
}

void BoardRuntime::DeliverPending() {
    if (!Orders) return;
    while (BayRuntime* bay = NextToDeliver()) {
        Text color = std::exchange(bay->Plated, {});
        List<BlockRuntime> blocks = std::exchange(bay->PlatedBlocks, {});
        int slot = Orders->FindWantingSlotIndex(color, false);
        if (EffectsOnDeliver) Leave(*bay, color);
        Orders->Deliver(*this, slot, DeliverVisualDelay);
        Emit({.Type = BoardEventType::Deliver, .BayId = bay->Id, .Slot = slot, .Color = color, .Blocks = blocks});
        Emit({BoardEventType::OrdersChanged});
        if (!OnLog.IsEmpty()) OnLog(Format("{0} delivers {1}: {2}", bay->Id, color, Orders->Dump()));
    }
}

bool BoardRuntime::HasWantedPlate() const {
    for (const BayRuntime& bay : Bays)
        if (bay.HasPlate() && Orders && Orders->IsWanted(bay.Plated, true)) return true;
    return false;
}

void BoardRuntime::TickOrders(float dt) {
    if (!Orders || Status != PlayStatus::Playing) return;
    Orders->Tick(dt);
    DeliverPending();
    CheckEnd();
}

bool BoardRuntime::UnlockOrderSlot(int index) {
    if (!Orders || !Orders->Unlock(*this, index)) return false;
    Emit({BoardEventType::OrdersChanged});
    DeliverPending();
    CheckEnd();
    return true;
}

// At a lap a second: until a block reaches a bay that could take it, or an order is ready for a waiting plate.
float BoardRuntime::LapsToNextChange() const {
    float laps = 2;
    for (const BlockRuntime& block : Belt)
        for (const BayRuntime& bay : Bays)
            if (CanAccept(bay, block.Color)) laps = std::min(laps, NextPass(bay, block.BeltTPrev) - block.BeltT);
    if (HasWantedPlate())
        for (const OrderSlot& slot : Orders->Slots())
            if (!slot.IsVisualReady()) laps = std::min(laps, slot.VisualLock);
    return laps;
}

// Steps in which nothing can happen are taken together with the next: a search runs this many thousand times.
void BoardRuntime::FastForward() {
    constexpr int MostSteps = 3000, MostIdleSteps = 251;
    constexpr float Step = 0.004f;
    for (int taken = 0, idle = 0; taken < MostSteps && idle < MostIdleSteps;) {
        if (Status != PlayStatus::Playing || Belt.empty()) return;
        int steps = Clamp(static_cast<int>(std::ceil(LapsToNextChange() / Step)), 1, MostIdleSteps - idle);
        int riding = Belt.size(), delivered = TrucksDelivered;
        // A delivery comes at the start of its step, and frees no bay for the way that was gone before.
        if (steps > 1 && HasWantedPlate()) --steps;
        Advance(steps * Step, 1);
        taken += steps;
        idle = riding == Belt.size() && delivered == TrucksDelivered ? idle + steps : 0;
    }
}

}  // namespace sorting_puzzle
