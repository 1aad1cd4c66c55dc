// What covers or holds a bay: shown at once, and gone by a motion of its own, from which an undo can call it back.
#include "engine/base/format.h"
#include "game/sorting_puzzle/view/board_view.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {
namespace {

constexpr float SealedBrightness = 0.5f;
// By which neighbours are still covered: none, the left, the right, both.
constexpr TextView CarpetPieceNames[] = {"Single", "RightEnd", "LeftEnd", "Middle"};

Ref<Node> ActiveChildOf(const Node& parent) {
    for (Ref<Node> child : parent.Children())
        if (child->IsActive()) return child;
    return nullptr;
}

// From 1 to 0, slowly at first.
float ShrunkTo(float time, float seconds) { return 1 - time * time / (seconds * seconds); }

}  // namespace

void BoardView::ApplyBayBody(const BayView& view, const BayRuntime& bay) {
    // A cover that is still on show keeps the bay shut for the eye, even when the rules have
    // opened it.
    bool isShut = rt->Sealed(bay) || IsCoverHeld(bay.Id);
    bool isDim = isShut && !bay.HasPlate() && !IsBaySettling(bay.Id) && !(bay.Done && Look->UsePlate());
    float brightness = isDim ? SealedBrightness : 1;
    // The alpha is kept, so just the brightness changes.
    for (Ref<Solid> part : view.Body) part->colour = Colour{brightness, brightness, brightness, part->colour->a};
}

void BoardView::ApplyMechanisms(const BayView& view, const BayRuntime& bay) {
    bool isShown = SetMechanismActive(view.Ice, !bay.Done && IcedShown(bay));
    // The |= evaluates its right side each time, where || would skip the later mechanisms once one
    // is shown. The badge comes last because it needs the sum of them.
    isShown |= SetMechanismActive(view.Lock, !bay.Done && LockShown(bay));
    isShown |= SetMechanismActive(view.Barrier, !bay.Done && bay.Rock);
    isShown |= SetMechanismActive(view.Curtain, !bay.Done && CurtainShown(bay));
    ApplyLid(view, bay);
    isShown |= ApplyCarpet(view, bay);
    isShown |= ApplyTape(view, bay);
    isShown |= ApplyTunnel(view, bay);
    ApplyBadge(view, bay, isShown);
}

// It stands in for a mechanism that the look has no model of.
void BoardView::ApplyBadge(const BayView& view, const BayRuntime& bay, bool hasMechanism) {
    if (!view.Badge) return;
    // A bay that is done or shows a mechanism gets an empty name, which switches the badge off
    // below.
    TextView name = bay.Done || hasMechanism ? TextView() : IconFor(bay);
    Ref<Node> icon = name.empty() ? nullptr : Look->Model("Badges")->Find(name);
    view.Badge->SetActive(bool(icon));
    if (icon) view.Badge->Get<SpriteCard>()->sprite = icon->Get<SpriteCard>()->sprite;
}

TextView BoardView::IconFor(const BayRuntime& bay) const {
    // The order decides when several things hold a bay: a carpet hides a lock, and the lock's icon
    // follows once the carpet has gone.
    if (bay.CarpetCovered) return "Blocker-Carpet-v2";
    if (!bay.Curtain.IsNone()) return "MultipleCurtainFeature";
    if (!bay.Lock.IsNone()) return "Lock";
    if (IcedShown(bay)) return "CarrierIce-V2";
    if (TapedShown(bay)) return "MultipleBarrierFeature";
    if (bay.Rock) return "BarrierV1Feature";
    return bay.Tunnel ? "SpawnerFeature" : "";
}

// Whether it is there and shown now.
bool BoardView::SetMechanismActive(Ref<Node> mechanism, bool on) {
    if (!mechanism) return false;
    if (!on) {
        // CanLeave lets the motion start once; later calls in the off state find it running or the
        // mechanism gone. Either way it no longer counts as shown.
        if (CanLeave(mechanism)) Leave(mechanism, PlayOpen(mechanism));
        return false;
    }
    // An undo during the exit stops the routine first, since it would otherwise switch the
    // mechanism off at its end.
    if (IsLeaving(mechanism)) {
        std::ranges::find(leaving, mechanism, &Leaving::mechanism)->routine.Stop();
        leaving.RemoveIf([&](const Leaving& one) { return one.mechanism == mechanism; });
        mechanism->SetActive(false);  // which puts its animator back to rest
    }
    mechanism->SetActive(true);
    return true;
}

bool BoardView::IsLeaving(Ref<Node> mechanism) const {
    for (const Leaving& one : leaving)
        if (one.mechanism == mechanism && one.routine.IsRunning()) return true;
    return false;
}

bool BoardView::CanLeave(Ref<Node> mechanism) const { return mechanism->IsActive() && !IsLeaving(mechanism); }

void BoardView::Leave(Ref<Node> mechanism, Routine how) {
    // Outside live play there is no motion: the mechanism just goes.
    if (IsLive())
        leaving.push_back({mechanism, Start(std::move(how))});
    else
        mechanism->SetActive(false);
}

Routine BoardView::PlayOpen(Ref<Node> mechanism) {
    Ref<engine::Animator> animator = mechanism->Get<engine::Animator>();
    // Without an animator or that state the mechanism vanishes at once.
    if (animator && animator->HasState("open")) {
        animator->Play("open");
        co_await Seconds(animator->StateSeconds());
    }
    mechanism->SetActive(false);
}

std::optional<float> BoardView::PlayLid(TextView bayId) {
    const BayView* view = ViewOf(bayId);
    Ref<engine::Animator> animator = view && view->Lid ? view->Lid->Get<engine::Animator>() : nullptr;
    // No value means that there is no lid motion to wait for.
    if (!animator) return std::nullopt;
    view->Lid->SetActive(true);
    animator->Play("close");
    animator->Evaluate();
    return animator->StateSeconds();
}

// While the bay settles its lid is the animator's.
void BoardView::ApplyLid(const BayView& view, const BayRuntime& bay) {
    if (!view.Lid || IsBaySettling(bay.Id)) return;
    bool isClosed = bay.Done && !bay.HasPlate();
    // Acting on a change alone keeps the lid's animation from starting anew with each call.
    if (isClosed == view.Lid->IsActive()) return;
    view.Lid->SetActive(isClosed);
    if (Ref<engine::Animator> animator = view.Lid->Get<engine::Animator>(); animator && isClosed)
        animator->Play("close", 1);
}

bool BoardView::ApplyCarpet(const BayView& view, const BayRuntime& bay) {
    if (!view.Carpet) return false;
    bool covers = CarpetStillCovers(bay.Id);
    // A carpet without the jointed pieces is one model and comes and goes like the other
    // mechanisms.
    if (!view.Carpet->Find(CarpetPieceNames[0])) return SetMechanismActive(view.Carpet, covers);
    if (covers) {
        SetMechanismActive(view.Carpet, true);
        // This is repeated while the carpet lies, since a neighbour may lose its own and change
        // which piece is needed and how far it reaches.
        LayCarpet(view);
    } else if (CanLeave(view.Carpet)) {
        // The difference is 1 when just the right neighbour is covered, -1 when just the left is,
        // and 0 for both or neither.
        int toward = CarpetStillCovers(view.CarpetSides.Right) - CarpetStillCovers(view.CarpetSides.Left);
        Leave(view.Carpet, ShrinkCarpet(view.Carpet, toward));
    }
    // A carpet that rolls away still counts as shown, so no badge appears over it.
    return view.Carpet->IsActive();
}

// Each piece reaches halfway to a neighbour that is still covered, so that a row reads as one carpet.
void BoardView::LayCarpet(const BayView& view) {
    const BaySides& sides = view.CarpetSides;
    bool hasLeft = CarpetStillCovers(sides.Left), hasRight = CarpetStillCovers(sides.Right);
    float half = Look->BoundsOf("Carpets/Single").Size().x / 2;
    // With a half width of 1 and a covered neighbour 4 away on the left, the piece reaches from -2
    // to 1: its middle lies at -0.5 and its scale is 1.5.
    float left = hasLeft ? -sides.LeftDist / 2 : -half, right = hasRight ? sides.RightDist / 2 : half;
    for (int i = 0; i < view.Carpet->ChildCount(); ++i) {
        Node& piece = *view.Carpet->Child(i);
        // The index is 1 for a left neighbour, 2 for a right one and 3 for both. A bay with just a
        // left neighbour is thus the right end of the row.
        piece.SetActive(piece.Name() == CarpetPieceNames[hasLeft + 2 * hasRight]);
        piece.SetAnchoredPosition({(left + right) / 2, piece.AnchoredPosition().y});
        piece.SetLocalScale({(right - left) / (2 * half), 1, 1});
    }
}

// Towards the neighbour that keeps its carpet; without one, into its own middle.
Routine BoardView::ShrinkCarpet(Ref<Node> carpet, int toward) {
    Ref<Node> piece = ActiveChildOf(*carpet);
    Vec3 place = piece->LocalPosition(), size = piece->LocalScale();
    float half = Look->BoundsOf("Carpets/Single").Size().x / 2 * size.x;
    for (float time = 0; time < Look->CarpetShrinkTime; time += FrameTime()) {
        // At half the time 1 - 0.25 = 0.75 of the width is left.
        float left = ShrunkTo(time, Look->CarpetShrinkTime);
        // The shift makes up for the lost width and so keeps the edge at the neighbour in place:
        // with a half width of 1 and 0.75 left, the middle moves by 0.25 and the edge stays at 1.
        piece->SetLocalPosition(place + Vec3(half * toward * (1 - left), 0));
        // Without a side to go to, the depth shrinks along with the width.
        piece->SetLocalScale(size * Vec3(left, 1, toward == 0 ? left : 1));
        co_await NextFrame();
    }
    carpet->SetActive(false);
}

bool BoardView::ApplyTape(const BayView& view, const BayRuntime& bay) {
    if (!view.Tape) return false;
    if (TapedShown(bay)) {
        // ShrinkTape leaves the tape moved and narrowed, so both are put back before it is shown.
        view.Tape->SetAnchoredPosition3D(view.TapeRest);
        view.Tape->SetLocalScale(Look->PlateScale);
        return SetMechanismActive(view.Tape, true);
    }
    if (!CanLeave(view.Tape)) return false;
    std::optional<Box> whole;
    for (int i = 0; i < bays.size(); ++i) {
        // An index must mean the same bay in both lists. Bounds count for tapes that are shown
        // now, so this is measured before this tape starts to shrink.
        std::optional<Box> part = rt->Bays[i].TapeGroup == bay.TapeGroup ? ShownBounds(*bays[i].Tape) : std::nullopt;
        if (part) whole = whole ? whole->Merged(*part) : part;
    }
    // Without bounds the tape shrinks into its own middle.
    Leave(view.Tape, ShrinkTape(view.Tape, whole ? whole->Centre() : view.Tape->Position()));
    return false;
}

// All tapes of a group along their length, into the middle of the whole.
Routine BoardView::ShrinkTape(Ref<Node> tape, Vec3 centre) {
    Vec3 from = tape->Position(), size = tape->LocalScale();
    // Projecting onto the tape's own direction lets it slide along its length and not sideways.
    Vec3 way = tape->Right() * Dot(centre - from, tape->Right());
    for (float time = 0; time < Look->TapeShrinkTime; time += FrameTime()) {
        float left = ShrunkTo(time, Look->TapeShrinkTime);
        tape->SetLocalScale(size * Vec3(left, 1, 1));
        tape->SetPosition(from + way * (1 - left));
        co_await NextFrame();
    }
    tape->SetActive(false);
}

// One with a mouth of its own takes the place of the plate.
bool BoardView::ApplyTunnel(const BayView& view, const BayRuntime& bay) {
    if (!view.Tunnel) return false;
    bool isCovered = CoveredOpaque(view, bay);
    // A tunnel that replaces the plate gives way to it under a cover; one that merely stands at
    // the bay stays.
    bool isShown = SetMechanismActive(view.Tunnel, !bay.Done && !(view.TunnelSpawn && isCovered));
    if (view.TunnelSpawn) view.ModelRoot->SetActive(!isShown);
    if (!view.TunnelCount) return isShown;
    // The count would give away a covered bay, and an empty one has nothing to count.
    view.TunnelCount->node->SetActive(!bay.Cells.empty() && !isCovered);
    view.TunnelCount->text = ToText(bay.Cells.size());
    return isShown;
}

void BoardView::OnTunnelEject(const Text& bayId) {
    const BayView* view = ViewOf(bayId);
    Ref<engine::Animator> animator = view && view->Tunnel ? view->Tunnel->Get<engine::Animator>() : nullptr;
    // The ejected block has left its bay by now, so the mouth holds the one that has to rise.
    const BlockRuntime* next = animator ? rt->BayOf(bayId)->Mouth() : nullptr;
    if (!next || !IsLive()) return;
    animator->Play("Open");
    // The entry is made before the routine starts, because the routine compares it with its own
    // block when it ends.
    tunnelRising[bayId] = next->Uid;
    Start(TunnelRefill(bayId, *next));
}

// An undo, or another tap, brings another block to the mouth and ends it.
Routine BoardView::TunnelRefill(Text bayId, BlockRuntime block) {
    double start = GameTime() + Look->TunnelRiseDelay;
    for (float share = 0; share < 1; co_await NextFrame()) {
        // The bay is looked up again in each frame, since it may have changed during the wait.
        const BayRuntime& bay = *rt->BayOf(bayId);
        if (!bay.Mouth() || bay.Mouth()->Uid != block.Uid) break;
        share = Clamp01((GameTime() - start) / std::max(Look->TunnelRiseTime, 0.01f));
        BlockVisual& visual = *VisualOf(block);
        // Until the delay has passed the share is 0 and the block stays hidden.
        visual.node->SetActive(share > 0 && !CoveredOpaque(*ViewOf(bayId), bay));
        // The square makes the block rise fast and settle gently: at half the time a quarter of
        // the depth is left, 0.2 by default.
        visual.SetSolid(SlotWorld(bayId, 0) - WorldUp * ((1 - share) * (1 - share) * Look->TunnelRiseDepth),
                        BayRotation(bayId));
    }
    // A newer refill may have put its own block here; that entry must stay.
    if (tunnelRising.Get(bayId) == block.Uid) tunnelRising.erase(bayId);
}

}  // namespace sorting_puzzle
