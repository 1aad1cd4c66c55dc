// The orders of a level: a row of slots, each asking for a plate of one colour, and the pool of tickets from which
// they draw. There is one ticket for every four blocks of a colour. A copy goes on by itself but shares the source of
// chance, so that taking a move back does not take the draws back.
#pragma once

#include <memory>

#include "engine/base/list.h"
#include "engine/base/random.h"
#include "game/rooms.h"

namespace sorting_puzzle {

class BoardRuntime;

enum class OrderSlotState { Locked, Open, Empty };

struct OrderSlot {
    int Index = 0;
    OrderSlotState State = OrderSlotState::Locked;
    Text Color;
    int DeliveredCount = 0;
    float VisualLock = 0;  // seconds for which the order takes nothing, while the display swaps its card

    bool IsWanting() const { return State == OrderSlotState::Open && !Color.IsEmpty(); }
    bool IsVisualReady() const { return VisualLock <= 0; }
};

class OrderPool {
public:
    void Build(const BoardRuntime& board, int groupSize);

    List<Text> Colors() const;  // those with tickets, in the order of their codes
    int TicketsOf(TextView color) const;
    int TotalTickets() const { return TicketsBut({}); }
    bool HasAvailable(const List<Text>& exclude) const { return TicketsBut(exclude) > 0; }
    bool TryTake(TextView color);
    // Takes a ticket by chance; none when only excluded colours are left.
    Text TryDraw(const List<Text>& exclude, Random& random);
    Text Dump() const;

private:
    struct Tickets {
        Text color;
        int count = 0;
    };
    int TicketsBut(const List<Text>& exclude) const;
    List<Tickets> tickets;
};

class OrderManager {
public:
    static constexpr int GroupSize = 4;

    float SwapDuration = 0.84f;
    bool IgnoreVisualLock = false;
    bool SkipSealedColors = false;  // colours that cannot be gathered now are drawn last
    bool PreferTaped = true;        // colours that would cut a tape come first

    void Init(const BoardRuntime& board, std::shared_ptr<Random> rng, int slotCount, int initialOpen,
              const List<Text>& fixedSequence);

    const List<OrderSlot>& Slots() const { return slots; }
    const OrderPool& Pool() const { return pool; }
    bool HasAnyOrder() const;
    int FindWantingSlotIndex(TextView color, bool ignoreVisualLock) const;  // -1: none
    bool IsWanted(TextView color, bool ignoreVisualLock) const;             // without any order, all is wanted
    bool IsLocked(int index) const;
    bool HasLockedSlot() const { return FirstLockedIndex() >= 0; }
    // A locked slot is on offer only while the pool holds a colour that nobody asks for.
    bool IsSlotVisible(int index) const;

    // The slot draws its next order at once, and holds it back for the swap and the delay. -1: let pass.
    void Deliver(const BoardRuntime& board, int slotIndex, float visualDelay);
    void Tick(float dt);
    bool Unlock(const BoardRuntime& board, int index);
    void EnsureOrder(const Text& color);
    void Refresh(const BoardRuntime& board);

    int NextSeed();
    void Reseed(int seed);
    void DrawFrom(std::shared_ptr<Random> rng) { random = std::move(rng); }
    Text Dump() const;

private:
    bool HasSlot(int index) const { return index >= 0 && index < slots.size(); }
    int FirstLockedIndex() const;
    List<Text> WantedColors() const;

    // Each takes the ticket of the colour that it answers.
    Text NextOrder(const BoardRuntime& board, const List<Text>& exclude);
    Text TryTakeFixedOrder(const List<Text>& exclude);
    Text TryPickPlatedColor(const BoardRuntime& board, const List<Text>& exclude);
    Text TryPickTapedColor(const BoardRuntime& board, const List<Text>& exclude);
    Text TryDrawReachable(const BoardRuntime& board, List<Text> exclude);
    Text TakeOneOf(const List<Text>& colors);

    List<OrderSlot> slots;
    OrderPool pool;
    List<Text> fixedOrders;
    std::shared_ptr<Random> random;
};

}  // namespace sorting_puzzle
