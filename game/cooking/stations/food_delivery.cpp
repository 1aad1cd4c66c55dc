/*
 * Flies a copy of a product from a machine's anchor to the receiver's and then runs a callback.
 * The copy is also the state: IsFlying holds from Start until the copy is removed, by landing or
 * by Cancel.
 */
#include "game/cooking/stations/food_delivery.h"

#include "game/cooking/stations/base_component.h"
#include "game/cooking/stations/food_nodes.h"

namespace cooking {

void FoodDelivery::Start(Ref<Node> machineAnchor, BaseComponent& receiver, int level, Ref<Node> standIn,
                         Function<void()> landed) {
    machineAnchor->SetActive(false);
    for (Ref<Node> part : machineAnchor->Children()) ShowAtLevel(part, level);

    Ref<Node> picture = machineAnchor->ChildCount() > 0 ? machineAnchor : standIn;
    copy = picture->CopyInto(receiver.node->Parent(), Keep::World);
    copy->SetPosition(machineAnchor->Position());
    copy->SetActive(true);
    flight = Toss(copy, receiver.GetAnchorNode()->Position(), FoodFlightSeconds);
    // The copy goes first, so IsFlying is already false when the callback runs.
    flight.OnComplete(&receiver, [this, landed] {
        RemoveCopy();
        landed();
    });
}

void FoodDelivery::Cancel() {
    flight.Kill();
    RemoveCopy();
}

void FoodDelivery::RemoveCopy() {
    if (!copy) return;
    copy->SetActive(false);
    copy->Destroy();
    copy = nullptr;
}

}  // namespace cooking
