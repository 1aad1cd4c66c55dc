// Building a board, and keeping what rests on it as the rules have it.
#include "game/sorting_puzzle/view/board_view.h"

#include "game/sorting_puzzle/belt/belt_arrows.h"
#include "game/sorting_puzzle/belt/belt_building.h"
#include "game/sorting_puzzle/belt/board_animator.h"
#include "game/sorting_puzzle/view/belt_places.h"

namespace sorting_puzzle {

constexpr int BeltSamplesForPulling = 800;

void BoardView::Created() { Look = node->GetOrAdd<BoardLook>(); }

// The order matters. Clear drops the old board and its runtime before the new one is stored;
// track, chunkCount and slotY are set before anything is built or placed by them; Refresh comes
// last, as it needs a view for each bay.
void BoardView::Bind(std::shared_ptr<BoardRuntime> runtime) {
    Clear();
    rt = std::move(runtime);
    Animator = node->Get<BoardAnimator>();
    track = {rt->Path, rt->Spacing};
    chunkCount = Look->ItemMode() ? 1 : BlockVisual::CubeChunkCount;
    slotY = Look->SlotY();
    built = Node::Create("Built", node);
    built->SetLayer(node->Layer());
    // A path without length gets neither belt nor arrows, but its bays are still built.
    if (track.WorldLength() > 0) {
        BuildBelt(*Look, track, std::max(rt->Pitch, 0.01f), built);
        built->Add<BeltArrows>()->Build(Look, track, rt, Animator ? Animator->BeltLapSeconds() : 4);
    }
    BuildBays();
    beltMeter = Look->Instantiate("BeltMeter", built);
    Refresh();
}

// Routines and key flights stop before the nodes below built are destroyed. With rt empty, Refresh
// and LateFrame do nothing until the next Bind.
void BoardView::Clear() {
    StopRoutines();
    CancelKeyFlights();
    if (built) {
        built->SetActive(false);
        built->DestroyNow();
    }
    bays.clear();
    blocks.clear();
    keys.clear();
    leaving.clear();
    tunnelRising.clear();
    shuffleMoves.clear();
    for (Holds* holds : {&curtainHeld, &carpetHeld, &tapeHeld, &iceHeld}) holds->clear();
    rt = nullptr;
}

void BoardView::BuildBays() {
    bool isPulled = Look->UseArtBelt() && Look->UsePlate() && track.WorldLength() > 0;
    List<Vec2> beltPoints = isPulled ? track.SamplePathXZ(BeltSamplesForPulling) : List<Vec2>();
    for (const BayRuntime& bay : rt->Bays) {
        // One view for each bay, in the same order: Refresh pairs the two lists by index.
        bays.push_back(BayView::Build(*Look, bay, track.ToWorld({bay.X, bay.Y}, bay.OffH), built, CamExtraYaw));
        if (isPulled) bays.back().PullToBelt(*Look, beltPoints);
    }
    // Needs the views of all bays, so it waits until the loop is done.
    JoinNeighbours(*Look, rt->Bays, bays);
}

void BoardView::Refresh() {
    if (!rt) return;
    // This number is the stamp that Seen puts on each block it comes across. DropUnseenBlocks
    // removes blocks with an older stamp, so it must run after cells, plates and belt have been
    // gone through.
    ++refreshes;
    for (List<Text>* pending : {&curtainPending, &carpetPending, &tapePending}) pending->clear();
    leaving.RemoveIf([](const Leaving& one) { return !one.routine.IsRunning(); });
    for (int i = 0; i < bays.size(); ++i) {
        const BayRuntime& bay = rt->Bays[i];
        bays[i].Root->SetActive(bay.Open);
        // The blocks of a closed bay get no stamp here, so they are dropped below unless the
        // animator still has them.
        if (!bay.Open) continue;
        ApplyBayBody(bays[i], bay);
        ApplyMechanisms(bays[i], bay);
        RefreshCells(bays[i], bay);
        RefreshPlate(bay);
    }
    RefreshBelt();
    DropUnseenBlocks();
    SyncKeys();
}

// Under a cover they are hidden but in place, ready for when it goes. In a tunnel only the next one shows.
void BoardView::RefreshCells(const BayView& view, const BayRuntime& bay) {
    bool isCovered = CoveredOpaque(view, bay);
    for (int slot = 0; slot < bay.Cells.size(); ++slot) {
        int uid = bay.Cells[slot].Uid;
        BlockVisual& visual = Seen(bay.Cells[slot]);
        bool isLast = slot == bay.Cells.size() - 1;
        // While the tunnel's last block rises, its place and visibility are left alone. Seen has
        // stamped it already, so it isn't dropped meanwhile.
        if (isLast && tunnelRising.Get(bay.Id) == uid) continue;
        visual.node->SetActive(!isCovered && (isLast || !view.TunnelSpawn));
        // Visibility is set even for a block in motion, but its position is left to the animator,
        // or the two would pull it about.
        if (IsAnimating(uid) || (Animator && Animator->IsSlotFilling(bay.Id, slot))) continue;
        visual.SetSolid(ShuffleMovePos(view, uid, slot), view.Root->Rotation());
    }
}

void BoardView::RefreshPlate(const BayRuntime& bay) {
    for (int slot = 0; slot < bay.PlatedBlocks.size(); ++slot) {
        BlockVisual& visual = Seen(bay.PlatedBlocks[slot]);
        visual.node->SetActive(true);
        // In a settling bay even blocks that aren't animated themselves stay where they are for
        // now.
        if (IsAnimating(bay.PlatedBlocks[slot].Uid) || IsBaySettling(bay.Id)) continue;
        visual.SetSolid(SlotWorld(bay.Id, slot), BayRotation(bay.Id));
    }
}

// What the animator doesn't drive lies in a line behind its place.
void BoardView::RefreshBelt() {
    for (const BlockRuntime& block : rt->Belt) {
        BlockVisual& visual = Seen(block);
        visual.node->SetActive(true);
        if (!IsAnimating(block.Uid)) ChunkStream{*this, visual}.LayoutOnBelt(block.BeltT);
    }
}

Ref<BlockVisual> BoardView::VisualOf(const BlockRuntime& block) {
    // The lookup makes an empty entry for a new uid, which is filled below. Its stamp is still 0,
    // so a block asked for only here goes at the next Refresh, unless that finds it or the
    // animator is busy with it.
    Ref<BlockVisual>& visual = blocks[block.Uid].visual;
    if (visual) return visual;
    Ref<Node> made = Node::Create("Block", built);
    made->SetLayer(node->Layer());
    visual = made->Add<BlockVisual>();
    // Each new block gets another seed: 13, then 7932, then 15851. Clear doesn't start the count
    // again.
    visual->Build(Look, blockSeed++ * 7919 + 13);
    visual->SetAppearance(block.Color, block.Hidden);
    return visual;
}

BlockVisual& BoardView::Seen(const BlockRuntime& block) {
    BlockVisual& visual = *VisualOf(block);
    // Set again at each sighting, since a hidden block may have been revealed since it was made.
    visual.SetAppearance(block.Color, block.Hidden);
    blocks[block.Uid].seenAt = refreshes;
    return visual;
}

void BoardView::DropUnseenBlocks() {
    blocks.RemoveIf([&](const auto& entry) {
        const auto& [uid, shown] = entry;
        // A block that has left the rules' lists stays while the animator moves it or sees it off;
        // a later Refresh tries again.
        if (shown.seenAt == refreshes || IsAnimating(uid) || (Animator && Animator->IsDeparting(uid))) return false;
        shown.visual->node->SetActive(false);
        shown.visual->node->Destroy();
        return true;
    });
}

bool BoardView::IsAnimating(int uid) const { return Animator && Animator->IsAnimating(uid); }

bool BoardView::IsBaySettling(TextView bayId) const { return Animator && Animator->IsBaySettling(bayId); }

// The rules tell what a delivery has freed just before they tell of the delivery.
void BoardView::OnBoardEvent(const BoardEvent& event) {
    auto await = [&](List<Text>& pending) {
        // Targets add to what earlier events left, and the next Refresh clears them. So a Refresh
        // between a freeing and its delivery would lose them.
        pending.insert(pending.end(), event.Targets.begin(), event.Targets.end());
    };
    if (event.Type == BoardEventType::Eject) OnTunnelEject(event.BayId);
    if (event.Type == BoardEventType::Unlock) OnUnlock(event);
    if (event.Type == BoardEventType::Curtain) await(curtainPending);
    if (event.Type == BoardEventType::Carpet) await(carpetPending);
    if (event.Type == BoardEventType::Tape) await(tapePending);
    if (event.Type == BoardEventType::Deliver) HoldCovers(event.BayId);
}

Quat BoardView::FlatFace() const {
    Ref<Camera> camera = FacedCamera();
    // Only the camera's yaw counts, so icons lie flat however steeply it looks down. A camera at
    // 30 with an ArtFaceYaw of 180 gives a yaw of 210.
    return Yaw((camera ? camera->node->Euler().y : 0) + Look->ArtFaceYaw) * Quat::Euler({90, 0, 0});
}

void BoardView::LateFrame() {
    Ref<Camera> camera = FacedCamera();
    if (!rt || !camera) return;
    Quat face = FlatFace();
    for (const BayView& view : bays) {
        if (view.Rail.Rail) view.Rail.Face(*camera->node);
        for (Ref<Node> icon : view.Billboards)
            if (icon->IsActiveInHierarchy() && !IsOpening(*icon)) icon->SetRotation(face);
    }
    for (const auto& [uid, key] : keys) PlaceKey(*key, uid);
}

}  // namespace sorting_puzzle
