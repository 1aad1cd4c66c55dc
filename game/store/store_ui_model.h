// The hub of the store, which also keeps the player's boosts. It sells nothing yet.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/singletons.h"
#include "game/net/messages/purchase_events.h"

namespace config {
struct TableShop;
}

namespace store {

class StoreUIModel : public Singleton<StoreUIModel> {
public:
    // What analytics are told of a purchase.
    struct IAPBIPara {
        MonetizationIAPEventPlacement placement = MonetizationIAPEventPlacement::PlacementUnknown;
        Text data1{}, data2{}, data3{};
    };

    bool IsPaying = false;  // a purchase is under way

    int BoostCount(int boostId) const;
    // Nothing happens for less than 1, or for a boost that the table doesn't have.
    void AddBoost(int boostId, int count, const ItemChangeReasonArgs& args, bool disEvent);
    // Counts a purchase of it for gems.
    void AddBoostBuyCount(int boostId, int addCount);
    // False, and nothing is taken, for less than 1 or more than there are.
    bool UseBoost(int boostId, int useCount, const ItemChangeReasonArgs& args, bool disEvent);

    // What the platform's store asks for a shop row, in the player's money; none while it has not told.
    Text GetProductPrice(int /*shopId*/) const { return {}; }
    // The same, else that of the shop's row in dollars.
    Text GetPrice(int shopId) const;
    // A tip says that the store is closed.
    void Purchase(int shopId, const IAPBIPara& biPara);
    void SendMonetizationDisplayBI(MonetizationIAPEventPlacement placement, const TableShop& shopConfig);
};

}  // namespace store
