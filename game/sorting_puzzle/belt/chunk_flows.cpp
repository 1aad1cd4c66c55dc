// A chunk's way from its bay onto the belt, and from the belt into a slot.
#include "engine/base/scratch.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/sorting_puzzle/belt/board_animator.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {
namespace {

using FlowStep = ChunkFlow::Step;

// The rules dock a block when its first chunk has passed the bay: chunks this far past it, in laps, still turn in.
constexpr float JustPast = 0.05f;

// An item looks the same from both ends, so it need not turn round on its way into the opposite row.
Quat WithoutHalfTurn(const Quat& from, const Quat& to) {
    // A negative product means the two forward axes are more than a right angle apart. A turn of
    // 170 degrees about the upright axis thus becomes one of 10. The small threshold leaves pairs
    // at about a right angle as they are.
    return Dot(from * Vec3(0, 0, 1), to * Vec3(0, 0, 1)) < -0.01f ? to * Yaw(180) : to;
}

}  // namespace

float BoardAnimator::EjectIntervalNow() const {
    if (view->ChunkCount() > 1) return ChunkEjectInterval;
    // Both terms are seconds, and the longer wins. With a step of 0.05 laps, a lap of 4 seconds
    // and a span of 1, the first is 0.2; a gap of 3 units at speed 10 makes the second 0.3, so
    // items leave 0.3 seconds apart.
    return std::max(view->StreamStepT() * BeltLapSeconds() * std::max(ItemEjectSpan, 0.05f), ItemEjectGap / BeltSpeed);
}

// Blocks queue up behind each other. One that is still on its way in turns back at once, from where it is.
void BoardAnimator::SpawnFlows(const BoardEvent& event) {
    Ref<BlockVisual> visual = view->VisualOf(event.Block);
    bool turnsBack = IsAnimating(event.Block.Uid);
    double start = turnsBack ? GameTime() : std::max(nextEjectAt, GameTime());
    float interval = turnsBack ? 0 : EjectIntervalNow();
    // Reserves the time for all chunks of this block, so the next block starts after it: 9 chunks
    // at 0.026 seconds take 0.234. A block that turns back neither waits for the queue nor
    // lengthens it.
    if (!turnsBack) nextEjectAt = start + interval * visual->ChunkCount();

    ChunkFlow flow{.Vis = visual, .Uid = event.Block.Uid, .T = view->ArcOf(event.BayId), .SrcBay = event.BayId};
    flow.HomePos = view->SlotWorld(event.BayId, event.Slot);
    flow.HomeRot = view->BayRotation(event.BayId);
    List<ChunkFlow> spawned;
    for (flow.Index = 0; flow.Index < visual->ChunkCount(); ++flow.Index) {
        // The places under way are read here, before the fills are cancelled and the block is set
        // solid at home below.
        std::optional<Vec3> underWay = turnsBack ? visual->ChunkPosition(flow.Index) : std::nullopt;
        flow.FromPos = underWay.value_or(flow.HomePos + flow.HomeRot * visual->ChunkHome(flow.Index));
        flow.StartAt = start + interval * visual->EjectRank(flow.Index);
        spawned.push_back(flow);
    }
    CancelSlotFills(event.BayId);
    // Old flows are found by the block's uid, which the new ones share, so they have to go before
    // the new ones are added.
    flows.RemoveIf([&](const ChunkFlow& old) { return old.Uid == event.Block.Uid; });
    flows.insert(flows.end(), spawned.begin(), spawned.end());
    visual->SetSolid(flow.HomePos, flow.HomeRot);
    if (!turnsBack) return;
    // A block that turns back is split at once and its chunks put where they were. Otherwise it
    // would show solid in its bay until StepFlows began the hop.
    visual->BeginChunks(flow.HomePos, flow.HomeRot);
    for (const ChunkFlow& one : spawned) visual->SetChunk(one.Index, one.FromPos, visual->ChunkSpin(one.Index));
}

// The blocks that stay in a tapped bay are set down at once: their chunks may be mixed with those that leave.
void BoardAnimator::CancelSlotFills(const Text& bayId) {
    // Without a fill no slot of this bay is waiting for chunks, and its blocks can stay untouched.
    if (!fills.erase(bayId)) return;
    flows.RemoveIf([&](const ChunkFlow& flow) { return flow.HasDest() && flow.DestBay == bayId; });
    const List<BlockRuntime>& cells = rt->BayOf(bayId)->Cells;
    for (int slot = 0; slot < cells.size(); ++slot)
        view->VisualOf(cells[slot])->SetSolid(view->SlotWorld(bayId, slot), view->BayRotation(bayId));
}

void BoardAnimator::AssignDest(const BoardEvent& event) {
    // A block without flows has nothing to bring in, and a fill for it would never close.
    if (!IsAnimating(event.Block.Uid)) return;
    // Counting starts behind the slots below this one. For slot 2 with 9 chunks a block it starts
    // at 18, and 18 / 9 leads the first arrival to slot 2.
    fills.Add(event.BayId, {.fitted = event.Slot * view->ChunkCount()});
    fills[event.BayId].owners[event.Slot] = event.Block;
    float arc = view->ArcOf(event.BayId);
    for (ChunkFlow& flow : flows) {
        if (flow.Uid != event.Block.Uid) continue;
        flow.DestBay = event.BayId;
        // Finds the first pass of the bay that is not more than JustPast behind the chunk. With
        // the bay at 0.3, a chunk at 2.33 gets ceil(1.98) = 2 and docks at 2.3, which is at once;
        // one at 2.4 gets ceil(2.05) = 3 and rides on to 3.3.
        flow.DockAt = arc + std::ceil(flow.T - JustPast - arc);
        flow.DockDeadline = GameTime() + MaxFlowSeconds;
        if (view->ChunkCount() == 1 && flow.Phase == FlowStep::OnBelt) AssignFit(flow);
    }
}

void BoardAnimator::AssignFit(ChunkFlow& flow) {
    // The count runs across the whole bay, so a chunk's slot follows from its arrival and not from
    // its block: with 9 chunks a block, number 20 goes to slot 2. The upper limit below keeps the
    // slot inside the owners array.
    int nth = fills[flow.DestBay].fitted++;
    flow.FitSlot = std::min(nth / view->ChunkCount(), BoardRuntime::BayCapacity - 1);
    flow.FitIndex = flow.Vis->DockSlotAt(nth);
    flow.FromPos = flow.Vis->ChunkPosition(flow.Index).value_or(BeltPoint(flow));
    // From here StepDocking places the chunk, so physics has to let go of it first.
    flow.Vis->SetChunkDynamic(flow.Index, false);
    flow.Phase = FlowStep::Docking;
    flow.Timer = 0;
}

void BoardAnimator::StepFlows(float dt) {
    for (ChunkFlow& flow : flows) {
        if (flow.Phase == FlowStep::Ejecting) {
            StepEjecting(flow, dt);
        } else if (flow.Phase == FlowStep::Docking) {
            StepDocking(flow, dt);
        } else if (flow.Phase == FlowStep::Waiting && GameTime() >= flow.StartAt) {
            // The first chunk whose turn comes splits the block; the later ones find it split
            // already.
            if (!flow.Vis->IsChunked()) flow.Vis->BeginChunks(flow.HomePos, flow.HomeRot);
            flow.Vis->ApplyRoundShape(flow.Index);
            flow.Phase = FlowStep::Ejecting;
        }
    }
    // Slots close only after the loop, because closing one removes entries from the list that the
    // loop walks.
    DockArrivals();
    CloseFilledSlots();
}

void BoardAnimator::StepEjecting(ChunkFlow& flow, float dt) {
    BlockVisual& visual = *flow.Vis;
    float share = Clamp01((flow.Timer += dt) / ChunkEjectTime);
    Vec3 landing = view->Track().Lane(flow.T, 0, view->Look->StreamHeight());
    visual.SetChunk(flow.Index,
                    Lerp(flow.FromPos, landing, share) + WorldUp * (Hump(share) * visual.Scale() * EjectHop),
                    Slerp({}, visual.ChunkSpin(flow.Index), share));
    if (share < 1) return;
    flow.Phase = FlowStep::OnBelt;
    visual.SetChunkDynamic(flow.Index, true, BeltVelocity(flow.T));
    // For a single item, the current, previous and entry places in the rules all become the
    // landing place, so no stretch of belt lies between them.
    if (BlockRuntime* block = rt->OnBelt(flow.Uid); block && visual.ChunkCount() == 1)
        block->BeltT = block->BeltTPrev = block->BeltEntryT = flow.T;
}

void BoardAnimator::StepDocking(ChunkFlow& flow, float dt) {
    BlockVisual& visual = *flow.Vis;
    // The way in is eased: at half the time, 1 - 0.5 * 0.5 puts the chunk at 0.75 of the distance,
    // so it arrives slowly.
    float share = Clamp01((flow.Timer += dt) / ChunkDockTime);
    Quat bay = view->BayRotation(flow.DestBay), spin = visual.ChunkSpin(flow.Index);
    Vec3 place = view->SlotWorld(flow.DestBay, flow.FitSlot) + bay * visual.ChunkHome(flow.FitIndex);
    Quat turn = bay * visual.ChunkBaseRot(flow.FitIndex);
    visual.SetChunk(
        flow.Index,
        Lerp(flow.FromPos, place, 1 - (1 - share) * (1 - share)) + WorldUp * (Hump(share) * visual.Scale() * DockHop),
        Slerp(spin, visual.ChunkCount() == 1 ? WithoutHalfTurn(spin, turn) : turn, share));
    if (share < 1) return;
    visual.ApplyFitShape(flow.Index, flow.FitIndex);
    flow.Phase = FlowStep::Done;
}

// Of those that reach their bay in one frame, the foremost goes first.
void BoardAnimator::DockArrivals() {
    // The pointers stay valid because AssignFit changes flows but neither adds nor removes them.
    // The sort matters because each call takes the next number of the bay. A chunk past its
    // deadline docks from wherever it is, so one that is stuck cannot hold its slot open.
    Scratch<ChunkFlow*> arrived;
    for (ChunkFlow& flow : flows)
        if (flow.Phase == FlowStep::OnBelt && flow.HasDest() &&
            (flow.T >= flow.DockAt || GameTime() > flow.DockDeadline))
            arrived.push_back(&flow);
    std::ranges::sort(arrived, std::greater(), &ChunkFlow::T);
    for (ChunkFlow* flow : arrived) AssignFit(*flow);
}

// One sound a frame, however many close.
void BoardAnimator::CloseFilledSlots() {
    bool anyClosed = false;
    for (auto& [bayId, fill] : fills)
        for (int slot = 0; slot < BoardRuntime::BayCapacity; ++slot) {
            if (!fill.owners[slot] || !CloseSlot(bayId, slot, *fill.owners[slot])) continue;
            // Without an owner the slot is not tried again, and IsSlotFilling turns false for it.
            fill.owners[slot] = std::nullopt;
            anyClosed = true;
        }
    if (!anyClosed) return;
    // A fill stays while flows still head for its bay, since AssignFit needs its count for them.
    fills.RemoveIf([&](const auto& entry) { return !HasFlowsFor(entry.key); });
    AudioTool::PlaySound("Audio/Brenvik/sound_enter_box");
}

bool BoardAnimator::CloseSlot(const Text& bayId, int slot, const BlockRuntime& owner) {
    auto restsThere = [&](const ChunkFlow& flow) {
        return flow.Phase == FlowStep::Done && flow.FitSlot == slot && flow.DestBay == bayId;
    };
    if (std::ranges::count_if(flows, restsThere) < view->ChunkCount()) return false;
    // The chunks resting here may belong to several blocks' visuals, so each is dropped from its
    // own. The owner's visual alone then shows the solid block.
    for (const ChunkFlow& flow : flows)
        if (restsThere(flow)) flow.Vis->DropChunk(flow.Index);
    flows.RemoveIf(restsThere);
    BlockVisual& visual = *view->VisualOf(owner);
    visual.ShowSolid(view->SlotWorld(bayId, slot), view->BayRotation(bayId));
    visual.Land();
    return true;
}

// A block is as far as the foremost of its chunks that ride.
void BoardAnimator::SyncLogicPositions() {
    for (BlockRuntime& block : rt->Belt) {
        std::optional<float> foremost;
        for (const ChunkFlow& flow : flows)
            if (flow.Uid == block.Uid && flow.Phase == FlowStep::OnBelt)
                foremost = std::max(foremost.value_or(flow.T), flow.T);
        // With chunks riding at 1.20 and 1.25 and one still hopping towards 1.30, the block is at
        // 1.25. With none riding it keeps its last place.
        block.BeltT = foremost.value_or(block.BeltT);
    }
}

}  // namespace sorting_puzzle
