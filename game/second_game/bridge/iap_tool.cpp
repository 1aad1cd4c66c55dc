/*
 * Passes store calls on to the host's IAPManager, which is looked up anew each time, and gives a
 * failure, false, null or something empty when there is none. A new purchase is delivered through
 * OnPurchaseFinish, an owed one through the claim handed in. In both cases the bool returned to
 * the store tells whether the goods were given.
 */
#include "game/second_game/bridge/iap_tool.h"

#include "game/analytics/plugins/sdk.h"
#include "game/store/service/iap_manager.h"

namespace second_game {

static IAPManager* HostStore() { return SDK::GetInstance().iapManager; }

void IAPTool::Purchase(const Text& productId, Function<void(bool, StorePurchaseFailure)> onFinish,
                       const Text& userData) {
    if (!HostStore()) return onFinish(false, StorePurchaseFailure::PurchasingUnavailable);
    auto complete = [onFinish](bool success, const Text& paidId, const StoreProduct*, StorePurchaseFailure reason) {
        // Stays false if the delivery throws, so the payment is then reported as undelivered.
        bool isDelivered = false;
        if (success)
            Guarded("[Brenvik 商城] a delivery failed", [&] { isDelivered = Instance().OnPurchaseFinish(paidId); });
        // Paid but not delivered reaches the buyer as false with Unknown, since the store's own
        // reason tells of no failure. The guard keeps a throwing buyer from losing the answer that
        // the store needs below.
        Guarded("[Brenvik 商城] a buyer failed",
                [&] { onFinish(isDelivered, success && !isDelivered ? StorePurchaseFailure::Unknown : reason); });
        return isDelivered;
    };
    HostStore()->PurchaseProduct(productId, complete, "", userData.IsNone() ? "" : userData);
}

bool IAPTool::FinishOwedPayment(const Text& productId, Function<bool()> claim) {
    if (!HostStore() || !HostStore()->IsProductAlreadyOwned(productId)) return false;
    auto verified = [claim](bool success, const Text&, const StoreProduct*, StorePurchaseFailure) {
        return success && claim();
    };
    HostStore()->RequestUnfulfilledPaymentsAndTryVerify(verified, productId);
    // True means that a payment is owed, not that its claim went through.
    return true;
}

Text IAPTool::GetUserData(TextView productId) { return HostStore() ? HostStore()->GetUserData(productId) : ""; }

bool IAPTool::IapIsInit() { return HostStore() && HostStore()->IsInitialized(); }

const List<StoreProduct>* IAPTool::GetAllProductInfo() {
    return HostStore() ? HostStore()->GetAllProductInfo() : nullptr;
}

const StoreProduct* IAPTool::FindProduct(TextView productId) {
    if (const List<StoreProduct>* products = GetAllProductInfo())
        for (const StoreProduct& product : *products)
            if (product.id == productId || product.storeId == productId) return &product;
    // A match above points into the host's own list, so it is valid only as long as that list is
    // unchanged.
    return nullptr;
}

void IAPTool::RestorePurchases(Function<void(const List<Text>&)> restoreCompleted) {
    HostStore() ? HostStore()->RestorePurchases(restoreCompleted) : restoreCompleted({});
}

bool IAPTool::KnowsWhatIsOwned() { return HostStore() && HostStore()->DidCheckSubscribeState(); }

}  // namespace second_game
