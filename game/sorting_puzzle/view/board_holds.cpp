// Where the view lags behind the rules on purpose: covers that wait for their delivery, and blocks that change places.
#include "game/sorting_puzzle/view/board_view.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {

void BoardView::HoldCovers(const Text& deliveredBay) {
    // A hold ends at this time or when the delivery no longer shows, whichever comes first;
    // StillHeld checks both.
    Hold hold{deliveredBay, GameTime() + CurtainHoldGuard};
    // The exchange empties each pending list as it is read, so a later delivery does not hold the
    // same covers again.
    for (const Text& id : std::exchange(curtainPending, {})) curtainHeld[id] = hold;
    for (const Text& id : std::exchange(carpetPending, {})) carpetHeld[id] = hold;
    for (const Text& id : std::exchange(tapePending, {})) tapeHeld[id] = hold;

    // Ice is held just for the first delivery among the bays that it names. With ice for A and B,
    // delivering B after A adds no new hold.
    auto meltedItBefore = [&](const Text& id) {
        return id != deliveredBay && rt->BayOf(id) && rt->BayOf(id)->Delivered;
    };
    for (const BayRuntime& bay : rt->Bays)
        if (!bay.Done && bay.Ice.Contains(deliveredBay) && std::ranges::none_of(bay.Ice, meltedItBefore))
            iceHeld[bay.Id] = hold;
}

bool BoardView::StillHeld(const Holds& holds, TextView bayId) const {
    const Hold* hold = holds.empty() ? nullptr : holds.Find(bayId);
    // An expired hold may stay in the map; it simply no longer counts.
    return hold && GameTime() < hold->until && DeliverShowing(hold->deliveredBay);
}

bool BoardView::IsLockHeld(TextView bayId) const { return !lockHeld.empty() && lockHeld.Get(bayId) > GameTime(); }

bool BoardView::IsCarpetHeld(TextView bayId) const {
    // A carpet that is already on its way out still counts as held until its motion ends.
    return StillHeld(carpetHeld, bayId) || (!leaving.empty() && ViewOf(bayId) && IsLeaving(ViewOf(bayId)->Carpet));
}

bool BoardView::IsCoverHeld(TextView bayId) const {
    return StillHeld(curtainHeld, bayId) || IsLockHeld(bayId) || StillHeld(iceHeld, bayId) || IsCarpetHeld(bayId);
}

bool BoardView::CarpetStillCovers(TextView bayId) const {
    const BayRuntime* bay = rt->BayOf(bayId);
    // An id without a bay counts as uncovered, so the carpet code can ask about a neighbour that
    // does not exist.
    return bay && !bay->Done && (bay->CarpetCovered || StillHeld(carpetHeld, bayId));
}

// A carpet that rolls away uncovers its blocks as it goes.
bool BoardView::CoveredOpaque(const BayView& view, const BayRuntime& bay) const {
    // A cover counts when the view has a model for it and it is still shown, which may be later
    // than the rules removed it.
    bool isCovered = (view.Curtain && CurtainShown(bay)) || (view.Carpet && CarpetStillCovers(bay.Id)) ||
                     (view.Lock && LockShown(bay)) || (view.Ice && IcedShown(bay));
    return isCovered && !bay.Done && Look->UsePlate();
}

// The block that lay at the mouth starts first.
void BoardView::BeginShuffleMove(const BayRuntime& bay, const List<BlockRuntime>& before) {
    shuffleMoves.clear();
    for (int to = 0; to < bay.Cells.size(); ++to) {
        int from = std::ranges::find(before, bay.Cells[to].Uid, &BlockRuntime::Uid) - before.begin();
        // Blocks that are new to the bay or kept their slot get no move, and ShuffleMovePos then
        // returns their slot at once.
        if (from == before.size() || from == to) continue;
        // The highest index lies at the mouth. Of four blocks, the one from slot 3 starts now and
        // the one from slot 0 starts three staggers later, 0.12 s by default.
        shuffleMoves[bay.Cells[to].Uid] = {bay.Id, from, to,
                                           GameTime() + Look->ShuffleStagger * (before.size() - 1 - from)};
    }
}

bool BoardView::IsShuffleMoving(TextView bayId) const {
    // Blocks still waiting for their start count as moving too, so the bay comes to rest with its
    // last block.
    for (const auto& [uid, move] : shuffleMoves)
        if (move.Bay == bayId && GameTime() < move.Start + Look->ShuffleMoveTime) return true;
    return false;
}

// One that comes towards the belt hops over those that go deeper.
Vec3 BoardView::ShuffleMovePos(const BayView& view, int uid, int slot) {
    Vec3 target = SlotWorld(view.Id, slot);
    const ShuffleMove* move = shuffleMoves.Find(uid);
    if (!move) return target;
    // Before its start the share is clamped to 0, which keeps the block at its old slot. The lower
    // limit prevents a division by zero.
    float share = Clamp01((GameTime() - move->Start) / std::max(Look->ShuffleMoveTime, 0.01f));
    // The move is dropped once it is done, or when the block is asked for in another bay or slot
    // than the move leads to.
    if (share >= 1 || move->Bay != view.Id || move->To != slot) {
        shuffleMoves.erase(uid);
        return target;
    }
    // Slot 0 is the far one, so a From above To goes deeper and hops lower: 1.1 * 0.4 = 0.44 by
    // default.
    float hop = Look->ShuffleHop * (move->From >= move->To ? Look->ShuffleBackHopRatio : 1);
    // The factor 4 * share * (1 - share) is 1 at halfway, so hop is the height of the arc.
    return Lerp(SlotWorld(view.Id, move->From), target, SmoothShare(share)) + WorldUp * (4 * hop * share * (1 - share));
}

}  // namespace sorting_puzzle
