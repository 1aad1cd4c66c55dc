// The rules of one level of the sorting puzzle; they know no scene. A tap pushes a bay's top run of one colour onto the
// belt; blocks drop into the first bay they pass that takes them; four alike make a plate, which leaves when an order
// wants it. What is refused answers false and changes nothing.
//
//     BoardRuntime board = BoardRuntime::Load(*database.Board(7), 5);
//     board.EnableOrders();
//     board.TapBay("A");
//     board.FastForward();      // in play the animator writes each block's BeltT and calls ResolveBeltCrossings
#pragma once

#include <optional>

#include "engine/base/function.h"
#include "engine/scene/callbacks.h"
#include "game/sorting_puzzle/rules/belt_path.h"
#include "game/sorting_puzzle/rules/board_pieces.h"
#include "game/sorting_puzzle/rules/orders.h"

namespace sorting_puzzle {

// What a snapshot holds, and what taking a move back brings back.
struct BoardState {
    List<BayRuntime> Bays;    // every rule visits them in this order
    List<BlockRuntime> Belt;  // in the order in which they got on
    int BeltCapacity = 0;
    bool Closed = false;
    PlayStatus Status = PlayStatus::Playing;
    FailReason Fail = FailReason::None;
    int Moves = 0, TrucksCompleted = 0, TrucksDelivered = 0;
    std::optional<OrderManager> Orders;

    int CarpetRollInterval = 1;        // carpets roll with every so many plates; below 1 never
    float DeliverVisualDelay = 0.48f;  // seconds that the display needs to bring a plate to its order
    bool EffectsOnDeliver = true;      // obstacles give way when a plate leaves, not when it is complete
};

class BoardRuntime : public BoardState {
public:
    static constexpr int BayCapacity = 4;

    bool DetectNoProgress = true;
    bool TagExclusive = true;     // a colour that a tag waits for goes into no other bay
    float EjectSpacing = 0.012f;  // laps between the blocks of one tap

    BeltPath Path;
    float Spacing = 0;  // scene units to a grid unit
    float Pitch = 0;    // grid units from bay to bay

    // Raised in the middle of the rule that causes them. A listener may look at the board, but not play on it.
    Callbacks<const BoardEvent&> OnEvent;
    Callbacks<TextView> OnLog;
    bool RecordEvents = false;  // keeps those since the last tap in Events
    List<BoardEvent> Events;
    // The view's say: no block drops into a bay for which this holds.
    Function<bool(TextView bayId)> BayReceiveBlocked;

    // board_loading.cpp
    static BoardRuntime Load(const BoardDef& board, int conveyorSlots);
    // As in every level, unless told otherwise. Without a source of chance the orders seed one of their own.
    void EnableOrders(std::shared_ptr<Random> rng = nullptr, int slotCount = 3, int initialOpen = 2,
                      const List<Text>& fixedSequence = {}, bool skipSealedColors = true, bool preferTaped = true);
    // Null for an unknown id. Good until the next Restore.
    BayRuntime* BayOf(TextView id);
    const BayRuntime* BayOf(TextView id) const;

    // board_moves.cpp
    bool CanTap(const BayRuntime& bay) const;
    int RunLength(const BayRuntime& bay) const;  // what a tap would push, if the belt had room
    bool TapBay(TextView id);
    bool CanAccept(const BayRuntime& bay, const Text& color) const;
    BlockRuntime* OnBelt(int uid);
    void ResolveBeltCrossings();
    void Advance(float dt, float lapSeconds);
    void FastForward();  // until the belt is empty, or a whole lap has changed nothing
    void TickOrders(float dt);
    bool UnlockOrderSlot(int index);
    bool HasWantedPlate() const;  // one that waits only for its order's card

    // board_obstacles.cpp
    bool Sealed(const BayRuntime& bay) const;  // it neither gives nor takes
    bool Iced(const BayRuntime& bay) const;
    bool Taped(const BayRuntime& bay) const { return bay.Tape && !bay.TapeCut; }
    bool TagReserved(const Text& color) const;
    bool TagAllows(const BayRuntime& bay, const Text& color) const;
    Text ReasonFor(const BayRuntime& bay) const;  // why it cannot be tapped, for developers

    // board_ending.cpp
    bool IsLoopTap(const BayRuntime& bay) const;  // all of it would leave, and could only come back
    bool Revive(int extraBelt);                   // these two answer whether play goes on
    bool ContinueWithOrderSlot(int index);
    bool ReviveWouldHelp(int extraBelt) const;
    int RescuingOrderSlot();  // the locked slot that would give play back, or -1
    bool AllOffBays() const;
    bool WinsUnattended(float lapSeconds, float maxSeconds);

    // board_boosters.cpp
    void ExpandBelt(int by);
    bool OpenReserve(TextView id);
    static bool SameKind(const BlockRuntime& a, const BlockRuntime& b);
    bool CanShuffle(const BayRuntime& bay) const;
    bool AnyShufflable() const;
    bool ShuffleBay(BayRuntime& bay, Random& rng);  // another kind always comes to the mouth
    // A board that plays on by itself, unheard.
    BoardRuntime Snapshot() const;
    void Restore(const BoardState& snapshot);  // what was revealed stays face up
    void SettleAfterRestore();

private:
    void Emit(const BoardEvent& event);
    void EmitBatch(BoardEventType type, List<Text> targets, const Text& color = {}, const BlockRuntime& key = {});

    bool Receives(const BayRuntime& bay, const Text& color) const;
    BayRuntime* FirstBayCrossed(const BlockRuntime& block, float from, float to);
    bool HeadedForFillable(const BlockRuntime& block) const;
    void Dock(int beltIndex, BayRuntime& bay);
    void Finish(BayRuntime& bay);
    BayRuntime* NextToDeliver();
    void DeliverPending();
    float LapsToNextChange() const;

    void RevealTop(BayRuntime& bay);
    void KeyScan();
    void OpenLocksBy(const BlockRuntime& block);
    void Leave(BayRuntime& bay, const Text& color);
    void CutTape(int group);
    void OpenCurtains(const Text& color);
    void RollCarpet();

    void CheckEnd();
    bool AreBaysEmpty() const;
    bool CanAnyBlockLand() const;
    bool AnyTappable(bool skipLoopTap) const;
    bool MovableCouldProgress() const;

    List<int> revealed;
    List<int> advanceOrder;  // kept between frames for its memory
    int rescueSeed = 0;
};

}  // namespace sorting_puzzle
