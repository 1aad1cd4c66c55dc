// A complete bay: its blocks settle and wait for their order; then its lid closes over them, or without a lid they hop
// away under a check mark. And the pulse of a block that turns face up.
#include "game/second_game/framework/audio_tool.h"
#include "game/sorting_puzzle/belt/board_animator.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {
namespace {

// Blocks have their own size again when the routine that changed it ends, however it does.
struct Resized {
    explicit Resized(List<Ref<BlockVisual>> visuals) : visuals(std::move(visuals)) {}
    // A copy would set the blocks back to full size when it was destroyed, in the middle of the
    // animation.
    Resized(const Resized&) = delete;
    ~Resized() { To(1); }

    void To(float factor) const {
        for (Ref<BlockVisual> visual : visuals)
            if (visual) visual->SetSolidSize({factor, factor, factor});
    }
    void Hide() const {
        for (Ref<BlockVisual> visual : visuals) visual->node->SetActive(false);
    }
    List<Ref<BlockVisual>> visuals;
};

// It grows past its size, settles, and at last shrinks away.
float CheckMarkScale(float share) {
    if (share < 0.25f) return 1.18f * Hump(2 * share);
    // The last fifth takes the scale down to nothing: 0.9 gives 0.5, and 1 gives 0.
    if (share > 0.8f) return 1 - Clamp01((share - 0.8f) / 0.2f);
    return Lerp(1.18f, 1, (share - 0.25f) / 0.15f);
}

}  // namespace

const BoardAnimator::Departure* BoardAnimator::DepartureOf(TextView bayId) const {
    for (const Departure& departure : departures)
        if (departure.bayId == bayId) return &departure;
    return nullptr;
}

BoardAnimator::Departure* BoardAnimator::DepartureOf(TextView bayId) {
    // The lookup is done once, in the const overload. Without as_const this would call itself for
    // ever. Casting the result back is valid because this object is not const.
    return const_cast<Departure*>(std::as_const(*this).DepartureOf(bayId));
}

bool BoardAnimator::IsLidPending(TextView bayId) const {
    return DepartureOf(bayId) && DepartureOf(bayId)->isLidPending;
}

bool BoardAnimator::IsDeparting(int uid) const {
    return std::ranges::any_of(departures, [&](const Departure& departure) {
        return std::ranges::count(departure.blocks, uid, &BlockRuntime::Uid) > 0;
    });
}

void BoardAnimator::OnComplete(const BoardEvent& event) {
    // Without orders the lid is due as soon as the blocks have settled. With orders the flag stays
    // false until OnDeliver, and Depart may end before that without closing anything.
    departures.push_back({event.BayId, event.Blocks, !rt->Orders});
    Start(Depart(event.BayId));
}

// A bay that still settles closes its lid by itself.
void BoardAnimator::OnDeliver(const BoardEvent& event) {
    if (Departure* settling = DepartureOf(event.BayId)) {
        // Depart reads this flag after its wait, so the routine that already runs takes over and
        // no second one is needed.
        settling->isLidPending = true;
        return;
    }
    // Here the earlier departure has ended and been erased. The new routine needs its own entry,
    // and with no flows left to wait for it goes straight on to the lid.
    departures.push_back({event.BayId, event.Blocks, true});
    Start(Depart(event.BayId));
}

// The id is taken by value because the routine outlives the event it came from. The departure is
// looked up anew after each wait, since other bays may have added or erased entries meanwhile.
Routine BoardAnimator::Depart(Text bayId) {
    for (double guard = GameTime() + MaxFlowSeconds; HasFlowsFor(bayId) && GameTime() < guard;) co_await NextFrame();
    // Flows that did not make it before the guard ran out are given up, and the loop below sets
    // every block solid in its slot. They go first, or they would keep moving chunks of those
    // blocks.
    flows.RemoveIf([&](const ChunkFlow& flow) { return flow.HasDest() && flow.DestBay == bayId; });
    fills.erase(bayId);
    List<Ref<BlockVisual>> visuals;
    for (const BlockRuntime& block : DepartureOf(bayId)->blocks) {
        visuals.push_back(view->VisualOf(block));
        // The visual has just been added, so size minus one is its slot, beginning with 0.
        visuals.back()->SetSolid(view->SlotWorld(bayId, visuals.size() - 1), view->BayRotation(bayId));
    }
    if (IsLidPending(bayId)) {
        std::optional<float> seconds = view->PlayLid(bayId);
        co_await (seconds ? Lid(bayId, visuals, *seconds) : DriveAway(bayId, visuals));
    }
    // The entry goes last, so IsBaySettling stays true through the whole animation.
    departures.erase(DepartureOf(bayId));
}

Routine BoardAnimator::Lid(Text bayId, List<Ref<BlockVisual>> movers, float seconds) {
    AudioTool::PlaySound("Audio/Brenvik/sound_box_finish");
    Resized blocks(movers);
    bool hasRung = false;
    auto ring = [&] {
        if (!std::exchange(hasRung, true)) AudioTool::PlaySound("Audio/Brenvik/sound_order_finish");
    };
    for (float time = 0; time < seconds; time += FrameTime()) {
        // With a shrink time of 0.1, blocks are at half size after 0.05 seconds and gone after
        // 0.1. The lower limit prevents a division by zero.
        blocks.To(1 - Clamp01(time / std::max(LidFoodShrinkTime, 0.01f)));
        if (time >= LidBellTime) ring();
        co_await NextFrame();
    }
    // A lid that plays for less than LidBellTime ends the loop without the bell, which then rings
    // here. The flag inside ring prevents a second one.
    ring();
    // Hidden before the routine ends, because Resized then gives the blocks their full size back.
    // DriveAway depends on the same order.
    blocks.Hide();
    // The lid is shut, so it is no longer pending, but the bay still counts as settling during the
    // hold.
    DepartureOf(bayId)->isLidPending = false;
    co_await Seconds(LidHoldTime);
}

Routine BoardAnimator::DriveAway(Text bayId, List<Ref<BlockVisual>> movers) {
    Resized blocks(movers);
    for (float time = 0; time < CompleteTime; time += FrameTime()) {
        float share = time / CompleteTime;
        blocks.To((1 - share * share) * (1 + 0.25f * Hump(share)));
        for (int slot = 0; slot < movers.size(); ++slot)
            movers[slot]->ShowSolid(view->SlotWorld(bayId, slot) + WorldUp * (Hump(share) * BlockW * 0.3f),
                                    view->BayRotation(bayId));
        co_await NextFrame();
    }
    blocks.Hide();
    co_await PopCheckMark(bayId);
}

Routine BoardAnimator::PopCheckMark(Text bayId) {
    // The destructor removes the mark when the routine is stopped half way as well as when it
    // finishes.
    struct Mark {
        Ref<Node> node;
        ~Mark() {
            if (node) node->Destroy();
        }
    } mark{view->Look->Instantiate("CheckMark", node)};
    if (!mark.node) co_return;
    mark.node->SetName("BayCheck");
    mark.node->SetPosition(view->BayCenterTop(bayId));
    for (float time = 0; time < CheckMarkTime; time += FrameTime()) {
        mark.node->SetLocalScale(CheckMarkSize * BayW * CheckMarkScale(time / CheckMarkTime));
        co_await NextFrame();
    }
}

Routine BoardAnimator::Reveal(BlockRuntime block) {
    Ref<BlockVisual> visual = view->VisualOf(block);
    // The new look is applied before the pulse, so the block swells with its face already showing.
    visual->SetAppearance(block.Color, block.Hidden);
    Resized pulse({visual});
    for (float time = 0; time < RevealTime; time += FrameTime()) {
        pulse.To(1 + 0.25f * Hump(time / RevealTime));
        co_await NextFrame();
    }
}

}  // namespace sorting_puzzle
