// What goes with the payment for an event's bundle. It may be granted when the event is over or the player has moved
// on: he gets what he was shown, and the event advances only if that bundle is still the one on offer.
#pragma once

#include "game/live/activity_entity.h"
#include "game/store/product_kinds.h"

namespace events::bundles {

struct BundleOrder {
    Text activityId = "";
    int bundleId = 0;
    Text rewards = "";
};

// How a model sells through the hub.
class BundleSeller {
public:
    // What that row of the shop sells now, if anything.
    virtual std::optional<BundleOrder> OrderOf(int shopId) = 0;
    // Closes the window and, if the order is for the bundle on offer, moves on.
    virtual void PurchasedSuccessfully(const BundleOrder& order) = 0;

protected:
    ~BundleSeller() = default;
};

// The seller is asked for when it is needed, since no model is made before the save is read.
ProductKindEntry ProductOf(BundleSeller& (*seller)());

}  // namespace events::bundles
