// What the two roulettes share: a wheel of eight slots, drawn by weight, that rests where it last stopped.
#pragma once

#include "game/live/activity_entity.h"
#include "game/store/product_kinds.h"

namespace events::roulette {

constexpr int SlotsOnAWheel = 8;

// Its rewards have been granted.
struct Spin {
    int position = 0;  // of the slot, on the wheel as it rested before
    int slotId = 0;
    RewardSet rewards{};
};

// The first slot whose running sum reaches r; where the weights fall short of it, the last that has any.
int SlotReaching(const List<int>& weights, int r);

// The slots that these ids name, in their order; an id without a row is skipped.
template <class Row>
List<const Row*> SlotsNamed(const List<int>& ids, const List<Row>& rows) {
    List<const Row*> slots;
    for (int id : ids)
        if (auto row = std::ranges::find(rows, id, &Row::Id); row != rows.end()) slots.push_back(&*row);
    return slots;
}

// The slot that was won last comes first.
template <class Row>
List<const Row*> InDisplayOrder(List<const Row*> slots, int restingSlot) {
    if (!slots.empty()) std::rotate(slots.begin(), slots.begin() + restingSlot % slots.size(), slots.end());
    return slots;
}

constexpr int DisplayPosition(int slot, int restingSlot, int slots) {
    return (slot - restingSlot % slots + slots) % slots;
}

class WheelEvent : public ActivityEntity {
public:
    int Debug_Weight = 0;  // in place of the next draw from 1 to 100
    int Debug_PlaySpinCount = 0;

    // None while the event is closed.
    virtual std::optional<Spin> OnSpin() = 0;
    // So many spins; answers all that they gave.
    RewardSet Debug_OnSpin();

protected:
    ~WheelEvent() = default;

    int DrawNumber();
    // Tells of the spin, and grants it.
    void Pay(const Spin& spin, const Text& rewardText);
};

}  // namespace events::roulette
