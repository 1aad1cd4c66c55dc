/*
 * Decides which colours the board's customers ask for. A pool holds one ticket for each full group
 * of a colour, and each new order normally uses one up. Slots go from locked to empty to open, and
 * back to empty on delivery; Refresh fills the empty ones. Init must come first, since it sets the
 * source of chance, builds the pool and deals the first orders. After that, Deliver and Unlock
 * refill slots, while Tick runs down the time for which a card cannot yet be served.
 */
#include "game/sorting_puzzle/rules/orders.h"

#include <algorithm>
#include <climits>

#include "engine/base/strings.h"
#include "game/sorting_puzzle/rules/board_runtime.h"

namespace sorting_puzzle {
namespace {

int CountOfColor(const List<BlockRuntime>& blocks, TextView color) {
    return std::ranges::count_if(blocks, [&](const BlockRuntime& block) { return block.Color == color; });
}

// Counts the belt and the bays that are neither sealed nor taped, at any depth and face down too.
// It tells whether enough blocks exist there, not whether the moves to gather them do.
bool HasReachable(const BoardRuntime& board, TextView color, int need) {
    int count = CountOfColor(board.Belt, color);
    for (const BayRuntime& bay : board.Bays)
        if (count < need && !board.Sealed(bay) && !board.Taped(bay)) count += CountOfColor(bay.Cells, color);
    return count >= need;
}

}  // namespace

void OrderPool::Build(const BoardRuntime& board, int groupSize) {
    tickets.clear();
    // This leaves the pool empty and also guards the division below.
    if (groupSize <= 0) return;
    auto count = [&](const BlockRuntime& block) {
        if (block.Color.IsEmpty()) return;
        // The list stays sorted by colour, so a draw depends on the counts and not on the order of
        // the bays.
        Tickets* place = std::ranges::lower_bound(tickets, block.Color, {}, &Tickets::color);
        if (place == tickets.end() || place->color != block.Color) place = tickets.insert(place, {block.Color});
        ++place->count;
    };
    for (const BayRuntime& bay : board.Bays) std::ranges::for_each(bay.Cells, count);
    std::ranges::for_each(board.Belt, count);
    // Eleven red blocks in groups of four give two tickets; the other three give none. Colours
    // left with zero are dropped, so each row holds at least one.
    for (Tickets& some : tickets) some.count /= groupSize;
    tickets.RemoveIf([](const Tickets& some) { return some.count == 0; });
}

List<Text> OrderPool::Colors() const {
    List<Text> colors;
    for (const Tickets& some : tickets) colors.push_back(some.color);
    return colors;
}

int OrderPool::TicketsOf(TextView color) const {
    for (const Tickets& some : tickets)
        if (some.color == color) return some.count;
    return 0;
}

int OrderPool::TicketsBut(const List<Text>& exclude) const {
    int sum = 0;
    for (const Tickets& some : tickets)
        if (!exclude.Contains(some.color)) sum += some.count;
    return sum;
}

bool OrderPool::TryTake(TextView color) {
    for (Tickets& some : tickets) {
        if (some.color != color) continue;
        // Erasing spoils the loop's place in the list, so the method returns at once.
        if (--some.count == 0) tickets.erase(&some);
        return true;
    }
    return false;
}

Text OrderPool::TryDraw(const List<Text>& exclude, Random& random) {
    int sum = TicketsBut(exclude);
    if (sum < 1) return {};
    int rest = random.IntBelow(0, sum);
    // A colour's chance grows with its tickets. With blue 2 and red 3, a rest of 0 or 1 falls on
    // blue and 2 to 4 on red. Excluded colours must be tested first, or they would use up part of
    // the rest.
    Text color = std::ranges::find_if(tickets, [&](const Tickets& some) {
                     return !exclude.Contains(some.color) && (rest -= some.count) < 0;
                 })->color;
    TryTake(color);
    return color;
}

Text OrderPool::Dump() const {
    std::string counts;
    for (const Tickets& some : tickets) counts += some.color.ToString() + ':' + std::to_string(some.count) + ' ';
    return Format("total={0} [{1}]", TotalTickets(), TextView(counts));
}

void OrderManager::Init(const BoardRuntime& board, std::shared_ptr<Random> rng, int slotCount, int initialOpen,
                        const List<Text>& fixedSequence) {
    // The source and the pool must be ready before Refresh draws from them.
    random = std::move(rng);
    if (!random) Reseed(SharedRandom().IntBelow(0, INT_MAX));
    fixedOrders = fixedSequence;
    pool.Build(board, GroupSize);
    slots.clear();
    for (int i = 0; i < slotCount; ++i)
        slots.push_back({.Index = i, .State = i < initialOpen ? OrderSlotState::Empty : OrderSlotState::Locked});
    Refresh(board);
}

bool OrderManager::HasAnyOrder() const { return std::ranges::any_of(slots, &OrderSlot::IsWanting); }

int OrderManager::FindWantingSlotIndex(TextView color, bool ignoreVisualLock) const {
    for (const OrderSlot& slot : slots)
        if (slot.IsWanting() && slot.Color == color && (ignoreVisualLock || IgnoreVisualLock || slot.IsVisualReady()))
            return slot.Index;
    return -1;
}

bool OrderManager::IsWanted(TextView color, bool ignoreVisualLock) const {
    // When no slot wants anything, every colour is welcome. The slot found is then -1, which
    // Deliver accepts.
    return !HasAnyOrder() || FindWantingSlotIndex(color, ignoreVisualLock) >= 0;
}

bool OrderManager::IsLocked(int index) const { return HasSlot(index) && slots[index].State == OrderSlotState::Locked; }

int OrderManager::FirstLockedIndex() const {
    for (const OrderSlot& slot : slots)
        if (slot.State == OrderSlotState::Locked) return slot.Index;
    return -1;
}

bool OrderManager::IsSlotVisible(int index) const {
    // Only the first locked slot is shown, and only while the pool has a colour for it that no
    // other slot wants.
    if (IsLocked(index)) return index == FirstLockedIndex() && pool.HasAvailable(WantedColors());
    return HasSlot(index) && slots[index].State == OrderSlotState::Open;
}

List<Text> OrderManager::WantedColors() const {
    List<Text> colors;
    for (const OrderSlot& slot : slots)
        if (slot.IsWanting()) colors.push_back(slot.Color);
    return colors;
}

void OrderManager::Deliver(const BoardRuntime& board, int slotIndex, float visualDelay) {
    // With -1 no slot changes, but empty ones are still refilled.
    if (HasSlot(slotIndex)) {
        OrderSlot& slot = slots[slotIndex];
        slot.Color = {};
        slot.State = OrderSlotState::Empty;
        // A longer wait that is already running is kept. Refresh may set the next colour at once,
        // but the lock holds its delivery back.
        slot.VisualLock = std::max(slot.VisualLock, SwapDuration + visualDelay);
        ++slot.DeliveredCount;
    }
    Refresh(board);
}

void OrderManager::Tick(float dt) {
    for (OrderSlot& slot : slots) slot.VisualLock = slot.VisualLock > dt ? slot.VisualLock - dt : 0;
}

bool OrderManager::Unlock(const BoardRuntime& board, int index) {
    if (!IsLocked(index)) return false;
    slots[index].State = OrderSlotState::Empty;
    // The slot stays empty if no colour can be found, and the unlocking still counts.
    Refresh(board);
    return true;
}

void OrderManager::EnsureOrder(const Text& color) {
    // A card that is still locked for display counts as present too.
    if (color.IsEmpty() || FindWantingSlotIndex(color, true) >= 0) return;
    OrderSlot* slot = std::ranges::find(slots, OrderSlotState::Open, &OrderSlot::State);
    if (slot == slots.end()) return;
    // The first open card is replaced, even when the pool has no ticket for the colour.
    pool.TryTake(color);
    slot->Color = color;
}

void OrderManager::Refresh(const BoardRuntime& board) {
    for (OrderSlot& slot : slots) {
        if (slot.State != OrderSlotState::Empty) continue;
        // The wanted colours are gathered anew for each slot, so two slots filled in one pass do
        // not ask for the same one.
        slot.Color = NextOrder(board, WantedColors());
        if (!slot.Color.IsNone()) slot.State = OrderSlotState::Open;
    }
}

Text OrderManager::NextOrder(const BoardRuntime& board, const List<Text>& exclude) {
    // Each step takes its own ticket and the first colour found wins. The last draw ignores reach,
    // so an order can still appear when no colour can be gathered yet.
    Text color = TryTakeFixedOrder(exclude);
    if (color.IsNone()) color = TryPickPlatedColor(board, exclude);
    if (color.IsNone() && PreferTaped) color = TryPickTapedColor(board, exclude);
    if (color.IsNone() && SkipSealedColors) color = TryDrawReachable(board, exclude);
    return color.IsNone() ? pool.TryDraw(exclude, *random) : color;
}

Text OrderManager::TryTakeFixedOrder(const List<Text>& exclude) {
    for (int i = 0; i < fixedOrders.size();) {
        Text color = fixedOrders[i];
        // A colour already wanted keeps its place for later. With red on a card, the sequence red,
        // blue yields blue and keeps red.
        if (exclude.Contains(color)) {
            ++i;
            continue;
        }
        // The entry goes even if the pool has no ticket for it. The next one moves into its place,
        // so i stays.
        fixedOrders.RemoveAt(i);
        if (pool.TryTake(color)) return color;
    }
    return {};
}

Text OrderManager::TryPickPlatedColor(const BoardRuntime& board, const List<Text>& exclude) {
    List<Text> all, taped;
    for (const BayRuntime& bay : board.Bays) {
        if (!bay.HasPlate() || exclude.Contains(bay.Plated) || pool.TicketsOf(bay.Plated) < 1) continue;
        // Two waiting plates of one colour are listed twice, which doubles its chance.
        all.push_back(bay.Plated);
        if (PreferTaped && board.Taped(bay)) taped.push_back(bay.Plated);
    }
    return TakeOneOf(taped.empty() ? all : taped);
}

Text OrderManager::TryPickTapedColor(const BoardRuntime& board, const List<Text>& exclude) {
    List<Text> colors;
    for (const BayRuntime& bay : board.Bays) {
        // A taped bay with three red blocks lacks one. HasReachable leaves out taped bays, so the
        // missing one must lie on the belt or in a free bay.
        int missing = GroupSize - bay.Cells.size();
        if (!board.Taped(bay) || board.Sealed(bay) || missing < 1 || !bay.IsOfOneColor()) continue;
        const Text& color = bay.Cells.front().Color;
        if (board.TagAllows(bay, color) && !exclude.Contains(color) && !colors.Contains(color) &&
            pool.TicketsOf(color) > 0 && HasReachable(board, color, missing))
            colors.push_back(color);
    }
    return TakeOneOf(colors);
}

Text OrderManager::TryDrawReachable(const BoardRuntime& board, List<Text> exclude) {
    // The list is this call's own copy, so the caller's exclusions do not grow.
    for (const Text& color : pool.Colors())
        if (!HasReachable(board, color, GroupSize)) exclude.push_back(color);
    return pool.TryDraw(exclude, *random);
}

Text OrderManager::TakeOneOf(const List<Text>& colors) {
    if (colors.empty()) return {};
    Text color = colors[random->IntBelow(0, colors.size())];
    pool.TryTake(color);
    return color;
}

int OrderManager::NextSeed() { return random->IntBelow(0, INT_MAX); }

// Replaces the source instead of changing it, so others that hold the old one are not affected.
void OrderManager::Reseed(int seed) { random = std::make_shared<Random>(static_cast<uint64_t>(seed)); }

Text OrderManager::Dump() const {
    List<Text> cards;
    for (const OrderSlot& slot : slots) {
        if (slot.IsWanting())
            cards.push_back(slot.IsVisualReady() ? slot.Color : slot.Color + "*");
        else
            cards.push_back(slot.State == OrderSlotState::Locked ? "锁" : "空");
    }
    return Format("orders[{0}] {1}", Join(cards, ","), pool.Dump());
}

}  // namespace sorting_puzzle
