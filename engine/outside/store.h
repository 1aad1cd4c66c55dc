// The platform's store, where real money is paid. Absent, it starts without products.
//
// A delivery may come unasked, late, twice, and for another product than the one being bought. One that the game leaves
// pending comes again at every start, until it is confirmed.
#pragma once

#include "engine/base/enum.h"
#include "engine/outside/service.h"

namespace engine {

enum class ProductKind { Consumable, Lasting, Subscription };
enum class StoreDelivery { Pending, Complete };

ENUM(StoreStartFailure, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)
ENUM(StorePurchaseFailure, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid,
     UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

struct ProductTexts {
    Text price;  // "$4.99"
    Text title, description, currencyCode;
    double amount = 0;
};

struct StoreProduct {
    Text id;
    ProductKind kind = ProductKind::Consumable;

    // What the store knows of it.
    Text storeId;
    std::optional<ProductTexts> texts;
    bool isAvailable = false;
    Text transactionId, receipt;  // empty unless it is owned, or delivered and not yet confirmed
};

// The store's own words on a failed purchase.
struct StoreError {
    Text code, message;
};

struct SubscriptionFacts {
    bool isSubscribed = false, isExpired = false;
    int64_t expiresUtcMs = 0;
    int64_t periodSeconds = 0, freeTrialSeconds = 0, remainingSeconds = 0;
};

struct StoreListener {
    Function<void()> started;
    Function<void(StoreStartFailure, const Text& message)> startFailed;
    Function<StoreDelivery(const StoreProduct&)> delivered;  // an error in it leaves the purchase pending
    Function<void(const StoreProduct&, StorePurchaseFailure)> purchaseFailed;
};

class PlatformStore : public OutsideService {
public:
    // Asks for these products, of which id and kind count. After a failure it may be tried again.
    void Start(const List<StoreProduct>& wanted, StoreListener listener);
    bool IsStarted() const { return isStarted; }

    const List<StoreProduct>& Products() const { return products; }
    std::optional<StoreProduct> Product(TextView id) const;

    // Ends in a delivery or a failure.
    void Buy(const Text& id);
    // The game has given what was paid for: the purchase is not delivered again, and a consumable can be bought anew.
    void Confirm(StoreProduct delivered);
    const StoreError& LastError() const { return lastError; }

    // None when the receipt is not that of a subscription.
    virtual std::optional<SubscriptionFacts> SubscriptionOf(const Text& /*receipt*/) const { return {}; }

    // What the platform reports, from any thread.
    void ReportStarted(List<StoreProduct> offered);
    void ReportStartFailure(StoreStartFailure reason, Text message);
    void ReportDelivery(Text id, Text transactionId, Text receipt);
    void ReportPurchaseFailure(Text id, StorePurchaseFailure reason, StoreError error = {});

    void EngineEnded() override;

protected:
    virtual void Connect(const List<StoreProduct>& /*wanted*/) { ReportStarted({}); }
    virtual void BeginPurchase(const StoreProduct&) {}
    virtual void Settle(const StoreProduct&) {}

private:
    StoreProduct* Listed(TextView id);

    StoreListener listener;
    List<StoreProduct> products;
    StoreError lastError;
    bool isStarted = false;
};

}  // namespace engine
