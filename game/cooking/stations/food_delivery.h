// A machine's product on its way to a plate or a food area. Whoever waits for one refuses all else meanwhile.
#pragma once

#include "engine/motion/tween.h"
#include "game/rooms.h"

namespace cooking {

constexpr float FoodFlightSeconds = 0.25f;

class BaseComponent;

class FoodDelivery {
public:
    bool IsFlying() const { return bool(copy); }

    // Flies a copy of what lies on the machine's anchor to the receiver's; of `standIn`, when nothing lies there.
    void Start(Ref<Node> machineAnchor, BaseComponent& receiver, int level, Ref<Node> standIn, Function<void()> landed);
    // It never lands.
    void Cancel();

private:
    void RemoveCopy();

    Ref<Node> copy;
    Tween flight;
};

}  // namespace cooking
