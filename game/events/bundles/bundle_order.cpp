/*
 * Builds the pair of callbacks through which a bundle is sold: note writes the current order as
 * JSON, and grant reads it back, tells the seller and turns the order's rewards into a set.
 */
#include "game/events/bundles/bundle_order.h"

#include "engine/base/json.h"
#include "engine/base/record.h"

namespace events::bundles {

RECORD(BundleOrder)

ProductKindEntry ProductOf(BundleSeller& (*seller)()) {
    auto grant = [seller](const Sale& sale) -> std::optional<RewardSet> {
        std::optional<BundleOrder> order = BundleOrder();
        // Without a readable note, the row's current offer stands in.
        if (sale.note.IsEmpty() || !ReadJson(sale.note, *order)) order = seller().OrderOf(sale.row.id);
        if (!order) return std::nullopt;
        seller().PurchasedSuccessfully(*order);
        return RewardSetOf(order->rewards);
    };
    auto note = [seller](const TableShop& row) {
        std::optional<BundleOrder> order = seller().OrderOf(row.id);
        return order ? ToJson(*order) : Text("");
    };
    return {grant, note};
}

}  // namespace events::bundles
