// Taps, boosters, undo, and the ways back from a loss. What the player has paid for outlasts an undo.
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "engine/world/colliders.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/sorting_puzzle/control/game_controller.h"

namespace sorting_puzzle {
namespace {

constexpr int MostMovesKept = 60;
constexpr float LongestPickRay = 1000;

// Looks at each touch and not only at the primary pointer, so a second finger on a button also
// keeps a tap from the board.
bool PointerOverUI() {
    if (TouchLock::IsHeld() || IsPointerOverUi()) return true;
    return std::ranges::any_of(Input::Current().Touches(),
                               [](const Touch& touch) { return IsPointerOverUi(touch.finger); });
}

}  // namespace

// Runs last in a frame. While a shuffle is being picked, a tap chooses the bay to shuffle and
// makes no move.
void GameController::TakeTap() {
    const PrimaryPointer& pointer = Input::Current().Pointer();
    if (!pointer.wentDown || !IsPlaying() || !Cam || PointerOverUI()) return;
    Text bayId = BayAt(pointer.position);
    if (bayId.IsNone() || (Animator && Animator->IsEjecting()) || (TapFilter && !TapFilter(bayId))) return;
    if (isShufflePicking)
        ShufflePick(bayId);
    else if (!Board->IsShuffleMoving(bayId))
        Tap(bayId);
}

// Gives an empty id when nothing is hit, which TakeTap drops. The ray tests all layers, and the
// target is looked for upwards from the collider that was hit.
Text GameController::BayAt(Vec2 pixel) const {
    Ray ray = Cam->RayThrough(pixel);
    if (Board->PicksByVisual()) return Board->PickBay(ray);
    std::optional<RayHit> hit = CastRay(ray, LongestPickRay, ~0);
    Ref<BayClickTarget> target = hit ? hit->collider->node->GetAbove<BayClickTarget>() : nullptr;
    return target ? target->BayId : Text();
}

void GameController::Tap(const Text& bayId) {
    if (Board->IsCoverHeld(bayId) || Board->IsTapeHeld(bayId) || Board->IsTunnelRefilling(bayId)) return;
    // Copied before TapBay changes the state. A refused tap returns before the copy reaches the
    // history, so undo steps over moves that were really made.
    BoardState before = *rt;
    if (!rt->TapBay(bayId)) return;
    AudioTool::PlaySound(BrenvikResPath::SfxTessartClickFood);
    history.push_back({std::move(before)});
    // The 61st move drops the oldest one, so an undo reaches back 60 moves at most.
    if (history.size() > MostMovesKept) history.RemoveAt(0);
    Board->Refresh();
    AnnounceChange();
    Tapped(bayId);
}

void GameController::OnBoardEvent(const BoardEvent& event) {
    BoardEventRaised(event);
    Board->OnBoardEvent(event);
    // Marks the newest move, which blocks undo until another tap is recorded. Once that tap is
    // undone, the marked move is the newest again and blocks anew.
    if (event.Type == BoardEventType::Complete && !history.empty()) history.back().hasCompleted = true;
}

// Leaves out whether the level is being played, so that it can also be asked after a loss. Uses on
// a revive count towards the belt's limit per level.
bool GameController::CanUseBoosterIgnoringStatus(BoosterKind kind) const {
    if (!rt || !TessartBoosters::IsUnlocked(kind, LevelId)) return false;
    return kind != BoosterKind::BeltCapacity || BoostersUsed(kind) < TessartBoosters::BeltCapacityPerLevel;
}

bool GameController::CanUseBooster(BoosterKind kind) const {
    if (!IsPlaying() || !CanUseBoosterIgnoringStatus(kind)) return false;
    if (kind == BoosterKind::Undo) return !history.empty() && !history.back().hasCompleted;
    if (kind == BoosterKind::Shuffle) return rt->AnyShufflable();
    // What is left here is a place on the belt, which needs no more, or a plate, which needs a bay
    // that is still closed.
    return kind == BoosterKind::BeltCapacity || !std::ranges::all_of(rt->Bays, &BayRuntime::Open);
}

bool GameController::UseBooster(BoosterKind kind) {
    // The stock is checked up front because a shuffle is not paid here: without this, picking
    // could begin with none to spend.
    if (!CanUseBooster(kind) || TessartBoosters::Count(kind) < 1) return false;
    if (kind == BoosterKind::Shuffle) {
        isShufflePicking = true;
    } else if (!TessartBoosters::Consume(kind)) {
        return false;
    } else if (kind == BoosterKind::AddPlate) {
        AddPlate();
    } else if (kind == BoosterKind::Undo) {
        Undo();
        OnBoosterConsumed(kind, false);
    } else {
        // The saved states are widened together with the live belt. If both stand at 5, both
        // become 6; else an undo would bring back 5 and take away the paid place.
        rt->ExpandBelt(1);
        WidenPastBelts();
        OnBoosterConsumed(kind, false);
    }
    AnnounceChange();
    return true;
}

void GameController::OnBoosterConsumed(BoosterKind kind, bool onRevive) {
    ++boostersUsed[static_cast<int>(kind)];
    BoosterUsed(kind, onRevive);
}

void GameController::WidenPastBelts() {
    for (Move& move : history) ++move.before.BeltCapacity;
}

void GameController::AddPlate() {
    // Relies on CanUseBooster having found a closed bay: with none, the index would lie past the
    // end. The same index is used in each saved state, so the bays must keep their order there.
    int index = std::ranges::find(rt->Bays, false, &BayRuntime::Open) - rt->Bays.begin();
    Text id = rt->Bays[index].Id;
    rt->OpenReserve(id);
    for (Move& move : history) move.before.Bays[index].Open = true;
    Board->Refresh();
    FrameCamera();
    OnBoosterConsumed(BoosterKind::AddPlate, false);
    ReserveOpened(id);
}

void GameController::ShufflePick(const Text& bayId) {
    BayRuntime& bay = *rt->BayOf(bayId);
    // A bay that can't be shuffled costs nothing and leaves the picking on, so the player can tap
    // another.
    if (!rt->CanShuffle(bay) || Board->IsTapeHeld(bayId)) return;
    if (!TessartBoosters::Consume(BoosterKind::Shuffle)) return CancelShufflePick();
    AudioTool::PlaySound(BrenvikResPath::SfxTessartClickFood);
    // The view needs the cells as they were before the shuffle to show the move from old to new.
    List<BlockRuntime> before = bay.Cells;
    rt->ShuffleBay(bay, SharedRandom());
    Board->BeginShuffleMove(bay, before);
    isShufflePicking = false;
    OnBoosterConsumed(BoosterKind::Shuffle, false);
    // The saved states hold the order before the shuffle. Without them, undo is refused until the
    // next tap, and the paid shuffle can't be taken back.
    history.clear();
    Board->Refresh();
    AnnounceChange();
}

void GameController::CancelShufflePick() {
    // Announces a change only if picking was on, so a call at any other time does nothing.
    if (std::exchange(isShufflePicking, false)) AnnounceChange();
}

void GameController::Undo() {
    if (Animator) Animator->ClearAll();
    Board->CancelKeyFlights();
    // Taken before Restore, which may bring back a state where a slot was still locked. The loop
    // at the end opens again each slot that was open, so an undo doesn't lock it.
    List<OrderSlot> slots = rt->Orders->Slots();
    rt->Restore(history.back().before);
    history.pop_back();
    // Taken over quietly, so that WatchOutcome doesn't tell the restored status as a new outcome.
    lastStatus = rt->Status;
    Board->Refresh();
    if (Animator) Animator->ResumeBelt();
    rt->SettleAfterRestore();
    for (const OrderSlot& slot : slots)
        if (slot.State != OrderSlotState::Locked) rt->UnlockOrderSlot(slot.Index);
}

bool GameController::UnlockOrderSlot(int index) {
    if (!rt || !rt->UnlockOrderSlot(index)) return false;
    AnnounceChange();
    return true;
}

// The way back from a loss is no outcome. Answers whether it is played again.
bool GameController::TakeOverStatus() {
    // Also covers a board that is still lost: no second Outcome follows, so the caller has to act
    // on the false answer.
    lastStatus = rt->Status;
    Board->Refresh();
    AnnounceChange();
    return lastStatus == PlayStatus::Playing;
}

bool GameController::Revive() {
    if (!rt || rt->Status != PlayStatus::Lost) return false;
    WidenPastBelts();
    rt->Revive(1);
    return TakeOverStatus();
}

// Asks the check that ignores the status, because CanUseBooster refuses anything once play has
// stopped.
bool GameController::ReviveWithBooster() {
    if (!CanUseBoosterIgnoringStatus(BoosterKind::BeltCapacity) || !TessartBoosters::Consume(BoosterKind::BeltCapacity))
        return false;
    OnBoosterConsumed(BoosterKind::BeltCapacity, true);
    return Revive();
}

bool GameController::ContinueWithOrderSlot(int index) {
    if (!rt || rt->Status != PlayStatus::Lost) return false;
    rt->ContinueWithOrderSlot(index);
    return TakeOverStatus();
}

}  // namespace sorting_puzzle
