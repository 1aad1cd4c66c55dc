// When a level is won or lost, and the two ways back from a loss.
#include <algorithm>

#include "game/sorting_puzzle/rules/board_runtime.h"

namespace sorting_puzzle {

// Runs after every step, whatever the status is, and never sets it back to playing.
void BoardRuntime::CheckEnd() {
    if (Belt.empty() && AreBaysEmpty()) {
        // With all blocks gone but a plate still in a bay, the level is neither won nor lost until
        // a later check.
        if (std::ranges::none_of(Bays, &BayRuntime::HasPlate)) Status = PlayStatus::Won;
        return;
    }
    // As long as a block can land or a plate is wanted, the board can still change without a tap.
    if (CanAnyBlockLand() || HasWantedPlate()) return;
    bool canTap = Belt.size() < BeltCapacity && AnyTappable(false);
    // A possible tap is enough unless DetectNoProgress is set. Then it must be more than a loop
    // tap, or the movable blocks must still promise something.
    if (canTap && (!DetectNoProgress || AnyTappable(true) || MovableCouldProgress())) return;
    Status = PlayStatus::Lost;
    Fail = canTap ? FailReason::NoProgress : FailReason::Deadlock;
}

bool BoardRuntime::AreBaysEmpty() const {
    return std::ranges::all_of(Bays, [](const BayRuntime& bay) { return bay.Cells.empty(); });
}

bool BoardRuntime::CanAnyBlockLand() const {
    for (const BlockRuntime& block : Belt)
        for (const BayRuntime& bay : Bays)
            if (CanAccept(bay, block.Color)) return true;
    return false;
}

bool BoardRuntime::AnyTappable(bool skipLoopTap) const {
    for (const BayRuntime& bay : Bays)
        if (CanTap(bay) && !(skipLoopTap && IsLoopTap(bay))) return true;
    return false;
}

bool BoardRuntime::IsLoopTap(const BayRuntime& bay) const {
    // Such a tap would only send the blocks round to where they came from. The mouth is read
    // without a check, so AnyTappable asks CanTap first.
    if (bay.Tunnel || !bay.IsOfOneColor()) return false;
    for (const BayRuntime& other : Bays)
        if (&other != &bay && CanAccept(other, bay.Mouth()->Color)) return false;
    return true;
}

// Whether the blocks that can be moved hold a key to a lock, or four of a colour.
bool BoardRuntime::MovableCouldProgress() const {
    // A bay that can be tapped adds all its blocks, including those below the top run.
    List<BlockRuntime> movable = Belt;
    for (const BayRuntime& bay : Bays)
        if (CanTap(bay)) movable.insert(movable.end(), bay.Cells.begin(), bay.Cells.end());
    return std::ranges::any_of(movable, [&](const BlockRuntime& block) {
        if (!block.KeyColor.IsEmpty() && std::ranges::count(Bays, block.KeyColor, &BayRuntime::Lock) > 0) return true;
        return std::ranges::count(movable, block.Color, &BlockRuntime::Color) >= BayCapacity;
    });
}

bool BoardRuntime::Revive(int extraBelt) {
    if (Status != PlayStatus::Lost) return false;
    Status = PlayStatus::Playing;
    Fail = FailReason::None;
    BeltCapacity += extraBelt;
    Emit({BoardEventType::Revive});
    // The check may find the board lost again, and then the result is false although the added
    // places stay. ReviveWouldHelp finds this out on a copy.
    CheckEnd();
    return Status == PlayStatus::Playing;
}

bool BoardRuntime::ReviveWouldHelp(int extraBelt) const { return Snapshot().Revive(extraBelt); }

// The trial and the real continue draw from one seed, so that what the player pays for is what was tried.
int BoardRuntime::RescuingOrderSlot() {
    if (Status != PlayStatus::Lost || !Orders || std::ranges::none_of(Bays, &BayRuntime::HasPlate)) return -1;
    // Kept for the real ContinueWithOrderSlot, which reseeds from this field; this method
    // therefore has to run before it.
    rescueSeed = Orders->NextSeed();
    for (const OrderSlot& slot : Orders->Slots()) {
        if (!Orders->IsLocked(slot.Index) || !Orders->IsSlotVisible(slot.Index)) continue;
        BoardRuntime trial = Snapshot();
        // The trial reseeds from its own field, so it must hold the same seed.
        trial.rescueSeed = rescueSeed;
        trial.Orders->IgnoreVisualLock = true;
        if (trial.ContinueWithOrderSlot(slot.Index)) return slot.Index;
    }
    return -1;
}

bool BoardRuntime::ContinueWithOrderSlot(int index) {
    if (Status != PlayStatus::Lost || !Orders || !Orders->IsLocked(index)) return false;
    Status = PlayStatus::Playing;
    Fail = FailReason::None;
    // Must precede the unlocking, so that whatever is drawn from then on follows from the seed
    // that was tried.
    Orders->Reseed(rescueSeed);
    UnlockOrderSlot(index);
    Emit({BoardEventType::Revive});
    return Status == PlayStatus::Playing;
}

bool BoardRuntime::AllOffBays() const { return Status == PlayStatus::Playing && AreBaysEmpty(); }

bool BoardRuntime::WinsUnattended(float lapSeconds, float maxSeconds) {
    // With the bays empty there is nothing left to tap, so time alone decides and can be simulated
    // on a copy.
    if (!AllOffBays() || lapSeconds <= 0) return false;
    BoardRuntime trial = Snapshot();
    if (Orders) trial.Orders->Reseed(Orders->NextSeed());
    // Steps of 1/250 lap: with a lap of 5 seconds a step is 0.02, and a limit of 10 seconds allows
    // about 500 of them.
    float dt = lapSeconds / 250;
    for (int steps = std::ceil(maxSeconds / dt); steps > 0 && trial.Status == PlayStatus::Playing; --steps)
        trial.Advance(dt, lapSeconds);
    return trial.Status == PlayStatus::Won;
}

}  // namespace sorting_puzzle
