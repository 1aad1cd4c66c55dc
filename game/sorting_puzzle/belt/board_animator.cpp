/*
 * Turns the rules' events into moving chunks and feeds the movement back to the rules. Bind comes
 * first: it attaches the runtime, whose events reach OnBoardEvent and there add, redirect or
 * retire entries in the shared lists of flows, fills and departures. Frame then advances the
 * flows, copies their places on the belt into the runtime and lets it resolve crossings, which may
 * bring new events. Chunks of larger blocks are pushed in FixedFrame instead. The query methods
 * read the same lists, so their answers change as soon as an event is handled.
 */
#include "game/sorting_puzzle/belt/board_animator.h"

#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {

void BoardAnimator::Fields(FieldList& f) {
    f("beltSpeed", BeltSpeed);
    f("itemEjectSpan", ItemEjectSpan);
    f("itemEjectGap", ItemEjectGap);
    f("ejectHop", EjectHop);
    f("dockHop", DockHop);
    f("lidFoodShrinkTime", LidFoodShrinkTime);
}

void BoardAnimator::Bind(std::shared_ptr<BoardRuntime> runtime) {
    // Old flows and routines end before the runtime is swapped, since they refer to blocks of the
    // old one. The old runtime is shared and may live on, so its handler and callback are taken
    // back too.
    ClearAll();
    view = node->Get<BoardView>();
    if (rt) {
        rt->OnEvent.RemoveAll(this);
        rt->BayReceiveBlocked = nullptr;
    }
    rt = std::move(runtime);
    if (!rt) return;
    rt->OnEvent.Add(this, &BoardAnimator::OnBoardEvent);
    rt->BayReceiveBlocked = [self = Ref<BoardAnimator>(this)](TextView id) { return self && self->IsBayEjecting(id); };
}

void BoardAnimator::ClearAll() {
    // Routines stop before the lists are emptied: Depart looks its bay up in departures after each
    // wait and uses the result without a test.
    StopRoutines();
    for (const ChunkFlow& flow : flows)
        if (flow.Vis) flow.Vis->SetChunkDynamic(flow.Index, false);
    flows.clear();
    fills.clear();
    departures.clear();
    portalLast = nullptr;
    nextEjectAt = 0;
}

void BoardAnimator::ResumeBelt() {
    if (!rt) return;
    for (const BlockRuntime& block : rt->Belt) {
        // A block that still has flows keeps them; a second set would drive the same chunks twice.
        if (IsAnimating(block.Uid)) continue;
        Ref<BlockVisual> visual = view->VisualOf(block);
        for (int i = 0; i < visual->ChunkCount(); ++i) {
            flows.push_back({visual, block.Uid, i, ChunkFlow::Step::OnBelt, 0, block.BeltT});
            visual->ApplyRoundShape(i);
            visual->SetChunkDynamic(i, true, BeltVelocity(block.BeltT));
        }
    }
}

void BoardAnimator::Frame() {
    if (!rt || !view) return;
    // Flows whose visual has gone must be dropped first, because the steps below use Vis without
    // testing it.
    flows.RemoveIf([](const ChunkFlow& flow) { return !flow.Vis; });
    // Single-chunk items move before StepFlows, so that an arrival is judged by this frame's
    // place.
    if (view->ChunkCount() == 1) DriveItemsKinematic(FrameTime());
    StepFlows(FrameTime());
    SyncLogicPositions();
    rt->ResolveBeltCrossings();
}

void BoardAnimator::FixedFrame() {
    for (ChunkFlow& flow : flows) {
        Ref<RigidBall> body = flow.Vis && flow.Phase == ChunkFlow::Step::OnBelt ? flow.Vis->Body(flow.Index) : nullptr;
        if (body && body->IsFree()) DriveOnBelt(flow, *body);
    }
}

void BoardAnimator::OnBoardEvent(const BoardEvent& event) {
    if (!IsLive()) return;
    if (event.Type == BoardEventType::Eject) SpawnFlows(event);
    if (event.Type == BoardEventType::Dock) AssignDest(event);
    if (event.Type == BoardEventType::Reveal) Start(Reveal(event.Block));
    if (event.Type == BoardEventType::Complete) OnComplete(event);
    if (event.Type == BoardEventType::Deliver) OnDeliver(event);
}

float BoardAnimator::BeltLapSeconds() const {
    Ref<BoardView> board = view ? view : node->Get<BoardView>();
    float length = board ? board->Track().WorldLength() : 0;
    // A track without length counts as one second a lap, so callers can divide by the result. A
    // length of 20 at speed 10 gives 2 seconds.
    return length <= 0.01f ? 1 : length / std::max(BeltSpeed, 0.05f);
}

bool BoardAnimator::HasLiveChunks() const {
    return !departures.empty() || std::ranges::any_of(flows, [](const ChunkFlow& flow) {
        return flow.Phase != ChunkFlow::Step::OnBelt || flow.HasDest();
    });
}

bool BoardAnimator::IsAnimating(int uid) const {
    for (const ChunkFlow& flow : flows)
        if (flow.Uid == uid) return true;
    return false;
}

bool BoardAnimator::IsEjecting() const { return std::ranges::any_of(flows, &ChunkFlow::IsLeavingBay); }

bool BoardAnimator::IsBayEjecting(TextView bayId) const {
    return std::ranges::any_of(flows,
                               [&](const ChunkFlow& flow) { return flow.IsLeavingBay() && flow.SrcBay == bayId; });
}

bool BoardAnimator::HasFlowsFor(TextView bayId) const {
    for (const ChunkFlow& flow : flows)
        if (flow.HasDest() && flow.DestBay == bayId) return true;
    return false;
}

bool BoardAnimator::IsSlotFilling(TextView bayId, int slot) const {
    // An owner is set when the block is assigned to the bay and cleared when its slot closes, so a
    // slot counts as filling between the two.
    const BayFill* fill = fills.empty() ? nullptr : fills.Find(bayId);
    return fill && slot < BoardRuntime::BayCapacity && fill->owners[slot];
}

bool BoardAnimator::IsBaySettling(TextView bayId) const { return DepartureOf(bayId) || HasFlowsFor(bayId); }

Vec3 BoardAnimator::BeltPoint(const ChunkFlow& flow) const {
    const BoardLook& look = *view->Look;
    return view->Track().Lane(flow.T, flow.Vis->ChunkSide(flow.Index) * look.StreamLateral(),
                              look.StreamHeight() + flow.Vis->ChunkLift(flow.Index));
}

Vec3 BoardAnimator::BeltVelocity(float t) const {
    return BeltTrack::Level(view->Track().Path.TangentAt(t)) * BeltSpeed;
}

}  // namespace sorting_puzzle
